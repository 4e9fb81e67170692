/*
 * Holds the result of a player's evolutions as overrides beside the card's own values. The options
 * come in with every field optional; the constructor turns missing lists into empty ones and
 * missing flags into false, but leaves missing single values undefined, so that "no override"
 * differs from 0. The lookups search those lists, and the graduation checks combine the progress
 * flags with what has changed.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { PlayerAttribute, PlayerPosition } from '../../enums/itemEnums.ts';
import type { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import type { QVPlayerSubAttributeVO } from '../../players/QVPlayerSubAttributeVO.ts';
import type { QVItemCosmeticLayerVO } from '../../reference/QVItemCosmeticLayerVO.ts';
import type { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import type { QVPlayerAttributeVO } from '../values/QVPlayerAttributeVO.ts';
import type { QVTraitVO } from '../values/QVTraitVO.ts';

/**
 * The input of the entity, filled step by step while records are read. Some names change on the
 * way: baseTraits becomes basicRoroDezovs, and iconTraits becomes plusRoroDezovs.
 */
export interface QVItemAcademyStatOptions {
  enrolled?: boolean;
  activeEvolution?: boolean;
  activeTrainingCamp?: boolean;
  hasStatUpgrade?: boolean;
  rating?: number;
  rarity?: number;
  skillMoves?: number;
  weakFoot?: number;
  attributes?: QVPlayerAttributeVO[];
  subattributes?: QVPlayerSubAttributeVO[];
  positions?: PlayerPosition[];
  baseTraits?: QVTraitVO[];
  iconTraits?: QVTraitVO[];
  plusRoles?: QVPlayerRoleVO[];
  plusPlusRoles?: QVPlayerRoleVO[];
  cosmetics?: QVItemCosmeticLayerVO[];
}

/** What evolutions have made of a player. A value that is there, 0 included, counts in place of the card's own. */
export class QVItemAcademyStatEntity extends KXObject {
  /** Whether the player is in an evolution's slot. */
  enrolled: boolean;
  /**
   * Like the two flags around it this can be changed after construction, while the upgrades
   * themselves are readonly.
   */
  activeInEvolution: boolean;
  /** Whether an evolution with a time limit is running for the player. */
  activeTrainingCamp: boolean;
  /** Whether anything but rarity and looks has changed. */
  readonly hasStatUpgrade: boolean;
  /**
   * Undefined means that evolutions left the rating alone; test for that and not for a falsy
   * value.
   */
  readonly rating: number | undefined;
  readonly rarity: number | undefined;
  readonly skillMoves: number | undefined;
  readonly weakfoot: number | undefined;
  readonly attributes: readonly QVPlayerAttributeVO[];
  readonly subattributes: readonly QVPlayerSubAttributeVO[];
  readonly positions: readonly PlayerPosition[];
  readonly basicRoroDezovs: readonly QVTraitVO[];
  readonly plusRoroDezovs: readonly QVTraitVO[];
  readonly plusRoles: readonly QVPlayerRoleVO[];
  readonly plusPlusRoles: readonly QVPlayerRoleVO[];
  /** What the evolutions granted; the card itself draws the item's own layers. */
  readonly cosmetics: readonly QVItemCosmeticLayerVO[];

  /**
   * The arrays are taken over without a copy, so a later change to a list in the options would
   * show here too.
   */
  constructor(options: QVItemAcademyStatOptions) {
    super();
    this.enrolled = options.enrolled ?? false;
    this.activeInEvolution = options.activeEvolution ?? false;
    this.activeTrainingCamp = options.activeTrainingCamp ?? false;
    this.hasStatUpgrade = options.hasStatUpgrade ?? false;
    this.rating = options.rating;
    this.rarity = options.rarity;
    this.skillMoves = options.skillMoves;
    this.weakfoot = options.weakFoot;
    this.attributes = options.attributes ?? [];
    this.subattributes = options.subattributes ?? [];
    this.positions = options.positions ?? [];
    this.basicRoroDezovs = options.baseTraits ?? [];
    this.plusRoroDezovs = options.iconTraits ?? [];
    this.plusRoles = options.plusRoles ?? [];
    this.plusPlusRoles = options.plusPlusRoles ?? [];
    this.cosmetics = options.cosmetics ?? [];
  }

  /**
   * Gives the first match, or undefined if evolutions granted no such base trait; plus traits are
   * searched separately.
   */
  getBaseTraitById(traitId: number): QVTraitVO | undefined {
    return this.basicRoroDezovs.find((trait) => trait.traitId === traitId);
  }

  getIconTraitById(traitId: number): QVTraitVO | undefined {
    return this.plusRoroDezovs.find((trait) => trait.traitId === traitId);
  }

  /**
   * With several entries for one attribute the earliest in the list wins; they are not added up.
   */
  getAttributeOverride(index: PlayerAttribute): QVPlayerAttributeVO | undefined {
    return this.attributes.find(({ type }) => type === index);
  }

  getSubAttributeOverride(id: ItemSubAttribute): QVPlayerSubAttributeVO | undefined {
    return this.subattributes.find(({ type }) => type === id);
  }

  /**
   * Stricter than isGraduated: a player who gained nothing but cosmetics does not pass.
   */
  isGraduatedWithStatUpgrade(): boolean {
    return this.hasStatUpgrade && !this.isInProgress();
  }

  /**
   * With hasStatUpgrade false and one cosmetic layer this is true once neither progress flag is
   * set.
   */
  isGraduated(): boolean {
    return (this.hasStatUpgrade || this.cosmetics.length > 0) && !this.isInProgress();
  }

  /**
   * Either flag is enough. activeTrainingCamp plays no part, so it does not hold back graduation
   * by itself.
   */
  isInProgress(): boolean {
    return this.enrolled || this.activeInEvolution;
  }
}
