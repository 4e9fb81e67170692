/*
 * Checks how a player's role is chosen, packed into a number and looked up in the lists of the
 * back end and the share codes. Expected values are partly computed from the sandbox's own list of
 * roles and partly written out, so a change to an enum's numbers or to the order of a table shows
 * up here.
 */
import { expect, test } from 'vitest';
import { tacticRoles } from '../../../sandbox/world/football/positions.ts';
import { PlayerPosition, PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import { QVPlayerRoleVO } from './QVPlayerRoleVO.ts';
import { legacyRoleCombinations, roleCombinations } from './roleCombinations.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

const { GK, SW, CB, RCB, CM, CAM, RF, ST } = PlayerPosition;
const { BALANCED, BUILD_UP, ATTACK, DEFEND, INVALID } = TacticPlayerVariation;
const Role = TacticPlayerRole;
/**
 * Takes in each position id from 0 up to that of `LW`.
 */
const positions = Array.from({ length: PlayerPosition.LW + 1 }, (_, position) => position);

function allChoices(position: number): [TacticPlayerRole, TacticPlayerVariation][] {
  return QVPlayerRoleVO.getRolesForPositionId(position).flatMap((role) =>
    QVPlayerRoleVO.getVariationsForRoleAndPositionId(position, role).map(
      (variation): [TacticPlayerRole, TacticPlayerVariation] => [role, variation],
    ),
  );
}

test('packs every choice of every position into its number and reads it back', () => {
  const packed = new Set<number>();
  for (const position of positions) {
    for (const [role, variation] of allChoices(position)) {
      const value = new QVPlayerRoleVO(position);
      value.setRoleVariation(role, variation);
      const copy = new QVPlayerRoleVO(position);
      // The copy starts with the usual role, so a match proves that the number carried the choice
      // over.
      copy.parseBitwiseInteger(value.toBitwiseInteger());

      expect(copy.value()).toEqual({ position, type: role, variation });
      packed.add(value.toBitwiseInteger());
    }
  }
  // The back end's own list of tactic roles
  const known = tacticRoles.map(({ group, role, variation }) => group * 4096 + role * 64 + variation);
  // Without a comparator the numbers are sorted as text, which does no harm as both sides are
  // sorted alike. The set has merged positions that share a group and thus a number.
  expect([...packed].toSorted()).toEqual(known.toSorted());
});

test('takes the usual role and variation where none are given or allowed', () => {
  const create = (position: number, role?: TacticPlayerRole) => new QVPlayerRoleVO(position, role);

  // 38405 is 9 * 4096 + 24 * 64 + 5: group, role and variation. `SW` and `RF` have a group but no
  // role, so the lower bits stay 0, and an unknown position gives 0 altogether.
  expect([create(GK), create(ST), create(SW), create(RF), create(-1)].map((value) => value.toBitwiseInteger())).toEqual(
    [4161, 38405, 4096, 32768, 0],
  );
  // The constructor keeps a role that the position doesn't allow, but finds no variation for it.
  // `INVALID` is 0 and thus falsy, so the variation of the goalkeeper's usual role steps in while
  // the type stays `INVALID`.
  expect([create(CAM, Role.CLASSIC10), create(CAM, Role.WINGER), create(GK, Role.INVALID)]).toMatchObject([
    { variation: ATTACK, uniqueKey: '18|26|5' },
    { type: Role.WINGER, variation: INVALID, uniqueKey: '18|16|0' },
    { type: Role.INVALID, variation: DEFEND },
  ]);

  const value = create(CM);
  value.setRoleVariation(Role.HALF_WINGER, BALANCED);
  // The key still tells of the choice made at construction, role 13 with variation 2.
  expect(value).toMatchObject({ type: Role.HALF_WINGER, variation: ATTACK, uniqueKey: '14|13|2' });
  // The position counts in the comparison, even between two centre-backs.
  expect(create(CB).equals(create(RCB))).toBe(false);
});

test('ignores a stored number that it cannot read', () => {
  const value = new QVPlayerRoleVO(CM);
  // The last two are proper numbers, but role 33 and variation 11 don't exist. Role 24 does, yet
  // it isn't taken without a valid variation.
  for (const unreadable of [0, null, '1541', Number.NaN, 33 << 6, (24 << 6) | 11]) {
    value.parseBitwiseInteger(unreadable);
    expect(value).toMatchObject({ type: Role.BOX_TO_BOX, variation: BALANCED });
  }
  // The group bits are not read: only role 24 and variation 5 are taken, and the position stays
  // `CM`.
  value.parseBitwiseInteger(38405); // not a role of midfielders, but what is stored counts
  expect(value).toMatchObject({ type: Role.ADVANCE_FORWARD, variation: ATTACK });
});

test('offers the roles of a position in their order, of some only those', () => {
  // This works detached from the class because the method doesn't use `this`;
  // `getDefaultVariationForPosition` would fail that way.
  const { getRolesForPositionId } = QVPlayerRoleVO;
  // The order is the position's, not that of the request, and `WINGER` drops out as `CM` doesn't
  // allow it.
  expect(getRolesForPositionId(CM, [Role.WINGER, Role.PLAYMAKER, Role.HOLDING])).toEqual([
    Role.HOLDING,
    Role.PLAYMAKER,
  ]);
  expect(getRolesForPositionId(CM)).toHaveLength(5);
  expect(getRolesForPositionId(99)).toEqual([]);
});

test("knows role and position behind the back end's numbers", () => {
  const read = (id: number) => [
    QVPlayerRoleVO.mapBrixRoleToPlayerRole(id),
    QVPlayerRoleVO.getPlayerPositionByBrixRole(id),
  ];
  expect([1, 101, 34, 150, 23, 35].map(read)).toEqual([
    [Role.GOALKEEPER, GK],
    [Role.GOALKEEPER, GK],
    [Role.CLASSIC10, CAM],
    [Role.PLR3, ST],
    [Role.WINGER, PlayerPosition.RM],
    [Role.WINGER, PlayerPosition.RW],
  ]);
  // An unknown number falls back to `GK` as its position, so only the role `INVALID` sets it apart
  // from a real goalkeeper.
  expect([0, 53, 100, 153, -1].map(read)).toEqual(Array.from({ length: 5 }, () => [Role.INVALID, GK]));

  const allowed = positions.flatMap((position) =>
    QVPlayerRoleVO.getRolesForPositionId(position).map((role) => `${role} at ${position}`),
  );
  // Joined like this, the pairs read the same as the strings above, so each number from 1 to 52
  // must lead to an allowed choice, and no two to the same one.
  const known = Array.from({ length: 52 }, (_, index) => read(index + 1).join(' at '));
  expect(allowed).toEqual(expect.arrayContaining(known));
  expect(new Set(known).size).toBe(52);
});

test('finds a choice in the list of the share codes', () => {
  const { AM, CM: MID, FB, ST: STRIKE, UNKNOWN, WM } = PlayerPositionGroup;
  const { getTacticsRoleIndex } = QVPlayerRoleVO;
  expect(getTacticsRoleIndex(STRIKE, Role.ADVANCE_FORWARD, ATTACK)).toBe(83);
  // The list holds this choice although a value for `CM` replaces the variation with `ATTACK`, as
  // tested above.
  expect(getTacticsRoleIndex(MID, Role.HALF_WINGER, BALANCED)).toBe(45);
  expect(getTacticsRoleIndex(MID, Role.HALF_WINGER, BUILD_UP)).toBe(-1);

  const starts = (find: (group: PlayerPositionGroup) => number) => [FB, WM, AM, STRIKE, UNKNOWN].map(find);
  // The two lists start their groups at different places, so an index must be reduced by the start
  // from its own list: 83 - 77 = 6 among the strikers.
  expect(starts((group) => QVPlayerRoleVO.getTacticsRoleGroupStartingIndex(group))).toEqual([6, 48, 57, 77, -1]);
  expect(starts((group) => QVPlayerRoleVO.getLegacyTacticsRoleGroupStartingIndex(group))).toEqual([4, 37, 45, 60, -1]);
  expect([roleCombinations.length, legacyRoleCombinations.length]).toEqual([90, 69]);
  expect(legacyRoleCombinations[4 + 6]).toEqual({ position: FB, type: Role.OFFENSIVE_WINGBACK, variation: BALANCED });
  expect(legacyRoleCombinations[37 + 4]).toEqual({ position: WM, type: Role.WIDE_MIDFIELDER, variation: BALANCED });
});
