import { TamsaPlaceholderEnum } from '../../../backend/wire/messages.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { prefersStillness } from '../../../ui/base/prefersStillness.ts';

/** In ms. */
const FADE_TIME = 200;

/** The text with the time that is left until its countdown ends, in milliseconds since the epoch; -1 for none. */
export function fillCountdown(text: string, end: number): string {
  if (end < 0) return text;
  const seconds = Math.ceil(Math.max(0, end - Date.now()) / MS_PER_SECOND);
  const { Localization } = services;
  const left = Localization.localizeTimeRemaining(seconds);
  // A message may be in English. An Arabic countdown in it must not turn it round.
  const countdown = Localization.locale.isRTL() ? `\u2068${left}\u2069` : left;
  return text.replace(TamsaPlaceholderEnum.COUNTDOWN, () => countdown);
}

/** The lines of a text in which "<br />" stands for a line break. */
export function toLines(text: string): string[] {
  return text.split('<br />');
}

export function cancelFades(...elements: readonly HTMLElement[]): void {
  for (const element of elements) for (const fade of element.getAnimations()) fade.cancel();
}

/** Changes what an element shows while it can't be seen. */
export function changeFaded(element: HTMLElement, change: () => void): void {
  const duration = prefersStillness() ? 0 : FADE_TIME;
  cancelFades(element);
  element.animate({ opacity: [1, 0] }, duration).onfinish = () => {
    change();
    element.animate({ opacity: [0, 1] }, duration);
  };
}
