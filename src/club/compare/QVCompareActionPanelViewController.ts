/*
 * Feeds the comparison view with two items and, if there is a squad, with the role and the
 * chemistry that go with them. It is set up either by init or by initWithSwapButton, which adds a
 * button whose tap is passed on through onSwap; the swap itself is left to the observer. setItems
 * and setChemistryComparison are independent of each other, and the toggle redraws the last
 * chemistry comparison.
 */
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { foreseeChemistry } from '../../squads/slot/foreseeChemistry.ts';
import { getFillText } from '../../squads/slot/slots.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { compareChemistry, type ChemistryComparison } from './compareChemistry.ts';
import { QVCompareActionPanelView, type ChemistryPair } from './QVCompareActionPanelView.ts';

/** The role that the squad's tactic has for the place in question: that of the second item if it is in the squad itself. */
function findRole(squad: QVSquadEntity, item: QVItemEntity, otherItem: QVItemEntity): TacticPlayerRole | undefined {
  const otherSlot = squad.getSlot(otherItem);
  // A negative index means that the second item has no place in the squad, so the first item's
  // place decides.
  const { generalPosition } = otherSlot.index < 0 ? squad.getSlot(item) : otherSlot;
  // A missing tactic or role ends in undefined, and so does a falsy type, so the view shows no
  // role.
  return squad.getActiveTactic()?.getRoleByPosition(generalPosition)?.type || undefined;
}

function getChemistry(squad: QVSquadEntity, item: QVItemEntity, otherItem?: QVItemEntity): ChemistryPair {
  // For a manager the current value is given as 0. The value after the swap is 0 as well if there
  // is no second item or nothing can be foreseen.
  const now = item.isManager() ? 0 : squad.getChemistry();
  return [now, (otherItem && foreseeChemistry(squad, item, otherItem)?.chemistry) ?? 0];
}

/** Compares two items and, where that is wanted, lets the user swap them. */
export class QVCompareActionPanelViewController extends KXViewController<QVCompareActionPanelView> {
  /** The user wants the second item in the place of the first. */
  readonly onSwap = new KXObservable();
  private btnSwap: QVStandardButtonControl | undefined;
  private isFullViewToggled = false;
  private chemistry: ChemistryComparison | undefined;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().getCollapsedChemToggle().addTarget(this, this.eChemFullViewToggled, EventType.CHANGE);
  }

  initWithSwapButton(): void {
    // After a plain init this does nothing, so a screen that wants the button has to call this
    // method instead of init, not after it.
    if (this.initialized) return;
    const button = new QVStandardButtonControl();
    button.init();
    button.addClass('primary');
    button.addTarget(this, this._eSwapPlayers, EventType.TAP);
    this.btnSwap = button;
    this.getView().appendSwapButton(button);
    this.init();
  }

  protected override _getViewInstanceFromData(): QVCompareActionPanelView {
    return new QVCompareActionPanelView();
  }

  setItems(item: QVItemEntity, otherItem?: QVItemEntity, squad?: QVSquadEntity): void {
    const role = squad && otherItem && findRole(squad, item, otherItem);
    // Without a squad the third argument is undefined, and the view falls back to a chemistry of 0
    // for both items.
    this.getView().render(item, otherItem, squad && getChemistry(squad, item, otherItem), role);
    if (!this.btnSwap || !otherItem) return;
    this.btnSwap.setText(getFillText(item));
    // Two valid items have to be of the same type: a player can't be swapped with a manager. If
    // one of them is invalid, as for an empty place, the button stays enabled.
    this.btnSwap.setInteractionState(!item.isValid() || !otherItem.isValid() || item.compareType(otherItem));
  }

  /** Shows which clubs, leagues and nations gain or lose by the swap. */
  setChemistryComparison(squad: QVSquadEntity, item: QVItemEntity, otherItem: QVItemEntity): void {
    // Kept so that the toggle can redraw the rows without comparing again.
    this.chemistry = compareChemistry(squad, item, otherItem);
    this.renderChem();
  }

  override dealloc(): void {
    super.dealloc();
    // The view merely appends the button's element and doesn't own it, so it is disposed of here.
    this.btnSwap?.dealloc();
    this.onSwap.dealloc();
  }

  private renderChem(): void {
    if (this.chemistry) this.getView().renderChemistryComparison(this.chemistry, this.isFullViewToggled);
    else this.getView().clearChemistry();
  }

  private _eSwapPlayers(): void {
    this.onSwap.notify();
  }

  private eChemFullViewToggled(_toggles: object, _event: string, { checked }: ToggleChange): void {
    // The choice outlasts the current comparison: the next setChemistryComparison uses it, too.
    this.isFullViewToggled = checked;
    this.renderChem();
  }
}
