/*
 * Extends the plain toast by a second line in which the progress of the period has an element of
 * its own. The base class fills in the message and runs the display; this class adds the line
 * after it and its length to the reading time.
 */
import type { UIEventTokenNotificationDTO } from '../../core/toasts/UIEventTokenNotificationDTO.ts';
import { el } from '../base/el.ts';
import { QVNotificationView } from './QVNotificationView.ts';

/** A toast on earned event tokens, with a second line on the earnings of the period. */
export class QVEventTokenNotificationView extends QVNotificationView {
  private __secondaryLine!: HTMLElement;

  constructor(protected override readonly toast: UIEventTokenNotificationDTO) {
    super(toast);
  }

  protected override _generate(): HTMLElement {
    return el(
      'div.EventTokenNotification.Notification.k-toast.k-icon-before',
      el(
        'div.qv-event-token-notification--content',
        (this.__message = el('p')),
        (this.__secondaryLine = el('p.qv-event-token-notification--secondary')),
      ),
    );
  }

  override init(): void {
    super.init();
    const { secondaryLine, periodProgress } = this.toast;
    // Only the first occurrence is wrapped; joining restores later ones. 'a 5 b 5' split at '5'
    // gives 'a ', the wrapped '5' and ' b 5'.
    const [before = '', ...after] = secondaryLine.split(periodProgress);
    const progress = el('span.qv-event-token-notification--period-progress', periodProgress);
    this.__secondaryLine.append(before, progress, after.join(periodProgress));
  }

  override get messageLength(): number {
    return super.messageLength + this.toast.secondaryLine.length;
  }
}
