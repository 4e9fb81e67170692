/*
 * Shows a squad as a summary banner above one drag area that holds the pitch and the shelf of
 * docks. A squad comes in through setSquad, which deals its slots out to pitch and docks and
 * gathers their slot views in one list that selection, states and taps share. Taps and drags go
 * out again as pitch events, and the listeners decide what they mean. init() has to run before a
 * squad is set, since it makes the docks, and no card can be dragged before initDragDrop() has
 * named the slots.
 */
import { isPhone } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { UISlotInteractionState, UISquadPitchEvent, UISquadTabTypes } from '../../core/constants/interfaceEnums.ts';
import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVFlatButtonControl } from '../../ui/controls/QVFlatButtonControl.ts';
import { ROOMY_HEIGHT } from '../../ui/style/windowHeights.ts';
import type { QVSquadParameterChemistryVO } from '../data/chemistry/QVSquadParameterChemistryVO.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVSquadPitchView, type SlotSelection } from '../pitch/QVSquadPitchView.ts';
import type { QVSquadSlotView } from '../pitch/QVSquadSlotView.ts';
import { SlotDrags, type SlotDragDetail, type SlotDragOwner } from '../pitch/SlotDrags.ts';
import { DockShelf } from './DockShelf.ts';
import './QVSquadOverviewView.css';
import { QVSquadSlotDockView } from './QVSquadSlotDockView.ts';
import { QVSquadSummaryBannerView } from './QVSquadSummaryBannerView.ts';
import { QVSquadTabButtonControl } from './QVSquadTabButtonControl.ts';

/** Of these, one at a time takes dragged cards. */
const DropAreas = textEnum({ FIELD: 'field', LEFT_DOCK: 'leftDock', RIGHT_DOCK: 'rightDock' });
type DropAreas = EnumValue<typeof DropAreas>;

const { SELECTED } = UISlotInteractionState;

/** A squad: what it amounts to, its starters on the pitch, and below them those who wait. */
export class QVSquadOverviewView extends KXTargetActionView implements SlotDragOwner {
  static readonly DropAreas = DropAreas;

  // What a kind of squad doesn't have, its own view switches off.
  renderConcepts = true;
  /**
   * When this is off, _setSlots leaves the manager out of what the pitch gets.
   */
  renderManager = true;
  renderRestrictions = true;
  protected _pitch!: QVSquadPitchView;
  protected _shelf!: DockShelf;
  protected _leftTab!: QVSquadTabButtonControl;
  protected _rightTab!: QVSquadTabButtonControl;
  protected _leftDock!: QVSquadSlotDockView;
  /** A kind of squad may have one dock alone. */
  protected _rightDock: QVSquadSlotDockView | undefined;
  private __dragArea!: HTMLElement;
  private summaryPanel: QVSquadSummaryBannerView | undefined;
  private detailsButton: QVFlatButtonControl | undefined;
  /**
   * Pitch first, then the left dock, then the right one. setSquad builds the list anew, so a view
   * that changes its slots in another way has to renew it too.
   */
  private slotViews: readonly QVSquadSlotView[] = [];
  /**
   * Undefined until the first initDragDrop(), which is why settle() and the shelf's callback ask
   * for it with care.
   */
  private slotDrags: SlotDrags | undefined;

  protected override _generate(): HTMLElement {
    this._pitch = this._own(new QVSquadPitchView());
    this._shelf = this._own(new DockShelf(this._pitch, () => this.slotDrags?.engine.updateCollisionData()));
    this.__dragArea = el('div.qv-draggable', this._pitch, this._shelf);
    return el('div.qv-squad-overview', this.__dragArea);
  }

  override init(): void {
    super.init();
    this._pitch.init();
    this._shelf.init();
    this.getSummaryPanel().init();
    this.getRootElement().prepend(this.getSummaryPanel().getRootElement());
    // The docks must be on the shelf before the next step, as openDock() ignores an area that the
    // shelf doesn't know.
    this._initTabViews();
    // Elsewhere an open dock would cramp the players on the pitch.
    if (window.innerHeight >= ROOMY_HEIGHT) this._shelf.openDock(DropAreas.LEFT_DOCK);
    this.setInteractionState(true);
  }

  get renderChemistry(): boolean {
    return this._pitch.renderChemistry;
  }

  set renderChemistry(on: boolean) {
    this._pitch.renderChemistry = on;
  }

  /**
   * Replaces what is shown. The rating and chemistry go to the banner, the slots to pitch and
   * docks, and the formation comes last because it sends the new slots to their places and blocks
   * taps meanwhile.
   */
  setSquad(squad: QVSquadEntity): void {
    // This comes before the slots change, so that a card in the hand or on its way is dealt with
    // while the old slots still stand.
    this.settle();
    // The selection lives on the slot views as a class, so its index is noted before _setSlots
    // touches them and is set again afterwards. Index 0 is a real slot, hence the comparison with
    // undefined below.
    const selected = this.getSelectedSlot()?.getIndex();
    this.setRating(squad.getRating());
    this.setChemistry(squad.getChemistry());
    this._setSlots(squad);
    this.slotViews = [this._pitch, this._leftDock, this._rightDock].flatMap((part) => part?.getSlotViews() ?? []);
    for (const slot of this.slotViews) slot.addTarget(this, this._eSlotTapped, EventType.TAP);
    if (selected !== undefined) this.selectSlot(selected);
    const formation = squad.getFormation();
    if (formation) this.setFormation(formation);
  }

  /** The slots can't be tapped before everyone has taken their places. */
  setFormation(formation: QVSquadFormationDTO): void {
    this.getSummaryPanel().setFormation(formation.displayName);
    this.setInteractionState(false);
    this._pitch.setFormation(formation.name, () => this.setInteractionState(true));
  }

  setRating(value: number, animate?: boolean): void {
    this.getSummaryPanel().setRating(value, animate);
  }

  setChemistry(points: number): void {
    this.getSummaryPanel().setChemistry(points);
  }

  setChemistryEntries(entries: readonly QVSquadParameterChemistryVO[]): void {
    this.getSummaryPanel().setChemistryEntries(entries);
  }

  setTheme(name: string): void {
    this._pitch.setTheme(name);
  }

  setType(name: string): void {
    this._pitch.setType(name);
  }

  setMode(name: string): void {
    this._pitch.setMode(name);
  }

  /** Shows the slot again, wherever it is. */
  updateSlot(slot: QVSquadSlotEntity): void {
    // Pitch and docks are all told, since this view doesn't look up which of them has the slot.
    // The right dock may be missing.
    this._pitch.updateSlot(slot, this.renderConcepts, this.renderChemistry);
    this._leftDock.updateSlot(slot, this.renderConcepts);
    this._rightDock?.updateSlot(slot, this.renderConcepts);
  }

  updatePitchChemistry(slots: readonly QVSquadSlotEntity[]): void {
    if (this.renderChemistry) this._pitch.updateChemistry(slots);
  }

  updateDocksChemistry(slots: readonly QVSquadSlotEntity[]): void {
    if (!this.renderChemistry) return;
    this._leftDock.updateChemistry(slots);
    this._rightDock?.updateChemistry(slots);
  }

  /** Says by their slots which cards can be dragged, and which slots take cards. */
  initDragDrop(draggable: readonly number[], droppable: readonly number[]): void {
    // The drags are set up once, at the first call, with the docks that exist by then. Later calls
    // just replace the two lists, so this can be called after each change of the squad.
    this.slotDrags ??= this.createSlotDrags();
    this.slotDrags.setSlots(draggable, droppable);
    this._setDockInstructions();
  }

  /** What the user holds goes back, and what was dropped counts. */
  settle(): void {
    this.slotDrags?.settle();
  }

  selectSlot(index: number): void {
    this.setSlotInteractionState(index, SELECTED);
  }

  getSelectedSlot(): QVSquadSlotView | undefined {
    return this.slotViews.find((slot) => slot.hasClass(SELECTED));
  }

  /** Gives the slot the state, and takes it from every other. */
  setSlotInteractionState(index: number, state: UISlotInteractionState): void {
    // An index that no slot has takes the state from all of them. With slot 9 selected, setting
    // SELECTED on 11 clears 9 and marks 11 in the same pass.
    for (const slot of this.slotViews) slot.toggleClass(state, slot.getIndex() === index);
  }

  removeSlotInteractionState(index: number, state: UISlotInteractionState): void {
    this.slotViews.find((slot) => slot.getIndex() === index)?.removeClass(state);
  }

  clearSlotInteractionState(state: UISlotInteractionState): void {
    for (const slot of this.slotViews) slot.removeClass(state);
  }

  /** Nothing opens for someone on the pitch. */
  openDockOf(index: number): void {
    // A missing dock gives undefined here, which counts as no. The shelf does nothing if the dock
    // is open already.
    const holds = (dock?: QVSquadSlotDockView) => dock?.getSlotViews().some((slot) => slot.getIndex() === index);
    if (holds(this._leftDock)) this._shelf.openDock(DropAreas.LEFT_DOCK);
    else if (holds(this._rightDock)) this._shelf.openDock(DropAreas.RIGHT_DOCK);
  }

  closeDocks(): void {
    this._shelf.closeDocks();
  }

  getPitch(): QVSquadPitchView {
    return this._pitch;
  }

  getLeftTab(): QVSquadTabButtonControl {
    return this._leftTab;
  }

  getRightTab(): QVSquadTabButtonControl {
    return this._rightTab;
  }

  getLeftDock(): QVSquadSlotDockView {
    return this._leftDock;
  }

  getRightDock(): QVSquadSlotDockView | undefined {
    return this._rightDock;
  }

  getDropSlotViews(): readonly QVSquadSlotView[] {
    return this.slotViews;
  }

  getSummaryPanel(): QVSquadSummaryBannerView {
    // Made at the first request and then kept. A subclass brings its own banner by overriding
    // _createSummaryPanel(), and init() starts whichever it gets.
    this.summaryPanel ??= this._createSummaryPanel();
    return this.summaryPanel;
  }

  getShowChemistryButton(): QVButtonControl | undefined {
    return this.getSummaryPanel().getShowChemistryButton();
  }

  /** The way to what can be done with the squad. Its place is in the navigation bar. */
  getDetailsButton(): QVButtonControl {
    // The button is initialised here and not with the view, because it stands outside the view's
    // own elements. For the same reason dealloc() releases it by hand.
    if (!this.detailsButton) {
      this.detailsButton = new QVFlatButtonControl();
      this.detailsButton.init();
      this.detailsButton.addClass('squad-edit-icon');
      this.detailsButton.setAccessibleName(services.Localization.localize('squads.detail.title'));
    }
    return this.detailsButton;
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._pitch.setInteractionState(on);
  }

  /**
   * Takes the news of a drag. A detail with a touch is a mere move: it sets which area takes the
   * card and goes no further. Anything else is the start or the end of something, and is passed on
   * to the listeners.
   */
  onDrag(event: UISquadPitchEvent, detail: SlotDragDetail): void {
    if ('touch' in detail) {
      const dock = this._shelf.followDrag(detail.touch);
      // The shelf answers undefined while the card is over the pitch or no dock is open, and then
      // the pitch takes the card. The names of the drop containers equal those of the docks on the
      // shelf, so the answer fits as it is.
      this.slotDrags?.engine.setDroppablesContainer(dock ?? DropAreas.FIELD);
      return;
    }
    // This ends the wait over a tab; otherwise a dock could still open after the card had been let
    // go.
    this._shelf.leaveTab();
    if (event === UISquadPitchEvent.DRAGSTART && 'index' in detail) this.prepareDrag(detail.index);
    this._triggerActions(event, detail);
  }

  override dealloc(): void {
    // Banner and button were never handed to _own(), so they are released here. Docks and tabs are
    // not, because the shelf releases those that it was given.
    this.slotDrags?.dealloc();
    this.detailsButton?.dealloc();
    this.summaryPanel?.dealloc();
    this.slotViews = [];
    super.dealloc();
  }

  protected _createSummaryPanel(): QVSquadSummaryBannerView {
    return new QVSquadSummaryBannerView();
  }

  /**
   * A subclass that overrides this must still set the left dock, which the rest of the class uses
   * without a check. The right one may stay undefined.
   */
  protected _initTabViews(): void {
    const { Localization } = services;
    const { LEFT_DOCK, RIGHT_DOCK } = DropAreas;
    this._leftTab = this._createTab(Localization.localize('extendedPlayerInfo.sub'), LEFT_DOCK);
    this._leftTab.assignLeft();
    this._rightTab = this._createTab(Localization.localize('extendedPlayerInfo.res'), RIGHT_DOCK);
    this._rightTab.assignRight();
    this._leftDock = new QVSquadSlotDockView();
    this._leftDock.init();
    this._rightDock = new QVSquadSlotDockView();
    this._rightDock.init();
    // The order counts: the shelf's handle opens the dock that was added first until another has
    // been open, so here it begins with the left one.
    this._shelf.addDock(LEFT_DOCK, this._leftDock, this._leftTab);
    this._shelf.addDock(RIGHT_DOCK, this._rightDock, this._rightTab);
  }

  /** A tab that opens and closes the dock with the name. */
  protected _createTab(text: string, area: DropAreas): QVSquadTabButtonControl {
    const tab = new QVSquadTabButtonControl();
    tab.init();
    tab.setType(UISquadTabTypes.DOCK_TAB);
    tab.setText(text);
    tab.addTarget(this, () => this._shelf.toggleDock(area), EventType.TAP);
    return tab;
  }

  /** Shares out the squad among pitch and docks. */
  protected _setSlots(squad: QVSquadEntity): void {
    const { renderConcepts: renderConcept, renderChemistry, renderRestrictions } = this;
    const manager = this.renderManager ? [squad.getManager()] : [];
    const options = { renderConcept, renderChemistry, renderRestrictions };
    // The manager comes after the starters, and thus before the bench in the list of slot views. A
    // position in that list is therefore not the same as a slot's index.
    this._pitch.setSlots([...squad.getFieldPlayers(), ...manager], options);
    this._leftDock.setSlots(squad.getSubPlayers(), renderConcept, renderRestrictions);
    this._rightDock?.setSlots(squad.getReservePlayers(), renderConcept, renderRestrictions);
  }

  protected _setDockInstructions(): void {
    const { Localization } = services;
    this._leftDock.setInstructions(Localization.localize('dock.label.dragSubsIntoPitchToSwap'));
    this._rightDock?.setInstructions(Localization.localize('dock.label.dragResIntoPitchToSwap'));
  }

  private createSlotDrags(): SlotDrags {
    const slotDrags = new SlotDrags(this.__dragArea, this);
    // The areas carry the same names as on the shelf, because onDrag() hands the shelf's answer
    // straight to the engine. A right dock that is added after this point would take no cards.
    slotDrags.engine.addDropContainer(DropAreas.FIELD, this._pitch, true);
    slotDrags.engine.addDropContainer(DropAreas.LEFT_DOCK, this._leftDock);
    if (this._rightDock) slotDrags.engine.addDropContainer(DropAreas.RIGHT_DOCK, this._rightDock);
    return slotDrags;
  }

  private prepareDrag(index: number): void {
    // The players come to rest before the shelf measures its tabs, and all this happens before the
    // listeners hear of the drag. Outside phones the dragged card's slot is selected as well.
    this._pitch.settle();
    this._shelf.measure();
    if (!isPhone()) this.selectSlot(index);
  }

  private _eSlotTapped(slot: QVSquadSlotView): void {
    // While the players take up a formation, setFormation() has interaction switched off, and a
    // tap in that time is dropped, not kept for later.
    if (!this.isInteractionEnabled()) return;
    const selection: SlotSelection = { slot, slotIndex: slot.getIndex() };
    this._triggerActions(UISquadPitchEvent.SLOT_SELECT, selection);
  }
}
