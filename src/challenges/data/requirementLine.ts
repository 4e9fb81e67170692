/*
 * Puts a squad challenge's requirement into one line of text in the user's language. A single
 * requirement goes through describe, which looks its key up in the tables of origins, card kinds
 * and whole lines, in that order. A combined one is put together from a short part for each key,
 * with the number of players once at the end. The tables hold functions, so texts are looked up
 * when a line is built and not when the module loads.
 */
import { ZDCEligibilityKey, ZDCEligibilityQualityType } from '../../backend/wire/challenges.ts';
import { localize, localizeCount } from '../../core/texts/localize.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { describeFigure, describeTarget } from '../../items/requirementFigures.ts';
import { services } from '../../registries.ts';
import type { QVZDCEligibilityDTO } from './QVZDCEligibilityDTO.ts';

type Values = readonly number[];
type Name = (value: number) => string;
type Line = (requirement: QVZDCEligibilityDTO, values: Values) => string;
type Table<Entry> = Readonly<Partial<Record<number, Entry>>>;

const Key = ZDCEligibilityKey;
/**
 * The scope for an exact number, as it also stands in the keys of the texts. A negative scope,
 * which a requirement without one has, is worded the same way.
 */
const EXACTLY = 2;

/** Different ids can have the same name, as a club's women and men do. */
function joinNames(values: Values, name: Name): string {
  // The names are made first and doubles dropped after that: the ids 2101 and 1101 both give
  // Penhallow, which then stands there once. Dropping equal ids would not be enough.
  return services.Localization.localizeChoice([...new Set(values.map(name))]);
}

function countPlayers({ count, scope }: QVZDCEligibilityDTO): string {
  // The scope picks the text and the count its plural form, as in "max. 1 player" and "min. 2
  // players".
  return localizeCount(`zdc.requirements.players.scope${scope < 0 ? EXACTLY : scope}`, count);
}

/**
 * What is neither bronze nor silver reads as gold, a missing value included.
 */
function nameQuality(quality: number | undefined): string {
  if (quality === ZDCEligibilityQualityType.BRONZE) return localize('packtype.bronze');
  return localize(quality === ZDCEligibilityQualityType.SILVER ? 'packtype.silver' : 'packtype.gold');
}

/** Where players come from. */
const origins: Table<Name> = {
  [Key.NATION_ID]: (id) => QVLocalizationUtil.nationIdToName(id, services.Localization),
  [Key.LEAGUE_ID]: (id) => QVLocalizationUtil.leagueIdToName(id, services.Localization),
  [Key.CLUB_ID]: (id) => QVLocalizationUtil.teamIdToAbbr15(id, services.Localization),
};

/**
 * Kept apart from origins because the line ends differently: "Gold or Bronze: min. 3" has a bare
 * figure, "England or Spain: min. 2 players" names the players.
 */
const cardKinds: Table<Name> = {
  [Key.PLAYER_LEVEL]: (tier) => localize(`search.cardLevels.cardLevel${tier}`),
  [Key.PLAYER_RARITY]: (id) => localize(`item.raretype${id}`),
  [Key.PLAYER_RARITY_GROUP]: (id) => localize(`Player_Group_${id}`),
};

/** A name, and how much of it the requirement asks. */
const ofValue =
  (key: string): Line =>
  ({ scope }, values) =>
    describeFigure(
      localize(key),
      scope,
      values.map((value) => services.Localization.localizeNumber(value)),
    );
/**
 * Here the value goes into the name and the count is the figure: 84 with a count of 2 gives
 * "Players rated 84 or more: min. 2". Only the first value is used, and 0 if there is none.
 */
const ofCount =
  (nameThem: (value: number) => string): Line =>
  ({ scope, count }, [value = 0]) =>
    describeFigure(nameThem(value), scope, [count]);

/**
 * Keys of origins and cardKinds are missing here, as describe deals with them before it gets to
 * this table.
 */
const lines: Table<Line> = {
  [Key.ALL_PLAYERS_CHEMISTRY_POINTS]: ofValue('zdc.requirements.playerChemistry'),
  [Key.CHEMISTRY_POINTS]: ofValue('zdc.requirements.squadChemistry'),
  [Key.TEAM_STAR_RATING]: ofValue('zdc.requirements.squadStars'),
  [Key.TEAM_RATING]: ofValue('zdc.requirements.squadRating'),
  [Key.PLAYER_QUALITY]: ({ scope }, [quality]) => {
    const name = localize('zdc.requirements.playerQuality');
    // An exact quality is named alone, "Silver" and not "exactly Silver".
    if (scope < 0 || scope === EXACTLY) return localize('common.pair', [name, nameQuality(quality)]);
    return describeFigure(name, scope, [nameQuality(quality)]);
  },
  [Key.SAME_NATION_COUNT]: ofValue('zdc.requirements.sameNation'),
  [Key.SAME_LEAGUE_COUNT]: ofValue('zdc.requirements.sameLeague'),
  [Key.SAME_CLUB_COUNT]: ofValue('zdc.requirements.sameClub'),
  [Key.NATION_COUNT]: ofValue('zdc.requirements.nations'),
  [Key.LEAGUE_COUNT]: ofValue('zdc.requirements.leagues'),
  [Key.CLUB_COUNT]: ofValue('zdc.requirements.clubs'),
  [Key.LEGEND_COUNT]: ofValue('zdc.requirements.legends'),
  [Key.PLAYER_MAX_OVR]: ofCount((rating) => localize('zdc.requirements.ratedMax', [rating])),
  [Key.PLAYER_MIN_OVR]: ofCount((rating) => localize('zdc.requirements.ratedMin', [rating])),
  [Key.PLAYER_EXACT_OVR]: ofCount((rating) => localize('zdc.requirements.ratedExactly', [rating])),
  [Key.FIRST_OWNER_PLAYERS_COUNT]: ofValue('zdc.requirements.firstOwner'),
  [Key.PLAYER_TRADABILITY]: ofCount((value) =>
    localize(value === 1 ? 'zdc.requirements.untradeable' : 'zdc.requirements.tradeable'),
  ),
  [Key.STATUS_IN_EVOLUTIONS]: ofCount((value) =>
    localize(value === 0 ? 'zdc.requirements.notEvolved' : 'zdc.requirements.evolved'),
  ),
};

/**
 * Leaves the count out, since buildRequirementLine adds it for all parts together.
 */
const rated =
  (key: string): Line =>
  (_, values) =>
    joinNames(values, (rating) => localize(key, [rating]));
/**
 * The limit on chemistry is a figure of its own beside the number of players, so it stays in the
 * part: "chemistry min. 2".
 */
const withChemistry =
  (key: string): Line =>
  ({ scope }, values) =>
    localize(key, [describeTarget(scope, values)]);

/** What stands for a condition in the line of several, where the number of players comes last. */
const parts: Table<Line> = {
  [Key.ALL_PLAYERS_CHEMISTRY_POINTS]: withChemistry('zdc.requirements.part.playerChemistry'),
  [Key.CHEMISTRY_POINTS]: withChemistry('zdc.requirements.part.squadChemistry'),
  [Key.PLAYER_MIN_OVR]: rated('zdc.requirements.part.ratedMin'),
  [Key.PLAYER_MAX_OVR]: rated('zdc.requirements.part.ratedMax'),
  [Key.PLAYER_EXACT_OVR]: rated('zdc.requirements.part.ratedExactly'),
};

function describe(requirement: QVZDCEligibilityDTO, key: number): string {
  const values = requirement.getValue(key);
  const { [key]: origin } = origins;
  const { [key]: cardKind } = cardKinds;
  if (origin) return localize('common.pair', [joinNames(values, origin), countPlayers(requirement)]);
  // A key that no table knows gives an empty text, which callers take as nothing to show.
  if (!cardKind) return lines[key]?.(requirement, values) ?? '';
  const { count, scope } = requirement;
  return describeFigure(joinNames(values, cardKind), scope, [count]);
}

function describePart(requirement: QVZDCEligibilityDTO, key: number): string {
  const values = requirement.getValue(key);
  const name = origins[key] ?? cardKinds[key];
  if (name) return joinNames(values, name);
  // A key without a short form falls back on its whole line, figure included.
  return parts[key]?.(requirement, values) ?? describe(requirement, key);
}

/** Tells the user what a requirement asks; empty for one that the app doesn't know. */
export function buildRequirementLine(requirement: QVZDCEligibilityDTO): string {
  // With no key at all the first one is -1, which is in no table, so the line is empty.
  if (!requirement.isCombinedRequirement) return describe(requirement, requirement.getFirstKey());
  // The parts follow the order of keys(), not that of the rows: a rating given before the nations
  // still comes after them in "England or Spain, rated 80 or more".
  const conditions = requirement.keys().map((key) => describePart(requirement, Number(key)));
  // Unknown keys are left out here, or the list would have gaps between its separators.
  const together = services.Localization.localizeList(conditions.filter((condition) => condition !== ''));
  return localize('common.pair', [together, countPlayers(requirement)]);
}
