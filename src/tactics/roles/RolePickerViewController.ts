/*
 * Runs the life of a picker: once the view has appeared, it is filled for the selected slot and
 * listened to, and before it disappears the listening ends. A selection goes to the subclass
 * through _choose, after which the picker closes the same way as on a dismissal.
 */
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';
import { TacticsViewController } from '../TacticsViewController.ts';
import type { QVTacticsBaseSelectView, RoleChoice } from './QVTacticsBaseSelectView.ts';
import type { RoleCell } from './RoleCell.ts';

/** Has the user choose something for the selected slot, and closes. */
export abstract class RolePickerViewController<
  View extends QVTacticsBaseSelectView<RoleCell>,
> extends TacticsViewController<View> {
  protected abstract readonly _events: { readonly DISMISS: string; readonly SELECTED: string };

  override viewDidAppear(): void {
    super.viewDidAppear();
    const slot = this.tacticsViewModel?.getSelectedSlot();
    if (this.tacticsViewModel && slot) {
      this.getView().toggleOutOfPositionIcon(!slot.inPossiblePosition);
      this.getView().setTitle(this._getTitle());
      this._showChoices(this.tacticsViewModel, slot);
    }
    // Registered even when no slot is selected, so that a picker without choices can still be
    // closed.
    this.getView().addTarget(this, this.onDismissSelected, this._events.DISMISS);
    this.getView().addTarget(this, this.onSelected, this._events.SELECTED);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Removal names the same target, method and event as the registration in viewDidAppear, so the
    // two have to change together.
    this.getView().removeTarget(this, this.onDismissSelected, this._events.DISMISS);
    this.getView().removeTarget(this, this.onSelected, this._events.SELECTED);
  }

  onDismissSelected(): void {
    const parent = this.getParentViewController();
    // Dismisses only while the parent still presents this picker. A repeated call, or one after
    // something else took its place, closes nothing.
    if (parent?.getPresentedViewController() === this) parent.dismissViewController(true);
  }

  protected abstract _showChoices(viewModel: QVSquadTacticsViewModel, slot: QVSquadSlotEntity): void;

  protected abstract _choose(viewModel: QVSquadTacticsViewModel, id: number): void;

  private onSelected(_view: object, _event: string, { id }: RoleChoice): void {
    // The choice is handed on before the dismissal starts, and without a view model the picker
    // just closes.
    if (this.tacticsViewModel) this._choose(this.tacticsViewModel, id);
    this.onDismissSelected();
  }
}
