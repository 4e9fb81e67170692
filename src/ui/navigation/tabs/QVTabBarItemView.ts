import { textEnum } from '../../../core/base/enums.ts';
import { el } from '../../base/el.ts';
import { QVButtonControl } from '../../controls/QVButtonControl.ts';
import { QVTabBarItemNotificationView } from '../../controls/tabs/QVTabBarItemNotificationView.ts';
import './QVTabBarItemView.css';

const STYLE = textEnum({
  NONE: '',
  /** Tells that a tap leads back to the tab's first screen. */
  DEFAULT_TO_ROOT: 'qv-tab-bar-item--default-to-root',
});

/** One tab of a tab bar. A class such as "icon-home" gives it its icon. */
export class QVTabBarItemView extends QVButtonControl {
  static readonly STYLE = STYLE;

  /** What the tab stands for. */
  private tag = -1;
  private notifBubble: QVTabBarItemNotificationView | undefined;
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-tab-bar-item');
    root.append((this.__text = el('span')));
    return root;
  }

  override dealloc(): void {
    this.removeNotificationBubble();
    super.dealloc();
  }

  getTag(): number {
    return this.tag;
  }

  setTag(tag: number): void {
    this.tag = tag;
  }

  override setText(text: string): void {
    this.__text.textContent = text;
  }

  addNotificationBubble(): void {
    if (this.notifBubble) return;
    this.notifBubble = new QVTabBarItemNotificationView();
    this.notifBubble.init();
    this.addSubview(this.notifBubble);
    this.layoutSubviews();
  }

  removeNotificationBubble(): void {
    this.notifBubble?.dealloc();
    this.notifBubble = undefined;
  }

  togglePopToRootDisroroDezov(on: boolean): void {
    this.toggleClass(STYLE.DEFAULT_TO_ROOT, on);
  }
}
