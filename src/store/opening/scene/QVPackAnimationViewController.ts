import { getBackButtonEventController } from '../../../core/appMain.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { BackButtonPriority } from '../../../ui/layers/BackButtonPriority.ts';
import { QVPackAnimationView } from './QVPackAnimationView.ts';

/** What a scene tells of a pack. */
export interface PackContents {
  readonly name: string;
  /** Names its artwork. */
  readonly assetId: number;
  /** There is at least one, and the best comes first. */
  readonly items: readonly QVItemEntity[];
}

/** How long the scene plays when nobody looks at more than the first item, in ms. */
const DURATION = 4500;

/**
 * The scene in which a pack is opened. It ends by itself unless the user goes on to the next items, and at once when the
 * user has seen enough or comes back to the app. Whoever shows it goes on in the callback.
 */
export class QVPackAnimationViewController extends KXViewController<QVPackAnimationView> {
  private itemCount = 0;
  private index = 0;
  private callback: (() => void) | undefined;
  private running = false;
  /** Set for as long as the scene is to end by itself. */
  private animationTimeout = 0;

  initWithPackData({ name, assetId, items }: PackContents): void {
    if (this.initialized) return;
    this.itemCount = items.length;
    const view = this.getView();
    view.setTitle(name);
    view.setPackTier(assetId);
    view.setItems(items);
    this.init();
  }

  setAnimationCallback(callback: () => void): void {
    this.callback = callback;
  }

  protected override _getViewInstanceFromData(): QVPackAnimationView {
    return new QVPackAnimationView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.showNext, QVPackAnimationView.Event.NEXT);
    this.getView().addTarget(this, this.runCallback, QVPackAnimationView.Event.END);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
    this.runAnimation();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
  }

  /** The back key goes on to where the scene leads, not back from there. */
  handleBackButtonEvent(): void {
    this.runCallback();
  }

  override onPause(): void {
    window.clearTimeout(this.animationTimeout);
  }

  override onResume(): void {
    if (this.animationTimeout) this.runCallback();
  }

  override dealloc(): void {
    window.clearTimeout(this.animationTimeout);
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    this.callback = undefined;
    super.dealloc();
  }

  private runAnimation(): void {
    if (this.running) return;
    this.running = true;
    this.getView().runAnimation();
    this.animationTimeout = window.setTimeout(() => this.runCallback(), DURATION);
  }

  private showNext(): void {
    window.clearTimeout(this.animationTimeout);
    this.animationTimeout = 0;
    if (this.index + 1 >= this.itemCount) return;
    this.index += 1;
    this.getView().showNext(this.index);
  }

  private runCallback(): void {
    const { callback } = this;
    this.callback = undefined; // it comes once, however often the user taps
    window.clearTimeout(this.animationTimeout);
    callback?.();
  }
}
