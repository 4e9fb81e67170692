/*
 * Turns a number of seconds into a countdown text and the classes that make it more urgent. The
 * text and the classes are worked out apart from each other, each with its own thresholds, and
 * then written to the element together.
 */
import {
  AUCTION_COUNTDOWN_ALERT_THRESHOLD,
  AUCTION_COUNTDOWN_FLASING_THRESHOLD,
  AUCTION_COUNTDOWN_THRESHOLD,
} from '../../core/constants/appConstants.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { setText } from '../../ui/base/setText.ts';

/** For what time runs out: to enter a player, or to finish. */
export type Deadline = 'enrolment' | 'expiry';

/**
 * Has to name every deadline and every class that getState can answer, or an old one would stay on
 * the element.
 */
const ALL_CLASSES = 'enrolment expiry expired expiring alarm-txt';

function getState(seconds: number): string {
  if (seconds <= 0) return 'expired';
  if (seconds <= AUCTION_COUNTDOWN_ALERT_THRESHOLD) return 'expiring alarm-txt';
  // The bound itself is still calm: by the tests 15 seconds give no class, and 14 give the alarm.
  return seconds < AUCTION_COUNTDOWN_FLASING_THRESHOLD ? 'alarm-txt' : '';
}

function describe(deadline: Deadline, seconds: number): string {
  const { Localization } = services;
  if (seconds <= 0) return Localization.localize('academy.timer.slot.expired');
  // Exactly at the threshold the precise time is shown already.
  const isCoarse = seconds > AUCTION_COUNTDOWN_THRESHOLD;
  const time = isCoarse
    ? Localization.localizeAuctionTimeRemaining(seconds)
    : Localization.localizeTimeRemaining(seconds);
  return deadline === 'expiry'
    ? Localization.localize('academy.itemdetails.header.evolutions', [time])
    : Localization.localize('academy.itemdetails.header.enrollment', [time]);
}

/** Writes how much time an evolution still gives into a `qv-academy-time-left`. The last seconds catch the eye. */
export function showTimeLeft(element: HTMLElement, deadline: Deadline, seconds: number): void {
  DOMKit.removeClass(element, ALL_CLASSES);
  DOMKit.addClass(element, `${deadline} ${getState(seconds)}`);
  setText(element, describe(deadline, seconds));
}
