import { KXObject } from '../../../core/base/KXObject.ts';
import { AcademyStatEnum } from '../../../items/enums/AcademyStatEnum.ts';
import { AcademyStatUtils } from '../../../items/records/upgrades/AcademyStatUtils.ts';
import type { QVItemCosmeticLayerVO } from '../../../items/reference/QVItemCosmeticLayerVO.ts';

interface AcademyAwardOptions {
  /** An `AcademyStatEnum`. */
  readonly id: number;
  readonly delta?: number;
  readonly maxValue?: number;
  readonly count?: number;
  readonly level: number;
  readonly priority?: number;
  readonly customLayers?: readonly QVItemCosmeticLayerVO[];
}

/** One thing that an evolution makes better about a player. */
export class QVAcademyAwardEntity extends KXObject {
  /** An `AcademyStatEnum`. */
  readonly type: number;
  /** By how much; of a rarity its id, of a role or a trait how well the player masters it. */
  readonly value: number | undefined;
  /** What the player can reach by it. */
  readonly maxValue: number | undefined;
  readonly count: number;
  /** -1 for an award that stands for the evolution as a whole. */
  readonly level: number;
  readonly priority: number;
  /** What the player's card is drawn with from then on. */
  readonly customLayers: readonly QVItemCosmeticLayerVO[];

  constructor(options: AcademyAwardOptions) {
    super();
    this.type = options.id;
    this.value = options.delta;
    this.maxValue = options.maxValue;
    this.count = options.count ?? 0;
    this.level = options.level;
    this.priority = options.priority ?? 0;
    this.customLayers = options.customLayers ?? [];
  }

  isRarity(): boolean {
    return this.type === AcademyStatEnum.RARITY;
  }

  isOVR(): boolean {
    return this.type === AcademyStatEnum.OVR;
  }

  /** Whether it is about one of the six figures of the card. */
  isAttributeBonus(): boolean {
    return AcademyStatUtils.isAttributeBonus(this.type);
  }

  isSubAttributeBonus(): boolean {
    return AcademyStatUtils.isSubAttributeBonus(this.type);
  }

  isPositionBonus(): boolean {
    return AcademyStatUtils.isPositionBonus(this.type);
  }

  isSkillBonus(): boolean {
    return this.isWeakFoot() || this.type === AcademyStatEnum.SKILL_MOVES;
  }

  isWeakFoot(): boolean {
    return this.type === AcademyStatEnum.WEAK_FOOT;
  }

  isCosmeticBonus(): boolean {
    return this.type === AcademyStatEnum.COSMETIC_UPGRADE;
  }

  isRoleUpgrade(): boolean {
    return AcademyStatUtils.isRoleBonus(this.type);
  }

  isTraitBonus(): boolean {
    return AcademyStatUtils.isTraitBonus(this.type);
  }

  isPlusRoroDezov(): boolean {
    return this.isTraitBonus() && this.count > 1;
  }
}
