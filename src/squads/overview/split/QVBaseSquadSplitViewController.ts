/*
 * Keeps a squad's overview on the left and changes the controller on the right as the user acts.
 * Starting a drag or resting over a slot brings up the comparison, the end of a drag or a chosen
 * slot brings up that slot's details, and a swap or a tap on the pitch brings back the default
 * panel. All these go through setRightController, which also drops a comparison that is still
 * waiting. The details and the comparison are built on first use and kept until dealloc.
 */
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UISlotInteractionState, UISquadPitchEvent } from '../../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { controllers } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../../ui/navigation/split/QVSplitViewController.ts';
import type { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../data/records/QVSquadSlotEntity.ts';
import type { SlotPair } from '../../pitch/QVDragDropUtils.ts';
import type { SlotDetails } from '../../squadScreens.ts';
import { QVSquadOverviewViewController, type SquadOverviewDelegate } from '../QVSquadOverviewViewController.ts';
import { QVSquadComparePlayersViewController } from './QVSquadComparePlayersViewController.ts';

/** In milliseconds. A card on its way doesn't wait for the comparison with everyone it passes. */
const REST_TIME = 200;

/**
 * A squad on a tablet: its overview, and beside it what the user's last move there asks for. At rest that is the panel of
 * the derived class.
 */
export abstract class QVBaseSquadSplitViewController extends QVSplitViewController implements SquadOverviewDelegate {
  protected _squad: QVSquadEntity | undefined;
  protected _overviewController: QVSquadOverviewViewController | undefined;
  private detailsController: SlotDetails | undefined;
  private compareController: QVSquadComparePlayersViewController | undefined;
  /**
   * The pending comparison's timer. There is one at most, since each hover clears the last before
   * it sets its own.
   */
  private restTimer = 0;

  /** What stands beside the squad while the user does nothing. */
  abstract getDefaultPanel(): KXViewController;

  initWithSquad(squad: QVSquadEntity): void {
    // The first squad stays: once initialized, a call with another one does nothing.
    if (this.initialized) return;
    // This has to be set before init, which builds the overview from it and adds no listeners
    // without it.
    this._squad = squad;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addClass('full-width');
    const overview = this._generateSquadOverview();
    this._overviewController = overview;
    overview.setSquadOverviewDelegate(this);
    this.addChildViewController(overview);
    if (!this._squad) return;
    // The controller's news of a drag comes later, when the card may be over another already.
    overview.getView().addTarget(this, this.onItemMove, UISquadPitchEvent.DRAGSTART);
    overview.getView().addTarget(this, this.onItemHover, UISquadPitchEvent.DRAGDROPPABLE);
    overview.getView().getPitch().addTarget(this, this._ePitchTapped, EventType.TAP);
    overview.onItemSwap.observe(this, () => this._showDefaultPanel());
    overview.onDragEnd.observe(this, this.onDragEnd);
  }

  override getNavigationTitle(): string {
    return this._overviewController?.getNavigationTitle() ?? BLANK_STR;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // A panel that is already there survives when the screen appears again.
    if (!this.rightController) this.setRightController(this.getDefaultPanel());
    if (this._overviewController) this.setLeftController(this._overviewController);
  }

  override setRightController(controller: KXViewController, animated?: boolean): void {
    // Without this, a comparison still waiting would replace the panel shown now. A card dropped
    // 50 ms after its last hover would have its slot's details covered 150 ms later.
    window.clearTimeout(this.restTimer);
    super.setRightController(controller, animated);
  }

  /** A player's details go before the squad does. */
  override stepBack(): boolean {
    if (super.stepBack()) return true;
    // Details that were built but aren't on the right don't count as a step, and neither does a
    // comparison.
    if (!this.detailsController || this.rightController !== this.detailsController) return false;
    this._showDefaultPanel();
    return true;
  }

  selectSlotIndexForSquad(sender: object, squad: QVSquadEntity, slotIndex: number): void {
    // Slots listed as simple bricks can't be selected, and calls from any other sender than this
    // screen's own overview are ignored.
    if (sender !== this._overviewController || squad.simpleBrickIndices.includes(slotIndex)) return;
    this._overviewController.selectSlot(slotIndex);
    this._showSlotDetails(slotIndex);
  }

  /**
   * With one item it shows that item alone, as at the start of a drag; with two it compares them.
   */
  showComparePlayersPanel(item: QVItemEntity, otherItem?: QVItemEntity): void {
    if (!this.compareController) {
      this.compareController = this.generateCompareDetails();
      this.addChildViewController(this.compareController);
    }
    this.setRightController(this.compareController);
    if (otherItem) this.compareController.setComparisonItem(item, otherItem, this._squad);
    else this.compareController.setPrimaryItem(item, this._squad);
  }

  override dealloc(): void {
    // A timer that fired after this would still try to show a comparison on a screen that has been
    // taken down.
    window.clearTimeout(this.restTimer);
    super.dealloc();
    // The details and the comparison may never have been built, hence the optional call.
    for (const controller of [this._overviewController, this.detailsController, this.compareController]) {
      controller?.dealloc();
    }
    this._overviewController = undefined;
    this._squad = undefined;
  }

  protected _generateSquadOverview(): QVSquadOverviewViewController {
    const overview = new QVSquadOverviewViewController();
    if (this._squad) overview.initWithSquad(this._squad);
    else overview.init();
    return overview;
  }

  protected _generateItemDetails(slotIndex: number): SlotDetails {
    const details = new controllers.QVSquadItemDetailsNavigationController();
    if (this._squad) details.initWithSquad(this._squad, slotIndex);
    else details.init();
    return details;
  }

  protected generateCompareDetails(): QVSquadComparePlayersViewController {
    const comparison = new QVSquadComparePlayersViewController();
    comparison.init();
    comparison.setViewAsZDC(this._squad?.isZDC() ?? false);
    return comparison;
  }

  protected _showSlotDetails(slotIndex: number): void {
    // The index matters for building just the first time. Later calls reuse the controller, so
    // setSlot has to move it to the new slot.
    this.detailsController ??= this.createDetails(slotIndex);
    this.detailsController.setSlot(slotIndex);
    this.setRightController(this.detailsController);
  }

  protected _showDefaultPanel(): void {
    const panel = this.getDefaultPanel();
    this.setRightController(panel);
    // A panel that is a navigation stack goes back to its first page, so the user doesn't return
    // to a page opened earlier.
    panel.asNavigationStack()?.popToRootViewController();
    // No slot's details are on show any more, so the pitch shouldn't mark one as selected.
    this._overviewController?.getView().clearSlotInteractionState(UISlotInteractionState.SELECTED);
  }

  private createDetails(slotIndex: number): SlotDetails {
    const details = this._generateItemDetails(slotIndex);
    details.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    details.onSlotChange.observe(this, this.onSlotChange);
    const dismissButton = details.getRootPrimaryNavigationItem();
    dismissButton.addTarget(this, this._eDismissTapped, EventType.TAP);
    this.addChildViewController(details);
    return details;
  }

  private onSlotChange(_: object, { slot }: { readonly slot?: QVSquadSlotEntity }): void {
    // When the details move on to another slot, the selection on the pitch follows. The panel
    // itself is in place already.
    if (slot) this._overviewController?.selectSlot(slot.index);
  }

  private onItemMove(_view: object, _event: string, { index }: { readonly index: number }): void {
    if (this._squad) this.showComparePlayersPanel(this._squad.getSlot(index).item);
  }

  private onItemHover(_view: object, _event: string, { dragging, target }: SlotPair): void {
    const squad = this._squad;
    if (!squad) return;
    // Both items are read now rather than when the timer fires, so the comparison shows what the
    // card was over at this moment.
    const [item, otherItem] = [squad.getSlot(dragging).item, squad.getSlot(target).item];
    window.clearTimeout(this.restTimer);
    // A card that passes three slots 80 ms apart has its first two timers cleared; just the third
    // runs, 200 ms after the last hover.
    this.restTimer = window.setTimeout(() => this.showComparePlayersPanel(item, otherItem), REST_TIME);
  }

  private onDragEnd(_: object, item: QVItemEntity): void {
    const slot = this._squad?.getSlot(item);
    // An item without a slot in the squad, or with a negative index, has no details to show, so
    // the panel stays as it is.
    if (slot && slot.index >= 0) this._showSlotDetails(slot.index);
  }

  private _ePitchTapped(): void {
    this._showDefaultPanel();
  }

  private _eDismissTapped(): void {
    this._showDefaultPanel();
  }
}
