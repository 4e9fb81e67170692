/*
 * Carries out what the user taps in the panel of one squad place. At init it draws the place and
 * its item, listens for the events in its table of actions and, if the item can be listed, adds
 * the shared listing form. A tap goes through onAction, which locks the panel, runs the matching
 * method and unlocks it again. Actions that take the item out of the club or onto the market end
 * in removeItemFromSquad, which saves the squad; the others open a further screen or update the
 * item.
 */
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { QVClubSearchFiltersViewController } from '../../club/slots/QVClubSearchFiltersViewController.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIItemActionEvent, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { SearchSortType } from '../../backend/wire/search.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVItemActionController } from '../../itemdetails/actions/QVItemActionController.ts';
import type { QVQuickListPanelViewController } from '../../itemdetails/listing/QVQuickListPanelViewController.ts';
import { confirmQuickSale } from '../../itemdetails/popups/confirmQuickSale.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { QVSquadMarketSearchViewModel } from '../../market/results/QVSquadMarketSearchViewModel.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { findQuality } from '../builder/applyRequirements.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { saveSquad } from '../saveSquad.ts';
import { QVSlotActionPanelView } from './QVSlotActionPanelView.ts';
import { getSlotName, isStarter } from './slots.ts';

const { ITEM_LIST } = AppNotification;
const { TRANSFER } = ItemPile;

/**
 * Does what the user wants with a place of a squad. What becomes of an item counts for the squad even when the user has gone
 * on to another place meanwhile.
 */
export class QVSlotActionPanelViewController extends KXViewController<QVSlotActionPanelView> {
  /** Tells that the user has gone on to another place while choosing someone for this one. */
  readonly onItemChange = new KXObservable<[slot: QVSquadSlotEntity]>();
  private readonly itemActionController = new QVItemActionController();
  /**
   * Taken from the place once, at construction. The place may hold someone else by the time a
   * request is answered, and the work must still concern the item that the user saw.
   */
  private readonly item: QVItemEntity;
  /** What the panel's buttons stand for. */
  private readonly actions: Readonly<Partial<Record<UIItemActionEvent, () => unknown>>> = {
    [UIItemActionEvent.BIO]: this.openBio,
    // An arrow function because it passes arguments, which it reads at the tap, when the
    // constructor has long set the item. The bare methods beside it get their "this" from the call
    // in onAction.
    [UIItemActionEvent.APPLY_MANAGER_PRESET]: () => controllers.openManagerPreset(this.item, this.squad),
    [UIItemActionEvent.APPLY_CONSUMABLE]: this.openConsumables,
    [UIItemActionEvent.ADD_SWAP]: this.openClubSearch,
    [UIItemActionEvent.SEND_TO_TRANSFERS]: this.sendToTransfers,
    [UIItemActionEvent.SEARCH_SLOT_ON_MARKET]: this.openMarketSearch,
    [UIItemActionEvent.SEARCH_ON_MARKET]: this.openMarketResults,
    [UIItemActionEvent.REMOVE_EVO_UPGRADE]: this.removeEvolution,
    [UIItemActionEvent.REMOVE_FROM_SQUAD]: this.removeItemFromSquad,
    [UIItemActionEvent.DISCARD]: this.discard,
  };

  constructor(
    private readonly squad: QVSquadEntity,
    private readonly slot: QVSquadSlotEntity,
    /** The places that the user can go on to. */
    private readonly iterator: KXIterator<QVSquadSlotEntity>,
    /** The form outlives the panel: the user may look at prices elsewhere and come back to those that were typed. */
    private readonly quickListPanel: QVQuickListPanelViewController,
    private readonly challenge?: QVZDCChallengeEntity,
  ) {
    // The fields are initialized right after this call, so the item isn't set yet when the table
    // of actions is made.
    super();
    this.item = slot.item;
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { squad, slot, item } = this;
    const view = this.getView();
    // For a place that isn't a starter's the role stays undefined, and the view leaves role and
    // bonus blank.
    const role = isStarter(slot) ? squad.getRoleBySlotIndex(slot.index, slot.generalPosition) : undefined;
    view.renderSlot(slot, getSlotName(slot, squad), role);
    // Whether the transfer list is full is looked up here, once for the panel; a later change
    // shows when a new panel is made.
    view.render(item, { squad, isTransferListFull: repositories.Item.isPileFull(TRANSFER) });
    // Subscribes to exactly the events in the table, so a new button needs an entry there before a
    // tap on it does anything.
    for (const event of Object.keys(this.actions)) view.addTarget(this, this.onAction, event);
    // The form is shared with the panels of other places, so it has to be closed when this item
    // can't be listed.
    if (this.canList()) this.addQuickList();
    else this.quickListPanel.close();
  }

  protected override _getViewInstanceFromData(): QVSlotActionPanelView {
    return new QVSlotActionPanelView();
  }

  override dealloc(): void {
    // The dispatcher outlives this controller, so the observer has to be taken off here. It was
    // added only if the form was.
    getDefaultDispatcher().removeObserver(ITEM_LIST, this);
    this.onItemChange.dealloc();
    super.dealloc();
  }

  /** Nothing else can be tapped until the work is done. */
  private async onAction(_view: object, event: UIItemActionEvent): Promise<void> {
    const view = this.getView();
    // Drops a tap that arrives while an earlier action is still running, so the same item isn't
    // sent or sold twice.
    if (!view.isInteractionEnabled()) return;
    view.setInteractionState(false);
    try {
      // Waits for methods that return a promise and passes straight on for those that just open a
      // screen. An event without an entry does nothing.
      await this.actions[event]?.call(this);
    } finally {
      // Runs after a failure too, so an action that throws doesn't leave the panel locked.
      if (this.isViewDisplayed()) view.setInteractionState(true); // else it is made anew when it shows again
    }
  }

  /**
   * Decides whether the form is offered. The item itself must qualify, the market must be open to
   * the user and the transfer list must have room; one failed test is enough to close the form.
   */
  private canList(): boolean {
    const { item, squad } = this;
    const isListable = item.isValid() && !item.concept && item.tradable && !squad.isTOTW();
    return isListable && services.TransferMarket.isFeatureEnabledForUser() && !repositories.Item.isPileFull(TRANSFER);
  }

  private addQuickList(): void {
    this.quickListPanel.init();
    // The form is reused, so it is given this item before its view goes into the panel.
    this.quickListPanel.setItem(this.item);
    const view = this.quickListPanel.getView();
    view.setTitle(services.Localization.localize('infopanel.label.quickList'));
    this.getView().appendQuickList(view);
    // The listing is announced through the dispatcher, and nItemListed then clears the place.
    getDefaultDispatcher().addObserver(ITEM_LIST, this, this.nItemListed);
  }

  private nItemListed(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_LIST>): void {
    // One notice can name several items; those other than this one are ignored.
    if (itemIds.includes(this.item.id)) void this.removeItemFromSquad();
  }

  /** The squad may have been loaded anew, or may have let the item go by itself. */
  private async removeItemFromSquad(): Promise<void> {
    const { squad, item, challenge } = this;
    // Goes by the item and not by the place's index, so someone who has taken the place since then
    // isn't removed. The save follows, as it has to contain the change.
    squad.removeItem(item);
    await saveSquad(squad, challenge);
  }

  private async discard(): Promise<void> {
    const { item } = this;
    // Declining the question ends the action before anything is sent.
    if (!(await confirmQuickSale(item))) return;
    const { success } = await resultOf(this.itemActionController.discard(item));
    // The squad is touched only after the sale has succeeded; a failed one leaves the item in its
    // place.
    if (success) await this.removeItemFromSquad();
  }

  /** An evolved player who can't be traded can be once the evolutions are taken back. */
  private async sendToTransfers(): Promise<void> {
    const { item, itemActionController } = this;
    // A tradable item is moved at once, and so is one without evolutions to take back, for which
    // the reply to the move decides. Just an untradeable item whose evolution can be removed takes
    // the two steps further down.
    if (item.tradable || !item.canRemoveEvolution()) {
      const { success } = await resultOf(itemActionController.move(item, TRANSFER));
      if (success) await this.removeItemFromSquad();
      return;
    }
    const { success, response } = await resultOf(itemActionController.removeAllEvolutionUpgrades(item));
    // The second step needs the item from the reply, so without one nothing is moved.
    if (!success || !response) return;
    // Moves the item that came back from the removal, not the one this panel was made with.
    const move = await waitUnderShield(itemActionController.move(response.item, TRANSFER));
    if (move.success) await this.removeItemFromSquad();
  }

  /** Without any evolution left the player is no longer in the club. */
  private async removeEvolution(): Promise<void> {
    const { item } = this;
    // The second argument tells whether the evolution is still under way, read before the request
    // goes out.
    const removal = this.itemActionController.removeEvolutionUpgrade(item, item.isEvolutionInProgress());
    const { success, response } = await resultOf(removal);
    if (!success || !response) return;
    // As long as evolutions remain the player keeps the place, and the squad takes over the item
    // from the reply.
    if (response.lastEvoRemoved) await this.removeItemFromSquad();
    else this.squad.updateItem(response.item);
  }

  private openBio(): void {
    const { item, slot } = this;
    const { QVManagerBioViewController, QVPlayerBioViewController } = controllers;
    // A player needs metadata as well as a registered screen. If either is missing the manager's
    // branch doesn't apply, so the user gets the message.
    if (item.isPlayer() && item.getMetaData() && QVPlayerBioViewController) {
      const screen = new QVPlayerBioViewController();
      screen.initWithSlot(slot);
      this.push(screen);
    } else if (item.isManager() && QVManagerBioViewController) {
      const screen = new QVManagerBioViewController();
      screen.initWithItem(item);
      this.push(screen);
    } else {
      tell(UINotificationType.NEGATIVE, 'playerbio.unavailable');
    }
  }

  private openClubSearch(): void {
    const { squad, challenge, iterator } = this;
    const screen = new QVClubSearchFiltersViewController();
    // The search gets the panel's own iterator, so moving on there moves the position here as
    // well.
    if (challenge) screen.initWithZDCChallenge(challenge, iterator);
    else screen.initWithSquad(squad, iterator);
    const remembered = services.User.getUser()?.squadSearchCriteria;
    // Without a remembered search the screen keeps the criteria it starts with.
    if (remembered) screen.setSearchCriteria(this.prepareSearch(remembered));
    // Passes the news on, so whoever observes this panel needn't know about the search screen.
    screen.onItemChange.observe(this, (_, slot) => this.onItemChange.notify(slot));
    this.push(screen);
  }

  /** The last search, now for someone who fits here. */
  private prepareSearch(remembered: QVSearchCriteriaDTO): QVSearchCriteriaDTO {
    // Fills a new object, so the assignments below don't replace fields of the remembered search.
    const criteria = new QVSearchCriteriaDTO();
    criteria.update(remembered);
    const { item, generalPositionName } = this.slot;
    if (item.isManager()) {
      // Overrides type and order whatever was searched last, as criteria for players wouldn't find
      // a manager.
      Object.assign(criteria, {
        type: SearchType.STAFF,
        category: SearchCategory.MANAGER,
        sortBy: SearchSortType.VALUE,
      });
    } else {
      Object.assign(criteria, { type: SearchType.PLAYER, sortBy: SearchSortType.RATING });
    }
    // Uses "||" so that an empty name also becomes ANY, where "??" would let it through.
    criteria.position = generalPositionName || SearchType.ANY;
    // A quality demanded by the challenge wins. Without a challenge, or if findQuality finds none,
    // the remembered level stays.
    criteria.level = findQuality(this.challenge?.eligibilityRequirements ?? []) ?? criteria.level;
    // False applies when the squad is a ZDC one and favorites are enabled; in the other cases null
    // sets no condition.
    criteria.isFavorite = this.squad.isZDC() && services.Item.isFavoritePlayersEnabled() ? false : null;
    return criteria;
  }

  private openConsumables(): void {
    const screen = new controllers.QVConsumableCategoriesViewController();
    // Hands over the index of the place rather than the item, with the challenge or else the squad
    // to find it in.
    if (this.challenge) screen.initWithZDCChallenge(this.challenge, this.slot.index);
    else screen.initWithSquad(this.squad, this.slot.index);
    this.push(screen);
  }

  /** On phones it takes the place of the squad, with which it has more room. */
  private openMarketSearch(): void {
    const context = new QVSquadMarketSearchViewModel();
    context.setSquad(this.squad);
    // Tells the search which place it is for, so this and the squad have to be set before the
    // screen takes the context.
    context.setCurrentSlotIndex(this.slot.index);
    const screen = new controllers.QVMarketSearchFiltersViewController();
    screen.initWithSquadContext(context);
    const stack = isPhone() ? this.getRootNavigationController() : this.getNavigationController();
    // Does nothing if there is no navigation controller to push onto.
    stack?.pushViewController(screen, true);
  }

  private openMarketResults(): void {
    // Comes before the search so that it doesn't answer with results kept from an earlier one.
    services.Item.clearTransferMarketCache();
    const criteria = new QVSearchCriteriaDTO();
    criteria.type = this.item.getSearchType();
    // A list with a single id limits the search to this very definition.
    criteria.defId = [this.item.definitionId];
    const screen = new controllers.QVMarketSearchResultsViewController();
    screen.initWithSearchCriteria(criteria);
    screen.setPinnedItem(this.item);
    this.push(screen);
  }

  private push(screen: KXViewController): void {
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
