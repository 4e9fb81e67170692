/*
 * Checks the id arithmetic of AcademyStatUtils against the names in the enums. The first two tests
 * walk whole ranges of ids and derive the expected result from each name, so a shifted or
 * reordered enum shows up; the last one samples range ends and fallbacks.
 */
import { expect, test } from 'vitest';
import { AcademyStatEnum as Stat } from '../../enums/AcademyStatEnum.ts';
import { PlayerAttribute, PlayerPosition, PlayerTrait } from '../../enums/itemEnums.ts';
import { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import { TacticPlayerRole } from '../../roles/TacticPlayerRole.ts';
import { AcademyStatUtils } from './AcademyStatUtils.ts';

/**
 * Both ends are included: 3 to 5 gives three pairs.
 */
const namesBetween = (first: number, last: number): [id: number, name: string][] =>
  Array.from({ length: last - first + 1 }, (_, index) => [first + index, Stat[first + index]!]);

test('finds the role and position that every role upgrade is named after', () => {
  // Roles that the two enums spell differently.
  const otherNames: Record<string, string> = { FALSE_9: 'FALSE9', OFFENSIVE_FALSEBACK: 'INVERTED_WINGBACK' };
  for (const [id, name] of namesBetween(Stat.GK_GOALKEEPER, Stat.LW_PLR4)) {
    // Splits at the first underscore: GK_GOALKEEPER gives GK and GOALKEEPER.
    const [, position, role] = /^([A-Z]+)_(.+)$/.exec(name)!;
    expect(PlayerPosition[AcademyStatUtils.mapEvolutionStatToPlayerPosition(id)]).toBe(position);
    expect(TacticPlayerRole[AcademyStatUtils.getPlayerRoleFromAcademyStatEnum(id)]).toBe(otherNames[role!] ?? role);
  }
});

test('finds the trait that every trait upgrade is named after', () => {
  for (const [id, name] of namesBetween(Stat.FINISHING_FINESSE_SHOT, Stat.GOAL_KEEPER_DEFLECTOR)) {
    const trait = PlayerTrait[AcademyStatUtils.getTraitByAcademyEnum(id)]!;
    // The name begins with a category, so just its ending is compared.
    expect(name.replace('INTERCEPTOR', 'INTERCEPTER').endsWith(`_${trait}`)).toBe(true);
  }
});

test('finds the attribute behind an upgrade, and the first one behind what is none', () => {
  // OVR is no attribute and tests the fallback.
  const ids = [Stat.PACE, Stat.PHYSICALITY, Stat.GK_DIVING, Stat.GK_SPEED, Stat.OVR];
  expect(ids.map((id) => AcademyStatUtils.getAttributeByUpgradeId(id))).toEqual([
    PlayerAttribute.ONE,
    PlayerAttribute.SIX,
    PlayerAttribute.ONE,
    PlayerAttribute.FIVE,
    PlayerAttribute.ONE,
  ]);
  // GK_SPEED has no goalkeeper counterpart and falls back to acceleration.
  const subIds = [Stat.DEF_AWARENESS, Stat.GK_SUB_DIVING, Stat.GK_DIVING, Stat.GK_SPEED];
  expect(subIds.map((id) => AcademyStatUtils.getSubAttributeByUpgradeId(id))).toEqual([
    ItemSubAttribute.marking,
    ItemSubAttribute.gkdiving,
    ItemSubAttribute.gkdiving,
    ItemSubAttribute.acceleration,
  ]);
});
