/*
 * Shows a banner for each game mode with unclaimed rewards and claims them when it is tapped.
 * `update` sets the banners from the hub's answer, and a tap looks up the claim for its mode. The
 * three claims differ in how they get their rewards but end in `take`, which decides whether the
 * banner goes and what the user is told. Views come from the screen and requests from its view
 * model; neither belongs to this object.
 */
import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import type { QVRewardSetEntity } from '../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { SarvelHub } from '../sarvel/QVSarvelRepository.ts';
import { fillUnassignedTile } from './fillTiles.ts';
import type { QVHomeHubView } from './QVHomeHubView.ts';
import type { QVHomeHubViewModel } from './QVHomeHubViewModel.ts';
import { chooseRewards, showRewards } from './rewardPopups.ts';
import { RewardBannerType } from './tiles/QVRewardsBannerTileView.ts';

const { CHAMPS, RIVALS, VORTHAL } = RewardBannerType;
const { NEGATIVE, NEUTRAL } = UINotificationType;

type Claim = Pick<KXHttpResponseDTO, 'success' | 'isExplained'>;

/**
 * A failed claim has no sets and gives an empty list. Sets with 2 and 3 rewards become one list of
 * 5.
 */
function flatten(sets: readonly QVRewardSetEntity[] = []): readonly QVRewardVO[] {
  return sets.flatMap(({ rewards }) => rewards);
}

/** The banners of the game modes that have rewards for the user. A tap claims them. */
export class RewardBanners extends KXObject {
  /**
   * The type demands an entry for each kind of banner, so a new kind can't be added without a
   * claim.
   */
  private readonly claims: Readonly<Record<RewardBannerType, () => Promise<void>>> = {
    [CHAMPS]: () => this.claimChampionsRewards(),
    [RIVALS]: () => this.claimRivalsRewards(),
    [VORTHAL]: () => this.claimVorthalRewards(),
  };

  constructor(
    private readonly screen: KXViewController<QVHomeHubView>,
    private readonly viewmodel: QVHomeHubViewModel,
  ) {
    super();
  }

  /** Without word from the back end there are none. */
  update(hub?: SarvelHub): void {
    this.toggle(CHAMPS, hub?.champions.hasRewards);
    this.toggle(RIVALS, hub?.rivals.hasRewards);
    this.toggle(VORTHAL, hub?.vorthal.hasRewards);
  }

  /**
   * The default turns undefined into false, so a missing hub clears the banner.
   */
  private toggle(type: RewardBannerType, hasRewards = false): void {
    const view = this.screen.getView();
    if (hasRewards) view.renderHomeBannerByType(type).addTarget(this, this.claims[type], EventType.TAP);
    else view.clearBanner(type);
  }

  private async claimChampionsRewards(): Promise<void> {
    const claim = await resultOf(this.viewmodel.claimChampionsRewards());
    this.take(
      CHAMPS,
      claim,
      flatten(claim.response?.rewards),
      () => tell(NEGATIVE, 'notification.champions.claimFailed'),
      {
        title: 'champions.rewards.title',
        description: 'champions.rewards.description',
        button: 'champions.rewards.claim',
      },
    );
  }

  private async claimVorthalRewards(): Promise<void> {
    const claim = await resultOf(this.viewmodel.claimVorthalRewards());
    this.take(
      VORTHAL,
      claim,
      flatten(claim.response?.rewards),
      () => tell(NEGATIVE, 'notification.vrtm.claimAllFailed'),
      {
        title: 'vorthal.rewards.title',
        description: 'vorthal.rewards.description',
        button: 'vorthal.rewards.claim',
      },
    );
  }

  /** The week may leave a choice. */
  private async claimRivalsRewards(): Promise<void> {
    // Serves both steps, the question and the claim. The toast is left out when the failure was
    // already handled as critical.
    const refuse = (failure: Outcome): void => {
      if (!handleCritical(failure)) tell(NEGATIVE, 'notification.rivals.claimFailed');
    };
    const offer = await resultOf(this.viewmodel.getWeeklyRivalsRewardsInfo());
    const [first, ...others] = offer.response?.unclaimedRewards ?? [];
    // An empty list means two things: after a success the rewards are gone, after a failure
    // nothing is known and the banner stays.
    if (!first) {
      if (offer.success) this.tellOfEarlierClaim();
      else refuse(offer);
      return;
    }
    // One set is claimed directly; with two or more the user chooses. Undefined means no choice
    // was made, so nothing is claimed and the banner remains for another try.
    const id = others.length > 0 ? await chooseRewards([first, ...others], 'rivals.rewards.title') : first.id;
    if (id === undefined) return;
    const claim = await resultOf(this.viewmodel.claimWeeklyRivalsRewardsById(id));
    this.take(RIVALS, claim, claim.response?.rewards ?? [], () => refuse(claim), {
      title: 'rivals.rewards.weeklyclaimedtitle',
      description: 'rivals.rewards.weeklydescription',
      button: 'rivals.rewards.claim',
    });
  }

  /** On a console: then nothing is left to offer. */
  private tellOfEarlierClaim(): void {
    this.screen.getView().clearBanner(RIVALS);
    tell(NEUTRAL, 'notification.modes.alreadyClaimed');
  }

  /** The claim has granted them already. */
  private take(
    type: RewardBannerType,
    { success, isExplained }: Claim,
    rewards: readonly QVRewardVO[],
    refuse: () => void,
    texts: Parameters<typeof showRewards>[1],
  ): void {
    // Rewards prove the claim by themselves. Without any, it counts as made if it succeeded and
    // `isExplained` is set: the banner goes and the unassigned items are asked for. A success
    // without that flag is refused and keeps its banner. A failure with the flag keeps it too, but
    // shows no refusal.
    const isClaimed = rewards.length > 0 || (success && isExplained);
    if (isClaimed) this.screen.getView().clearBanner(type);
    if (rewards.length > 0) void showRewards(rewards, texts);
    else if (!isExplained) refuse();
    else void fillUnassignedTile(this.screen.getView(), this.viewmodel); // nobody is told of items whose answer got lost
  }
}
