/*
 * Turns each toast object into a view that fits its class, adds it to a live region and starts its
 * display. The toast view then times and removes itself, so nothing is tracked here.
 */
import { UIEventTokenNotificationDTO } from '../../core/toasts/UIEventTokenNotificationDTO.ts';
import type { UINotificationDTO } from '../../core/toasts/UINotificationDTO.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import './QVNotificationLayerView.css';
import { QVEventTokenNotificationView } from './QVEventTokenNotificationView.ts';
import { QVNotificationView } from './QVNotificationView.ts';

/** Where the toasts stand, the latest below the others. */
export class QVNotificationLayerView extends KXView {
  protected override _generate(): HTMLElement {
    // With 'polite', screen readers announce a new toast without interrupting what they are
    // reading.
    return el('div', { id: 'NotificationLayer', ariaLive: 'polite' });
  }

  displayNotification(toast: UINotificationDTO): void {
    const view =
      toast instanceof UIEventTokenNotificationDTO
        ? new QVEventTokenNotificationView(toast)
        : new QVNotificationView(toast);
    // Builds and fills the toast before it joins the layer.
    view.init();
    this.addSubview(view);
    this.layoutSubviews();
    view.display(); // only what is on the page can fade in
  }
}
