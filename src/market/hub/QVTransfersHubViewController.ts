/*
 * Runs the transfers hub: it fills the tiles with counts, closes those the user may not use and
 * opens the screen behind a tapped one. Every appearance starts a new round, so the numbers are
 * renewed when the user comes back from another screen. The transfer list is requested in each
 * round, whatever the access to the market, while the targets are requested only when the market
 * is open to the user. Requests aren't awaited by the round, so each checks on its answer whether
 * the view is still displayed.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import { isPhone } from '../../core/appMain.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import type { QVTransfersTileView } from '../../hub/tiles/QVTransfersTileView.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVMarketSearchFiltersViewController } from '../filters/QVMarketSearchFiltersViewController.ts';
import { QVWatchListSplitViewController } from '../targets/QVWatchListSplitViewController.ts';
import { QVWatchListViewController } from '../targets/QVWatchListViewController.ts';
import { QVTransferListSplitViewController } from '../transferlist/QVTransferListSplitViewController.ts';
import { QVTransferListViewController } from '../transferlist/QVTransferListViewController.ts';
import { QVTransferSectionListViewModel } from '../transferlist/QVTransferSectionListViewModel.ts';
import { QVTransfersHubView } from './QVTransfersHubView.ts';

/** Where a tile has its numbers, the user can go on while newer ones come. */
function waitFor<Answer>(request: KXObservable<[answer: Answer]>, tile: QVTransfersTileView): Promise<Answer> {
  // A tile without counts has nothing to show yet, so the first request blocks input until it is
  // answered. After `forgetCounts` the same holds again.
  return tile.hasCounts() ? resultOf(request) : waitUnderShield(request);
}

/** The first screen of the transfers tab. */
export class QVTransfersHubViewController extends KXViewController<QVTransfersHubView> {
  protected override _getViewInstanceFromData(): QVTransfersHubView {
    return new QVTransfersHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Transfers';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('nav.label.trading');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.getTransferMarketTile().addTarget(this, this.openMarketSearch, EventType.TAP);
    view.getTransferListTile().addTarget(this, this.openTransferList, EventType.TAP);
    view.getTransferTargetsTile().addTarget(this, this.openTransferTargets, EventType.TAP);
    // Handed over before any advice is in the tile; that is added when the access level is shown.
    this.decorateLinks(view.getExtLinkTileContent());
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Also runs when a screen above this one is popped, which is what updates the counts after a
    // visit to the list or the targets.
    this.fillTiles();
  }

  override loadAnew(): void {
    // Marks the round as a return, so a failed request for the transfer list neither shows a
    // message nor closes the tile.
    this.fillTiles(true);
  }

  private fillTiles(isReturn = false): void {
    const user = services.User.getUser();
    if (!user) return;
    void this.requestTransferListData(isReturn);
    // Without a selected persona there is no platform to name, and the market tiles keep their
    // state; the transfer list is requested all the same.
    const sku = user.getSelectedPersona()?.sku;
    if (sku) this.showMarketAccess(user, sku);
  }

  /** Just after a return the line may not be back yet: then the tile stays as it was. */
  async requestTransferListData(isReturn = false): Promise<void> {
    repositories.Item.outdateUnlessFresh(ItemPile.TRANSFER);
    const view = this.getView();
    const answer = await waitFor(services.Item.requestTransferItems(), view.getTransferListTile());
    // The user may have left while the request ran; the answer then must not touch the tiles or
    // raise a message over another screen.
    if (!this.isViewDisplayed()) return;
    if (answer.success) {
      // A successful answer without items counts as an empty list and shows zeros.
      const items = answer.response?.items ?? [];
      const model = new QVTransferSectionListViewModel(items);
      view.setTransferListCounts(items.length, model.getActiveItems().length, model.getSoldItems().length);
      // Opens the tile again if an earlier failure had closed it.
      view.toggleTransferList(true);
    } else if (!handleCritical(answer) && !isReturn) {
      tell(UINotificationType.NEGATIVE, 'tradepile.unavailable');
      view.toggleTransferList(false);
    }
  }

  async requestTransferTargetData(): Promise<void> {
    repositories.Item.outdateUnlessFresh(ItemPile.INBOX);
    const answer = await waitFor(services.Item.requestWatchedItems(), this.getView().getTransferTargetsTile());
    if (!this.isViewDisplayed()) return;
    if (!answer.success) {
      // Other failures pass without a message, and the tile keeps the counts it had.
      handleCritical(answer);
      return;
    }
    const auctions = answer.response?.items.map((item) => item.getAuctionData()) ?? [];
    // Winning needs both: the auction still runs and the user has the highest bid. Auctions that
    // are neither winning nor outbid count in the total alone, so the two numbers needn't add up
    // to it.
    const winning = auctions.filter((auction) => auction.isActiveTrade() && auction.isHighestBid());
    const outbid = auctions.filter((auction) => auction.isOutbid());
    this.getView().setTransferTargetsCounts(auctions.length, winning.length, outbid.length);
  }

  private showMarketAccess(user: QVUserEntity, sku: string): void {
    const view = this.getView();
    // Has to come before the feature checks, since it opens the market tiles for a user with
    // access and would undo a lock set earlier in the same round.
    view.setTradeAccessState(user.tradeAccess, sku);
    if (!user.hasTradeAccess()) return;
    const { PLATFORM_SPLIT_FOR_TRANSFER_MARKET } = QVServerSettingsRepository.KEY;
    // Checked before the general switch: if both apply, the market tile closes but the targets
    // stay open. The targets aren't requested in this case, so their tile has no counts.
    if (services.Configuration.checkFeatureEnabled(PLATFORM_SPLIT_FOR_TRANSFER_MARKET)) {
      view.disableMarketForPlatformSplit();
    } else if (services.TransferMarket.isFeatureEnabledForUser()) {
      void this.requestTransferTargetData();
    } else {
      view.disableMarket();
    }
  }

  private openMarketSearch(): void {
    const user = services.User.getUser();
    if (!user) return;
    const filters = new QVMarketSearchFiltersViewController();
    // The search starts from the criteria kept on the user. This screen doesn't go through `open`,
    // which has no way to pass them.
    filters.initWithSearchCriteria(user.marketSearchCriteria);
    this.push(filters);
  }

  private openTransferList(): void {
    // The layout is looked at on each tap, so a change of it counts from the next screen opened.
    this.open(isPhone() ? QVTransferListViewController : QVTransferListSplitViewController);
  }

  private openTransferTargets(): void {
    this.open(isPhone() ? QVWatchListViewController : QVWatchListSplitViewController);
  }

  private open(Screen: new () => KXViewController): void {
    const screen = new Screen();
    // The screen has to be initialized before it goes on the stack.
    screen.init();
    this.push(screen);
  }

  private push(screen: KXViewController): void {
    // Without a navigation controller the tap has no effect.
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
