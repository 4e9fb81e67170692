import { UIAnimation } from '../../core/constants/interfaceEnums.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';

/** The base of the bars above and below a screen. */
export abstract class BarView extends KXTargetActionView {
  protected visible: boolean | undefined;

  setVisible(visible: boolean, animated = false, callback?: () => void): void {
    if (visible === this.visible) return;
    this.visible = visible;
    if (visible) this.setVisibility(true);
    const end = (): void => {
      if (!this.visible) this.setVisibility(false); // it may have been shown again meanwhile
      callback?.();
    };
    if (animated) this.perform(visible ? UIAnimation.FADE_IN : UIAnimation.FADE_OUT, end);
    else end();
  }
}
