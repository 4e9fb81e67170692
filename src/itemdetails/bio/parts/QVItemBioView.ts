import { el } from '../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { KXFilterBarView } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import { QVHeaderView } from './QVHeaderView.ts';
import { QVItemBioListView } from './QVItemBioListView.ts';
import './QVItemBioView.css';

/** The page of a player or manager: the item's row, tabs, and below them what the chosen one holds. */
export class QVItemBioView extends KXTargetActionView {
  private __pinnedItem!: HTMLElement;
  private __content!: HTMLElement;
  private _navigation!: KXFilterBarView;
  private components: KXView[] = [];

  protected override _generate(): HTMLElement {
    return el(
      'article.qv-bio-view',
      (this.__pinnedItem = el('div')),
      (this._navigation = this._own(new KXFilterBarView())),
      el('div.qv-content-container', (this.__content = el('div.qv-content.bio-content-container'))),
    );
  }

  /** The view belongs to whoever appends it. */
  appendPinnedItemView(view: KXView): void {
    this.__pinnedItem.append(view.getRootElement());
  }

  getNavigation(): KXFilterBarView {
    return this._navigation;
  }

  /** The first tab is the chosen one. */
  setTabs(tabs: readonly (readonly [id: number, text: string])[]): void {
    this._navigation.clearTabs();
    for (const [id, text] of tabs) this._navigation.addTab(id, text);
    this._navigation.layoutSubviews();
  }

  createHeader(text: string): void {
    this.addComponent(new QVHeaderView()).setHeader(text);
  }

  createItemBioListView(rows: readonly KXView[]): QVItemBioListView {
    const list = this.addComponent(new QVItemBioListView());
    for (const row of rows) list.addRow(row);
    return list;
  }

  /** Puts a view below what the tab has already. It goes when another tab is chosen. */
  addComponent<View extends KXView>(view: View): View {
    view.init();
    this.__content.append(view.getRootElement());
    this.components.push(view);
    return view;
  }

  /** Empties the page for another tab, which is shown from its start. */
  clearComponentList(): void {
    for (const view of this.components.splice(0)) view.dealloc();
    this.__content.parentElement!.scrollTop = 0;
  }

  override dealloc(): void {
    this.clearComponentList();
    super.dealloc();
  }
}
