/*
 * Supplies what is particular to variations in a picker whose flow lives in
 * RolePickerViewController: the view, the title, the choices and the effect of a choice. Title,
 * choices and effect each read the role anew from the view model's selected slot. Nothing is
 * cached here, so the slot has to stay selected until the choice is made.
 */
import type { TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';
import { QVTacticsVariationSelectView } from './QVTacticsVariationSelectView.ts';
import { RolePickerViewController } from './RolePickerViewController.ts';

/** Chooses how the player in the selected slot fills the role. */
export class QVTacticsVariationSelectViewController extends RolePickerViewController<QVTacticsVariationSelectView> {
  protected override readonly _events = QVTacticsVariationSelectView.Event;

  protected override _getViewInstanceFromData(): QVTacticsVariationSelectView {
    return new QVTacticsVariationSelectView();
  }

  protected override _getTitle(): string {
    const slot = this.tacticsViewModel?.getSelectedSlot();
    // Without a view model or a selected slot there is no role to name, and the player's role must
    // not be asked for.
    if (!this.tacticsViewModel || !slot) return '';
    const { type } = this.tacticsViewModel.getSelectedSlotPlayerVO();
    const role = QVLocalizationUtil.mapTacticRoleToLocString(type, slot.item.gender);
    return services.Localization.localize('tactics.label.variations-for-role', [role]);
  }

  protected override _showChoices(viewModel: QVSquadTacticsViewModel, { item }: QVSquadSlotEntity): void {
    const { type } = viewModel.getSelectedSlotPlayerVO();
    this.getView().setVariationGroup(viewModel.getVariationsForSelectedSlotPosition(), type, item);
  }

  protected override _choose(viewModel: QVSquadTacticsViewModel, id: number): void {
    const { type } = viewModel.getSelectedSlotPlayerVO();
    // The cast relies on the id being one of the variations that _showChoices put in the list. The
    // role is passed on as it was, so only the variation changes.
    viewModel.setSelectedRoleVariation(type, id as TacticPlayerVariation);
  }
}
