/*
 * Decides whether a player item meets one requirement of an evolution. `meetsRequirements` is the
 * way in: it turns away items that aren't players and requirements that aren't valid, sends
 * attributes with a place among the card's attributes or subattributes to their own methods, and
 * looks the rest up in `tests`. Tests that measure a figure come back to `meetsScopeRequirement`,
 * where `scope` decides how `targets` are read. Tests built with `hasOne`, `hasNone` or `hasFirst`
 * leave `scope` aside and treat `targets` as a list of ids or a flag.
 */
import { AcademyEligibilityAttribute, AcademyEligibilityScope } from '../../backend/wire/evolutions.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { repositories } from '../../registries.ts';
import { QVAcademyUtils } from './QVAcademyUtils.ts';

interface EvolutionEligibility {
  /** An `AcademyEligibilityAttribute`. */
  readonly attribute: number;
  /** An `AcademyEligibilityScope`. */
  readonly scope: number;
  /** What the attribute is held against: figures, or ids of which the player has to have one. */
  readonly targets: readonly number[];
}

type Test = (item: QVItemEntity, requirement: QVEvolutionEligibilityVO) => boolean;
type Has = (item: QVItemEntity, target: number) => boolean;

const Attribute = AcademyEligibilityAttribute;
const Scope = AcademyEligibilityScope;
/**
 * As a target, 1 asks for an item that can't be traded; a different number asks for one that can.
 */
const UNTRADEABLE = 1;

/**
 * The measure may come back undefined, as for an item without metadata, and the requirement then
 * fails.
 */
const compare =
  (measure: (item: QVItemEntity) => number | undefined): Test =>
  (item, requirement) =>
    requirement.meetsScopeRequirement(measure(item));

const hasOne =
  (has: Has): Test =>
  (item, { targets }) =>
    targets.some((target) => has(item, target));

/**
 * One match is enough to fail: with targets 3 and 5, an item that fits 5 is turned away.
 */
const hasNone =
  (has: Has): Test =>
  (item, { targets }) =>
    !targets.some((target) => has(item, target));

/**
 * Reads the first target alone; further ones have no effect.
 */
const hasFirst =
  (has: Has): Test =>
  (item, { targets: [target = -1] }) =>
    has(item, target);

const isCard: Has = ({ definitionId }, id) => definitionId === id;
const isOfRarity: Has = ({ rareflag }, id) => rareflag === id;
const isOfGroup: Has = ({ groups }, id) => groups.includes(id);
const plays: Has = ({ possiblePositions }, position) => possiblePositions.some((one) => one === position);

/** The back end names a role together with the position that it is played in. */
const readRole = (id: number) =>
  [QVPlayerRoleVO.mapBrixRoleToPlayerRole(id), QVPlayerRoleVO.getPlayerPositionByBrixRole(id)] as const;

/**
 * Holds only attributes that have no place among the card's attributes or subattributes, since
 * those are dealt with before this table is consulted.
 */
const tests: Readonly<Partial<Record<number, Test>>> = {
  [Attribute.OVR]: compare(({ rating }) => rating),
  [Attribute.WEAK_FOOT]: compare((item) => item.getWeakFoot()),
  [Attribute.SKILL_MOVES]: compare((item) => item.getSkillMoves()),
  [Attribute.BIRTHDATE]: compare((item) => item.getMetaData()?.birthday),

  // With several targets the scope is ignored and the item has to be one of the listed cards. With
  // a single target the scope counts, so only a scope that compares for equality pins it to that
  // one card.
  [Attribute.DEFINITION_ID]: (item, requirement) =>
    requirement.isCombinedRequirement
      ? hasOne(isCard)(item, requirement)
      : requirement.meetsScopeRequirement(item.definitionId),
  [Attribute.DEFINITION_ID_NEGATED]: hasNone(isCard),
  [Attribute.NATION]: hasOne(({ nationId }, id) => nationId === id),
  [Attribute.LEAGUE]: hasOne(({ leagueId }, id) => leagueId === id),
  [Attribute.CLUB]: hasOne(({ teamId }, id) => repositories.TeamConfig.compareLinkedTeamIds(id, teamId)),
  [Attribute.RARITY]: hasOne(isOfRarity),
  [Attribute.RARITY_NEGATED]: hasNone(isOfRarity),
  [Attribute.RARITY_GROUP]: hasOne(isOfGroup),
  [Attribute.RARITY_GROUP_NEGATED]: hasNone(isOfGroup),
  [Attribute.POSITION]: hasOne(plays),
  [Attribute.POSITION_NEGATED]: hasNone(plays),
  [Attribute.UNTRADEABLE]: hasFirst(({ tradable }, wanted) => tradable === (wanted !== UNTRADEABLE)),

  [Attribute.BASE_TRAIT_PRESENT]: hasOne((item, trait) => item.hasBaseRoroDezov(trait)),
  [Attribute.ICON_TRAIT_PRESENT]: hasOne((item, trait) => item.hasPlusRoroDezov(trait)),
  [Attribute.PLAYER_ROLE_PLUS_PRESENT]: hasOne((item, id) => item.hasPlusRolesForPositionRole(...readRole(id))),
  [Attribute.PLAYER_ROLE_PLUSPLUS_PRESENT]: hasOne((item, id) => item.hasPlusPlusRolesForPositionRole(...readRole(id))),

  [Attribute.POSSIBLE_POSITIONS_COUNT]: compare(({ possiblePositions }) => possiblePositions.length),
  [Attribute.BASE_TRAITS_COUNT]: compare((item) => item.getNumBasicRoroDezovs()),
  [Attribute.ICON_TRAITS_COUNT]: compare((item) => item.getNumPlusRoroDezovs()),
  [Attribute.TOTAL_TRAITS_COUNT]: compare((item) => item.getNumRoroDezovs()),
  [Attribute.PLAYER_ROLE_PLUS_COUNT]: compare((item) => item.getPlusRoles().length),
  [Attribute.PLAYER_ROLE_PLUSPLUS_COUNT]: compare((item) => item.getPlusPlusRoles().length),
  [Attribute.PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT]: compare(
    (item) => item.getPlusRoles().length + item.getPlusPlusRoles().length,
  ),
};

/** One thing that an evolution asks of a player. */
export class QVEvolutionEligibilityVO extends KXObject implements EvolutionEligibility {
  readonly attribute: number;
  readonly scope: number;
  readonly targets: readonly number[];

  constructor({ attribute, scope, targets }: EvolutionEligibility) {
    super();
    this.attribute = attribute;
    this.scope = scope;
    this.targets = targets;
  }

  /**
   * A BETWEEN range has two targets, so it counts as combined as well.
   */
  get isCombinedRequirement(): boolean {
    return this.targets.length > 1;
  }

  /**
   * An invalid requirement is met by nobody, unlike a valid one whose attribute has no test.
   */
  isValid(): boolean {
    return this.attribute !== Attribute.NONE && this.targets.length > 0;
  }

  value(): EvolutionEligibility {
    return { attribute: this.attribute, scope: this.scope, targets: this.targets };
  }

  equals(other: unknown): boolean {
    return (
      other instanceof QVEvolutionEligibilityVO &&
      other.attribute === this.attribute &&
      other.scope === this.scope &&
      other.targets === this.targets
    );
  }

  /** What the app can't judge, such as work rates, keeps nobody out. */
  meetsRequirements(item: QVItemEntity): boolean {
    if (!item.isPlayer() || !this.isValid()) return false;
    const { attribute } = this;
    // Place 0 is a real one, so the check is for 0 or more and not for truthiness.
    if (QVAcademyUtils.getPlayerAttrByAcademyEligibilityAttr(attribute) >= 0)
      return this.meetsAttributeRequirement(item);
    if (QVAcademyUtils.getPlayerSubAttrByAcademyEligibilityAttr(attribute) >= 0) {
      return this.meetsSubattributeRequirement(item);
    }
    // `??` steps in only where there is no test; a test that says false stays false.
    return tests[attribute]?.(item, this) ?? true;
  }

  /**
   * Bounds are inclusive: BETWEEN with targets 80 and 85 takes 80 and 85 but not 86. A missing
   * target becomes NaN, which makes each comparison with it false, so BETWEEN with only 80 lets
   * nobody in. A scope other than the three named here asks for equality with the first target.
   */
  meetsScopeRequirement(figure: number | undefined): boolean {
    const [first = Number.NaN, second = Number.NaN] = this.targets;
    if (figure === undefined) return false;
    if (this.scope === Scope.MIN) return first <= figure;
    if (this.scope === Scope.MAX) return figure <= first;
    if (this.scope === Scope.BETWEEN) return first <= figure && figure <= second;
    return figure === first;
  }

  meetsAttributeRequirement(item: QVItemEntity): boolean {
    const place = QVAcademyUtils.getPlayerAttrByAcademyEligibilityAttr(this.attribute);
    return this.meetsScopeRequirement(item.getAttributes()[place]);
  }

  /**
   * A subattribute entry holds its figure in `rating`; where the entry is missing, the figure is
   * undefined and the requirement fails.
   */
  meetsSubattributeRequirement(item: QVItemEntity): boolean {
    const place = QVAcademyUtils.getPlayerSubAttrByAcademyEligibilityAttr(this.attribute);
    return this.meetsScopeRequirement(item.getSubAttributes()[place]?.rating);
  }
}
