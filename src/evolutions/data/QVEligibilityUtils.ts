import { AcademyEligibilityAttribute } from '../../backend/wire/evolutions.ts';
import { services } from '../../registries.ts';

const { OVR, SKILL_MOVES, DIVING, HANDLING, KICKING, REFLEXES, SPEED } = AcademyEligibilityAttribute;
const otherFigures: readonly number[] = [DIVING, HANDLING, KICKING, REFLEXES, SPEED];

/** The texts that tell which players an evolution or a challenge takes. */
export class QVEligibilityUtils {
  /** Empty for an attribute without a text. */
  static buildEligibilityRequirementString(attribute: number, scope: number, values: readonly number[]): string {
    const isFigure = (OVR <= attribute && attribute <= SKILL_MOVES) || otherFigures.includes(attribute);
    if (!isFigure) return '';
    const name = AcademyEligibilityAttribute[attribute]?.toLowerCase();
    return services.Localization.localize(`academy.requirements.player.${name}.scope${scope}`, values);
  }
}
