import { ZDCEligibilityKey, ZDCEligibilityQualityType } from '../../backend/wire/challenges.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services } from '../../registries.ts';
import type { QVZDCEligibilityDTO } from './QVZDCEligibilityDTO.ts';
import { localize } from '../../core/texts/localize.ts';

type Values = readonly number[];
type Name = (value: number) => string;
type Line = (requirement: QVZDCEligibilityDTO, values: Values) => string;
type Table<Entry> = Readonly<Partial<Record<number, Entry>>>;

const Key = ZDCEligibilityKey;

/** Different ids can have the same name, as a club's women and men do. */
function joinNames(values: Values, name: Name): string {
  return [...new Set(values.map(name))].join(` ${localize('label.general.or').toUpperCase()} `);
}

function countPlayers({ count, scope }: QVZDCEligibilityDTO): string {
  const key = count === 1 ? `zdc.requirements.player.scope${scope}.val` : `zdc.requirements.players.scope${scope}.val`;
  return localize(key, [count]);
}

function countAlike({ count, scope }: QVZDCEligibilityDTO, values: Values, group: string): string {
  const key = count === 1 ? `zdc.requirements.player.scope${scope}` : `zdc.requirements.players.scope${scope}`;
  return localize(key, [values.join(), group]);
}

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

const cardKinds: Table<Name> = {
  [Key.PLAYER_LEVEL]: (tier) => localize(`search.cardLevels.cardLevel${tier}`),
  [Key.PLAYER_RARITY]: (id) => localize(`item.raretype${id}`),
  [Key.PLAYER_RARITY_GROUP]: (id) => localize(`Player_Group_${id}`),
};

const lines: Table<Line> = {
  [Key.ALL_PLAYERS_CHEMISTRY_POINTS]: ({ scope }, values) =>
    localize(`zdc.requirements.team.player-chemistry-points.scope${scope}`, values),
  [Key.CHEMISTRY_POINTS]: ({ scope }, values) =>
    localize(`zdc.requirements.team.chemistry-points.scope${scope}`, values),
  [Key.TEAM_STAR_RATING]: ({ scope }, values) => localize(`zdc.requirements.team.rating.scope${scope}`, values),
  [Key.TEAM_RATING]: ({ scope }, values) => localize(`zdc.requirements.team.rating1to100.scope${scope}`, values),
  [Key.PLAYER_QUALITY]: ({ scope }, [quality]) =>
    `${localize('zdc.requirements.playerQuality')} ${localize(`zdc.requirements.scope${scope}`)} ${nameQuality(quality)}`,
  [Key.SAME_NATION_COUNT]: (requirement, values) =>
    countAlike(requirement, values, localize('zdc.requirements.subType.nation')),
  [Key.SAME_LEAGUE_COUNT]: (requirement, values) =>
    countAlike(requirement, values, localize('zdc.requirements.subType.league')),
  [Key.SAME_CLUB_COUNT]: (requirement, values) =>
    countAlike(requirement, values, localize('zdc.requirements.subType.club')),
  [Key.NATION_COUNT]: ({ scope }, values) => localize(`zdc.requirements.nations.scope${scope}`, values),
  [Key.LEAGUE_COUNT]: ({ scope }, values) => localize(`zdc.requirements.leagues.scope${scope}`, values),
  [Key.CLUB_COUNT]: ({ scope }, values) => localize(`zdc.requirements.clubs.scope${scope}`, values),
  [Key.LEGEND_COUNT]: ({ scope }, values) =>
    localize(
      values[0] === 1 ? `zdc.requirements.legend.scope${scope}` : `zdc.requirements.legends.scope${scope}`,
      values,
    ),
  [Key.PLAYER_MAX_OVR]: ({ scope, count }, [rating = 0]) =>
    localize(`zdc.requirements.rating.max.scope${scope}`, [count, rating]),
  [Key.PLAYER_MIN_OVR]: ({ scope, count }, [rating = 0]) =>
    localize(`zdc.requirements.rating.min.scope${scope}`, [count, rating]),
  [Key.PLAYER_EXACT_OVR]: ({ scope, count }, [rating = 0]) =>
    localize(`zdc.requirements.rating.exact.scope${scope}`, [count, rating]),
  [Key.FIRST_OWNER_PLAYERS_COUNT]: ({ scope }, values) => localize(`zdc.requirements.firstowner.scope${scope}`, values),
  [Key.PLAYER_TRADABILITY]: ({ scope, count }, [value]) =>
    localize(value === 1 ? `zdc.requirements.untradable.scope${scope}` : `zdc.requirements.tradable.scope${scope}`, [
      count,
    ]),
  [Key.STATUS_IN_EVOLUTIONS]: ({ scope, count }, [value]) =>
    localize(value === 0 ? `zdc.requirements.notevolved.scope${scope}` : `zdc.requirements.evolved.scope${scope}`, [
      count,
    ]),
};

/** What stands for a condition in the line of several, where the number of players comes last. */
const parts: Table<Line> = {
  [Key.ALL_PLAYERS_CHEMISTRY_POINTS]: ({ scope }, values) =>
    joinNames(values, (points) =>
      localize(`zdc.requirements.combined.team.player-chemistry-points.scope${scope}`, [points]),
    ),
  [Key.CHEMISTRY_POINTS]: ({ scope }, values) =>
    joinNames(values, (points) => localize(`zdc.requirements.combined.team.chemistry-points.scope${scope}`, [points])),
  [Key.PLAYER_MIN_OVR]: (_, values) =>
    joinNames(values, (rating) => localize('zdc.requirements.rating.min.val', [rating])),
  [Key.PLAYER_MAX_OVR]: (_, values) =>
    joinNames(values, (rating) => localize('zdc.requirements.rating.max.val', [rating])),
  [Key.PLAYER_EXACT_OVR]: (_, values) =>
    joinNames(values, (rating) => localize('zdc.requirements.rating.exact.val', [rating])),
};

function describe(requirement: QVZDCEligibilityDTO, key: number): string {
  const values = requirement.getValue(key);
  const { [key]: origin } = origins;
  const { [key]: cardKind } = cardKinds;
  if (origin) return `${joinNames(values, origin)}: ${countPlayers(requirement)}`;
  if (!cardKind) return lines[key]?.(requirement, values) ?? '';
  const { count, scope } = requirement;
  return `${joinNames(values, cardKind)}: ${localize(`zdc.requirements.rare.scope${scope}`, [count])}`;
}

function describePart(requirement: QVZDCEligibilityDTO, key: number): string {
  const values = requirement.getValue(key);
  const { [key]: origin } = origins;
  if (origin) return joinNames(values, origin);
  return parts[key]?.(requirement, values) ?? describe(requirement, key);
}

/** Tells the user what a requirement asks; empty for one that the app doesn't know. */
export function buildRequirementLine(requirement: QVZDCEligibilityDTO): string {
  if (!requirement.isCombinedRequirement) return describe(requirement, requirement.getFirstKey());
  const conditions = requirement.keys().map((key) => describePart(requirement, Number(key)));
  return `${conditions.filter((condition) => condition !== '').join(' + ')}: ${countPlayers(requirement)}`;
}
