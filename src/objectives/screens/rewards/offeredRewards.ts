import { DwenServerFeatureSetting } from '../../../backend/wire/seasonSettings.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../registries.ts';
import type { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { JWRewardUtils } from '../pass/JWRewardUtils.ts';

/** A reward of either back end. */
export type AnyReward = QVRewardVO | JWRewardVO;

function getTokenSwitches(): [generic: boolean, seasonSpecific: boolean] {
  const { SEASON_GENERIC_TOKEN_ENABLED, SEASON_SPECIFIC_TOKEN_ENABLED } = DwenServerFeatureSetting;
  const { JWConfiguration } = services;
  return [
    JWConfiguration.checkFeatureEnabled(SEASON_GENERIC_TOKEN_ENABLED),
    JWConfiguration.checkFeatureEnabled(SEASON_SPECIFIC_TOKEN_ENABLED),
  ];
}

/** The rewards less the tokens that are not offered now. */
export function getOfferedRewards<Reward extends AnyReward>(rewards: readonly Reward[]): readonly Reward[] {
  return JWRewardUtils.filterDisabledTokenRewards(rewards, ...getTokenSwitches());
}

/** The same for sets. One that holds nothing else is left out. */
export function getOfferedSets(sets: readonly JWRewardSetEntity[]): readonly JWRewardSetEntity[] {
  return JWRewardUtils.filterDisabledTokenRewardSets(sets, ...getTokenSwitches());
}
