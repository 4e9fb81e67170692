import { PlayerPosition, PlayerPositionGroup, TacticPlayerVariation } from '../../../src/items/enums/itemEnums.ts';

/** The positions that players are known by. */
export type Position = 'GK' | 'RB' | 'LB' | 'CB' | 'CDM' | 'CM' | 'CAM' | 'RM' | 'LM' | 'RW' | 'LW' | 'ST';

/** The place on the pitch behind a name such as LCB: a centre-back's. */
export function generalPosition(name: string): string {
  return name
    .replace(/^[RL](?=C[BM]$|DM$|AM$|S$)/, '')
    .replace(/^(DM|AM)$/, 'C$1')
    .replace(/^S$/, 'ST');
}

/** The six figures on a card by position, as distances from the rating. */
export const figures: Record<Position, readonly number[]> = {
  GK: [0, -2, -8, 2, -32, 0],
  RB: [5, -20, -5, -2, -1, -6],
  LB: [5, -20, -4, -2, -2, -7],
  CB: [-9, -40, -17, -19, 2, 3],
  CDM: [-8, -17, -3, -3, 1, 1],
  CM: [-5, -9, 2, 1, -11, -8],
  CAM: [0, -4, 2, 3, -33, -19],
  RM: [6, -8, -3, 2, -31, -15],
  LM: [6, -9, -2, 2, -32, -16],
  RW: [7, -5, -5, 2, -44, -19],
  LW: [7, -5, -4, 2, -45, -20],
  ST: [3, 2, -12, -1, -44, -4],
};

/** Where else a player may be able to play. */
export const neighbours: Record<Position, readonly Position[]> = {
  GK: [],
  RB: ['RM', 'CB'],
  LB: ['LM', 'CB'],
  CB: ['CDM', 'RB', 'LB'],
  CDM: ['CM', 'CB'],
  CM: ['CDM', 'CAM'],
  CAM: ['CM', 'ST', 'LW'],
  RM: ['RW', 'RB', 'CAM'],
  LM: ['LW', 'LB', 'CAM'],
  RW: ['RM', 'LW', 'ST'],
  LW: ['LM', 'RW', 'ST'],
  ST: ['CAM', 'LW', 'RW'],
};

/** The ids with which the back end names a role that a card plays well in a position; 100 more is very well. */
export const roleIds: Record<Position, readonly number[]> = {
  GK: [1, 2, 45],
  RB: [3, 4, 5, 6, 46],
  LB: [7, 8, 9, 10, 47],
  CB: [11, 12, 13, 48],
  CDM: [14, 15, 16, 17, 49],
  CM: [18, 19, 20, 21, 22],
  RM: [23, 24, 25, 26],
  LM: [27, 28, 29, 30],
  CAM: [31, 32, 33, 34],
  RW: [35, 36, 37, 51],
  LW: [38, 39, 40, 52],
  ST: [41, 42, 43, 44, 50],
};

const { GK, FB, CB, DM, CM, WM, AM, WG, ST } = PlayerPositionGroup;

const groupOfPosition: Record<Position, number> = {
  GK,
  RB: FB,
  LB: FB,
  CB,
  CDM: DM,
  CM,
  CAM: AM,
  RM: WM,
  LM: WM,
  RW: WG,
  LW: WG,
  ST,
};

type Variation = keyof typeof TacticPlayerVariation & string;

/** The tactic roles by position group, each with its variations; the first of each list is the usual one. */
const rolesOfGroup: readonly (readonly [group: number, role: number, variations: string])[] = [
  [GK, 1, 'DEFEND BALANCED'],
  [GK, 2, 'BALANCED BUILD_UP'],
  [GK, 27, 'BUILD_UP ATTACK'],
  [FB, 3, 'BALANCED DEFEND VERSATILE'],
  [FB, 5, 'DEFEND BALANCED'],
  [FB, 4, 'BALANCED SUPPORT'],
  [FB, 6, 'SUPPORT ATTACK'],
  [FB, 28, 'BUILD_UP ATTACK'],
  [CB, 7, 'DEFEND BALANCED'],
  [CB, 8, 'BALANCED AGGRESIVE'],
  [CB, 9, 'DEFEND BUILD_UP AGGRESIVE'],
  [CB, 29, 'DEFEND AGGRESIVE SUPPORT'],
  [DM, 11, 'DEFEND ROAMING BALL_WINNING'],
  [DM, 10, 'DEFEND'],
  [DM, 12, 'BUILD_UP DEFEND ROAMING'],
  [DM, 25, 'DEFEND BUILD_UP'],
  [DM, 30, 'BALANCED'],
  [CM, 13, 'BALANCED BALL_WINNING'],
  [CM, 11, 'DEFEND BALL_WINNING'],
  [CM, 12, 'DEFEND BUILD_UP'],
  [CM, 14, 'ATTACK ROAMING'],
  [CM, 15, 'ATTACK BUILD_UP SUPPORT'],
  [WM, 16, 'BALANCED ATTACK'],
  [WM, 19, 'BALANCED ATTACK'],
  [WM, 18, 'SUPPORT DEFEND BUILD_UP'],
  [WM, 17, 'ATTACK BUILD_UP'],
  [AM, 14, 'BALANCED ROAMING BUILD_UP'],
  [AM, 20, 'ATTACK'],
  [AM, 15, 'ATTACK BALANCED ROAMING'],
  [AM, 26, 'ATTACK WIDE VERSATILE'],
  [WG, 16, 'BALANCED ATTACK VERSATILE'],
  [WG, 19, 'ATTACK BALANCED ROAMING'],
  [WG, 17, 'ATTACK BUILD_UP'],
  [WG, 32, 'BUILD_UP ATTACK'],
  [ST, 24, 'ATTACK SUPPORT VERSATILE'],
  [ST, 23, 'ATTACK SUPPORT VERSATILE'],
  [ST, 22, 'BUILD_UP ATTACK'],
  [ST, 21, 'ATTACK BALANCED WIDE'],
  [ST, 31, 'ATTACK VERSATILE'],
];

export interface TacticRole {
  readonly group: number;
  readonly role: number;
  readonly variation: number;
}

/** Every role that a position group allows, in every variation. */
export const tacticRoles: readonly TacticRole[] = rolesOfGroup.flatMap(([group, role, variations]) =>
  variations.split(' ').map((name) => ({ group, role, variation: TacticPlayerVariation[name as Variation] })),
);

/** The number under which a squad's tactics keep a role. */
export function packRole({ group, role, variation }: TacticRole): number {
  return group * 4096 + role * 64 + variation;
}

/** The roles of a place on the pitch, the usual one first. */
export function rolesAt(uniquePosition: number): readonly TacticRole[] {
  const position = generalPosition(PlayerPosition[uniquePosition]!) as Position;
  return tacticRoles.filter(({ group }) => group === groupOfPosition[position]);
}
