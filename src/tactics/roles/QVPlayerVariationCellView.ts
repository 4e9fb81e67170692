/*
 * Fills a cell with the name and description of a variation, worded for the player's gender.
 */
import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import type { TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { RoleCell } from './RoleCell.ts';

/** How a player fills a role. */
export class QVPlayerVariationCellView extends RoleCell {
  setVariationNameById(variation: TacticPlayerVariation, gender: GrammaticalGender): void {
    this.__name.textContent = services.Localization.localize(`tactics.roles.variation${variation}`, [], { gender });
  }

  setVariationDescriptionById(
    variation: TacticPlayerVariation,
    role: TacticPlayerRole,
    gender: GrammaticalGender,
  ): void {
    // The name depends on the variation alone, the description on the role too: role 12 with
    // variation 2 reads `tactics.roles.role12.variation2.description`.
    const key = `tactics.roles.role${role}.variation${variation}.description`;
    this.__description.textContent = services.Localization.localize(key, [], { gender });
  }
}
