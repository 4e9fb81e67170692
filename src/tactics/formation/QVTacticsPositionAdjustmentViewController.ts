/*
 * Turns a card dropped on another into a swap of two positions in the selected tactic. The view
 * reports ITEM_SWAP, the swap goes to the tactic, and the change comes back as an update of the
 * view model, upon which the cards are refreshed. Both listeners are on from viewDidAppear to
 * viewWillDisappear.
 */
import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { ItemSwap } from '../../squads/pitch/SlotDrags.ts';
import type { TacticsUpdate } from '../QVSquadTacticsViewModel.ts';
import { TacticsViewController } from '../TacticsViewController.ts';
import { QVTacticsPositionAdjustmentView } from './QVTacticsPositionAdjustmentView.ts';

const { ITEM_SWAP } = UISquadPitchEvent;

/** Changes who stands where in the selected tactic. The goalkeeper stays in goal. */
export class QVTacticsPositionAdjustmentViewController extends TacticsViewController<QVTacticsPositionAdjustmentView> {
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.showSlots();
    this.getView().addTarget(this, this.onItemSwap, ITEM_SWAP);
    this.tacticsViewModel?.onDataUpdated.observe(this, this.onTacticsViewModelUpdated);
  }

  /** A swap that is still on its way to the screen counts too. */
  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // This has to come before removeTarget: the swap that it finishes is reported as ITEM_SWAP
    // too, and would find no listener afterwards.
    this.getView().settle();
    this.getView().removeTarget(this, this.onItemSwap, ITEM_SWAP);
    this.tacticsViewModel?.onDataUpdated.unobserve(this);
  }

  override getNavigationTitle(): string {
    return this._getTitle();
  }

  onItemSwap(_view: object, _event: string, { swapFrom, swapTo }: ItemSwap): void {
    // Nothing is drawn here; the cards follow once the view model tells of the change.
    this.tacticsViewModel?.getSelectedMentality()?.swapPositionsByIndex(swapFrom, swapTo);
  }

  /** The tactic may have become another one on a console. After a swap the cards say what their players are in the new place. */
  private onTacticsViewModelUpdated(_: object, { selectedMentality, tactics }: TacticsUpdate): void {
    // Another tactic needs its slots, formation and drag lists set anew. A change within the same
    // tactic refreshes the cards one by one, so the players need not take their places again.
    if (selectedMentality) this.showSlots();
    else if (tactics) for (const slot of this.getSlots()) this.getView().updateSlot(slot);
  }

  protected override _getViewInstanceFromData(): QVTacticsPositionAdjustmentView {
    return new QVTacticsPositionAdjustmentView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.label.positioning');
  }

  private getSlots(): readonly QVSquadSlotEntity[] {
    const profile = this.tacticsViewModel?.getSelectedMentality();
    // A missing profile, squad or list of slots gives an empty list, so the callers can loop
    // without a check.
    return (profile && this.tacticsViewModel?.getSquad()?.getTacticSlotsByMentalityId(profile.id)) ?? [];
  }

  private showSlots(): void {
    const slots = this.getSlots();
    // Index 0 is the goalkeeper. Slots 0, 1, 2 and 3 give 1, 2 and 3, and as this list serves for
    // both dragging and dropping, he can neither be moved nor be replaced.
    const outfield = slots.map(({ index }) => index).filter((index) => index > 0);
    this.getView().setSlots(slots);
    const formation = this.tacticsViewModel?.getSelectedMentality()?.getFormation();
    if (formation) this.getView().setFormation(formation);
    this.getView().initDragDrop(outfield, outfield);
  }
}
