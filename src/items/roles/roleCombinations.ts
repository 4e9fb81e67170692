/*
 * Lists the pairs of role and variation for each position group in a fixed order, once for current
 * share codes and once for those of the older format. Each group's list is built on its own and
 * then joined with the others, in the same order of groups for both formats. The older lists are
 * cut from the front of the current ones, with two entries replaced, so moving an entry near the
 * front of a group would change what both formats mean.
 */
import { PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

// Share codes name the choice for a slot by its place in these lists, so the order never changes: a new choice goes to
// the end of its group, and a group has room for 16.

/** A role and its variation in one position group. */
export interface RoleCombination {
  /**
   * A group of positions, not a single one: a choice for CB, RCB or LCB has the same value here.
   */
  readonly position: PlayerPositionGroup;
  readonly type: TacticPlayerRole;
  readonly variation: TacticPlayerVariation;
}

/**
 * One role with one variation, so a role with three variations takes three entries and three
 * places.
 */
type Choice = readonly [type: TacticPlayerRole, variation: TacticPlayerVariation];

const Role = TacticPlayerRole;
const Group = PlayerPositionGroup;
const { DEFEND, BALANCED, BUILD_UP, SUPPORT, ATTACK, AGGRESIVE, BALL_WINNING, ROAMING, WIDE, VERSATILE } =
  TacticPlayerVariation;

/**
 * Keeps the order of the choices, so an entry's index in the result is its index in the list as
 * written.
 */
function combine(position: PlayerPositionGroup, choices: readonly Choice[]): RoleCombination[] {
  return choices.map(([type, variation]) => ({ position, type, variation }));
}

const gkCombinations = combine(Group.GK, [
  [Role.GOALKEEPER, DEFEND],
  [Role.GOALKEEPER, BALANCED],
  [Role.SWEEPER_KEEPER, BALANCED],
  [Role.SWEEPER_KEEPER, BUILD_UP],
  [Role.BALL_PLAYING_KEEPER, BUILD_UP],
  [Role.BALL_PLAYING_KEEPER, ATTACK],
]);

/**
 * Entries of one role need not stand together: FULLBACK is at 0, 1 and 8. Sorting them by role
 * would renumber the entries in between.
 */
const fbCombinations = combine(Group.FB, [
  [Role.FULLBACK, DEFEND],
  [Role.FULLBACK, BALANCED],
  [Role.WINGBACK, BALANCED],
  [Role.WINGBACK, SUPPORT],
  [Role.FALSEBACK, DEFEND],
  [Role.FALSEBACK, BALANCED],
  [Role.OFFENSIVE_WINGBACK, SUPPORT],
  [Role.OFFENSIVE_WINGBACK, ATTACK],
  [Role.FULLBACK, VERSATILE],
  [Role.INVERTED_WINGBACK, BUILD_UP],
  [Role.INVERTED_WINGBACK, ATTACK],
]);

const cbCombinations = combine(Group.CB, [
  [Role.DEFENDER, DEFEND],
  [Role.DEFENDER, BALANCED],
  [Role.STOPPER, BALANCED],
  [Role.STOPPER, AGGRESIVE],
  [Role.BALL_PLAYING_DEFENDER, DEFEND],
  [Role.BALL_PLAYING_DEFENDER, BUILD_UP],
  [Role.BALL_PLAYING_DEFENDER, AGGRESIVE],
  [Role.WIDE_BACK, DEFEND],
  [Role.WIDE_BACK, AGGRESIVE],
  [Role.WIDE_BACK, SUPPORT],
]);

/**
 * The order here says nothing about what is usual. CENTRE_HALF comes first, while the role map for
 * these positions starts with HOLDING.
 */
const dmCombinations = combine(Group.DM, [
  [Role.CENTRE_HALF, DEFEND],
  [Role.HOLDING, DEFEND],
  [Role.HOLDING, BALL_WINNING],
  [Role.HOLDING, ROAMING],
  [Role.DEEP_LYING_PLAYMAKER, BUILD_UP],
  [Role.DEEP_LYING_PLAYMAKER, DEFEND],
  [Role.DEEP_LYING_PLAYMAKER, ROAMING],
  [Role.WIDE_HALF, DEFEND],
  [Role.WIDE_HALF, BUILD_UP],
  [Role.BOX_CRASHER, BALANCED],
]);

const cmCombinations = combine(Group.CM, [
  [Role.BOX_TO_BOX, BALANCED],
  [Role.HOLDING, DEFEND],
  [Role.HOLDING, BALL_WINNING],
  [Role.DEEP_LYING_PLAYMAKER, BUILD_UP],
  [Role.DEEP_LYING_PLAYMAKER, DEFEND],
  [Role.PLAYMAKER, ATTACK],
  [Role.PLAYMAKER, ROAMING],
  [Role.HALF_WINGER, ATTACK],
  [Role.HALF_WINGER, BALANCED],
  [Role.BOX_TO_BOX, BALL_WINNING],
  [Role.HALF_WINGER, SUPPORT],
]);

const wmCombinations = combine(Group.WM, [
  [Role.WINGER, BALANCED],
  [Role.WINGER, ATTACK],
  [Role.WIDE_PLAYMAKER, BUILD_UP],
  [Role.WIDE_PLAYMAKER, ATTACK],
  [Role.WIDE_MIDFIELDER, SUPPORT],
  [Role.WIDE_MIDFIELDER, DEFEND],
  [Role.INSIDE_FORWARD, BALANCED],
  [Role.INSIDE_FORWARD, ATTACK],
  [Role.WIDE_MIDFIELDER, BUILD_UP],
]);

const amCombinations = combine(Group.AM, [
  [Role.PLAYMAKER, BUILD_UP],
  [Role.PLAYMAKER, BALANCED],
  [Role.PLAYMAKER, ROAMING],
  [Role.SHADOW_STRIKER, ATTACK],
  [Role.HALF_WINGER, ATTACK],
  [Role.HALF_WINGER, BALANCED],
  [Role.CLASSIC10, ATTACK],
  [Role.CLASSIC10, WIDE],
  [Role.HALF_WINGER, ROAMING],
  [Role.CLASSIC10, VERSATILE],
]);

const wgCombinations = combine(Group.WG, [
  [Role.INSIDE_FORWARD, ATTACK],
  [Role.INSIDE_FORWARD, BALANCED],
  [Role.INSIDE_FORWARD, ROAMING],
  [Role.WINGER, BALANCED],
  [Role.WINGER, ATTACK],
  [Role.WIDE_PLAYMAKER, BUILD_UP],
  [Role.WIDE_PLAYMAKER, ATTACK],
  [Role.WINGER, VERSATILE],
  [Role.PLR4, BUILD_UP],
  [Role.PLR4, ATTACK],
]);

/**
 * With 13 entries this is the longest group, which leaves three of its 16 places.
 */
const stCombinations = combine(Group.ST, [
  [Role.TARGET_FORWARD, ATTACK],
  [Role.TARGET_FORWARD, BALANCED],
  [Role.TARGET_FORWARD, WIDE],
  [Role.FALSE9, BUILD_UP],
  [Role.POACHER, ATTACK],
  [Role.POACHER, SUPPORT],
  [Role.ADVANCE_FORWARD, ATTACK],
  [Role.ADVANCE_FORWARD, SUPPORT],
  [Role.ADVANCE_FORWARD, VERSATILE],
  [Role.FALSE9, ATTACK],
  [Role.POACHER, VERSATILE],
  [Role.PLR3, ATTACK],
  [Role.PLR3, VERSATILE],
]);

/**
 * An index in the joined list is not stable when a group grows. GK has 6 entries, so FB starts at
 * 6; a seventh GK choice would move FB to 7, while places within FB stay the same.
 */
export const roleCombinations: readonly RoleCombination[] = [
  gkCombinations,
  fbCombinations,
  cbCombinations,
  dmCombinations,
  cmCombinations,
  wmCombinations,
  amCombinations,
  wgCombinations,
  stCombinations,
].flat();

/**
 * Stops before BALL_PLAYING_KEEPER. The slice is a new array, but its entries are the same objects
 * as in the current list.
 */
const legacyGkCombinations = gkCombinations.slice(0, 4);
/**
 * Index 6 is OFFENSIVE_WINGBACK with SUPPORT in the current list and BALANCED here. The current
 * list has no such pair, so looking up an entry from an older code there can find nothing.
 * Replacing happens on a copy, which leaves the current list as it is.
 */
const legacyFbCombinations = fbCombinations
  .slice(0, 8)
  .with(6, { position: Group.FB, type: Role.OFFENSIVE_WINGBACK, variation: BALANCED });
const legacyCbCombinations = cbCombinations.slice(0, 7);
const legacyDmCombinations = dmCombinations.slice(0, 9);
const legacyCmCombinations = cmCombinations.slice(0, 9);
/**
 * Likewise index 4, WIDE_MIDFIELDER, has BALANCED in place of SUPPORT. The cut at 8 drops its
 * BUILD_UP entry.
 */
const legacyWmCombinations = wmCombinations
  .slice(0, 8)
  .with(4, { position: Group.WM, type: Role.WIDE_MIDFIELDER, variation: BALANCED });
const legacyAmCombinations = amCombinations.slice(0, 8);
const legacyWgCombinations = wgCombinations.slice(0, 7);
const legacyStCombinations = stCombinations.slice(0, 9);

/** What codes of the older format count in. */
export const legacyRoleCombinations: readonly RoleCombination[] = [
  legacyGkCombinations,
  legacyFbCombinations,
  legacyCbCombinations,
  legacyDmCombinations,
  legacyCmCombinations,
  legacyWmCombinations,
  legacyAmCombinations,
  legacyWgCombinations,
  legacyStCombinations,
].flat();
