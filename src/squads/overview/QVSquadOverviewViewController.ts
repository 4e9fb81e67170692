/*
 * Connects the record of a squad with its view. Taps, swaps and drags come in as events of the
 * view; a swap changes the record, is saved without waiting and is announced to observers. Changes
 * of the record come back through its onDataUpdated and are drawn piece by piece, as long as the
 * screen is displayed. When it appears again the whole squad is pushed to the view, which makes up
 * for whatever was passed over meanwhile.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { SquadType } from '../../backend/wire/squads.ts';
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { UISlotInteractionState, UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { PlayerPosition } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import type { QVSquadEntity, SquadChange } from '../data/records/QVSquadEntity.ts';
import { TacticState } from '../data/tactics/tacticEnums.ts';
import type { SlotSelection } from '../pitch/QVSquadPitchView.ts';
import type { ItemSwap } from '../pitch/SlotDrags.ts';
import { saveQuietly } from '../saveSquad.ts';
import { QVSquadChemistryPopupViewController } from './chemistry/QVSquadChemistryPopupViewController.ts';
import { createSquadActions } from './createSquadActions.ts';
import { QVSquadOverviewView } from './QVSquadOverviewView.ts';

/** Whoever shows the details of a slot beside the squad. */
export interface SquadOverviewDelegate {
  /**
   * With a delegate set, a tap ends here and the screen pushes no details of its own.
   */
  selectSlotIndexForSquad(sender: object, squad: QVSquadEntity, slotIndex: number): void;
}

const { HOVER, SELECTED } = UISlotInteractionState;

/** The screen of a squad: the user moves its players about, and each move is saved at once. */
export class QVSquadOverviewViewController<
  View extends QVSquadOverviewView = QVSquadOverviewView,
> extends KXViewController<View> {
  /** A drag has begun with the item. */
  readonly onItemMove = new KXObservable<[item: QVItemEntity]>();
  /** A drag has ended over no slot. */
  readonly onDragEnd = new KXObservable<[item: QVItemEntity]>();
  /** The items of two slots have changed places. */
  readonly onItemSwap = new KXObservable<[swapFrom: number, swapTo: number]>();
  /**
   * Undefined before a squad is set and after dealloc(), so the handlers check it first.
   */
  protected _squad: QVSquadEntity | undefined;
  private overviewDelegate: SquadOverviewDelegate | undefined;

  /**
   * For the first squad alone: once the controller is initialised, a further call does nothing and
   * setSquad() is the way. The record is set before init(), so it is there when the view is set
   * up.
   */
  initWithSquad(squad: QVSquadEntity): void {
    if (this.initialized) return;
    this._setSquad(squad);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { KEY_WINTER_THEME } = KXConfigurationRepository;
    if (getAppMain().getConfigRepository().getConfigBoolean(KEY_WINTER_THEME)) this.getView().setTheme('winter');
  }

  setSquad(squad: QVSquadEntity): void {
    this._setSquad(squad);
    this._pushSquadToView(squad);
  }

  /** Without an answer everything stays as it is. The record on screen tells what is new itself: set again, it ends a drag. */
  async setSquadById(id: number): Promise<void> {
    const { success, data } = await resultOf(services.Squad.requestSquadById(id));
    // The same record is left alone, as the observer has drawn its changes already. A different
    // one replaces it, and the push to the view settles any drag.
    if (success && data?.squad && data.squad !== this._squad) this.setSquad(data.squad);
  }

  setSquadOverviewDelegate(delegate: SquadOverviewDelegate): void {
    this.overviewDelegate = delegate;
  }

  /** On the bench, too, one sees whose place it is. */
  selectSlot(index: number): void {
    this.getView().selectSlot(index);
    this.getView().openDockOf(index);
  }

  /** Shows the squad again, after it has been changed elsewhere. */
  applyDataChange(): void {
    if (this._squad) this._pushSquadToView(this._squad);
  }

  override getNavigationTitle(): string {
    return this._squad?.getName() ?? BLANK_STR;
  }

  /** On tablets, what can be done with the squad stands beside it. */
  override getNavigationItem(): KXView | undefined {
    if (!isPhone() || !this._squad || this._squad.isTOTW()) return undefined;
    const button = this.getView().getDetailsButton();
    button.addTarget(this, this._eDetailsSelected, EventType.TAP);
    return button;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.getPitch().addTarget(this, this._ePitchTapped, EventType.TAP);
    // A kind of banner may have no such button, and then the chemistry popup can't be reached from
    // here.
    view.getShowChemistryButton()?.addTarget(this, this._eChemistrySelected, EventType.TAP);
    view.addTarget(this, this._eItemTap, UISquadPitchEvent.SLOT_SELECT);
    view.addTarget(this, this._eItemSwap, UISquadPitchEvent.ITEM_SWAP);
    view.addTarget(this, this._eDragStarted, UISquadPitchEvent.DRAGSTART);
    view.addTarget(this, this._eDragEnded, UISquadPitchEvent.DRAGEND);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // _eSquadDataChange() passes over changes while the screen isn't displayed, so everything is
    // drawn again here.
    if (this._squad) this._pushSquadToView(this._squad);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // A card that was dropped but is still on its way counts now, so its swap is made and saved
    // while this screen can still handle it.
    this.getView().settle();
  }

  override loadAnew(): void {
    if (this._squad && !this._squad.isZDC() && !this._squad.isTOTW()) void this.setSquadById(this._squad.getId());
  }

  /** The app may not come back: what the user has dropped counts now. */
  override onPause(): void {
    this.getView().settle();
  }

  override dealloc(): void {
    for (const observable of [this.onItemMove, this.onDragEnd, this.onItemSwap]) observable.dealloc();
    // The record can live longer than the screen, and would go on calling a controller that is
    // gone.
    this._squad?.onDataUpdated.unobserve(this);
    this._squad = undefined;
    this.overviewDelegate = undefined;
    super.dealloc();
  }

  protected override _getViewInstanceFromData(): View {
    // The cast holds for the default type. A subclass that names another kind of view has to
    // override this, or its methods would be missing at run time.
    return new QVSquadOverviewView() as View;
  }

  protected override _getTelemetryId(): string {
    return 'Squads - Squad Overview';
  }

  protected _setSquad(squad: QVSquadEntity): void {
    // The former record is let go first, so that changes to a squad no longer shown don't reach
    // this screen.
    this._squad?.onDataUpdated.unobserve(this);
    this._squad = squad;
    squad.onDataUpdated.observe(this, this._eSquadDataChange);
  }

  protected _pushSquadToView(squad: QVSquadEntity): void {
    const view = this.getView();
    this.showType(squad.getType());
    view.setSquad(squad);
    view.setChemistryEntries(squad.getSortedParameterChemistry());
    // Last, because the lists of cards to drag and slots to drop on refer to the slots that
    // setSquad() has just put in place.
    this._updateDragDrop();
  }

  /** Every slot of a player takes cards, but for those that a challenge has taken from the user. */
  protected _updateDragDrop(): void {
    const slots = this._squad?.getNonBrickSlots(true) ?? [];
    // An empty slot can't be dragged from but still takes a card: with a player in 9 and none in
    // 18, the first list holds 9 and the second both.
    const filled = slots.filter((slot) => slot.isValid());
    this.getView().initDragDrop(
      filled.map(({ index }) => index),
      slots.map(({ index }) => index),
    );
  }

  protected _eItemTap(_view: object, _event: string, { slotIndex }: SlotSelection): void {
    const squad = this._squad;
    if (!squad || squad.simpleBrickIndices.includes(slotIndex)) return;
    if (this.overviewDelegate) this.overviewDelegate.selectSlotIndexForSquad(this, squad, slotIndex);
    else this._gotoDetailsView(slotIndex);
  }

  /**
   * Carries out a drop of one slot's card on another. The rule about the goal is checked before
   * the record changes, so a refusal has nothing to undo but the picture.
   */
  protected _eItemSwap(_view: object, _event: string, { swapFrom, swapTo }: ItemSwap): void {
    const [view, squad] = [this.getView(), this._squad];
    for (const index of [swapFrom, swapTo]) view.removeSlotInteractionState(index, HOVER);
    if (!squad) return;
    if (this.isRefused(squad, swapFrom, swapTo)) {
      const { PopupManager } = utils;
      PopupManager.showConfirmation(PopupManager.Confirmations.PLAYER_NOT_ELIGIBLE);
      // The record still has both items in their old places, so drawing the two slots from it
      // sends the cards back.
      for (const index of [swapFrom, swapTo]) view.updateSlot(squad.getSlot(index));
      this._updateDragDrop();
      return;
    }
    squad.swapPlayersByIndex(swapFrom, swapTo);
    // The save isn't awaited: observers and the pitch learn of the swap at once, whatever the
    // connection does.
    void this._save(squad);
    this.onItemSwap.notify(swapFrom, swapTo);
    view.updatePitchChemistry(squad.getFieldPlayers());
  }

  protected async _save(squad: QVSquadEntity): Promise<void> {
    const isThere = await saveQuietly(squad);
    // When saveQuietly() answers false the user is taken back one screen. By then they may have
    // moved on, and without the check a different screen would be closed.
    if (!isThere && this.isViewDisplayed()) this.getNavigationController()?.popViewController(true);
  }

  /** One player can't keep the goal. */
  private isRefused(squad: QVSquadEntity, swapFrom: number, swapTo: number): boolean {
    // A swap moves two items, so each is checked against the slot of the other. Dragging from 11
    // to the goalkeeper's slot 0 tests the item of 11, and dragging from 0 to 11 tests that same
    // item again.
    const [from, to] = [squad.getSlot(swapFrom), squad.getSlot(swapTo)];
    return (
      (from.generalPosition === PlayerPosition.GK && to.item.isOrvik()) ||
      (to.generalPosition === PlayerPosition.GK && from.item.isOrvik())
    );
  }

  /**
   * Draws just the parts that a change names. Numbers and names are compared with undefined,
   * because a rating or chemistry of 0 and an empty name are changes too.
   */
  protected _eSquadDataChange(_: object, change: SquadChange): void {
    const squad = this._squad;
    if (!squad || !this.isViewDisplayed()) return;
    const view = this.getView();
    if (change.type !== undefined) this.showType(change.type);
    if (change.chemistry !== undefined) {
      view.setChemistry(change.chemistry);
      view.setChemistryEntries(squad.getSortedParameterChemistry());
    }
    if (change.rating !== undefined) view.setRating(change.rating, true);
    // The slots come before the formation, so the players who then move to their new places are
    // the right ones.
    if (change.slots) this.showSlots(squad, change);
    if (change.formation) view.setFormation(change.formation);
    if (change.name !== undefined) this.getNavigationController()?.setNavigationTitle(this.getNavigationTitle());
    if (change.tactics?.mentality.getState() === TacticState.ACTIVE) {
      for (const slot of squad.getPlayers()) view.updateSlot(slot); // they may have new roles
    }
  }

  private showSlots(squad: QVSquadEntity, { slots = [], formation }: SquadChange): void {
    const view = this.getView();
    for (const slot of slots) view.updateSlot(slot);
    this._updateDragDrop();
    // With a new formation the method ends here, and neither pitch nor docks have their chemistry
    // refreshed by it.
    if (formation) return;
    view.updatePitchChemistry(squad.getFieldPlayers());
    // A swap of players refreshes the pitch alone; the docks are drawn again when a manager is
    // among the changed slots.
    if (slots.some(({ item }) => item.isManager())) view.updateDocksChemistry(squad.getSubAndReservePlayers());
  }

  private showType(type: SquadType): void {
    this.getView().setType(type === SquadType.CONCEPT ? 'concept' : 'standard');
  }

  protected _gotoDetailsView(slotIndex: number): void {
    if (!this._squad) return;
    const details = new controllers.QVSquadItemDetailsNavigationController();
    details.initWithSquad(this._squad, slotIndex);
    // The details get their squad, slot and style before they are pushed, so they are complete
    // when they appear.
    details.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    this._push(details);
  }

  protected _push(screen: KXViewController): void {
    // Without a navigation controller around it, the screen just stays where it is.
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private _ePitchTapped(): void {
    // A tap on the pitch takes back what a tap on a slot or tab has done: the selection goes, and
    // so does the open dock.
    this.getView().clearSlotInteractionState(SELECTED);
    this.getView().closeDocks();
  }

  protected _eDetailsSelected(): void {
    this._push(createSquadActions(this._squad, true));
  }

  /** The popup tells of the squad as it is now. */
  private _eChemistrySelected(): void {
    if (!this._squad) return;
    const popup = new QVSquadChemistryPopupViewController();
    popup.modalDisplayDimensions.width = isPhone() ? '360px' : '80%';
    popup.init();
    popup.setChemistry(this._squad);
    // The popup is filled before it is shown. Its coming up also ends a drag that is under way,
    // and the card goes home.
    gPopupClickShield.setActivePopup(popup);
  }

  private _eDragStarted(_view: object, _event: string, { index }: { readonly index: number }): void {
    const item = this._squad?.getSlot(index).item;
    if (item) this.onItemMove.notify(item);
  }

  private _eDragEnded(_view: object, _event: string, { index }: { readonly index: number }): void {
    // A drag that ended over no slot has swapped nothing, so the slot still holds the item that
    // was dragged.
    const item = this._squad?.getSlot(index).item;
    if (item) this.onDragEnd.notify(item);
  }
}
