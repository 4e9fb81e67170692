import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVZDCSetEntity } from '../../challenges/data/QVZDCSetEntity.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QVAcademySlotSearchCriteriaDTO } from '../../evolutions/data/QVAcademySlotSearchCriteriaDTO.ts';
import { handleCritical, tell } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVTransferSectionListViewModel } from '../../market/transferlist/QVTransferSectionListViewModel.ts';
import { repositories, services } from '../../registries.ts';
import type { QVHomeHubView } from './QVHomeHubView.ts';
import type { QVHomeHubViewModel } from './QVHomeHubViewModel.ts';

// Each of these fills one tile when its answer comes. One that fails leaves the others alone.

const { ZDC_ENABLED } = QVServerSettingsRepository.KEY;
const MESSAGE_COUNT = 3;

export async function fillUnassignedTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const answer = await viewmodel.ask(services.Item.requestUnassignedItems());
  if (answer.success) view.renderUnassignedTile(answer.response?.items.length ?? 0);
  else handleCritical(answer);
}

export async function fillSquadTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const answer = await viewmodel.ask(services.Squad.requestSquadByType('active'));
  if (answer.data?.squad) view.renderActiveSquadTile(answer.data.squad);
  else if (!answer.success) handleCritical(answer);
}

export async function fillMessagesTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const { data } = await viewmodel.ask(services.Messages.getHubMessages(MESSAGE_COUNT));
  view.renderHubMessagesTile(data?.messages ?? []);
}

/** Buyers don't wait for the app to ask, so running auctions are always asked for. */
export async function fillTransferListTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const tile = view.getTransferListTile();
  const isSelling = repositories.Item.getTransferItems().some((item) => item.getAuctionData().isActiveTrade());
  if (isSelling) repositories.Item.setDirty(ItemPile.TRANSFER);
  if (!tile.isFilled) tile.showLoadingState();
  const answer = await viewmodel.ask(services.Item.requestTransferItems());
  tile.hideLoadingState();
  if (answer.success) {
    const items = answer.response?.items ?? [];
    const model = new QVTransferSectionListViewModel(items);
    const soldItems = model.getSoldItems();
    tile.setSales({
      selling: model.getActiveItems().length,
      sold: soldItems.length,
      unsold: model.getUnsoldItems().length,
      turnover: soldItems.reduce((sum, item) => sum + item.getAuctionData().currentBid, 0),
    });
  } else if (!handleCritical(answer)) {
    tell(UINotificationType.NEGATIVE, 'tradepile.unavailable');
    tile.disable();
  }
  tile.setDimmed(!answer.success);
}

/** The set in which the user has come furthest, else one that is pointed out. */
function findCurrentSet(sets: readonly QVZDCSetEntity[]): QVZDCSetEntity | undefined {
  const getShare = (set: QVZDCSetEntity): number => set.challengesCompletedCount / set.challengesCount;
  const open = sets.filter((set) => set.isDisplayable() && !set.isComplete() && set.challengesCount > 0);
  const [first] = open.toSorted((one, other) => getShare(other) - getShare(one));
  return first?.challengesCompletedCount ? first : (open.find(({ isFeatured }) => isFeatured) ?? first);
}

export async function fillChallengesTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const { Configuration, Localization, ZDC } = services;
  const tile = view.getZDCTile();
  const isEnabled = Configuration.checkFeatureEnabled(ZDC_ENABLED);
  tile.setEnabled(isEnabled);
  if (!isEnabled) {
    tile.setDescription(Localization.localize('zdc.notification.disabled'));
    return;
  }
  const { data } = await viewmodel.ask(ZDC.requestSets());
  const set = findCurrentSet(data?.sets ?? []);
  if (set) tile.showSet(set);
  else tile.setDescription(Localization.localize('zdc.tile.description'));
}

export async function fillEvolutionsTile(view: QVHomeHubView, viewmodel: QVHomeHubViewModel): Promise<void> {
  const criteria = new QVAcademySlotSearchCriteriaDTO();
  criteria.slotStatus = AcademySlotState.STARTED;
  const { data } = await viewmodel.ask(services.Academy.getSlottedSlots(criteria));
  const slots = data?.slots ?? [];
  const slot = slots.find((one) => one.isActive()) ?? slots[0];
  if (slot && !slot.isEmpty()) view.getAcademyTile().showSlot(slot);
  else view.getAcademyTile().clearSlot();
}
