/*
 * Asks the services through the view model and passes the answers on to the home view as counts, a
 * squad or messages. No state is kept here; what is on screen already is asked of the view. A
 * failure of the messages is passed over quietly, while the other tiles hand theirs to
 * handleCritical().
 */
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVTransferSectionListViewModel } from '../../market/transferlist/QVTransferSectionListViewModel.ts';
import { repositories, services } from '../../registries.ts';
import type { QVHomeHubView } from './QVHomeHubView.ts';
import type { QVHomeHubViewModel } from './QVHomeHubViewModel.ts';

// Each of these fills one tile when its answer comes. One that fails leaves the others alone.

const MESSAGE_COUNT = 3;

/**
 * A success without a response counts as 0 items.
 */
export async function fillUnassignedTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const answer = await viewmodel.ask(services.Item.requestUnassignedItems());
  if (answer.success) view.renderUnassignedTile(answer.response?.items.length ?? 0);
  else handleCritical(answer);
}

export async function fillSquadTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const answer = await viewmodel.ask(services.Squad.requestSquadByType('active'));
  // A success without a squad changes nothing on the tile.
  if (answer.data?.squad) view.renderActiveSquadTile(answer.data.squad);
  else if (!answer.success) handleCritical(answer);
}

export async function fillMessagesTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const { data } = await viewmodel.ask(services.Messages.getHubMessages(MESSAGE_COUNT));
  if (data) view.renderHubMessagesTile(data.messages);
  else if (!view.getHubMessagesTile().hasMessages()) view.getHubMessagesTile().showUnknown();
}

/** Buyers don't wait for the app to ask, so running auctions are always asked for. */
export async function fillTransferListTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const tile = view.getTransferListTile();
  const isSelling = repositories.Item.getTransferItems().some((item) => item.getAuctionData().isActiveTrade());
  // Has to come before the request, so that the pile is marked by the time the service is asked.
  if (isSelling) repositories.Item.setDirty(ItemPile.TRANSFER);
  // Counts from an earlier answer stay in sight while new ones are on their way.
  if (!view.hasTransferCounts) tile.showLoadingState();
  const answer = await viewmodel.ask(services.Item.requestTransferItems());
  tile.hideLoadingState();
  if (answer.success) {
    const items = answer.response?.items ?? [];
    const model = new QVTransferSectionListViewModel(items);
    view.renderTransferListTile(items.length, model.getActiveItems().length, model.getSoldItems().length);
  } else if (!handleCritical(answer)) {
    tell(UINotificationType.NEGATIVE, 'tradepile.unavailable');
    tile.disable();
  }
  // Set on both ways, so that a later success takes the dimming away again.
  tile.setDimmed(!answer.success);
}
