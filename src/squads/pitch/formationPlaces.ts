import { DEFAULT_FORMATION } from '../../core/constants/appConstants.ts';

const GOALKEEPER = '50 84';
const BACK_THREE = '75 68, 50 64, 25 68';
const BACK_FOUR = '88 67, 68 70, 32 70, 12 67';
const BACK_FIVE = '90 60, 71 67, 50 64, 29 67, 10 60';
const FLAT_442 = '89 64, 69 66, 31 66, 11 64, 85 40, 65 42, 35 42, 15 40, 67 18, 33 18';
const NARROW_41212 = `${BACK_FOUR}, 50 56, 73 43, 27 43, 50 34, 68 16, 32 16`;
const WIDE_4231 = `${BACK_FOUR}, 68 50, 32 50, 87 36, 13 36, 50 36, 50 14`;
const CLOSE_4411 = `${BACK_FOUR}, 87 42, 67 47, 33 47, 13 42, 50 33, 50 12`;
const FLAT_541 = `${BACK_FIVE}, 90 37, 66 43, 34 43, 10 37, 50 17`;

/**
 * Where the outfield players of each formation stand, in the order of a squad's slots: how far from the left and from the
 * top, in per cent of the pitch.
 */
export const formationPlaces: Readonly<Record<string, string>> = {
  f3142: `${BACK_THREE}, 50 44, 89 38, 69 41, 31 41, 11 38, 66 17, 34 17`,
  f3412: `${BACK_THREE}, 89 40, 68 44, 32 44, 11 40, 50 33, 69 15, 31 15`,
  f3421: `${BACK_THREE}, 89 42, 68 46, 32 46, 11 42, 73 23, 27 23, 50 15`,
  f343: `${BACK_THREE}, 89 43, 68 46, 32 46, 11 43, 76 20, 50 15, 24 20`,
  f352: `${BACK_THREE}, 68 47, 32 47, 89 40, 11 40, 50 35, 68 16, 32 16`,
  f41212: NARROW_41212,
  f41212a: `${BACK_FOUR}, 50 56, 86 43, 14 43, 50 34, 68 16, 32 16`,
  f41212b: NARROW_41212,
  f4132: `${BACK_FOUR}, 50 57, 84 41, 50 36, 16 41, 67 15, 33 15`,
  f4141: `${BACK_FOUR}, 50 57, 89 38, 68 41, 32 41, 11 38, 50 17`,
  f4213: `${BACK_FOUR}, 70 49, 30 49, 50 37, 78 22, 50 15, 22 22`,
  f4222: `${BACK_FOUR}, 66 49, 34 49, 84 29, 16 29, 64 15, 36 15`,
  f4231: WIDE_4231,
  f4231a: `${BACK_FOUR}, 68 50, 32 50, 81 29, 50 36, 19 29, 50 14`,
  f4231b: WIDE_4231,
  f424: `${BACK_FOUR}, 65 47, 35 47, 86 23, 64 16, 36 16, 14 23`,
  f4312: `${BACK_FOUR}, 76 46, 50 55, 24 46, 50 33, 69 15, 31 15`,
  f4321: `${BACK_FOUR}, 75 47, 50 52, 25 47, 71 25, 29 25, 50 15`,
  f433: `${BACK_FOUR}, 75 46, 50 49, 25 46, 78 21, 50 15, 22 21`,
  f433a: `${BACK_FOUR}, 50 51, 75 44, 25 44, 73 21.5, 50 17, 27 21.5`,
  f433b: `${BACK_FOUR}, 50 55, 72 43, 28 43, 77 20, 50 16, 23 20`,
  f433c: `${BACK_FOUR}, 70 49, 30 49, 50 37, 78 21, 50 14, 22 21`,
  f4411: CLOSE_4411,
  f4411a: CLOSE_4411,
  f442: FLAT_442,
  f442a: FLAT_442,
  f442b: `${BACK_FOUR}, 64 49, 36 49, 86 39, 14 39, 67 17, 33 17`,
  f451: `${BACK_FOUR}, 87 45, 50 50, 13 45, 68 29, 32 29, 50 14`,
  f451a: `${BACK_FOUR}, 90 39, 70 45, 50 47, 30 45, 10 39, 50 18`,
  f5212: `${BACK_FIVE}, 67 43, 33 43, 50 32, 69 14, 31 14`,
  f523: `${BACK_FIVE}, 66 43, 34 43, 76 19, 50 16, 24 19`,
  f532: `${BACK_FIVE}, 74 42, 50 43, 26 42, 66 18, 34 18`,
  f541: FLAT_541,
  f541a: FLAT_541,
};

/** For formations that are newer than the app. Those that it knows come before. */
const ANY_PITCH = ':where(.qv-squad-pitch-view, .formation-board)';

function describePlaces(pitch: string, outfield = ''): string[] {
  return [GOALKEEPER, ...outfield.split(', ')].map((place, index) => {
    const [x, y] = place.split(' ');
    return `${pitch} > [index='${index}'] { --x: ${x}; --y: ${y} }`;
  });
}

/**
 * Has every element with a formation's name as a class tell its children their places, as `--x` and `--y`. The attribute
 * "index" says whose place a child takes.
 */
function publishPlaces(): void {
  const rules = Object.entries(formationPlaces).flatMap(([name, outfield]) => describePlaces(`.${name}`, outfield));
  rules.push(...describePlaces(ANY_PITCH, formationPlaces[DEFAULT_FORMATION]));
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(rules.join('\n'));
  document.adoptedStyleSheets = [...document.adoptedStyleSheets, sheet];
}

publishPlaces();
