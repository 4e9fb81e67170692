/*
 * Answers requests about objectives, their groups and their rewards from the progress of the
 * persona that calls. Reading routes describe groups and objectives as the app expects them, while
 * claiming routes let the objective book decide what is due and pass it a function that hands the
 * awards over. Groups left unclaimed are reported by one route and paid by another, which use the
 * same list. The grant routes at the end work on the season kept in the same progress.
 */
import { ObjectiveProgressState, ObjectiveRepeatabilityMode } from '../../../src/backend/wire/objectives.ts';
import { links, objectiveCategories, type Objective, type ObjectiveGroup } from '../football/objectives.ts';
import { Refusal } from '../Refusal.ts';
import type { Handler } from '../Router.ts';
import { showAwards } from '../state/prizes.ts';
import type { Progress } from '../state/Progress.ts';
import type { GameCall, World } from '../World.ts';

const DAY = 86400;

interface ObjectiveCall extends GameCall {
  readonly progress: Progress;
}

function describeObjective({ objectives }: Progress, group: ObjectiveGroup, objective: Objective): object {
  const { state, progress } = objectives.countOf(group, objective);
  // Not each deed has a link; without one the objective is marked as not web and the link stays
  // undefined.
  const link = links[objective.deed];
  // The state goes out as the name of the enum member, unlike a group's state, which is sent as it
  // is. The priority is the last digit of the id, so 1012 gets 2.
  return {
    objectiveId: objective.id,
    name: objective.name,
    description: objective.description,
    state: ObjectiveProgressState[state],
    currentProgress: progress,
    multiplier: objective.goal,
    priority: objective.id % 10,
    isWeb: link !== undefined,
    takeMeThereLink: link?.toUpperCase(),
    objectiveIdsToUnlock: objective.after ?? [],
    awards: showAwards(objective.awards),
  };
}

function describeGroup(progress: Progress, group: ObjectiveGroup): object {
  const { objectives: book } = progress;
  const { state, timesCompleted } = book.standingOf(group);
  // Optional settings of a group fall back to 0, false or an empty list. Periods are kept in days
  // and sent in seconds, so 7 days become 604800, and the priority is the id's last two digits:
  // group 201 gets 1.
  return {
    groupId: group.id,
    groupType: group.type,
    subGroupType: group.subType ?? 0,
    subGroupTypeAttribute: 0,
    title: group.title,
    subTitle: group.subtitle,
    priority: group.id % 100,
    groupState: state,
    timesCompleted,
    repeatabilityMode: group.repeatability ?? ObjectiveRepeatabilityMode.NON_REPEATABLE,
    repeats: group.repeats ?? 0,
    refreshInterval: (group.periodDays ?? 0) * DAY,
    completionMode: group.completion,
    claimWindowDurationSecs: (group.claimDays ?? 0) * DAY,
    objectivesCompletionCount: group.required ?? 0,
    startTime: book.timeOf(group.startDay),
    endTime: book.timeOf(group.endDay),
    visibilityTime: book.timeOf(group.visibleDay),
    groupIdsToUnlock: group.lockedBy ?? [],
    guidAssetId: `objectives-${group.id}`,
    backgroundAssetExists: group.hasPicture ?? false,
    headerAssetExists: false,
    awardsList: showAwards(group.awards),
    objectives: group.objectives.map((objective) => describeObjective(progress, group, objective)),
  };
}

/** The objectives of the game mode and their rewards, and what the season has left for this back end to hand out. */
export function objectives(world: World): void {
  const on = (method: string, path: string, handler: Handler<ObjectiveCall>) =>
    world.game(method, path, (call) => {
      world.settings.demand('enableSeasonalCampaigns');
      // The progress is looked up on each call, so a handler works on the persona that asks.
      return handler({ ...call, progress: world.progressOf(call.persona.id) });
    });

  // The flag is true exactly when the claim of left milestones below has groups to go through.
  on('GET', '/scmp/data/lite', ({ progress }) => ({
    needsMilestonesAutoClaim: progress.leftMilestones().length > 0,
    xpCapReached: progress.isPointsCapReached,
    xpCapResetTime: progress.pointsCapEnds,
  }));

  on('GET', '/scmp/objective/categories/all', ({ progress }) =>
    objectiveCategories.map(({ id, name, groups }) => ({
      categoryId: id,
      name,
      priority: id,
      groupsList: groups.map((group) => describeGroup(progress, group)),
    })),
  );

  // The app asks for groups of some types as for things to learn, and for the others as for a campaign.
  for (const family of ['campaign', 'learning']) {
    // Both families share their handlers and the category is not read, so a group is found by its
    // number under either path.
    on('GET', `/scmp/${family}/category/{category}/group/{group}`, ({ progress, path }) =>
      describeGroup(progress, progress.objectives.find(Number(path.group))),
    );

    on('PUT', `/scmp/${family}/group/{group}/rewards`, ({ progress, path }) => {
      const group = progress.objectives.find(Number(path.group));
      // The book settles what the group has earned and calls back to hand it out, so the awards in
      // the answer are those it reports as given.
      return { groupRewards: progress.objectives.claimGroup(group, (awards) => progress.give(awards)) };
    });

    on('PUT', `/scmp/${family}/group/{group}/objective/{objective}/rewards`, ({ progress, path }) => {
      const group = progress.objectives.find(Number(path.group));
      // Bound because the method is passed on by itself and would otherwise lose the progress it
      // belongs to.
      const give = progress.give.bind(progress);
      return { awards: progress.objectives.claimObjective(group, Number(path.objective), give) };
    });
  }

  on('PUT', '/scmp/campaign/group/{group}/rewards/all', ({ progress, path }) => {
    // Claiming everything in one go has a setting of its own, on top of the one for campaigns.
    world.settings.demand('enableObjectiveGroupClaimAll');
    const group = progress.objectives.find(Number(path.group));
    // The group's own awards may be missing, as when only single objectives were due, and then
    // count as an empty list.
    const { own = [], others } = progress.objectives.claimAll(group, (awards) => progress.give(awards));
    return { groupRewards: own, objectiveRewards: others.map(([objectiveId, awards]) => ({ objectiveId, awards })) };
  });

  on('PUT', '/scmp/learning/campaign/rewards/all', ({ progress }) => ({
    awardsList: progress.leftMilestones().flatMap((group) => {
      // The app gets one flat list: for each group its own awards come first, then those of its
      // objectives without their ids. A claimed group is no longer left over, so a repeated call
      // gives an empty list.
      const { own = [], others } = progress.objectives.claimAll(group, (awards) => progress.give(awards));
      return [...own, ...others.flatMap(([, awards]) => awards)];
    }),
  }));

  on('POST', '/grant/metaRewards', ({ progress: { season }, progress }) => {
    const awards = season.catchUp().waiting;
    // The waiting list is replaced, not emptied in place, because awards still refers to the old
    // array. Without this step the next call would hand out the same awards again.
    season.waiting = [];
    return progress.give(awards);
  });

  on('POST', '/grant/meta/season/{season}/premiumPass', ({ progress: { season }, path }) => {
    world.settings.demand('coinEnabled');
    // The season is brought up to date before the comparison, so a pass for a season that has
    // ended meanwhile is refused before anything is paid.
    if (season.catchUp().number !== Number(path.season)) throw new Refusal(404, 'There is no such season');
    season.payPass();
    return {};
  });
}
