import { services } from '../../../registries.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVTabBarItemNotificationView.css';

const HIGHEST_NUMBER = 99;

/** The bubble on a tab that tells of something new: a dot, or how much there is. */
export class QVTabBarItemNotificationView extends KXView {
  protected override _generate(): HTMLElement {
    return el('span.qv-tab-bar-item-notif');
  }

  override init(): void {
    super.init();
    Object.assign(this.getRootElement(), { role: 'img', ariaLabel: services.Localization.localize('tab.red-dot') });
  }

  setNumber(count: number): void {
    const { Localization } = services;
    const number = Localization.localizeNumber(Math.min(count, HIGHEST_NUMBER));
    const text = count > HIGHEST_NUMBER ? Localization.localize('tab.red-dot.max', [number]) : number;
    Object.assign(this.getRootElement(), { textContent: text, role: null, ariaLabel: null });
  }
}
