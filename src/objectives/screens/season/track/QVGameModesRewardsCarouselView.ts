import { isPhone } from '../../../../core/appMain.ts';
import type { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { QVRewardsCarouselView } from '../../../../store/rewards/QVRewardsCarouselView.ts';
import type { CarouselPropertiesDTO } from '../../../../ui/controls/carousel/CarouselPropertiesDTO.ts';

/** The rewards of a step on a track of the game mode. */
export class QVGameModesRewardsCarouselView extends QVRewardsCarouselView {
  private defaultIndex = 0;

  /** The slide that shows first. */
  setDefaultIndex(index: number): void {
    this.defaultIndex = index;
  }

  /** Shows the first reward of each set. */
  setupCampaignRewards(sets: readonly QVRewardSetEntity[]): void {
    this.setupRewards(sets.flatMap(({ rewards }) => rewards.slice(0, 1)));
  }

  /** On tablets the arrows alone move it, so that the track can be dragged. */
  protected override generateCarouselPropertiesDTO(): CarouselPropertiesDTO {
    const isSwiped = isPhone();
    return Object.assign(super.generateCarouselPropertiesDTO(), {
      touch: isSwiped,
      mouseDrag: isSwiped,
      startIndex: this.defaultIndex,
    });
  }
}
