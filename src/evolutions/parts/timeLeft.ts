import {
  AUCTION_COUNTDOWN_ALERT_THRESHOLD,
  AUCTION_COUNTDOWN_FLASING_THRESHOLD,
  AUCTION_COUNTDOWN_THRESHOLD,
} from '../../core/constants/appConstants.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';

interface TimeLeft {
  readonly text: string;
  /** The style classes for its state. */
  readonly state: string;
}

/** What a time can run out for. */
export type Deadline = 'enrolment' | 'expiry';

const ALL_CLASSES = 'enrolment expiry expired expiring alarm-txt';

function describeSpan(seconds: number): TimeLeft {
  const { Localization } = services;
  if (seconds <= 0) return { text: Localization.localize('academy.timer.slot.expired'), state: 'expired' };
  if (seconds > AUCTION_COUNTDOWN_THRESHOLD) {
    return { text: Localization.localizeAuctionTimeRemaining(seconds), state: '' };
  }
  const text = Localization.localizeTimeRemaining(seconds);
  if (seconds >= AUCTION_COUNTDOWN_FLASING_THRESHOLD) return { text, state: '' };
  return { text, state: seconds > AUCTION_COUNTDOWN_ALERT_THRESHOLD ? 'alarm-txt' : 'alarm-txt expiring' };
}

/**
 * Writes how much time there still is to enter a player, or until an evolution ends, into a `qv-academy-time-left`. Its last
 * seconds catch the eye.
 */
export function showTimeLeft(element: HTMLElement, deadline: Deadline, seconds: number): void {
  const { Localization } = services;
  const { text, state } = describeSpan(seconds);
  DOMKit.removeClass(element, ALL_CLASSES);
  DOMKit.addClass(element, `${deadline} ${state}`);
  element.textContent =
    deadline === 'expiry'
      ? Localization.localize('academy.itemdetails.header.evolutions', [text])
      : Localization.localize('academy.itemdetails.header.enrollment', [text]);
}
