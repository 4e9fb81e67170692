/*
 * Walks through a list of messages with an iterator whose position decides what is rendered,
 * reported as read and linked to. Once the popup has appeared, showMessage draws the current
 * message, starts its countdown if it has one, and locks the view for the message's duration.
 * Going on marks the message as read, then either advances and shows the next or closes the popup
 * after the last. Two timers outlive each call, so they are replaced with every message and
 * stopped in dealloc.
 */
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { KXIterator } from '../../../core/base/KXIterator.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { KXURLService } from '../../../core/links/KXURLService.ts';
import type { QVGoToLinkController } from '../../../club/links/QVGoToLinkController.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { holdTaps } from '../../../ui/base/presentation/holdTaps.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../../ui/popups/KXKeyboardEventController.ts';
import type { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { QVLiveMessagePopupView } from './QVLiveMessagePopupView.ts';

/** Greets the user with the maker's messages, one after another. Each has its time, in which there is no way on. */
export class QVLiveMessagePopupViewController extends BasePopupViewController<QVLiveMessagePopupView> {
  private readonly messages: KXIterator<QVTamsaMessageEntity>;
  /**
   * Set only while the message on show has a countdown.
   */
  private countdownTimer: ScreenClock | undefined;
  private unlockTimer = 0;

  constructor(
    messages: readonly QVTamsaMessageEntity[],
    private readonly goToLinkController: QVGoToLinkController,
  ) {
    super();
    // The copy keeps the iterator apart from the caller's array, which may change later.
    this.messages = new KXIterator([...messages]);
  }

  protected override _getViewInstanceFromData(): QVLiveMessagePopupView {
    return new QVLiveMessagePopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.getCallToActionButton().addTarget(this, this.onCallToAction, EventType.TAP);
    view.getContinueButton().addTarget(this, this.continue, EventType.TAP);
    this.decorateLinks(view.getBody());
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Starting here rather than in viewDidLoad lets the locked time run from when the popup
    // appears.
    this.showMessage();
  }

  override dealloc(): void {
    // Both timers call getView(), so they are stopped before the base class tears the popup down.
    this.stopCountdownTimer();
    window.clearTimeout(this.unlockTimer);
    super.dealloc();
  }

  /** The back key closes nothing here. */
  override onBackButton(): boolean {
    return false;
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    // The keys obey the same lock as the buttons. Escape does not dismiss the whole list; like
    // Enter it moves on by one message.
    if (!this.getView().isInteractionEnabled()) return;
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.continue();
  }

  private showMessage(): void {
    const message = this.messages.current();
    // With an empty list there is nothing to render or to time.
    if (!message) return;
    const { Localization } = services;
    // The index counts from 0, so the first of two messages gives 1 and 2.
    const counter = Localization.localize('common.fraction', [this.messages.getIndex() + 1, this.messages.length]);
    this.getView().render(message, counter, this.messages.endOfList);
    this.startCountdownTimer(message);
    this.startButtonCountdown(message.duration);
    holdTaps(this.getView().getRootElement());
  }

  private continue(): void {
    // Has to come before next(), since markRead reports whichever message the iterator stands on.
    this.markRead();
    if (this.messages.endOfList) {
      this.closePopup();
      return;
    }
    this.messages.next();
    this.showMessage();
  }

  /** Out of the app a link leaves the user here; within it, it leads away from the messages that follow. */
  private onCallToAction(): void {
    const link = this.messages.current()?.goToLink ?? '';
    if (KXURLService.isExternalNavigation(link)) {
      services.URL.process(link);
      // This marks the message as read too, so the branch must not do so itself, or it would be
      // reported twice.
      this.continue();
      return;
    }
    // Only the current message is marked; those after it stay unread although the popup closes.
    this.markRead();
    if (KXURLService.isValidRedirectId(link)) this.goToLinkController.attemptNavigation(link);
    else services.URL.process(link);
    this.closePopup();
  }

  /** Should the back end not hear of it, the message comes once more. */
  private markRead(): void {
    const message = this.messages.current();
    if (message) services.Messages.readLiveMessage(message.id);
  }

  private startButtonCountdown(milliseconds: number): void {
    this.getView().setInteractionState(false);
    // Without this a timer left from an earlier message could unlock the new one before its time
    // is up.
    window.clearTimeout(this.unlockTimer);
    this.unlockTimer = window.setTimeout(() => this.getView().setInteractionState(true), milliseconds);
  }

  private startCountdownTimer(message: QVTamsaMessageEntity): void {
    // Comes before the check below, so that a message without countdowns also ends the clock of
    // the one before it, which would otherwise keep drawing the old message over the new.
    this.stopCountdownTimer();
    if (!message.hasCountdowns) return;
    this.countdownTimer = new ScreenClock(MS_PER_SECOND, () => {
      this.getView().renderHeader(message);
      this.getView().renderContent(message);
    });
    this.countdownTimer.start();
  }

  private stopCountdownTimer(): void {
    // Does nothing when no clock is running, so it can be called at any time.
    this.countdownTimer?.dealloc();
    this.countdownTimer = undefined;
  }
}
