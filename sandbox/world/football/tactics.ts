import { DBSquadTacticOffensiveStyle } from '../../../src/backend/wire/tactics.ts';
import { formationByName } from './formations.ts';
import { rolesAt, type TacticRole } from './positions.ts';

export interface Preset {
  readonly id: number;
  /** The name in the data file; the shown one is a text. */
  readonly key: string;
  readonly name: string;
  readonly buildUp: number;
  /** From 1 to 100. */
  readonly lineHeight: number;
  readonly formations: readonly string[];
  /** Which of the roles of each place it takes, counted from the usual one. */
  readonly choice: number;
}

const { BALANCED, CLOSE_SUPPORT, COUNTER } = DBSquadTacticOffensiveStyle;

export const presets: readonly Preset[] = [
  { id: 1, key: 'even', name: 'Even', buildUp: BALANCED, lineHeight: 50, formations: ['f433a', 'f442a'], choice: 0 },
  {
    id: 2,
    key: 'keep_it',
    name: 'Keep the ball',
    buildUp: CLOSE_SUPPORT,
    lineHeight: 65,
    formations: ['f433b', 'f4231a'],
    choice: 2,
  },
  {
    id: 3,
    key: 'break_out',
    name: 'Break out',
    buildUp: COUNTER,
    lineHeight: 35,
    formations: ['f442b', 'f532'],
    choice: 1,
  },
  {
    id: 4,
    key: 'high_water',
    name: 'High water',
    buildUp: BALANCED,
    lineHeight: 92,
    formations: ['f4213', 'f343'],
    choice: 3,
  },
  {
    id: 5,
    key: 'sandbags',
    name: 'Sandbags',
    buildUp: COUNTER,
    lineHeight: 22,
    formations: ['f541', 'f451'],
    choice: 0,
  },
];

export interface PlacedRole extends TacticRole {
  readonly place: number;
}

/** The roles of a preset's eleven, in the order of the places. */
export function rolesOfPreset({ choice }: Preset, formation: string): PlacedRole[] {
  return formationByName(formation).places.map((place) => {
    const roles = rolesAt(place);
    return { place, ...(roles[choice % roles.length] ?? { group: 0, role: 0, variation: 0 }) };
  });
}
