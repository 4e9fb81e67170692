/*
 * Fills the role list from the view model's roles for the selected slot and writes the picked one
 * back to it. The tactic itself is not touched here: the menu that opened the picker copies the
 * choice when the picker closes.
 */
import { TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';
import { QVTacticsRoleSelectView } from './QVTacticsRoleSelectView.ts';
import { RolePickerViewController } from './RolePickerViewController.ts';

/** Chooses the role of the player in the selected slot. It begins with its usual variation. */
export class QVTacticsRoleSelectViewController extends RolePickerViewController<QVTacticsRoleSelectView> {
  protected override readonly _events = QVTacticsRoleSelectView.Event;

  protected override _getViewInstanceFromData(): QVTacticsRoleSelectView {
    return new QVTacticsRoleSelectView();
  }

  protected override _getTitle(): string {
    const slot = this.tacticsViewModel?.getSelectedSlot();
    // Without a selected slot there is no position to name, so the title is empty.
    if (!slot) return '';
    const { Localization } = services;
    const position = QVLocalizationUtil.positionIdToName(slot.generalPosition, Localization, slot.item.gender);
    return Localization.localize('tactics.label.roles-for-position', [position]);
  }

  protected override _showChoices(
    viewModel: QVSquadTacticsViewModel,
    { item, generalPosition }: QVSquadSlotEntity,
  ): void {
    this.getView().setRoleGroup(viewModel.getRolesForSelectedSlotPosition(), item, generalPosition);
  }

  protected override _choose(viewModel: QVSquadTacticsViewModel, id: number): void {
    // The id is one of the roles given to `setRoleGroup`, which is why the cast holds. No
    // variation is carried over from the former role; INVALID leaves that to the view model.
    viewModel.setSelectedRoleVariation(id as TacticPlayerRole, TacticPlayerVariation.INVALID);
  }
}
