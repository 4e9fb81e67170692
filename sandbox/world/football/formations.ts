/*
 * Turns a compact table of formations into objects with ids and sorted places, once, when the
 * module loads. Other code finds a formation by its name, with a fallback for unknown ones, and
 * can reduce a place on the pitch to its general position.
 */
import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { generalPosition } from './positions.ts';

type Place = keyof typeof PlayerPosition & string;

export interface Formation {
  /** Small enough for a share code. */
  readonly id: number;
  readonly name: string;
  readonly displayName: string;
  /** The places of the eleven starters, as ids from the goal forwards. */
  readonly places: readonly number[];
}

const BACK_THREE = 'RCB CB LCB';
const BACK_FOUR = 'RB RCB LCB LB';
const BACK_FIVE = 'RB RCB CB LCB LB';

/**
 * The order of the rows decides the ids, so a row put in the middle renumbers those after it. Each
 * row names ten places, since the goalkeeper is added later.
 */
const table: readonly (readonly [name: string, displayName: string, places: string])[] = [
  ['f3142', '3-1-4-2', `${BACK_THREE} CDM RM RCM LCM LM RS LS`],
  ['f3412', '3-4-1-2', `${BACK_THREE} RM RCM LCM LM CAM RS LS`],
  ['f3421', '3-4-2-1', `${BACK_THREE} RM RCM LCM LM RAM LAM ST`],
  ['f343', '3-4-3', `${BACK_THREE} RM RCM LCM LM RW ST LW`],
  ['f352', '3-5-2', `${BACK_THREE} RDM LDM RM LM CAM RS LS`],
  ['f41212a', '4-1-2-1-2 wide', `${BACK_FOUR} CDM RM LM CAM RS LS`],
  ['f41212b', '4-1-2-1-2', `${BACK_FOUR} CDM RCM LCM CAM RS LS`],
  ['f4213', '4-2-1-3', `${BACK_FOUR} RDM LDM CAM RW ST LW`],
  ['f4222', '4-2-2-2', `${BACK_FOUR} RDM LDM RAM LAM RS LS`],
  ['f4231a', '4-2-3-1', `${BACK_FOUR} RDM LDM RAM CAM LAM ST`],
  ['f4231b', '4-2-3-1 wide', `${BACK_FOUR} RDM LDM RM CAM LM ST`],
  ['f4312', '4-3-1-2', `${BACK_FOUR} RCM CM LCM CAM RS LS`],
  ['f4321', '4-3-2-1', `${BACK_FOUR} RCM CM LCM RAM LAM ST`],
  ['f433a', '4-3-3', `${BACK_FOUR} RCM CM LCM RW ST LW`],
  ['f433b', '4-3-3 holding', `${BACK_FOUR} CDM RCM LCM RW ST LW`],
  ['f433c', '4-3-3 attack', `${BACK_FOUR} RCM LCM CAM RW ST LW`],
  ['f4411', '4-4-1-1', `${BACK_FOUR} RM RCM LCM LM CAM ST`],
  ['f442a', '4-4-2', `${BACK_FOUR} RM RCM LCM LM RS LS`],
  ['f442b', '4-4-2 holding', `${BACK_FOUR} RDM LDM RM LM RS LS`],
  ['f451', '4-5-1', `${BACK_FOUR} RM CM LM RAM LAM ST`],
  ['f5212', '5-2-1-2', `${BACK_FIVE} RCM LCM CAM RS LS`],
  ['f523', '5-2-3', `${BACK_FIVE} RCM LCM RW ST LW`],
  ['f532', '5-3-2', `${BACK_FIVE} RCM CM LCM RS LS`],
  ['f541', '5-4-1', `${BACK_FIVE} RM RCM LCM LM ST`],
];

/**
 * Sorting by id means that the order of places within a row has no effect. The cast hides misspelt
 * places from the compiler: one would become undefined here.
 */
export const formations: readonly Formation[] = table.map(([name, displayName, places], index) => ({
  id: index + 1,
  name,
  displayName,
  places: ['GK', ...places.split(' ')]
    .map((place) => PlayerPosition[place as Place])
    .toSorted((one, other) => one - other),
}));

export function formationByName(name: string): Formation {
  // An unknown name yields the plain 4-3-3 instead of undefined, which relies on the row 'f433a'
  // staying in the table.
  return (
    formations.find((formation) => formation.name === name) ?? formations.find(({ name: one }) => one === 'f433a')!
  );
}

/** The id of the position to which a place belongs. */
export function typeOfPlace(place: number): number {
  // Goes from number to name through the enum's reverse mapping, generalises the name, and looks
  // up its number again. The place has to be a valid id of PlayerPosition.
  return PlayerPosition[generalPosition(PlayerPosition[place]!) as Place];
}
