import { ZDCEligibilityKey, ZDCEligibilityScope } from '../../backend/wire/challenges.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import type { QVZDCEligibilityDTO } from './QVZDCEligibilityDTO.ts';

type Slots = readonly QVSquadSlotEntity[];
type Table<Entry> = Readonly<Partial<Record<number, Entry>>>;

const Key = ZDCEligibilityKey;
const { GREATER, LOWER } = ZDCEligibilityScope;
const NONE = -1;

function compare(scope: number, actual: number, target: number): boolean {
  if (scope === GREATER) return actual >= target;
  return scope === LOWER ? actual <= target : actual === target;
}

/** How often each club, league or nation occurs. */
function countGroups(players: Slots, getId: (item: QVItemEntity) => number): number[] {
  const counts = new Map<number, number>();
  for (const { item } of players) counts.set(getId(item), (counts.get(getId(item)) ?? 0) + 1);
  return [...counts.values()];
}

const getNation = ({ nationId }: QVItemEntity): number => nationId;
const getLeague = ({ leagueId }: QVItemEntity): number => leagueId;
/** A club's women and men count as one club. */
const getClub = ({ teamId }: QVItemEntity): number => repositories.TeamConfig.getLinkedTeam(teamId);

/** The tier that decides about all of them: the lowest where much is asked, else the highest, or the one that all have. */
function getQuality(players: Slots, scope: number): number {
  const tiers = players.map(({ item }) => item.getTier()).toSorted();
  const [lowest, highest] = [tiers[0] ?? NONE, tiers.at(-1) ?? NONE];
  if (scope === LOWER) return highest;
  return scope === GREATER || lowest === highest ? lowest : NONE;
}

/** What can be asked of single players; the requirement says of how many. */
const conditions: Table<(player: QVSquadSlotEntity, value: number, scope: number) => boolean> = {
  [Key.NATION_ID]: ({ item }, id) => item.nationId === id,
  [Key.LEAGUE_ID]: ({ item }, id) => item.leagueId === id,
  [Key.CLUB_ID]: ({ item }, id) => repositories.TeamConfig.compareLinkedTeamIds(item.teamId, id),
  [Key.PLAYER_LEVEL]: ({ item }, tier) => item.getTier() === tier,
  [Key.PLAYER_RARITY]: ({ item }, id) => item.rareflag === id,
  [Key.PLAYER_RARITY_GROUP]: ({ item }, id) => item.belongsToGroup(id),
  [Key.PLAYER_MIN_OVR]: ({ item }, rating) => item.rating >= rating,
  [Key.PLAYER_EXACT_OVR]: ({ item }, rating) => item.rating === rating,
  [Key.PLAYER_MAX_OVR]: ({ item }, rating) => item.rating <= rating,
  [Key.PLAYER_TRADABILITY]: ({ item }, untradeable) => item.tradable === (untradeable === 0),
  [Key.STATUS_IN_EVOLUTIONS]: ({ item }, evolved) => item.isAcademyGraduateWithStatUpgrade() === (evolved !== 0),
  [Key.ALL_PLAYERS_CHEMISTRY_POINTS]: ({ chemistry }, points, scope) => compare(scope, chemistry, points),
};

/** What can be asked of a squad as a whole. */
const measures: Table<(squad: QVSquadEntity, players: Slots, scope: number) => number> = {
  [Key.CHEMISTRY_POINTS]: (squad) => squad.getChemistry(),
  [Key.TEAM_STAR_RATING]: (squad) => squad.getStarRating(),
  [Key.TEAM_RATING]: (squad) => squad.getRating(),
  [Key.PLAYER_QUALITY]: (_, players, scope) => getQuality(players, scope),
  [Key.LEGEND_COUNT]: (squad) => squad.getNumberOfLegends(),
  [Key.SAME_NATION_COUNT]: (_, players) => Math.max(...countGroups(players, getNation)),
  [Key.SAME_LEAGUE_COUNT]: (_, players) => Math.max(...countGroups(players, getLeague)),
  [Key.SAME_CLUB_COUNT]: (_, players) => Math.max(...countGroups(players, getClub)),
  [Key.NATION_COUNT]: (_, players) => countGroups(players, getNation).length,
  [Key.LEAGUE_COUNT]: (_, players) => countGroups(players, getLeague).length,
  [Key.CLUB_COUNT]: (_, players) => countGroups(players, getClub).length,
  [Key.FIRST_OWNER_PLAYERS_COUNT]: (_, players) => players.filter(({ item }) => item.owners === 1).length,
};

/** The requirements beside which the user sees how far the squad is. */
const countedKeys: readonly number[] = [
  Key.ALL_PLAYERS_CHEMISTRY_POINTS,
  Key.NATION_COUNT,
  Key.LEAGUE_COUNT,
  Key.CLUB_COUNT,
  Key.NATION_ID,
  Key.LEAGUE_ID,
  Key.CLUB_ID,
  Key.PLAYER_LEVEL,
  Key.PLAYER_RARITY,
  Key.PLAYER_RARITY_GROUP,
  Key.FIRST_OWNER_PLAYERS_COUNT,
  Key.PLAYER_TRADABILITY,
  Key.STATUS_IN_EVOLUTIONS,
];

/** Whether the app can judge it: some things only the back end can, and it may ask for some that are newer than the app. */
export function isCheckable(requirement: QVZDCEligibilityDTO): boolean {
  const keys = requirement.keys().map(Number);
  return !requirement.hasUnknownKeys && keys.length > 0 && keys.every((key) => conditions[key] ?? measures[key]);
}

/** Holds a challenge's squad against one of its requirements. */
export class RequirementCheck {
  private readonly keys: readonly number[];
  /** Those who count. */
  private readonly slots: Slots;

  constructor(
    private readonly squad: QVSquadEntity,
    private readonly requirement: QVZDCEligibilityDTO,
  ) {
    this.keys = requirement.keys().map(Number);
    this.slots = this.isForAll
      ? squad.getFieldPlayers().filter((slot) => !slot.isRegularBrick())
      : squad.getNonBrickSlots().filter((slot) => slot.isValid());
  }

  isMet(): boolean {
    const { scope, count } = this.requirement;
    if (!isCheckable(this.requirement)) return false;
    if (this.isForAll) return this.countPlayers() === this.slots.length;
    const isAboutPlayers = this.keys.some((key) => conditions[key]);
    return (
      this.keys.every((key) => conditions[key] || this.isMeasureMet(key)) &&
      (!isAboutPlayers || compare(scope, this.countPlayers(), count))
    );
  }

  /** How far the squad is; -1 for a requirement that shows no number. */
  getCounter(): number {
    const [key = NONE] = this.keys;
    if (this.keys.length !== 1 || !countedKeys.includes(key)) return NONE;
    return conditions[key] ? this.countPlayers() : this.measure(key);
  }

  /** Whether it asks for something of every starter. */
  private get isForAll(): boolean {
    return this.keys.length === 1 && this.keys[0] === Key.ALL_PLAYERS_CHEMISTRY_POINTS;
  }

  /** The players for whom all conditions hold. Of several values of a condition one is enough. */
  private countPlayers(): number {
    const { requirement } = this;
    return this.slots.filter((slot) =>
      this.keys.every((key) => {
        const { [key]: condition } = conditions;
        return !condition || requirement.getValue(key).some((value) => condition(slot, value, requirement.scope));
      }),
    ).length;
  }

  private isMeasureMet(key: number): boolean {
    const { requirement } = this;
    return requirement.getValue(key).some((value) => compare(requirement.scope, this.measure(key), value));
  }

  private measure(key: number): number {
    return measures[key]?.(this.squad, this.slots, this.requirement.scope) ?? 0;
  }
}
