import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** What players of a squad can have in common. */
export const ChemistryParamId = numericEnum({ NATION: 1, LEAGUE: 2, CLUB: 3 });
export type ChemistryParamId = EnumValue<typeof ChemistryParamId>;

/** The profiles of ordinary items, of legends and of league heroes. */
export const ChemistryProfileId = numericEnum({ BASE: 1, ICON: 2, HERO: 3 });
export type ChemistryProfileId = EnumValue<typeof ChemistryProfileId>;

/** Whether an item adds to its own club, league or nation, or to every one of the squad. */
export const ChemistryProfileRuleCalculationType = numericEnum({ NORMAL: 0, UNIVERSAL_WITH_PLAYER_COUNT: 1 });
export type ChemistryProfileRuleCalculationType = EnumValue<typeof ChemistryProfileRuleCalculationType>;
