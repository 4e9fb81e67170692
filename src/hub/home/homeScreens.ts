import type { QVRewardSetEntity } from '../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import type { JWRewardVO } from '../../objectives/data/rewards/JWRewardVO.ts';
import type { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';

interface RewardsView extends KXView {
  setTitle(text: string): void;
  setDescription(text: string): void;
  setButtonText(text: string): void;
}

interface SeasonRewardsView extends RewardsView {
  /** Whether the button takes the rewards, or only closes the popup. */
  setClaimable(on: boolean): void;
}

export type RewardsPopup = BasePopupViewController<RewardsView>;

interface RewardChoice extends BasePopupViewController<KXTargetActionView> {
  setTitleText(text: string): void;
}

/** Where the home screen leads. */
export interface HomeScreens {
  QVGameModesHubViewController: new () => KXViewController;
  /** Shows what was granted, and has the app catch up with it. */
  QVGameRewardsViewController: new (rewards: readonly QVRewardVO[]) => RewardsPopup;
  /** The same for rewards of the season. */
  JWGameRewardsViewController: new (
    rewards: readonly (QVRewardVO | JWRewardVO)[],
  ) => BasePopupViewController<SeasonRewardsView>;
  /** Has the user take one of several sets of rewards. */
  QVRewardSelectionChoiceViewController: new (sets: readonly QVRewardSetEntity[]) => RewardChoice;
}
