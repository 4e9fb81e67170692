/*
 * Shows one prize tile whose rewards are filled in late and whose info button tells which prize
 * was meant. The rewards are first stored and go to the carousel in a separate call, since that
 * has to wait for the tile to be in the page. A tap on the button leaves the tile as REWARDS_INFO
 * together with its id.
 */
import { textEnum } from '../../../../core/base/enums.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import type { QVGameModesRewardsCarouselView } from '../../../../objectives/screens/season/track/QVGameModesRewardsCarouselView.ts';
import { QVTierView } from '../../../../objectives/screens/season/track/QVTierView.ts';
import { TierViewState } from '../../../../objectives/screens/season/track/TierViewState.ts';
import { services } from '../../../../registries.ts';

const Event = textEnum({ REWARDS_INFO: 'QVVorthalTierView.Event.REWARDS_INFO' });

/** A prize of the offline squad matches. */
export class QVVorthalTierView extends QVTierView {
  static readonly Event = Event;
  /**
   * A state that isn't listed here, such as NONE, has no class of its own.
   */
  protected static override readonly stateClasses = new Map<TierViewState, string>([
    [TierViewState.IN_PROGRESS, 'in-progress'],
    [TierViewState.SURPASSED, 'surpassed'],
    [TierViewState.OBTAINED, 'obtained'],
  ]);

  /**
   * Declared for its narrower type alone: a real field would reset what the base class has put
   * there.
   */
  declare protected _rewardsCarousel: QVGameModesRewardsCarouselView;
  override id = -1;
  private levelRewards: readonly QVRewardVO[] = [];

  override init(): void {
    super.init();
    this._rewardsInfoBtn.setAccessibleName(services.Localization.localize('vorthal.tier.rewards'));
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  override setTierLevelRewardOptions(rewards: readonly QVRewardVO[]): void {
    // Stored and not yet drawn; setupRewardsCarousel reads it later.
    this.levelRewards = rewards;
  }

  /** To be called once the tile is in the page. */
  setupRewardsCarousel(index: number): void {
    if (this.levelRewards.length === 0) return;
    // The starting index has to be known before the rewards are set up. For 0 nothing is set.
    if (index > 0) this._rewardsCarousel.setDefaultIndex(index);
    this._rewardsCarousel.setupRewards(this.levelRewards);
  }

  protected override onInfoButton(): void {
    if (this.isInteractionEnabled()) this._triggerActions(Event.REWARDS_INFO, { id: this.id });
  }
}
