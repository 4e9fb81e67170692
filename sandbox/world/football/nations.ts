/*
 * Holds the nations of the world, each with the language its names are made in and the mix of
 * looks its people have. The rows of a compact table are turned into objects once, when the module
 * loads, and indexed by code and by id. Other modules also walk through the list by position, so
 * the order of the rows matters as well as their contents.
 */
import type { Language } from './names.ts';

export interface Nation {
  /**
   * Also used outside this list: national teams have 8000 plus this number, and a social event
   * asks for two nations by id. Existing numbers therefore have to stay.
   */
  readonly id: number;
  /** The country's code, by which its flag is drawn; parts of the United Kingdom have a longer one. */
  readonly code: string;
  readonly name: string;
  readonly abbr: string;
  /**
   * Picks the lists of names and the feminine endings. Several nations may share one, as Austria,
   * Germany and Switzerland do.
   */
  readonly language: Language;
  /**
   * The key of an entry in looks, not the weights themselves.
   */
  readonly people: People;
}

/** How often each of the six skin tones and the hair colours occur in portraits. */
type People = keyof typeof looks;

/**
 * The numbers are weights relative to their own sum, not percentages: the skin weights of north
 * add up to 18, those of west to 22. A zero stands for a tone that is left out, but it must stay
 * in the list, because a tone is known by its position. The const assertion keeps the keys and
 * colours as exact types.
 */
export const looks = {
  north: { skin: [10, 4, 1, 1, 1, 1], hair: { blond: 6, brown: 5, chestnut: 3, ginger: 1, black: 1 } },
  west: { skin: [9, 4, 2, 2, 3, 2], hair: { brown: 6, black: 4, chestnut: 3, blond: 2, ginger: 1 } },
  east: { skin: [10, 4, 1, 0, 0, 0], hair: { brown: 6, black: 3, chestnut: 3, blond: 3 } },
  south: { skin: [5, 8, 4, 1, 1, 1], hair: { black: 6, brown: 6, chestnut: 2 } },
  latin: { skin: [3, 6, 6, 4, 2, 1], hair: { black: 8, brown: 4, bleach: 1 } },
  maghreb: { skin: [1, 5, 8, 4, 1, 1], hair: { black: 9, brown: 2 } },
  africa: { skin: [0, 0, 1, 3, 8, 9], hair: { black: 12, bleach: 1 } },
  orient: { skin: [7, 6, 2, 0, 0, 0], hair: { black: 12, brown: 1, bleach: 1 } },
  mixed: { skin: [5, 4, 3, 4, 4, 3], hair: { black: 6, brown: 5, blond: 2, chestnut: 2 } },
} as const;

/**
 * Columns are id, code, name, abbreviation, language and looks. Ids and codes must be unique,
 * since a later duplicate would replace the earlier one in the maps below. A row added in the
 * middle gives other nations to the leagues of the large season and to the managers, which step
 * through the list by index.
 */
const table: readonly (readonly [number, string, string, string, Language, People])[] = [
  [1, 'dz', 'Algeria', 'ALG', 'arabic', 'maghreb'],
  [2, 'at', 'Austria', 'AUT', 'german', 'west'],
  [3, 'au', 'Australia', 'AUS', 'english', 'mixed'],
  [4, 'be', 'Belgium', 'BEL', 'dutch', 'west'],
  [5, 'cm', 'Cameroon', 'CMR', 'westAfrican', 'africa'],
  [6, 'ca', 'Canada', 'CAN', 'english', 'mixed'],
  [7, 'cl', 'Chile', 'CHI', 'spanish', 'latin'],
  [8, 'cn', 'China PR', 'CHN', 'chinese', 'orient'],
  [9, 'co', 'Colombia', 'COL', 'spanish', 'latin'],
  [10, 'ci', 'Côte d’Ivoire', 'CIV', 'westAfrican', 'africa'],
  [11, 'hr', 'Croatia', 'CRO', 'balkan', 'east'],
  [12, 'cz', 'Czechia', 'CZE', 'czech', 'east'],
  [13, 'dk', 'Denmark', 'DEN', 'nordic', 'north'],
  [14, 'br', 'Brazil', 'BRA', 'portuguese', 'latin'],
  [15, 'ec', 'Ecuador', 'ECU', 'spanish', 'latin'],
  [16, 'eg', 'Egypt', 'EGY', 'arabic', 'maghreb'],
  [17, 'fi', 'Finland', 'FIN', 'finnish', 'north'],
  [18, 'ar', 'Argentina', 'ARG', 'spanish', 'south'],
  [19, 'gh', 'Ghana', 'GHA', 'ghanaian', 'africa'],
  [20, 'gr', 'Greece', 'GRE', 'greek', 'south'],
  [21, 'gb-eng', 'England', 'ENG', 'english', 'west'],
  [22, 'hu', 'Hungary', 'HUN', 'hungarian', 'east'],
  [23, 'is', 'Iceland', 'ISL', 'icelandic', 'north'],
  [24, 'ie', 'Republic of Ireland', 'IRL', 'irish', 'north'],
  [25, 'jm', 'Jamaica', 'JAM', 'english', 'africa'],
  [26, 'jp', 'Japan', 'JPN', 'japanese', 'orient'],
  [27, 'pt', 'Portugal', 'POR', 'portuguese', 'south'],
  [28, 'kr', 'Korea Republic', 'KOR', 'korean', 'orient'],
  [29, 'ml', 'Mali', 'MLI', 'westAfrican', 'africa'],
  [30, 'mx', 'Mexico', 'MEX', 'spanish', 'latin'],
  [31, 'ma', 'Morocco', 'MAR', 'arabic', 'maghreb'],
  [32, 'nz', 'New Zealand', 'NZL', 'english', 'mixed'],
  [33, 'ng', 'Nigeria', 'NGA', 'nigerian', 'africa'],
  [34, 'fr', 'France', 'FRA', 'french', 'mixed'],
  [35, 'no', 'Norway', 'NOR', 'nordic', 'north'],
  [36, 'py', 'Paraguay', 'PAR', 'spanish', 'latin'],
  [37, 'pe', 'Peru', 'PER', 'spanish', 'latin'],
  [38, 'nl', 'Netherlands', 'NED', 'dutch', 'west'],
  [39, 'pl', 'Poland', 'POL', 'polish', 'east'],
  [40, 'ro', 'Romania', 'ROU', 'romanian', 'east'],
  [41, 'gb-sct', 'Scotland', 'SCO', 'scottish', 'north'],
  [42, 'sn', 'Senegal', 'SEN', 'westAfrican', 'africa'],
  [43, 'rs', 'Serbia', 'SRB', 'balkan', 'east'],
  [44, 'si', 'Slovenia', 'SVN', 'balkan', 'east'],
  [45, 'it', 'Italy', 'ITA', 'italian', 'south'],
  [46, 'za', 'South Africa', 'RSA', 'southAfrican', 'africa'],
  [47, 'se', 'Sweden', 'SWE', 'nordic', 'north'],
  [48, 'ch', 'Switzerland', 'SUI', 'german', 'west'],
  [49, 'tn', 'Tunisia', 'TUN', 'arabic', 'maghreb'],
  [50, 'tr', 'Türkiye', 'TUR', 'turkish', 'south'],
  [51, 'ua', 'Ukraine', 'UKR', 'ukrainian', 'east'],
  [52, 'es', 'Spain', 'ESP', 'spanish', 'south'],
  [53, 'us', 'United States', 'USA', 'english', 'mixed'],
  [54, 'de', 'Germany', 'GER', 'german', 'west'],
  [55, 'uy', 'Uruguay', 'URU', 'spanish', 'south'],
];

export const nations: readonly Nation[] = table.map(([id, code, name, abbr, language, people]) => ({
  id,
  code,
  name,
  abbr,
  language,
  people,
}));

/**
 * Both maps point to the same objects as the list, so a nation found by code and by id can be
 * compared with ===.
 */
const byCode = new Map(nations.map((nation) => [nation.code, nation]));
const byId = new Map(nations.map((nation) => [nation.id, nation]));

/**
 * For codes known to be in the table, such as those of leagues. The result is not checked: any
 * other code, even 'gb' without its suffix, gives undefined in spite of the return type.
 */
export function nationByCode(code: string): Nation {
  return byCode.get(code)!;
}

/**
 * For ids that may be unknown; the caller has to deal with undefined.
 */
export function nationById(id: number): Nation | undefined {
  return byId.get(id);
}
