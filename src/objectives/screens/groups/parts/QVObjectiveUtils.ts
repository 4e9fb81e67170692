import { ObjectiveGroupDisplayState } from '../../../data/objectiveEnums.ts';
import type { BaseObjectiveGroupEntity } from '../../../data/records/BaseObjectiveGroupEntity.ts';
import { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import { services } from '../../../../registries.ts';

/** Where a group is shown. */
type GroupContext = 'tile' | 'detail';

/** The keys of a group's time left and of the heading of its rewards. */
export interface GroupDisplayLabels {
  readonly countdownKey: string;
  /** What the text tells; none for a text without a time. */
  readonly countdownSecs: number | null;
  readonly rewardLabelKey: string;
}

const { ACTIVE, CLAIM_WINDOW, EXPIRED } = ObjectiveGroupDisplayState;

export class QVObjectiveUtils {
  /** What the rewards are for. While a group is unfinished, they are for a part of it. */
  static describeRewards(group: BaseObjectiveGroupEntity): string {
    const isDone = group.getProgress() >= 100;
    return isDone ? services.Localization.localize('scmp.group.rewards.description', [group.title]) : group.title;
  }

  static getGroupDisplayLabels(group: BaseObjectiveGroupEntity, context: GroupContext = 'tile'): GroupDisplayLabels {
    const isDetail = context === 'detail';
    const rewardLabelKey = isDetail ? 'objectives.popup.reward-toggle' : 'objectives.group.rewards.label';
    const state = group.getDisplayState();
    const isClaimed = state === CLAIM_WINDOW && group.isRedeemed();
    if (state === EXPIRED || isClaimed)
      return { countdownKey: 'objectives.tile.expired', countdownSecs: null, rewardLabelKey };
    const remaining = group.getTimeRemaining();
    if (group instanceof QVCampaignGroupEntity && group.isLinear()) {
      if (state === CLAIM_WINDOW) {
        return {
          countdownKey: `objectives.linear.${context}.countdown.autoclaim`,
          countdownSecs: group.getTimeUntilClaimWindowEnd(),
          rewardLabelKey: 'objectives.linear.rewards.label.claim',
        };
      }
      if (state === ACTIVE) {
        const hasReward = group.getNumberOfCompletedObjectives() > 0;
        return {
          countdownKey: hasReward
            ? `objectives.linear.${context}.countdown.rewards`
            : `objectives.linear.${context}.countdown.ends`,
          countdownSecs: remaining,
          rewardLabelKey: hasReward ? 'objectives.linear.rewards.label.current' : 'objectives.linear.rewards.label.top',
        };
      }
    }
    return { countdownKey: 'scmp.group.countdown', countdownSecs: remaining, rewardLabelKey };
  }
}
