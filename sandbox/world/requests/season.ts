/*
 * Turns the state of an account's `SeasonBook` into the answers of the season back end, and hands
 * claims, purchases and tokens on to that book. Handlers are registered through `on`, which checks
 * the setting and fetches the book by way of `catchUp`, so none of them has to do so itself. The
 * `describe` functions shape the answers, with `describePrize` shared by levels, objectives and
 * groups.
 */
import { DwenErrorCode } from '../../../src/backend/wire/errors.ts';
import {
  JWGameMode,
  JWObjectiveProgressState,
  JWObjectiveRepeatabilityMode,
  JWQVRewardSubtype,
  JWRewardGrantType,
  JWRewardType,
  ObjectiveMilestoneState,
  ObjectiveProgressState,
  ObjectiveRepeatabilityMode,
  SeasonTokenType,
} from '../../../src/backend/wire/objectives.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from '../../../src/objectives/data/objectiveEnums.ts';
import { ANY_SEASON, packTier, passToken, type Award } from '../football/awards.ts';
import type { Objective } from '../football/objectives.ts';
import {
  PASS_COINS,
  PASS_POINTS,
  POINTS_PER_LEVEL,
  seasonWords,
  type Prize,
  type SeasonGroup,
  type SeasonLevel,
} from '../football/season.ts';
import { Refusal } from '../Refusal.ts';
import type { Handler } from '../Router.ts';
import { prizeId, type ClaimEntry, type Given, type SeasonBook, type Track } from '../state/SeasonBook.ts';
import type { SeasonCall, World } from '../World.ts';

const DAY = 86400;

interface BookCall extends SeasonCall {
  readonly book: SeasonBook;
}

/**
 * A state without an entry here gives undefined, and the field then drops out of the JSON.
 */
const progressNames: Partial<Record<ObjectiveProgressState, JWObjectiveProgressState>> = {
  [ObjectiveProgressState.IN_PROGRESS]: JWObjectiveProgressState.IN_PROGRESS,
  [ObjectiveProgressState.COMPLETED]: JWObjectiveProgressState.COMPLETED,
  [ObjectiveProgressState.REDEEMED]: JWObjectiveProgressState.REWARDED,
};

/** What a reward of the game mode is, as far as the season names it. */
function subtypeOf({ type, mode, value }: Award): number {
  if (mode !== JWGameMode.VOQ) return -1;
  // Tiers count from 1 and the subtypes follow each other from bronze: tier 1 is `PACK_BRONZE`
  // itself, tier 3 is `PACK_BRONZE + 2`.
  if (type === JWRewardType.PACK) return JWQVRewardSubtype.PACK_BRONZE + packTier(value) - 1;
  return type === JWRewardType.COIN ? JWQVRewardSubtype.QV_COINS : -1;
}

/**
 * Award ids run on from `firstId`. In a choice each award forms a set of its own, otherwise all
 * share the first id as their set: with `firstId` 500 and three awards, a choice has the sets 500,
 * 501 and 502, a bundle only 500. Callers must leave enough distance between first ids for the
 * awards not to overlap.
 */
function describePrize({ awards, isChoice }: Prize, firstId: number, isPremium: boolean): object {
  const usual = awards.length > 1 ? JWRewardGrantType.BUNDLE : JWRewardGrantType.SINGLE;
  return {
    awardSetType: isChoice ? JWRewardGrantType.CHOICE : usual,
    isDisplayAward: awards.length > 2,
    awards: awards.map(({ type, value, mode, loan, catalogue }, index) => ({
      awardId: firstId + index,
      awardSetId: isChoice ? firstId + index : firstId,
      awardType: type,
      gameMode: mode,
      subType: subtypeOf(awards[index]!),
      value,
      count: 1,
      isUntradeable: true,
      priority: index,
      isDefaultOption: index === 0,
      isPremium,
      ...(loan && { loan, loanType: 'MATCH_LOAN' }),
      ...(catalogue && { itemData: { defId: catalogue.catalogid, attributes: catalogue } }),
    })),
  };
}

function describeLevel(book: SeasonBook, level: SeasonLevel, track: Track): object {
  const prize = level[track];
  const chosen = book.chosenId(level, track);
  // The two tracks report the chosen reward under different names, so only one of the fields is
  // present.
  const selected = track === 'free' ? { selectedRewardId: chosen } : { selectedPremiumRewardId: chosen };
  // A claimed level is `REWARDED` whatever the points say. With 1500 points, an unclaimed level at
  // 1000 is `NOT_REWARDED`, and one at 2000 has no status at all.
  const reached = level.points <= book.points ? ObjectiveMilestoneState.NOT_REWARDED : undefined;
  return {
    level: level.number,
    status: book.isClaimed(level, track) ? ObjectiveMilestoneState.REWARDED : reached,
    completeXP: level.points,
    rewards:
      prize.awards.length === 0
        ? []
        : [{ ...describePrize(prize, prizeId(level, track), track === 'premium'), ...selected }],
  };
}

/**
 * Numbers are derived from the objective's id: 4203 has priority 3 and award ids from 42030 on.
 * The factor of ten leaves room for ten awards before the ids of objective 4204 begin.
 */
function describeObjective({ groups }: SeasonBook, group: SeasonGroup, objective: Objective): object {
  const { state, progress } = groups.countOf(group, objective);
  return {
    objectiveId: objective.id,
    name: objective.name,
    description: objective.description,
    status: progressNames[state],
    progress,
    progressTotal: objective.goal,
    priority: objective.id % 10,
    lockedByObjectiveIds: objective.after ?? [],
    awardSetList: [describePrize({ awards: objective.awards, isChoice: false }, objective.id * 10, false)],
  };
}

/**
 * As with objectives, the id supplies further numbers: group 712 has priority 12 and award ids
 * from 7120 on. Type and state are sent as the names of their enum members, so renaming a member
 * changes the answer.
 */
function describeGroup(book: SeasonBook, group: SeasonGroup): object {
  const { state, timesCompleted } = book.groups.standingOf(group);
  // `REFRESH` is the one mode translated for this back end; the others go out with the value they
  // have.
  const mode = group.repeatability ?? ObjectiveRepeatabilityMode.NON_REPEATABLE;
  return {
    groupId: group.id,
    contentType: ObjectiveGroupType[group.type],
    gameMode: group.mode,
    name: group.title,
    description: group.subtitle,
    priority: group.id % 100,
    groupStatus: ObjectiveGroupStateEnum[state],
    timesCompleted,
    repeatableType: mode === ObjectiveRepeatabilityMode.REFRESH ? JWObjectiveRepeatabilityMode.REFRESHED : mode,
    repeatableCount: group.repeats ?? 0,
    refreshInterval: (group.periodDays ?? 0) * DAY,
    startDateTime: book.groups.timeOf(group.startDay),
    endDateTime: book.groups.timeOf(group.endDay),
    visibleDateTime: book.groups.timeOf(group.visibleDay),
    lockedByGroupIds: group.lockedBy ?? [],
    guidAssetId: `season-${group.id}`,
    backgroundAssetExists: false,
    headerAssetExists: false,
    awardSetList: [describePrize({ awards: group.awards, isChoice: false }, group.id * 10, false)],
    objectives: group.objectives.map((objective) => describeObjective(book, group, objective)),
  };
}

/**
 * An award that was handed out goes by other field names than one on display, such as `awardValue`
 * for `value`, so `describePrize` cannot serve here. Without a loan the spread adds no fields.
 */
function describeGiven(id: number, { type, value, mode, loan }: Award): object {
  return {
    awardId: id,
    awardSetId: 0,
    awardType: type,
    mode,
    awardValue: value,
    awardCount: 1,
    untradeable: true,
    priority: 0,
    ...(loan && { loan, loanType: 'MATCH_LOAN' }),
  };
}

function describeProgress(book: SeasonBook): object {
  const groups = book.groups.groups.map((group) => ({ group, standing: book.groups.standingOf(group) }));
  // Pairs of objective id and count from all groups in one list. The ids have to be unique across
  // groups, since `Object.fromEntries` below keeps only the last of equal ones.
  const counts = groups.flatMap(({ standing }) => [...standing.counts]);
  const { COMPLETED, REDEEMED } = ObjectiveProgressState;
  // Lists may overlap, because a redeemed objective is also a completed one: with 11 completed and
  // 12 redeemed, the completed list has both and the rewarded list only 12.
  const inState = (...states: ObjectiveProgressState[]) =>
    counts.filter(([, { state }]) => states.includes(state)).map(([id]) => id);
  const groupsIn = (...states: ObjectiveGroupStateEnum[]) =>
    groups.filter(({ standing }) => states.includes(standing.state)).map(({ group }) => group.id);
  return {
    seasonId: book.number,
    currentUserLevel: book.level,
    totalUserXP: book.points,
    completedObjectives: inState(COMPLETED, REDEEMED),
    rewardedObjectives: inState(REDEEMED),
    completedObjectiveGroups: groupsIn(ObjectiveGroupStateEnum.COMPLETED, ObjectiveGroupStateEnum.REWARDED),
    rewardedObjectiveGroups: groupsIn(ObjectiveGroupStateEnum.REWARDED),
    updatedObjectives: Object.fromEntries(counts.map(([id, { progress }]) => [id, progress])),
    xpLimitType: book.capType,
    unlockedPremiumSeason: book.hasPass,
    userTokenCount: book.tokenCount,
  };
}

/** The season: its levels, its premium pass, and the objectives that count in all of the game's modes. */
export function season(world: World): void {
  // The book is added to the call for each request anew, after the setting has been checked.
  const on = (method: string, path: string, handler: Handler<BookCall>) =>
    world.season(method, path, (call) => {
      world.settings.demand('enableMetaSeason');
      return handler({ ...call, book: world.progressOf(call.persona.id).season.catchUp() });
    });

  on('GET', '/user/season/lite', ({ book }) => {
    const [title, subtitle] = seasonWords(book.number);
    return {
      seasonId: book.number,
      title,
      subtitle,
      startDateTime: book.start,
      endDateTime: book.end,
      nextSeasonStartDate: book.nextStart,
      currentXP: book.points,
      currentLevel: book.level,
      currentLevelThreshold: book.level * POINTS_PER_LEVEL,
      hasUnseenGrant: book.unseen.length > 0,
    };
  });

  // Both passes cover the same levels, each with the rewards of its own track. The free one is
  // owned by everybody but does not count as purchased.
  on('GET', '/user/season', ({ book }) => ({
    passes: (['free', 'premium'] as const).map((track) => ({
      owned: track === 'free' || book.hasPass,
      purchased: track === 'premium' && book.hasPass,
      levels: book.levels.map((level) => describeLevel(book, level, track)),
    })),
    hasNewPremiumPass: false,
    hasUnseenGrant: book.unseen.length > 0,
    coinsPrice: PASS_COINS,
    pointsPrice: PASS_POINTS,
  }));

  on('GET', '/season/progress', ({ book }) => describeProgress(book));
  on('GET', '/user/objective/list', ({ book }) => ({
    objectiveGroups: book.groups.groups.map((group) => describeGroup(book, group)),
  }));

  on('POST', '/user/season/reward/claim', ({ book, query, body }) => {
    // Checked before any entry is claimed, so nothing is handed out for another season. A missing
    // `seasonId` becomes 0.
    if (Number(query.get('seasonId')) !== book.number) throw new Refusal(DwenErrorCode.EVENT_EXPIRED, 'It is over');
    const { claimRewardRequestDtos } = body as { claimRewardRequestDtos: readonly ClaimEntry[] };
    const given: Given[] = claimRewardRequestDtos.flatMap((entry) => book.claim(entry));
    // A substituted award appears twice under the same id: in the first list as it was promised,
    // in the second with what was given for it.
    return {
      grantedAwardModels: given.map(({ id, award }) => describeGiven(id, award)),
      substitutedRewardList: given.flatMap(({ id, substitute }) =>
        substitute ? [{ originalAward: { awardId: id }, grantedReward: describeGiven(id, substitute) }] : [],
      ),
      userTokenCount: book.tokenCount,
    };
  });

  // Reading leaves `unseen` as it is, so the same news can be fetched again until the `PUT` below
  // clears it.
  on('GET', '/season/auto/grant', ({ book }) => {
    // Of packs and coins the game mode's own back end tells.
    const told = book.unseen.filter(({ mode, type }) => mode !== JWGameMode.VOQ || type === JWRewardType.ITEM);
    const jwAwards = told.map(({ type, value, mode, catalogue }) => ({
      awardType: type,
      gameMode: mode,
      value,
      ...(catalogue && { itemData: { defId: catalogue.catalogid, attributes: catalogue } }),
    }));
    return { userSeasonAutoGrants: [{ jwAwards }], userGroupAutoGrants: [], userObjectiveAutoGrants: [] };
  });
  on('PUT', '/season/auto/grant', ({ book }) => {
    // Empties the whole list, with the packs and coins that the answer above leaves out, and
    // `hasUnseenGrant` turns false.
    book.unseen = [];
    return {};
  });

  on('PUT', '/user/season/purchase', ({ book, body }) => {
    book.buyPass((body as { currency: string }).currency);
    return { rewards: [] };
  });
  on('PUT', '/user/season/grant', ({ book }) => {
    book.grantPass();
    return { rewards: [] };
  });
  // The body is the same either way; the status alone tells whether `usePass` succeeded, which is
  // why a whole `Response` is built.
  on('PUT', '/user/season/token', ({ book }) => new Response('{}', { status: book.usePass() ? 200 : 201 }));

  // Seasons with a count of 0 are left out. A token for any season is listed as generic and
  // carries neither a season's id nor its title.
  on('GET', '/user/inventory/lite', ({ book }) => ({
    userSeasonTokens: [...book.tokens]
      .filter(([, count]) => count > 0)
      .map(([seasonId, itemCount]) => ({
        itemId: passToken(seasonId).value,
        instanceId: `token-${seasonId}`,
        tokenType: seasonId === ANY_SEASON ? SeasonTokenType.GENERIC : SeasonTokenType.SEASON_SPECIFIC,
        itemCount,
        effectDuration: 0,
        effectValue: seasonId === ANY_SEASON ? ANY_SEASON : 1,
        ...(seasonId !== ANY_SEASON && { seasonId, seasonTitle: seasonWords(seasonId)[0] }),
      })),
  }));
}
