import { QVBaseShineView } from './QVBaseShineView.ts';

/** The faint light on a packet. Of several packets each has its own pace. */
export class QVPackAnimationShineView extends QVBaseShineView {
  override shineAlpha = 0.2;
  override gradientColor = '#FBF8DF';

  getAnimationSpeed(): number {
    return 2 + Math.random();
  }
}
