import { getBackButtonEventController } from '../../core/appMain.ts';
import type { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { BackButtonPriority } from './BackButtonPriority.ts';

interface SceneView extends KXView {
  runAnimation(): void;
}

/**
 * A scene over the whole screen. It ends by itself, or at once when the user comes back to the app. Whoever shows it goes
 * on in the callback.
 */
export abstract class SceneViewController<View extends SceneView> extends KXViewController<View> {
  /** How long the scene plays, in ms. */
  protected abstract readonly _duration: number;
  private callback: (() => void) | undefined;
  private running = false;
  private animationTimeout = 0;

  setAnimationCallback(callback: () => void): void {
    this.callback = callback;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
    if (this.running) return;
    this.running = true;
    this.getView().runAnimation();
    this.animationTimeout = window.setTimeout(() => this._end(), this._duration);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
  }

  /** The back key must not leave the screen below. */
  handleBackButtonEvent(): void {}

  override onPause(): void {
    window.clearTimeout(this.animationTimeout);
  }

  override onResume(): void {
    if (this.running) this._end();
  }

  override dealloc(): void {
    window.clearTimeout(this.animationTimeout);
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    this.callback = undefined;
    super.dealloc();
  }

  protected _end(): void {
    const { callback } = this;
    this.callback = undefined; // it comes once, whatever ends the scene
    window.clearTimeout(this.animationTimeout);
    callback?.();
  }
}
