/*
 * Builds the orders of objective groups and of the objectives within them. Small comparisons are
 * chained so that a later one counts only when the earlier ones find no difference. Both results
 * are plain comparison functions for `sort` or `toSorted`.
 */
import { ObjectiveSortOption } from '../../../cards/search/options/optionEnums.ts';
import type { BaseObjectiveGroupEntity } from '../../data/records/BaseObjectiveGroupEntity.ts';
import type { BaseObjectiveTaskEntity } from '../../data/records/BaseObjectiveTaskEntity.ts';
import { QVCampaignObjectiveEntity } from '../../data/records/QVCampaignObjectiveEntity.ts';

type Comparison<Entry> = (one: Entry, other: Entry) => number;

/** What a category knows of its groups that they don't know themselves. */
interface GroupRules<Group> {
  isClaimable(group: Group): boolean;
  isLocked(group: Group): boolean;
}

/** Those come first of which it is true. */
function first<Entry>(isFirst: (entry: Entry) => boolean): Comparison<Entry> {
  // True counts as 1, so if only `one` fits, the result is 0 - 1 = -1 and it comes first.
  return (one, other) => Number(isFirst(other)) - Number(isFirst(one));
}

/** The first comparison that tells the two apart decides. */
function inTurn<Entry>(...comparisons: readonly Comparison<Entry>[]): Comparison<Entry> {
  return (one, other) => {
    for (const compare of comparisons) {
      const order = compare(one, other);
      if (order !== 0) return order;
    }
    // Entries that no comparison tells apart keep their order in a stable sort.
    return 0;
  };
}

/** The order of groups on a tab. */
export function orderGroups<Group extends BaseObjectiveGroupEntity>(
  sortBy: ObjectiveSortOption,
  { isClaimable, isLocked }: GroupRules<Group>,
): Comparison<Group> {
  // Expiry puts the earliest end first, and RECENT the latest start; neither looks at the state of
  // a group.
  if (sortBy === ObjectiveSortOption.EXPIRY) return (one, other) => one.endTime - other.endTime;
  if (sortBy === ObjectiveSortOption.RECENT) return (one, other) => other.startTime - one.startTime;
  // Other options go by state first. Two claimable groups, alike in state, are ordered by end time
  // and then by priority.
  return inTurn<Group>(
    first(isClaimable),
    first((group) => group.isCompleted()),
    first((group) => group.isInProgress()),
    first((group) => group.isNotStarted()),
    first((group) => !group.isComingSoon()),
    first((group) => !isLocked(group)),
    (one, other) => one.endTime - other.endTime,
    (one, other) => one.priority - other.priority,
    first((group) => group.isRedeemed()),
  );
}

/**
 * Counts only when both objectives are of the class `QVCampaignObjectiveEntity`.
 */
const hasLink = (task: BaseObjectiveTaskEntity) => task.hasRedirectLink();

/** The order of the objectives in a group. */
export const compareObjectives: Comparison<BaseObjectiveTaskEntity> = inTurn<BaseObjectiveTaskEntity>(
  first((task) => task.isClaimable()),
  first((task) => task.isInProgress()),
  first((task) => task.isNotStarted()),
  (one, other) =>
    one instanceof QVCampaignObjectiveEntity && other instanceof QVCampaignObjectiveEntity
      ? first(hasLink)(one, other)
      : 0,
  first((task) => task.isRedeemed()),
  (one, other) => one.priority - other.priority,
);
