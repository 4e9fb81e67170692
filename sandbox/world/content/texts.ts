/*
 * Collects the texts that the app looks up by key, each key ending in the id or name of what it
 * describes. Only the names of nations, and of their teams, follow the locale; the rest is the
 * same in every language. Cards, events and stories are built once at load, while nations and
 * clubs are put together on each call, because they depend on its arguments.
 */
import { APP_YEAR } from '../../../src/core/constants/appConstants.ts';
import { balls, vanityDesigns } from '../football/clubItems.ts';
import { clubs, leagues, type Club, type League } from '../football/clubs.ts';
import { formations } from '../football/formations.ts';
import {
  HEROES_CLUB_ID,
  LEGENDS_CLUB_ID,
  LEGENDS_LEAGUE_ID,
  nationalTeamId,
  SECOND_HEROES_CLUB_ID,
} from '../football/legends.ts';
import { nations, type Nation } from '../football/nations.ts';
import { rarities } from '../football/rarities.ts';
import { rarityGroups } from '../football/rarityGroups.ts';
import { stadiumSlots } from '../football/stadiumSlots.ts';
import { storeCategories } from '../football/storeArticles.ts';
import { styles } from '../football/styles.ts';
import { presets } from '../football/tactics.ts';
import { stories } from './stories.ts';

type Texts = Record<string, string>;

/**
 * The most characters a nation's short name may have before its abbreviation takes over.
 */
const SHORT = 12;

/**
 * By nation code, and for English locales only, as the names are English.
 */
const shortNames: Record<string, string> = {
  ci: 'Ivory Coast',
  ie: 'Ireland',
  kr: 'Korea Rep.',
  us: 'USA',
};

/** A nation's name in the language of a locale; the parts of the United Kingdom keep their English one. */
function nameOf({ code, name }: Nation, locale: string): string {
  // A code with a hyphen, such as gb-eng, is no region code, and Intl.DisplayNames would throw a
  // RangeError for it.
  if (locale.startsWith('en') || code.includes('-')) return name;
  // For a region without a known name, of returns the code itself by default, so the last fallback
  // hardly ever applies. A malformed locale throws.
  return new Intl.DisplayNames([locale], { type: 'region' }).of(code.toUpperCase()) ?? name;
}

function nationTexts(locale: string): Texts {
  const texts: Texts = {};
  for (const nation of nations) {
    const name = nameOf(nation, locale);
    const short = locale.startsWith('en') ? (shortNames[nation.code] ?? name) : name;
    texts[`search.nationName.nation${nation.id}`] = name;
    // Korea Rep. has 10 characters and stays; a name of 13 gives way to the abbreviation.
    // Translated names are measured in the same way.
    texts[`search.nationAbbr12.nation${nation.id}`] = short.length > SHORT ? nation.abbr : short;
    texts[`nationAbbrvByID_${nation.id}`] = nation.abbr;
    // A national team is called what its nation is called, under the id that teamConfig gives it
    // as well.
    addTeam(texts, nationalTeamId(nation.id), name, nation.abbr);
  }
  return texts;
}

/**
 * Writes into the table it is given. The year in the key is the same constant as the season in
 * teamConfig, so the two move together.
 */
function addTeam(texts: Texts, id: number, name: string, abbr: string): void {
  texts[`global.teamabbr15.${APP_YEAR}.team${id}`] = name;
  texts[`global.teamabbr3.${APP_YEAR}.team${id}`] = abbr;
}

function addLeague(texts: Texts, id: number, name: string, abbr: string): void {
  texts[`global.leagueabbr15.${APP_YEAR}.league${id}`] = name;
  texts[`global.leagueabbr5.${APP_YEAR}.league${id}`] = abbr;
  texts[`global.leagueFull.${APP_YEAR}.league${id}`] = name;
}

function footballTexts(otherClubs: readonly Club[], otherLeagues: readonly League[]): Texts {
  const texts: Texts = {};
  for (const { id, name, abbr } of [...leagues, ...otherLeagues]) addLeague(texts, id, name, abbr);
  addLeague(texts, LEGENDS_LEAGUE_ID, 'Legends', 'LEG');
  for (const { id, short, abbr, stadium } of [...clubs, ...otherClubs]) {
    addTeam(texts, id, short, abbr);
    // A stadium goes by the id of its club, which has just one.
    texts[`global.stadiumFull.${APP_YEAR}.stadium${id}`] = stadium;
  }
  // Legends and heroes come after the clubs, so their names would win if a club had the same id.
  addTeam(texts, LEGENDS_CLUB_ID, 'Legends', 'LEG');
  addTeam(texts, HEROES_CLUB_ID, 'League heroes', 'HER');
  addTeam(texts, SECOND_HEROES_CLUB_ID, 'Hall of heroes', 'HAL');
  return texts;
}

/**
 * Keys must match the app's letter for letter. A preset's key is put in capitals here, though
 * squadData sends it as it stands.
 */
const cardTexts: Texts = Object.fromEntries([
  ...rarities.map(({ id, name }) => [`item.raretype${id}`, name]),
  ...rarityGroups.map(({ id, name }) => [`Player_Group_${id}`, name]),
  ...styles.map(({ id, name }) => [`playstyles.rorodezov${id}`, name]),
  ['playstyles.invalid.rorodezov0', 'No style'],
  ...storeCategories.map(({ id, name }) => [`extended.store.category${id}`, name]),
  ...stadiumSlots.map(({ id, name }) => [`extended.stadium.slot${id}`, name]),
  ...formations.map(({ name, displayName }) => [`global.formation.${name}`, displayName]),
  ...presets.map(({ key, name }) => [`IQ_SETTING_PRESET_${key.toUpperCase()}`, name]),
  ...balls.map(({ id, name }) => [`BallName_${id}`, name]),
  ...[...vanityDesigns, { name: 'Evolution' }, { name: 'Season pass' }].map(({ name }) => [name, name]), // names are keys
]);

/**
 * There are packs 1, 2, 4 and 5, and no 3; a new pack needs a subtitle and an entry in the list of
 * rewards. The %1 goes out unfilled.
 */
const eventTexts: Texts = {
  'extended.eventToken.leaf': 'Leaves',
  'extended.eventToken.whistle': 'Whistles',
  [`onboarding.league.subtitle.${APP_YEAR}.pack1`]: 'Under the lanterns',
  [`onboarding.league.subtitle.${APP_YEAR}.pack2`]: 'Sun, sea and short passes',
  [`onboarding.league.subtitle.${APP_YEAR}.pack4`]: 'Deep forests, high pressing',
  [`onboarding.league.subtitle.${APP_YEAR}.pack5`]: 'Northern lights',
  ...Object.fromEntries(
    [1, 2, 4, 5].map((pack) => [`onboarding.league.specialReward.${APP_YEAR}.pack${pack}`, 'You also get %1 on loan']),
  ),
};

/** The texts that belong to the world and not to the app: names of nations, clubs, cards and events. */
export function extendedTexts(locale: string, otherClubs: readonly Club[], otherLeagues: readonly League[]): Texts {
  // Later tables win where keys coincide.
  return {
    ...nationTexts(locale),
    ...footballTexts(otherClubs, otherLeagues),
    ...cardTexts,
    ...eventTexts,
    ...stories,
  };
}
