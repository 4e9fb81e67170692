/*
 * Runs the player page: it takes a player or a squad slot, fetches the player's metadata when the
 * screen appears, and then has the view draw the tabs. Either initWithItem or initWithSlot has to
 * come first, as they store the player and prepare the pinned row before init puts the view
 * together. The field pinnedItem is what the handlers share: taps on tabs and traits read it, and
 * the choice of an evolution replaces it. What starts while the screen shows is ended in stop.
 */
import { QVItemListViewModel } from '../../cards/search/lists/QVItemListViewModel.ts';
import { QVPinnedItemViewController } from '../../club/pinned/QVPinnedItemViewController.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import { RegionEnum } from '../../core/texts/localeEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVTraitVO } from '../../items/records/values/QVTraitVO.ts';
import { services } from '../../registries.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { PlayerBioDisplayGroup } from './PlayerBioDisplayGroup.ts';
import { QVPlayerBioView } from './QVPlayerBioView.ts';
import { QVTraitDetailViewController } from './traits/QVTraitDetailViewController.ts';

const { ACADEMY_ITEM_SELECTED } = AppNotification;

/** The units that the user has chosen, or else those of his or her country. */
function getMeasurementSystem(): MeasurementSystem {
  const { UserSettings, Localization } = services;
  const isAmerican = Localization.locale.region === RegionEnum.USA;
  const usual = isAmerican ? MeasurementSystem.IMPERIAL : MeasurementSystem.METRIC;
  return UserSettings.getMeasurementSystem(usual) as MeasurementSystem;
}

/** Shows all that the app knows of a player. */
export class QVPlayerBioViewController extends KXViewController<QVPlayerBioView> {
  private readonly pinnedItemController = new QVPinnedItemViewController();
  /** Keeps the player's auction up to date. */
  private readonly viewModel = new QVItemListViewModel();
  /**
   * Undefined until setItem has run, so its readers check it first.
   */
  private pinnedItem: QVItemEntity | undefined;

  initWithItem(item: QVItemEntity): void {
    // A second call changes nothing. A later change of player comes through onUpdateSlotView
    // instead.
    if (this.initialized) return;
    this.setItem(item);
    this.pinnedItemController.initWithItem(item);
    this.init();
  }

  /** The player's row then tells of his or her chemistry in the squad. */
  initWithSlot(slot: QVSquadSlotEntity): void {
    if (this.initialized) return;
    this.setItem(slot.item);
    this.pinnedItemController.initWithSlot(slot);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    // The view only holds the row's element and does not own it, which is why dealloc frees this
    // controller itself.
    this.addChildViewController(this.pinnedItemController);
    view.appendPinnedItemView(this.pinnedItemController.getView());
    view.getNavigation().addTarget(this, this.eNavSelected, EventType.TAP);
    view.addTarget(this, this.showTrait, QVPlayerBioView.Event.TRAIT_TAP);
  }

  protected override _getViewInstanceFromData(): QVPlayerBioView {
    return new QVPlayerBioView();
  }

  override getNavigationTitle(): string {
    const gender = this.pinnedItem?.gender;
    return services.Localization.localize('navbar.label.playerBio', [], gender === undefined ? {} : { gender });
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Paired with removeObserver in stop. As it is added on each appearance and not in init, a
    // screen that has been left does not react, and one that returns listens again.
    getDefaultDispatcher().addObserver(ACADEMY_ITEM_SELECTED, this, this.onUpdateSlotView);
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Not awaited, so the screen shows at once and is filled later. It runs on each appearance, so
    // a return to the page starts at the first tab again.
    void this.load();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.stop();
  }

  /** It may come while the screen shows, as when the user signs out. */
  override dealloc(): void {
    this.stop();
    this.pinnedItemController.dealloc();
    this.viewModel.dealloc();
    super.dealloc();
  }

  private setItem(item: QVItemEntity): void {
    this.pinnedItem = item;
    this.viewModel.resetCollection([item]);
  }

  /**
   * Runs when the screen disappears and again in dealloc, so both steps have to bear being
   * repeated.
   */
  private stop(): void {
    getDefaultDispatcher().removeObserver(ACADEMY_ITEM_SELECTED, this);
    this.viewModel.stopAuctionUpdates();
  }

  /** Whether or not the request succeeds, what the player has by then counts. */
  private async load(): Promise<void> {
    if (this.pinnedItem) await waitUnderShield(services.PlayerMetaData.updateItemPlayerMeta([this.pinnedItem]));
    // The user may have left during the wait. Drawing then would start the auction updates after
    // stop had ended them, or go back from a screen that is no longer this one.
    if (this.isViewDisplayed()) this.render();
  }

  private render(): void {
    const { pinnedItem: item } = this;
    // A missing player ends here too, since the optional call then gives undefined. Past this
    // point the tabs can count on a player with metadata.
    if (!item?.isPlayer() || !item.getMetaData()) {
      tell(UINotificationType.NEGATIVE, 'playerbio.unavailable');
      this.getNavigationController()?.popViewController();
      return;
    }
    const view = this.getView();
    // Setting the tabs makes the first one the chosen one, so INFO has to be drawn along with it,
    // or strip and page would disagree.
    view.setupNavigation(item);
    view.render(PlayerBioDisplayGroup.INFO, item, getMeasurementSystem());
    if (isPhone()) this.viewModel.startAuctionUpdates(); // on tablets the list beside it does
  }

  private eNavSelected(_strip: object, _event: string, { id }: FilterBarSelection): void {
    // The units are looked up for each drawing, so a changed setting counts from the next tab on.
    if (this.pinnedItem) this.getView().render(id as PlayerBioDisplayGroup, this.pinnedItem, getMeasurementSystem());
  }

  private showTrait(_view: object, _event: string, { trait }: { readonly trait: QVTraitVO }): void {
    if (!this.pinnedItem) return;
    const popup = new QVTraitDetailViewController(trait, this.pinnedItem.gender);
    popup.modalDisplayDimensions.width = '24em';
    gPopupClickShield.setActivePopup(popup);
  }

  /** Follows the choice of a player for an evolution: it shows what would become of him or her. */
  private onUpdateSlotView(_: object, _sender: object, { updatedSlot }: PayloadOf<typeof ACADEMY_ITEM_SELECTED>): void {
    // The last level counts: of two levels, the second one's player is shown. Without a slot, a
    // level or a boosted player this is undefined, and the page stays as it is.
    const player = updatedSlot?.levels.at(-1)?.boostedPlayer;
    if (!player?.isPlayer()) return;
    this.setItem(player);
    // The pinned row keeps its own player, so it has to be told apart from the page.
    this.pinnedItemController.setItem(player);
    this.render();
  }
}
