/*
 * Shows the role and variation of the player in the view model's selected slot and opens a modal
 * picker to change either. A picker works on the same view model, whose update with
 * `selectedSlotPlayerVO` leads back to `render`. The choice enters the instructions of the
 * selected tactic only in `didDismiss`, when the picker has closed.
 */
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { ModalStyle } from '../../ui/base/KXViewController.ts';
import type { TacticsUpdate } from '../QVSquadTacticsViewModel.ts';
import { TacticsEditorViewController } from '../TacticsViewController.ts';
import { QVTacticsRoleMenuView } from './QVTacticsRoleMenuView.ts';
import { QVTacticsRoleSelectViewController } from './QVTacticsRoleSelectViewController.ts';
import { QVTacticsVariationSelectViewController } from './QVTacticsVariationSelectViewController.ts';

type Picker = QVTacticsRoleSelectViewController | QVTacticsVariationSelectViewController;

const { SAVE_TACTICS, SELECT_ROLE, SELECT_VARIATION } = QVTacticsRoleMenuView.Event;

/** What the selected tactic has the player in the selected slot do. */
export class QVTacticsRoleMenuViewController extends TacticsEditorViewController<QVTacticsRoleMenuView> {
  protected override readonly _actions = {
    [SAVE_TACTICS]: this.onSaveMentality,
    [SELECT_ROLE]: this.onRoleGroupSelected,
    [SELECT_VARIATION]: this.onVariationGroupSelected,
  };
  /**
   * The picker that is open, if any. It keeps a second from opening and tells `didDismiss` which
   * controller belongs to this menu.
   */
  private picker: Picker | undefined;

  override getNavigationTitle(): string {
    return this._getTitle();
  }

  override render(): void {
    const slot = this.tacticsViewModel?.getSelectedSlot();
    if (!this.tacticsViewModel || !slot) return;
    const { item, generalPosition, inPossiblePosition } = slot;
    const { type, variation } = this.tacticsViewModel.getSelectedSlotPlayerVO();
    const view = this.getView();
    view.setTitle(this._getTitle());
    view.setPlayerItem(item);
    if (item.isValid()) {
      // In a position the player can fill, the slot's position leads the list; otherwise the
      // preferred one does, and it is not marked as current.
      const first = inPossiblePosition ? generalPosition : item.preferredPosition;
      // Moves `first` to the front and leaves the others in order, as the sort is stable: 5, 7, 3
      // with `first` 3 becomes 3, 5, 7. `toSorted` works on a copy, so the item keeps its own
      // order.
      const positions = item.possiblePositions.toSorted((a, b) => Number(b === first) - Number(a === first));
      view.setPlayerPositions(positions, item.gender, inPossiblePosition);
    } else {
      view.renderEmptyPreferredPosition();
    }
    this._updateSaveButton();
    view.setSelectedRole(type, item, generalPosition);
    const variations = this.tacticsViewModel.getVariationsForSelectedSlotPosition();
    view.setSelectedVariation(variation, type, item.gender, variations.length > 1);
    // An empty slot gives no warning, as there is no player to be out of position.
    view.toggleOutOfPositionState(item.isValid() && !inPossiblePosition, item.gender);
  }

  onRoleGroupSelected(): void {
    this.openPicker(new QVTacticsRoleSelectViewController());
  }

  onVariationGroupSelected(): void {
    this.openPicker(new QVTacticsVariationSelectViewController());
  }

  /** However the picker has closed, the tactic takes what is chosen now. */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    if (controller !== this.picker) return;
    const viewModel = this.tacticsViewModel;
    viewModel
      ?.getSelectedMentality()
      ?.setInstructionsBySlotIndex(viewModel.getSelectedSlotId(), viewModel.getSelectedSlotPlayerVO());
    // Cleared so that `openPicker` accepts the next one.
    this.picker = undefined;
    controller.dealloc();
  }

  override onTacticsViewModelUpdated(source: object, update: TacticsUpdate): void {
    super.onTacticsViewModelUpdated(source, update);
    if (update.selectedSlotPlayerVO) this.render();
  }

  override dealloc(): void {
    super.dealloc();
    // A picker still open goes with the menu, since only `didDismiss` would otherwise deallocate
    // it.
    this.picker?.dealloc();
  }

  protected override _getViewInstanceFromData(): QVTacticsRoleMenuView {
    return new QVTacticsRoleMenuView();
  }

  protected override _getTitle(): string {
    const { Localization } = services;
    const slot = this.tacticsViewModel?.getSelectedSlot();
    // Without a slot, or with a negative position, there is no position to name, so the general
    // title is used.
    if (!slot || slot.generalPosition < 0) return Localization.localize('tactics.label.roles');
    const position = QVLocalizationUtil.positionIdToName(slot.generalPosition, Localization, slot.item.gender);
    return Localization.localize('tactics.label.roles_and_variations', [position]);
  }

  private openPicker(picker: Picker): void {
    if (!this.tacticsViewModel || this.picker) return;
    // Stored before it is presented, so that a second tap in the meantime opens nothing.
    this.picker = picker;
    picker.modalDisroroDezov = ModalStyle.FORM;
    picker.initWithTacticsViewModel(this.tacticsViewModel);
    this.presentViewController(picker, true);
  }
}
