/*
 * Shows the time left until an end time and refreshes it with an interval. The setters just store
 * their values, so they have to be called before start, which picks the text and decides whether
 * to tick. Each tick goes through update, which stops, speeds up or redraws.
 */
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { getGracePeriod } from '../data/QVZDCChallengeEntity.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';

/**
 * In milliseconds, as setInterval wants it.
 */
const UNHURRIED = 20_000;
/** In seconds: from here on every one of them counts. */
const LAST_MINUTES = 120;

/** How long a challenge is still open. It counts for as long as it is in the page. */
export class QVZDCTimerLabelView extends KXView {
  private __text!: HTMLElement;
  /** In seconds since the epoch. */
  private endTime = 0;
  private canExpire = false;
  private updateInterval = 0;

  protected override _generate(): HTMLElement {
    return el('div.qv-zdc-timer-label-view', (this.__text = el('span.label')));
  }

  setEndTime(seconds: number): void {
    this.endTime = seconds;
  }

  setExpiryState(canExpire: boolean): void {
    this.canExpire = canExpire;
  }

  /** The interval is in milliseconds. */
  start(interval = UNHURRIED): void {
    // Clears the previous interval first, since update calls start again and two timers would
    // otherwise run side by side.
    this.stop();
    this.toggleClass('no-expire', !this.canExpire);
    if (!this.canExpire) {
      this.__text.textContent = services.Localization.localize('zdc.status.noexpire');
      return;
    }
    this.showTime();
    // Past the end and the grace period the text won't change again, so it is shown once without a
    // timer.
    if (this.endTime + getGracePeriod() <= getCurrentSecond()) return;
    this.updateInterval = window.setInterval(() => this.update(interval), interval);
  }

  stop(): void {
    window.clearInterval(this.updateInterval);
  }

  override dealloc(): void {
    this.stop();
    super.dealloc();
  }

  private update(interval: number): void {
    // Example: with 130 seconds left, the tick after 20 seconds finds 110, which is below 120, and
    // restarts at one tick a second. The check of the interval keeps the fast timer from
    // restarting itself on each tick.
    if (!DOMKit.isInDOM(this.getRootElement())) this.stop();
    else if (interval > MS_PER_SECOND && this.endTime - getCurrentSecond() < LAST_MINUTES) this.start(MS_PER_SECOND);
    else this.showTime();
  }

  private showTime(): void {
    const { Localization } = services;
    const secondsLeft = this.endTime - getCurrentSecond();
    this.toggleClass('no-expire', secondsLeft <= 0);
    this.__text.textContent =
      secondsLeft > 0
        ? Localization.localize('zdc.sets.expiresIn', [Localization.localizeAuctionTimeRemaining(secondsLeft)])
        : Localization.localize('zdc.sets.expired');
  }
}
