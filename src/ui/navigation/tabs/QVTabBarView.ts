/*
 * Builds a content area and a strip of tabs, and turns a tap on an item into a `TAB_SELECTED`
 * event. The tap is only reported: the mark moves when somebody calls `setSelectedIndex`. Indexes
 * refer to `tabItems`, in the order handed over, and not to the places in the strip.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { KXView } from '../../base/KXView.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import type { QVTabBarItemView } from './QVTabBarItemView.ts';
import './QVTabBarView.css';

/** What the bar sends with `TAB_SELECTED`. */
export interface TabSelection {
  readonly index: number;
  readonly tag: number;
}

/** The shown tab's content, and the strip of tabs below or beside it. */
export class QVTabBarView extends KXTargetActionView {
  static readonly Event = textEnum({ TAB_SELECTED: 'QVTabBarView.Event.TAB_SELECTED' });

  protected tabItems: readonly QVTabBarItemView[] = [];
  private __content!: HTMLElement;
  private __strip!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-tab-bar-view',
      (this.__content = el('main.qv-tab-bar-view--content')),
      (this.__strip = el('nav.qv-tab-bar')),
    );
  }

  /** The items go with the bar that they were made for. */
  override dealloc(): void {
    for (const item of this.tabItems) item.dealloc();
    super.dealloc();
  }

  /**
   * Views go into the content area unless a container is named, as `setTabItems` does for the
   * strip.
   */
  override addSubview(view: KXView, container: Element = this.__content): void {
    super.addSubview(view, container);
  }

  /** The strip shows the items in the order of their tags. */
  setTabItems(items: readonly QVTabBarItemView[]): void {
    // Former items are unhooked and taken out but not torn down, so the new list may contain them
    // again.
    for (const item of this.tabItems) {
      item.removeTarget(this, this._eTabSelected, EventType.TAP);
      item.removeFromSuperview();
    }
    this.tabItems = [...items];
    for (const item of items) item.addTarget(this, this._eTabSelected, EventType.TAP);
    // `toSorted` answers a new array, so `tabItems` keeps its order and its indexes. Items tagged
    // 3 and 1 have the indexes 0 and 1, yet the strip shows 1 before 3. Equal tags, such as the
    // default -1, stay in the order given.
    for (const item of items.toSorted((one, other) => one.getTag() - other.getTag()))
      this.addSubview(item, this.__strip);
    this.layoutSubviews();
  }

  setSelectedIndex(index: number): void {
    const selected = this.tabItems[index];
    // An unknown index leaves the present mark alone instead of clearing it.
    if (!selected) return;
    for (const item of this.tabItems) {
      item.toggleClass(UIState.SELECTED, item === selected);
      // Tells assistive technology which tab is current; null takes the attribute off the others.
      item.getRootElement().ariaCurrent = item === selected ? 'page' : null;
    }
  }

  toggleItemNotification(index: number, on: boolean): void {
    if (on) this.tabItems[index]?.addNotificationBubble();
    else this.tabItems[index]?.removeNotificationBubble();
  }

  /** Shows or hides the strip. */
  toggleSubNavDisplay(visible: boolean): void {
    this.__strip.style.display = visible ? '' : 'none';
  }

  private _eTabSelected(item: QVTabBarItemView): void {
    // A tap while interaction is off, as during a change of tabs, is dropped and not made up for
    // later.
    if (!this.isInteractionEnabled()) return;
    const selection: TabSelection = { index: this.tabItems.indexOf(item), tag: item.getTag() };
    this._triggerActions(QVTabBarView.Event.TAB_SELECTED, selection);
  }
}
