/*
 * Groups the awards of an evolution by stat and turns them into rows, with one row where several
 * levels raise the same stat. The constructor fills the table once, and both public methods only
 * read it. Each private getter picks its awards and answers functions that make rows, not the rows
 * themselves. The public methods join these lists in their own order, and call the functions at
 * the very end. Figures, stars and roles come from the grouped table, while names and the rarity
 * come from the awards in the order given.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { AcademyStatEnum, AcademyTacticRoleBonusValue } from '../../items/enums/AcademyStatEnum.ts';
import { services } from '../../registries.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademyAwardEntity } from '../data/records/QVAcademyAwardEntity.ts';
import { QVAcademyUpgradeViewFactory as Rows } from './QVAcademyUpgradeViewFactory.ts';

type Awards = readonly QVAcademyAwardEntity[];
/**
 * Puts off building a view until it is certain to be shown. Rows that are cut for lack of room are
 * thus never created, and nobody has to deallocate them.
 */
type MakeRow = () => KXView;
/** Answers what the player has come to with the award. */
type FindFinalValue = (award: QVAcademyAwardEntity) => number;

const { PLUS, PLUS_PLUS } = AcademyTacticRoleBonusValue;
const { COSMETIC_UPGRADE, SKILL_MOVES, WEAK_FOOT } = AcademyStatEnum;

/**
 * Traits fall into two groups that don't overlap, so that no trait is listed in both rows.
 */
function isBaseTrait(award: QVAcademyAwardEntity): boolean {
  return award.isTraitBonus() && !award.isPlusRoroDezov();
}

/**
 * An award without a value adds 0, and so does an empty list.
 */
function sum(awards: Awards): number {
  return awards.reduce((total, { value = 0 }) => total + value, 0);
}

/** All that an evolution gives, with what its levels add to the same thing put together. */
export class UpgradeSummary {
  /** In ascending order, whatever the order of the awards. */
  private readonly awardsByStat = new KXHashTable<QVAcademyAwardEntity[]>();

  constructor(
    private readonly awards: Awards,
    private readonly findFinalValue?: FindFinalValue,
    private readonly gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ) {
    // Keeps the awards of one stat in the order given. The last one in each list therefore decides
    // on the limit.
    for (const award of awards) this.awardsByStat.set(award.type, [...this.get(award.type), award]);
  }

  createRows(): KXView[] {
    const makers = [
      ...this.getLooks(),
      ...this.getStars(),
      ...this.getNames((award) => award.isPositionBonus()),
      ...this.getNames(isBaseTrait, 'extendedPlayerInfo.signatureAbility.baseTrait'),
      ...this.getNames((award) => award.isPlusRoroDezov(), 'extendedPlayerInfo.signatureAbility.iconTrait'),
      ...this.getFigures((award) => award.isOVR() || award.isAttributeBonus() || award.isSubAttributeBonus()),
      ...this.getRoles(PLUS),
      ...this.getRoles(PLUS_PLUS),
    ];
    return makers.map((make) => make());
  }

  /** The most important ones. The rating and the looks always belong to them, and roles are not torn apart. */
  createTopRows(count: number): KXView[] {
    // These are taken whatever the count is, so the result can be longer than asked for.
    const makers = [...this.getFigures((award) => award.isOVR()), ...this.getLooks()];
    const others = [
      ...this.getStars(),
      ...this.getFigures((award) => award.isAttributeBonus()),
      ...this.getFigures((award) => award.isSubAttributeBonus()),
      ...this.getNames((award) => award.isPositionBonus()),
      ...this.getNames((award) => award.isPlusRoroDezov()),
      ...this.getNames(isBaseTrait),
    ];
    // The lower bound of 0 matters: with a count of 1 and three rows already there, slice(0, -2)
    // would let most of the others in instead of none.
    makers.push(...others.slice(0, Math.max(0, count - makers.length)));
    // A group of roles goes in whole as soon as one place is free. With 10 rows and a count of 11,
    // three PLUS roles would all be added, making 13, and the PLUS_PLUS ones would then be left
    // out.
    for (const roles of [this.getRoles(PLUS), this.getRoles(PLUS_PLUS)]) {
      if (makers.length < count) makers.push(...roles);
    }
    return makers.map((make) => make());
  }

  private get(type: number): QVAcademyAwardEntity[] {
    return this.awardsByStat.get(type) ?? [];
  }

  private getLooks(): MakeRow[] {
    // Later rarities replace earlier ones, and a rarity whose value is 0 or missing is passed
    // over.
    const rarity = this.awards.findLast((award) => award.isRarity() && award.value);
    // Gives a list with the last cosmetic award, or an empty one, so that it can be spread without
    // a check.
    const look = this.get(COSMETIC_UPGRADE).slice(-1);
    return [...(rarity ? [rarity] : []), ...look].map((award) => () => Rows.createLevelStatRow(award)!);
  }

  private getStars(): MakeRow[] {
    // Stats without awards add up to 0 and drop out here too, which is why the title and the limit
    // can rely on a first and a last award.
    const known = [WEAK_FOOT, SKILL_MOVES].map((type) => this.get(type)).filter((awards) => sum(awards) !== 0);
    return known.map(
      (awards) => () => Rows.generateStarBonus(this.getTitle(awards), sum(awards), ...this.getLimit(awards)),
    );
  }

  private getFigures(isWanted: (award: QVAcademyAwardEntity) => boolean): MakeRow[] {
    // Looking at the first award is enough, as all in one list have the same type.
    return this.awardsByStat
      .filter(([award]) => isWanted(award!))
      .map((awards) => () => Rows.generateStatBoost(this.getTitle(awards), sum(awards), ...this.getLimit(awards)));
  }

  /** One row for all of them. */
  private getNames(isWanted: (award: QVAcademyAwardEntity) => boolean, titleKey?: string): MakeRow[] {
    const awards = this.awards.filter(isWanted);
    const [first] = awards;
    // Without this the row would have a title but no names, and the group key would have no award
    // to go by.
    if (!first) return [];
    const names = awards.map(({ type }) => QVAcademyUtils.mapAttributeIdToLocString(type, this.gender));
    const title = services.Localization.localize(titleKey ?? Rows.getGroupKey(first));
    return [() => Rows.generateBonusString(title, names, ...this.getLimit(awards))];
  }

  private getRoles(level: AcademyTacticRoleBonusValue): MakeRow[] {
    // Takes at most one award for each role, the last one with exactly this level. Roles at any
    // level that isn't asked for, such as NORMAL, are left out.
    return this.awardsByStat
      .map((awards) => awards.findLast((award) => award.isRoleUpgrade() && award.value === level))
      .filter((award) => award !== undefined)
      .map((award) => () => Rows.createLevelStatRow(award, undefined, this.gender)!);
  }

  /**
   * The list must not be empty. Any of its awards would do, since they share a type.
   */
  private getTitle(awards: Awards): string {
    return QVAcademyUtils.mapAttributeIdToLocString(awards[0]!.type);
  }

  /** That of the last level counts. */
  private getLimit(awards: Awards): [maxValue: number | undefined, finalValue: number | undefined] {
    const last = awards.at(-1)!;
    // The final value stays undefined when the summary was made without a way to find it.
    return [last.maxValue, this.findFinalValue?.(last)];
  }
}
