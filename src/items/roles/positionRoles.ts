/*
 * Builds, when the module loads, the lookup from a position's number to its group and the roles
 * and variations that can be chosen there. Each role table becomes an ordered map, a table of rows
 * ties the maps to groups and positions, and the exported map spreads those rows out to single
 * positions. Positions of one row share one characteristics object, so a change to it would show
 * at all of them.
 */
import { PlayerPosition, PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import { QVPlayerPositionCharacteristicsVO, type RoleVariationMap } from './QVPlayerPositionCharacteristicsVO.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

// The order of every list counts: the first role is a position's usual one, the first variation a role's usual one.

const Role = TacticPlayerRole;
const Group = PlayerPositionGroup;
const { DEFEND, BALANCED, BUILD_UP, SUPPORT, ATTACK, AGGRESIVE, BALL_WINNING, ROAMING, WIDE, VERSATILE } =
  TacticPlayerVariation;

/**
 * The pair has the shape of a map entry, which lets a list of choices go to the Map constructor as
 * it is.
 */
type Choice = readonly [role: TacticPlayerRole, variations: readonly TacticPlayerVariation[]];

/**
 * A Map keeps the order of insertion, and the rule about the usual role rests on that. A role
 * listed twice would keep its first place but take the variations of the later entry.
 */
function allow(choices: readonly Choice[]): RoleVariationMap {
  return new Map(choices);
}

/**
 * One array serves several roles, here GOALKEEPER, FALSEBACK and DEFENDER, so an edit reaches all
 * of them. A role that needs another choice gets a list of its own.
 */
const defendAndBalancedVariations = [DEFEND, BALANCED];
const balancedAndAttackVariations = [BALANCED, ATTACK];

const goalkeeperRoleVariationMap = allow([
  [Role.GOALKEEPER, defendAndBalancedVariations],
  [Role.SWEEPER_KEEPER, [BALANCED, BUILD_UP]],
  [Role.BALL_PLAYING_KEEPER, [BUILD_UP, ATTACK]],
]);

const backRoleVariationMap = allow([
  [Role.FULLBACK, [BALANCED, DEFEND, VERSATILE]],
  [Role.FALSEBACK, defendAndBalancedVariations],
  [Role.WINGBACK, [BALANCED, SUPPORT]],
  [Role.OFFENSIVE_WINGBACK, [SUPPORT, ATTACK]],
  [Role.INVERTED_WINGBACK, [BUILD_UP, ATTACK]],
]);

const centerBackRoleVariationMap = allow([
  [Role.DEFENDER, defendAndBalancedVariations],
  [Role.STOPPER, [BALANCED, AGGRESIVE]],
  [Role.BALL_PLAYING_DEFENDER, [DEFEND, BUILD_UP, AGGRESIVE]],
  [Role.WIDE_BACK, [DEFEND, AGGRESIVE, SUPPORT]],
]);

/**
 * HOLDING and DEEP_LYING_PLAYMAKER are also in the centre midfield map with other variations:
 * HOLDING can be ROAMING here but not there. Variations therefore have to be looked up by position
 * and role together.
 */
const defensiveMidRoleVariationMap = allow([
  [Role.HOLDING, [DEFEND, ROAMING, BALL_WINNING]],
  [Role.CENTRE_HALF, [DEFEND]],
  [Role.DEEP_LYING_PLAYMAKER, [BUILD_UP, DEFEND, ROAMING]],
  [Role.WIDE_HALF, [DEFEND, BUILD_UP]],
  [Role.BOX_CRASHER, [BALANCED]],
]);

const centerMidRoleVariationMap = allow([
  [Role.BOX_TO_BOX, [BALANCED, BALL_WINNING]],
  [Role.HOLDING, [DEFEND, BALL_WINNING]],
  [Role.DEEP_LYING_PLAYMAKER, [DEFEND, BUILD_UP]],
  [Role.PLAYMAKER, [ATTACK, ROAMING]],
  [Role.HALF_WINGER, [ATTACK, BUILD_UP, SUPPORT]],
]);

const midRoleVariationMap = allow([
  [Role.WINGER, balancedAndAttackVariations],
  [Role.INSIDE_FORWARD, balancedAndAttackVariations],
  [Role.WIDE_MIDFIELDER, [SUPPORT, DEFEND, BUILD_UP]],
  [Role.WIDE_PLAYMAKER, [ATTACK, BUILD_UP]],
]);

const attackingMidRoleVariationMap = allow([
  [Role.PLAYMAKER, [BALANCED, ROAMING, BUILD_UP]],
  [Role.SHADOW_STRIKER, [ATTACK]],
  [Role.HALF_WINGER, [ATTACK, BALANCED, ROAMING]],
  [Role.CLASSIC10, [ATTACK, WIDE, VERSATILE]],
]);

/**
 * The usual variation depends on the position too: INSIDE_FORWARD starts with ATTACK here, but
 * with BALANCED in the map for RM and LM.
 */
const wingRoleVariationMap = allow([
  [Role.WINGER, [BALANCED, ATTACK, VERSATILE]],
  [Role.INSIDE_FORWARD, [ATTACK, BALANCED, ROAMING]],
  [Role.WIDE_PLAYMAKER, [ATTACK, BUILD_UP]],
  [Role.PLR4, [BUILD_UP, ATTACK]],
]);

const strikeRoleVariationMap = allow([
  [Role.ADVANCE_FORWARD, [ATTACK, SUPPORT, VERSATILE]],
  [Role.POACHER, [ATTACK, SUPPORT, VERSATILE]],
  [Role.FALSE9, [BUILD_UP, ATTACK]],
  [Role.TARGET_FORWARD, [ATTACK, BALANCED, WIDE]],
  [Role.PLR3, [ATTACK, VERSATILE]],
]);

const { GK, SW, RWB, RB, RCB, CB, LCB, LB, LWB, RDM, CDM, LDM, RM, RCM, CM, LCM, LM, RAM, CAM, LAM } = PlayerPosition;
const { RF, CF, LF, RW, RS, ST, LS, LW } = PlayerPosition;

/** Without a map, a position belongs to its group but nobody can be given a role there. */
const characteristics: readonly (readonly [PlayerPositionGroup, readonly PlayerPosition[], RoleVariationMap?])[] = [
  [Group.GK, [GK], goalkeeperRoleVariationMap],
  [Group.GK, [SW]],
  [Group.FB, [LB, RB], backRoleVariationMap],
  [Group.FB, [LWB, RWB]],
  [Group.CB, [CB, RCB, LCB], centerBackRoleVariationMap],
  [Group.DM, [CDM, LDM, RDM], defensiveMidRoleVariationMap],
  [Group.CM, [CM, LCM, RCM], centerMidRoleVariationMap],
  [Group.WM, [RM, LM], midRoleVariationMap],
  [Group.AM, [CAM, RAM, LAM], attackingMidRoleVariationMap],
  [Group.WG, [RW, LW], wingRoleVariationMap],
  [Group.WG, [RF, LF, CF]],
  [Group.ST, [ST, RS, LS], strikeRoleVariationMap],
];

/**
 * A row with two positions, such as LB and RB, gives two entries. Were a position in two rows, the
 * later row would win, and a number in no row gives undefined.
 */
export const positionToCharacteristicsMap: ReadonlyMap<number, QVPlayerPositionCharacteristicsVO> = new Map(
  characteristics.flatMap(([group, positions, roles]) => {
    // Created once per row, outside the inner loop, which is what makes the positions share it.
    // For rows such as SW the roles are undefined.
    const shared = new QVPlayerPositionCharacteristicsVO(group, roles);
    return positions.map((position) => [position, shared] as const);
  }),
);
