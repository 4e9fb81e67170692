import { getCurrentSecond } from '../../../core/utils/seconds.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVClockIconView.css';

/** The hour that the hand shows while more than this part of the time is left. */
const hands = [
  { hour: 11, left: 0.75 },
  { hour: 9, left: 0.5 },
  { hour: 6, left: 0.25 },
  { hour: 3, left: 0 },
] as const;

function getHour(start: number, end: number): number {
  const now = getCurrentSecond();
  const left = Math.max(0, end - now) / (end - start);
  return start === 0 ? 11 : (hands.find((hand) => left > hand.left)?.hour ?? 12);
}

/** A small clock whose hand goes round once while an item's time runs out. */
export class QVClockIconView extends KXView {
  private handClass = '';

  protected override _generate(): HTMLElement {
    return el('i.qv-clock-icon-view');
  }

  /** Both in seconds since the epoch; a start of 0 is unknown. */
  render(start: number, end: number): void {
    this.removeClass(this.handClass);
    this.handClass = `clockhand-${getHour(start, end)}`;
    this.addClass(this.handClass);
  }
}
