import { isPhone } from '../../../../core/appMain.ts';
import { QVRewardsCarouselView } from '../../../../store/rewards/QVRewardsCarouselView.ts';
import type { CarouselPropertiesDTO } from '../../../../ui/controls/carousel/CarouselPropertiesDTO.ts';

/** The rewards of a step on a track of the game mode. */
export class QVGameModesRewardsCarouselView extends QVRewardsCarouselView {
  private defaultIndex = 0;

  /** The slide that shows first. */
  setDefaultIndex(index: number): void {
    this.defaultIndex = index;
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
