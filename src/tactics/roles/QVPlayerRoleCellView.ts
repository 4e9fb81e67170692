/*
 * Fills a cell with the name and description of a role, worded for the player's gender, and marks
 * the name when the role is a plus role of that player. `showRole` does all of it in one call,
 * using the setters below on the elements that come from `RoleCell`.
 */
import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { PlayerPosition } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { RoleCell } from './RoleCell.ts';

/** What a player does on the pitch. */
export class QVPlayerRoleCellView extends RoleCell {
  /** Shows the role as it is for that player in that position. */
  showRole(role: TacticPlayerRole, item: QVItemEntity, position: PlayerPosition): void {
    this.setRoleNameById(role, item.gender);
    this.setRoleDescriptionById(role, item.gender);
    // The higher mark wins: a player for whom both checks are true gets 'plusplus' alone. Both
    // setters run each time, so a cell that shows another role loses its former mark.
    const hasPlusPlus = item.hasPlusPlusRolesForPositionRole(role, position);
    this.setPlusPlusRole(hasPlusPlus);
    this.setPlusRole(!hasPlusPlus && item.hasPlusRolesForPositionRole(role, position));
  }

  setRoleNameById(role: TacticPlayerRole, gender: GrammaticalGender): void {
    this.__name.textContent = QVLocalizationUtil.mapTacticRoleToLocString(role, gender);
  }

  setRoleDescriptionById(role: TacticPlayerRole, gender: GrammaticalGender): void {
    const text = services.Localization.localize(`tactics.roles.role${role}.description`, [], { gender });
    this.__description.textContent = text;
  }

  setPlusRole(on: boolean): void {
    DOMKit.toggleClass(this.__name, 'plus', on);
  }

  setPlusPlusRole(on: boolean): void {
    DOMKit.toggleClass(this.__name, 'plusplus', on);
  }
}
