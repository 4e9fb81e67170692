/*
 * Chooses a kind of row by asking the award what it is, and hands its values to the generator for
 * that kind. Four kinds of gain share `createRow`, which sets the title and the limit, so the
 * generators only add the gain itself; role upgrades have a view of their own and no limit.
 */
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademyAwardEntity } from '../data/records/QVAcademyAwardEntity.ts';
import { QVAcademySlotRoleUpgradeView } from './QVAcademySlotRoleUpgradeView.ts';
import { QVAcademySlotStatView } from './QVAcademySlotStatView.ts';

/** No figure is known, so none can have reached its limit. */
const UNKNOWN = -1;

/** Makes the rows that say what an evolution does for a player. */
export class QVAcademyUpgradeViewFactory {
  /** `finalValue` is what the player has come to by then. There is no row for what the app doesn't know. */
  static createLevelStatRow(
    award: QVAcademyAwardEntity,
    finalValue = UNKNOWN,
    gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ): KXView | undefined {
    // An award without a value counts as 0, while a missing limit stays undefined and shows none.
    const { type, value = 0, maxValue } = award;
    const { Localization } = services;
    const name = QVAcademyUtils.mapAttributeIdToLocString(type, gender);
    if (award.isOVR() || award.isAttributeBonus() || award.isSubAttributeBonus()) {
      return this.generateStatBoost(name, value, maxValue, finalValue);
    }
    if (award.isSkillBonus()) return this.generateStarBonus(name, value, maxValue, finalValue);
    // The value is part of the text key here, not an amount: 3 looks up `item.raretype3`.
    if (award.isRarity()) return this.generateBonusString(name, [Localization.localize(`item.raretype${value}`)]);
    if (award.isCosmeticBonus()) return this.generateBonusString(name, []);
    // Here the title names the group and the award's own name takes the place of the gain.
    if (award.isPositionBonus() || award.isTraitBonus()) {
      const title = Localization.localize(this.getGroupKey(award));
      return this.generateBonusString(title, [name], maxValue, finalValue);
    }
    // Callers must be ready for undefined, which is what an award of no known kind gives.
    return award.isRoleUpgrade() ? this.generateRoleUpgrade(name, this.getRoleName(award, gender), value) : undefined;
  }

  static generateStatBoost(title: string, change: number, maxValue?: number, finalValue = UNKNOWN): KXView {
    const row = this.createRow(title, maxValue, finalValue);
    row.deltaValue = services.Localization.localize('common.plus.value', [change]);
    return row;
  }

  static generateBonusString(title: string, names: readonly string[], maxValue?: number, finalValue = UNKNOWN): KXView {
    const row = this.createRow(title, maxValue, finalValue);
    row.deltaValue = services.Localization.localizeList(names);
    return row;
  }

  static generateStarBonus(title: string, change: number, maxValue?: number, finalValue = UNKNOWN): KXView {
    const row = this.createRow(title, maxValue, finalValue);
    row.deltaStarCount = change;
    return row;
  }

  /** The level is an `AcademyTacticRoleBonusValue`. */
  static generateRoleUpgrade(position: string, role: string, level: number): KXView {
    // `Object.assign` runs the setters of the view, so each value is written to its element at
    // once.
    return Object.assign(new QVAcademySlotRoleUpgradeView(), { position, bonus: role, plus: level });
  }

  /** The text for what several positions or play styles have in common. */
  static getGroupKey(award: QVAcademyAwardEntity): string {
    if (award.isPositionBonus()) return 'extendedPlayerInfo.positions';
    return award.isPlusRoroDezov() ? 'search.filters.traits.icontraits' : 'extendedPlayerInfo.tab.traits';
  }

  static getRoleName({ type }: QVAcademyAwardEntity, gender: GrammaticalGender): string {
    return QVLocalizationUtil.mapTacticRoleToLocString(QVAcademyUtils.getPlayerRoleFromAcademyStatEnum(type), gender);
  }

  private static createRow(title: string, maxValue: number | undefined, finalValue: number): QVAcademySlotStatView {
    const row = new QVAcademySlotStatView();
    row.title = title;
    // With a limit of 90, a final value of 90 or 91 has reached it and 88 hasn't. `UNKNOWN` lies
    // below any limit that is shown, so it never marks one as reached.
    row.setMaxValue(maxValue, maxValue !== undefined && maxValue <= finalValue);
    return row;
  }
}
