import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import type { JWCampaignEntity } from '../../data/records/JWCampaignEntity.ts';
import { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';

/** What tokens for premium passes are among some rewards. */
export interface TokenRewards {
  readonly hasGenericToken: boolean;
  readonly hasCurrentSeasonToken: boolean;
  readonly hasFutureSeasonToken: boolean;
  /** Empty for none. */
  readonly futureSeasonId: string;
  readonly hasAnyToken: boolean;
}

const { NEUTRAL, POSITIVE } = UINotificationType;

/** Tokens for premium passes: each of their two kinds can be switched off, and is not shown then. */
export class JWRewardUtils {
  static filterDisabledTokenRewards<Reward extends QVRewardVO | JWRewardVO>(
    rewards: readonly Reward[],
    genericEnabled: boolean,
    seasonSpecificEnabled: boolean,
  ): readonly Reward[] {
    if (genericEnabled && seasonSpecificEnabled) return rewards;
    return rewards.filter((reward) => {
      if (!(reward instanceof JWRewardVO) || !reward.isPremiumPassToken) return true;
      return reward.isGenericToken ? genericEnabled : seasonSpecificEnabled;
    });
  }

  /** A set that loses some of its rewards keeps its id, so that it can still be chosen. */
  static filterDisabledTokenRewardSets(
    sets: readonly JWRewardSetEntity[],
    genericEnabled: boolean,
    seasonSpecificEnabled: boolean,
  ): readonly JWRewardSetEntity[] {
    if (genericEnabled && seasonSpecificEnabled) return sets;
    return sets.flatMap((set) => {
      const rewards = this.filterDisabledTokenRewards(set.rewards, genericEnabled, seasonSpecificEnabled);
      if (rewards.length === 0) return [];
      if (rewards.length === set.rewards.length) return set;
      const { id, priority, isDisplayAward } = set;
      return new JWRewardSetEntity({ default: set.default, id, priority, isDisplayAward, rewards });
    });
  }

  /** Says what has become of the tokens that a claim has brought. */
  static queueTokenClaimToasts(
    tokens: TokenRewards,
    wasAtTokenLimit: boolean,
    campaign: JWCampaignEntity | null | undefined,
  ): void {
    const { hasGenericToken, hasFutureSeasonToken, hasCurrentSeasonToken, futureSeasonId } = tokens;
    if (wasAtTokenLimit && (hasGenericToken || hasFutureSeasonToken)) {
      tell(NEUTRAL, 'notification.token.atLimit');
    } else {
      if (hasGenericToken) tell(POSITIVE, 'notification.token.generic.claimed');
      if (hasFutureSeasonToken) tell(POSITIVE, 'notification.token.seasonSpecific.future.claimed', [futureSeasonId]);
    }
    if (hasCurrentSeasonToken && campaign) {
      tell(POSITIVE, 'notification.token.seasonSpecific.current.claimed', [String(campaign.id)]);
    }
  }
}
