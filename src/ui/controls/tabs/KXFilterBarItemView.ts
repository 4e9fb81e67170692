import { services } from '../../../registries.ts';
import { el } from '../../base/el.ts';
import { QVButtonControl } from '../QVButtonControl.ts';
import { QVTabBarItemNotificationView } from './QVTabBarItemNotificationView.ts';

/** One tab of a filter bar, under an id that the screen chooses. */
export class KXFilterBarItemView extends QVButtonControl {
  private __text!: HTMLElement;
  private countLabel: HTMLElement | undefined;
  private notifBubble: QVTabBarItemNotificationView | undefined;

  constructor(readonly id: number | string) {
    super();
  }

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('kx-filter-bar-item-view', 'k-tab');
    root.role = 'tab';
    root.append((this.__text = el('span')));
    return root;
  }

  override dealloc(): void {
    this.removeNotificationBubble();
    super.dealloc();
  }

  override setText(text: string): void {
    this.__text.textContent = text;
  }

  /** Shows how much the tab holds; 0 shows nothing. */
  setCount(count: number): void {
    if (count > 0) {
      this.countLabel ??= el('span.kx-filter-bar-item-view--count');
      this.countLabel.textContent = services.Localization.localizeNumber(count);
      this.__text.after(this.countLabel);
    } else {
      this.countLabel?.remove();
      this.countLabel = undefined;
    }
  }

  /** Without a number the bubble is a dot. */
  addNotificationBubble(count = 0): void {
    if (!this.notifBubble) {
      this.notifBubble = new QVTabBarItemNotificationView();
      this.notifBubble.init();
      this.addSubview(this.notifBubble);
      this.layoutSubviews();
    }
    if (count !== 0) this.notifBubble.setNumber(count);
  }

  removeNotificationBubble(): void {
    this.notifBubble?.dealloc();
    this.notifBubble = undefined;
  }
}
