import { getAppMain } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { enterDialog } from '../base/presentation/enterDialog.ts';
import { holdTaps } from '../base/presentation/holdTaps.ts';
import { QVModalContainerView } from '../base/presentation/QVModalContainerView.ts';
import { dropSecondTap } from '../base/presentation/secondTaps.ts';

/** What the queue can show. */
export interface Popup extends KXViewController {
  /** Tells once that the popup has ended. */
  readonly onExit: { observe(owner: object, callback: () => void): unknown };
}

type ModalType = EnumValue<typeof PopupQueueViewController.ModalType>;

interface QueuedPopup {
  readonly popup: Popup;
  readonly modalType: ModalType;
}

/** Shows the app's popups one at a time, first in, first out, over everything but the click shield and the toasts. */
export class PopupQueueViewController extends KXViewController<QVModalContainerView> {
  static readonly ModalType = textEnum({ FORM: 'form-modal', PAGE: 'page-modal' });

  /** The first is the one on screen. */
  private queue: QueuedPopup[] = [];
  private nextFrame = 0;
  private leaveDialog: (() => void) | undefined;

  protected override _getViewInstanceFromData(): QVModalContainerView {
    return new QVModalContainerView();
  }

  setActivePopup(popup: Popup, modalType: ModalType = PopupQueueViewController.ModalType.FORM): void {
    const entry = { popup, modalType };
    this.queue.push(entry);
    popup.onExit.observe(this, () => this.remove(entry));
    if (this.queue.length === 1) this.display(entry);
  }

  closeActivePopup(): void {
    const [shown] = this.queue;
    if (shown) this.remove(shown);
    else this.takeContainerAway();
  }

  /** Answers false when the popup on screen has taken the back key. */
  onRequestBack(): boolean {
    return this.queue[0]?.popup.onBackButton() ?? true;
  }

  reset(): void {
    for (const { popup } of this.queue.splice(0)) popup.dealloc();
    this.takeContainerAway();
  }

  override dealloc(): void {
    this.reset();
    super.dealloc();
  }

  /** The popup that follows comes with the next frame, so that one is seen to go before the other appears. */
  private remove(entry: QueuedPopup): void {
    if (!this.queue.includes(entry)) return;
    const wasOnScreen = entry === this.queue[0];
    this.queue = this.queue.filter((other) => other !== entry);
    entry.popup.dealloc();
    if (wasOnScreen) dropSecondTap();
    const [next] = this.queue;
    if (!next) {
      this.takeContainerAway();
    } else if (wasOnScreen) {
      cancelAnimationFrame(this.nextFrame);
      this.nextFrame = requestAnimationFrame(() => this.display(next));
    }
  }

  private display(entry: QueuedPopup): void {
    const { popup, modalType } = entry;
    if (!popup.initialized) popup.init();
    popup.viewWillAppear();
    if (entry !== this.queue[0]) return; // it has closed itself
    for (const type of Object.values(PopupQueueViewController.ModalType)) {
      this.getView().toggleClass(type, type === modalType);
    }
    const container = this.getView().getRootElement();
    const rootElement = getAppMain().getRootViewController().getView().getRootElement();
    if (rootElement.nextSibling !== container) rootElement.after(container);
    const element = popup.getView().getRootElement();
    container.append(element);
    Object.assign(element.style, popup.modalDisplayDimensions);
    this.leaveDialog ??= enterDialog(container);
    holdTaps(container);
    popup.viewDidAppear();
  }

  private takeContainerAway(): void {
    cancelAnimationFrame(this.nextFrame);
    this.view?.getRootElement().remove();
    this.leaveDialog?.();
    this.leaveDialog = undefined;
  }
}
