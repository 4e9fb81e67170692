/*
 * Runs the popup in which part of a stack is sold. The number itself lives in the view's input
 * field: buttons and keys read it from there, and a change of it leads to showCount, which
 * refreshes the increment buttons and the price. Confirming sends the count through onConfirm and
 * then ends the popup through onExit, while cancelling only ends it.
 */
import { KXObservable } from '../../core/base/KXObservable.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { isCorrectionUnseen } from '../../ui/base/corrections.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVQuickSellPopupView } from './QVQuickSellPopupView.ts';

/** Lets the user choose how many copies of a stack to sell to the game. */
export class QVQuickSellPopupViewController extends BasePopupViewController<QVQuickSellPopupView> {
  /** Tells the chosen count, before the popup ends. */
  readonly onConfirm = new KXObservable<[count: number]>();

  constructor(
    private readonly totalCount: number,
    private readonly untradeableCount: number,
    /** What one copy brings that can be traded; the others bring nothing. */
    private readonly discardValue: number,
  ) {
    super();
  }

  override init(): void {
    // Without this return a second call would add the targets below again.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.getConfirmBtn().addTarget(this, this.confirm, EventType.TAP);
    view.getCancelBtn().addTarget(this, this.cancel, EventType.TAP);
    view.getIncrementBtn().addTarget(this, () => this.changeCount(1), EventType.TAP);
    view.getDecrementBtn().addTarget(this, () => this.changeCount(-1), EventType.TAP);
    view.getSellCountInput().addTarget(this, this.update, EventType.CHANGE);
    // While the user is typing, only the price and the buttons follow. A count below 1 is
    // corrected on CHANGE, so a half-typed number isn't replaced under the user's hands.
    view.getSellCountInput().addTarget(this, this.showCount, EventType.INPUT);
  }

  protected override _getViewInstanceFromData(): QVQuickSellPopupView {
    return new QVQuickSellPopupView();
  }

  override viewDidAppear(): void {
    const title = services.Localization.localize('club.quicksell.title');
    this.getView().render(title, title, this.totalCount, this.untradeableCount);
    this.getView().setSellCount(1);
    this.update();
    super.viewDidAppear();
  }

  setPicture(picture: KXView): void {
    this.getView().setPicture(picture);
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.cancel();
    if (event.key === KeyboardKey.ENTER) this.confirm();
  }

  override dealloc(): void {
    this.onConfirm.dealloc();
    super.dealloc();
  }

  private changeCount(difference: number): void {
    const view = this.getView();
    // From 1 down this asks for 0, which update turns back into 1 before the price is worked out.
    view.setSellCount(view.getSellCount() + difference);
    this.update();
  }

  /** The field keeps to its limits, but for text that is no number. */
  private update(): void {
    const view = this.getView();
    if (view.getSellCount() < 1) view.setSellCount(1);
    this.showCount();
    view.setConfirmButtonEnabled(true);
  }

  private showCount(): void {
    const view = this.getView();
    view.enableDisableIncrements(this.totalCount);
    const tradeableCount = this.totalCount - this.untradeableCount;
    // Copies that can be traded count first. With 5 copies, 2 of them untradeable, and a value of
    // 100, selling 2 brings 200, while selling 4 brings min(4, 3) * 100 = 300.
    view.setDiscardValue(Math.min(view.getSellCount(), tradeableCount) * this.discardValue);
  }

  private confirm(): void {
    const count = this.getView().getSellCount();
    // The Enter key gets here without the button, so the range is checked here as well.
    if (count < 1 || count > this.totalCount || isCorrectionUnseen()) return;
    this.getView().setConfirmButtonEnabled(false);
    this.onConfirm.notify(count);
    this.onExit.notify(UIDialogOptions.OK);
  }

  private cancel(): void {
    this.onExit.notify(UIDialogOptions.CANCEL);
  }
}
