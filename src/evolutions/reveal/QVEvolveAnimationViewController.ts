import { getBackButtonEventController } from '../../core/appMain.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { BackButtonPriority } from '../../ui/layers/BackButtonPriority.ts';
import { QVEvolveAnimationView } from './QVEvolveAnimationView.ts';

/** How long the scene plays, in ms. */
const DURATION = 10500;

/**
 * Shows what an evolution has made of a player. The scene ends by itself, and at once when the user has seen enough or comes
 * back to the app. Whoever shows it goes on in the callback.
 */
export class QVEvolveAnimationViewController extends KXViewController<QVEvolveAnimationView> {
  private callback: (() => void) | undefined;
  private running = false;
  private animationTimeout = 0;

  /** The player as he or she was, and is now. */
  initWithEvolution(currentItem: QVItemEntity, upgradedItem: QVItemEntity): void {
    if (this.initialized) return;
    this.getView().generateItem(currentItem, upgradedItem);
    this.init();
  }

  setAnimationCallback(callback: () => void): void {
    this.callback = callback;
  }

  protected override _getViewInstanceFromData(): QVEvolveAnimationView {
    return new QVEvolveAnimationView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.runCallback, QVEvolveAnimationView.Events.SKIP_ANIMATION);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
    if (this.running) return;
    this.running = true;
    this.getView().runAnimation();
    this.animationTimeout = window.setTimeout(() => this.runCallback(), DURATION);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
  }

  handleBackButtonEvent(): void {
    this.runCallback();
  }

  override onPause(): void {
    window.clearTimeout(this.animationTimeout);
  }

  override onResume(): void {
    this.runCallback();
  }

  override dealloc(): void {
    window.clearTimeout(this.animationTimeout);
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    this.callback = undefined;
    super.dealloc();
  }

  private runCallback(): void {
    const { callback } = this;
    this.callback = undefined; // it comes once, however often the user taps
    window.clearTimeout(this.animationTimeout);
    callback?.();
  }
}
