import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { KXFilterBarItemView } from './KXFilterBarItemView.ts';
import './KXFilterBarView.css';

type TabId = KXFilterBarItemView['id'];

/** What the bar sends with `EventType.TAP`. */
export interface FilterBarSelection {
  tab: KXFilterBarItemView;
  id: TabId;
  index: number;
}

/** So much of the neighbours shows beside the selected tab, in pixels. */
const EDGE = 24;

/** A strip of tabs, one of them selected. It tells when the user picks another. */
export class KXFilterBarView extends KXTargetActionView {
  protected items: KXFilterBarItemView[] = [];
  private selectedItemId: TabId = 0;
  private __menu!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.kx-filter-bar-view.k-tabs', (this.__menu = el('div.menu-container', { role: 'tablist' })));
  }

  override dealloc(): void {
    this.clearTabs();
    super.dealloc();
  }

  /** Adds a tab, which enters the page with the next `layoutSubviews`. The first one is selected at once. */
  addTab(id: TabId, text: string): void {
    const tab = new KXFilterBarItemView(id);
    tab.init();
    tab.setText(text);
    tab.addTarget(this, this._eTabTapped, EventType.TAP);
    this.addSubview(tab, this.__menu);
    this.items.push(tab);
    if (this.items.length === 1) this.select(id);
  }

  clearTabs(): void {
    for (const tab of this.items) tab.dealloc();
    this.items = [];
  }

  getActiveTab(): TabId {
    return this.selectedItemId;
  }

  setActiveTab(id: TabId): void {
    if (id !== this.selectedItemId) this.select(id);
  }

  setTabCount(id: TabId, count: number): void {
    this.findTab(id)?.setCount(count);
  }

  /** The selected tab cannot be disabled. */
  setTabInteractionState(id: TabId, enabled: boolean): void {
    if (enabled || id !== this.selectedItemId) this.findTab(id)?.setInteractionState(enabled);
  }

  /** Takes a tab's position, not its id. */
  toggleItemNotification(index: number, count: number): void {
    if (count > 0) this.items[index]?.addNotificationBubble(count);
    else this.items[index]?.removeNotificationBubble();
  }

  /** The strip itself handles no touches. */
  override setInteractionState(on: boolean): void {
    this._setInteractionStateFlag(on);
    for (const tab of this.items) tab.setInteractionState(on);
  }

  private findTab(id: TabId): KXFilterBarItemView | undefined {
    return this.items.find((tab) => tab.id === id);
  }

  private select(id: TabId): void {
    this.selectedItemId = id;
    for (const tab of this.items) tab.setSelected(tab.id === id);
    const selected = this.findTab(id);
    if (selected) this.scrollTo(selected);
  }

  private scrollTo(tab: KXFilterBarItemView): void {
    const strip = this.getRootElement();
    const [visible, area] = [strip.getBoundingClientRect(), tab.getBoundingClientRect()];
    const start = area.left - EDGE - visible.left;
    const end = area.right + EDGE - visible.right;
    if (start < 0) strip.scrollLeft += Math.round(start);
    else if (end > 0) strip.scrollLeft += Math.round(end);
  }

  private _eTabTapped(tab: KXFilterBarItemView): void {
    if (tab.id === this.selectedItemId) return;
    this.select(tab.id);
    const selection: FilterBarSelection = { tab, id: tab.id, index: this.items.indexOf(tab) };
    this._triggerActions(EventType.TAP, selection);
  }
}
