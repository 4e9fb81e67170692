/*
 * Connects the club's tiles to the screens behind them and keeps their counts up to date. Taps are
 * attached once, when the view has loaded; which tiles show, and what they count, is settled again
 * whenever the screen appears. The loads run side by side and each fills its own tiles, so a slow
 * or failed one doesn't hold up the others. Failures in the background just take the counts away,
 * while a failure after a tap is reported to the user.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { hasConnection, isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVConsumableCategoriesViewModel } from '../../itemdetails/consumables/QVConsumableCategoriesViewModel.ts';
import { requestConsumables } from '../../itemdetails/consumables/requestConsumables.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { controllers, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { createSearchResults } from '../search/createSearchResults.ts';
import { QVClubHubView } from './QVClubHubView.ts';
import { QVConsumablesHubViewController } from './QVConsumablesHubViewController.ts';
import { showItemCount } from './showItemCount.ts';

const { STORAGE_PILE_ENABLED, UNDO_DISCARD_ENABLED } = QVServerSettingsRepository.KEY;

/** The first screen of the club's tab: what the club has, and what can be done with it. */
export class QVClubHubViewController extends KXViewController<QVClubHubView> {
  protected override _getViewInstanceFromData(): QVClubHubView {
    return new QVClubHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Club';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('nav.label.club');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    const { PLAYER, STAFF } = SearchType;
    this.onTap(view.getPlayersTile(), () => this.openItems(PLAYER));
    this.onTap(view.getStaffTile(), () => this.openItems(STAFF));
    this.onTap(view.getZDCStorageTile(), () => this.openItems(PLAYER, ItemSearchFeature.STORAGE));
    this.onTap(view.getConsumablesTile(), () => void this.openConsumables());
    this.onTap(view.getUndoDiscardTile(), () => {
      // The controllers are looked up at the tap, not when the module loads, and so is the choice
      // between the phone's screen and the split one.
      const { QVUndoDiscardViewController, QVUndoDiscardSplitViewController } = controllers;
      this.open(isPhone() ? QVUndoDiscardViewController : QVUndoDiscardSplitViewController);
    });
    this.onTap(view.getCustomizeTile(), () => this.open(controllers.QVCustomizeHubViewController));
    this.onTap(view.getLeaderboardsTile(), () => this.open(controllers.QVLeaderboardsHubViewController));
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    const view = this.getView();
    const { Configuration, Localization } = services;
    // Features are checked on each appearance, so a tile follows a setting that has changed while
    // another screen was showing.
    view.getUndoDiscardTile().setDisplay(Configuration.checkFeatureEnabled(UNDO_DISCARD_ENABLED));
    view.getUndoDiscardTile().setDescription(Localization.localize('undodiscard.tile.description'));
    view.getZDCStorageTile().setDisplay(Configuration.checkFeatureEnabled(STORAGE_PILE_ENABLED));
    view.getCustomizeTile().setDescription(Localization.localize('customize.tile.description'));
    this.loadAnew();
  }

  /**
   * Nothing is awaited, so this returns before any count is there. The two counts are asked for
   * even without a connection; the user's name and badge and the stadium are left as they are
   * then.
   */
  override loadAnew(): void {
    void this.countConsumables();
    void this.countPlayersAndStaff();
    if (!hasConnection()) return;
    this.showUser();
    void this.checkStadium();
  }

  private onTap<Tile extends QVTileView>(tile: Tile, open: (tile: Tile) => void): void {
    tile.addTarget(this, () => open(tile), EventType.TAP);
  }

  private async countConsumables(): Promise<void> {
    const answer = await resultOf(requestConsumables());
    // The copies are added up, not the entries: two entries with stacks of 3 and 2 count as 5. An
    // empty list gives 0, which is shown as a count, unlike a failed request.
    const { success, response } = answer;
    const tile = this.getView().getConsumablesTile();
    if (success && response)
      showItemCount(
        tile,
        response.items.reduce((sum, { stackCount }) => sum + stackCount, 0),
      );
    else this.dropCounts(answer, tile);
  }

  private async countPlayersAndStaff(): Promise<void> {
    const answer = await resultOf(services.Club.getStats());
    const view = this.getView();
    // One answer serves both tiles, so both lose their counts if it fails.
    if (!answer.success) this.dropCounts(answer, view.getPlayersTile(), view.getStaffTile());
    // Without a response there is nothing to go through. Other types are passed over, and a tile
    // whose type isn't in the answer keeps what it has.
    for (const { type, count } of answer.response?.stats ?? []) {
      if (type === ClubItemTypeEnum.PLAYERS) showItemCount(view.getPlayersTile(), count);
      if (type === ClubItemTypeEnum.STAFF) showItemCount(view.getStaffTile(), count);
    }
  }

  /** A count that may have changed since is worse than none. */
  private dropCounts(failure: Parameters<typeof handleCritical>[0], ...tiles: readonly QVTileView[]): void {
    for (const tile of tiles) tile.removeContent();
    // The result is ignored here, so a failure that handleCritical doesn't take care of stays
    // silent. Nobody has asked for these numbers by a tap.
    handleCritical(failure);
  }

  private showUser(): void {
    const persona = services.User.getPersona();
    const club = persona?.getCurrentClub();
    // Until both the persona and its club are known, the tile keeps its present name and badge.
    if (!persona || !club) return;
    const tile = this.getView().getLeaderboardsTile();
    tile.setName(persona.name);
    tile.setBadge(club.assetId);
  }

  private async checkStadium(): Promise<void> {
    const answer = await resultOf(services.MyStadium.getStadium());
    // The stadium's answer decides whether the tile can be tapped. A later success enables it
    // again after a failure.
    this.getView().getCustomizeTile().setInteractionState(answer.success);
    if (!answer.success) handleCritical(answer);
  }

  private openItems(type: SearchType, feature?: ItemSearchFeature): void {
    // The type is the one criterion set here; the feature goes along separately and is undefined
    // except for the storage tile.
    this.push(createSearchResults(Object.assign(new QVSearchCriteriaDTO(), { type }), feature));
  }

  private async openConsumables(): Promise<void> {
    // Asks again instead of using the answer behind the count, so the hub opens with the items as
    // they are at the tap.
    const answer = await waitUnderShield(requestConsumables());
    const { success, response } = answer;
    if (success && response) {
      const hub = new QVConsumablesHubViewController();
      // This also initializes the hub, so it is pushed without the separate init that open has to
      // call. The items are copied into a new array, which leaves the answer's own list alone.
      hub.initWithConsumableCategories(new QVConsumableCategoriesViewModel([...response.items]));
      this.push(hub);
    } else if (!handleCritical(answer)) {
      // Reached when handleCritical has not dealt with the failure itself.
      tell(UINotificationType.NEGATIVE, 'notification.error.loadConsumables');
    }
  }

  /**
   * Takes the class and not an instance, so a screen is created for each tap. It is initialized
   * before it goes onto the stack.
   */
  private open(Screen: new () => KXViewController): void {
    const screen = new Screen();
    screen.init();
    this.push(screen);
  }

  private push(screen: KXViewController): void {
    // Without a navigation controller nothing is pushed and no error is raised.
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
