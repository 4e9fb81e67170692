/*
 * Holds three item lists, one for each section, above a bar with a single button, and shows a
 * message in their place when there is nothing to list. After init the owner renders the sections
 * on each change, and calls renderEmptyView only after them, since rendering a section takes the
 * message away. Which header buttons show and whether the bar does is decided by the owner too.
 */
import { QVListNoResultsView } from '../../cards/lists/QVListNoResultsView.ts';
import { QVSectionedItemListView } from '../../cards/lists/QVSectionedItemListView.ts';
import { ListItemPriority } from '../../cards/lists/rows/ListItemPriority.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { showLeaving } from '../../ui/base/showLeaving.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVUnassignedItemsView.css';
import { UnassignedSection } from './QVUnassignedItemsViewModel.ts';

/** The new items in their sections, or a message that there are none, and a bar for what can be done with all of them. */
export class QVUnassignedItemsView extends KXView {
  private __list!: HTMLElement;
  private __bar!: HTMLElement;
  private _bulkButton!: QVStandardButtonControl;
  private _sections!: Readonly<Record<UnassignedSection, QVSectionedItemListView>>;
  private emptyListView: QVListNoResultsView | undefined;

  protected override _generate(): HTMLElement {
    const { ITEMS, DUPLICATES, UNTRADABLEDUPLICATES } = UnassignedSection;
    this._sections = {
      [ITEMS]: this._own(new QVSectionedItemListView()),
      [DUPLICATES]: this._own(new QVSectionedItemListView()),
      [UNTRADABLEDUPLICATES]: this._own(new QVSectionedItemListView()),
    };
    this._bulkButton = this._own(new QVStandardButtonControl());
    this._bulkButton.addClass('primary');
    return el(
      'div.qv-unassigned-items-view',
      (this.__list = el('div.qv-unassigned-items-view--list', ...Object.values(this._sections))),
      (this.__bar = el('footer.qv-unassigned-items-view--bar', this._bulkButton)),
    );
  }

  override init(): void {
    super.init();
    for (const section of Object.values(this._sections)) {
      section.init();
      // Hidden until the owner renders it with items, so no empty list shows while the first
      // answer is on its way.
      section.setDisplay(false);
    }
    this._bulkButton.init();
    this.toggleBar(false);
  }

  getBulkButton(): QVStandardButtonControl {
    return this._bulkButton;
  }

  toggleBar(isVisible: boolean): void {
    this.__bar.hidden = !isVisible;
  }

  /** Shows what leaves the list with a change. */
  showLeaving(change: () => void): void {
    // The parts of all three sections are joined in one map. It is built by a function, so
    // showLeaving can read the parts when it needs them, and not just as they are at this moment.
    const sections = Object.values(this._sections);
    showLeaving(this.__list, () => new Map(sections.flatMap((section) => [...section.getParts()])), change);
  }

  /** Answers the section, for its owner to give it a header. Without items it isn't shown. */
  renderSection(
    items: readonly QVItemEntity[],
    section: UnassignedSection,
    rowTapCallback: (item: QVItemEntity) => void,
  ): QVSectionedItemListView {
    // This happens for a section without items too, so a message that should stay has to be
    // rendered after the last section.
    this.removeEmptyView();
    const list = this._sections[section];
    list.addItems(items, rowTapCallback, ListItemPriority.PLAYER_STATS);
    list.setDisplay(items.length > 0);
    if (items.length > 0) list.render(); // else it would say that it is empty
    return list;
  }

  renderEmptyView(heading: string, description: string): void {
    // Only the latest message is remembered, so an earlier one has to go first or it would stay in
    // the list for good.
    this.removeEmptyView();
    for (const section of Object.values(this._sections)) section.setDisplay(false);
    this.emptyListView = new QVListNoResultsView();
    this.emptyListView.init();
    this.emptyListView.setHeading(heading);
    this.emptyListView.setDescription(description);
    this.__list.append(this.emptyListView.getRootElement());
  }

  selectListRow(itemId: ItemId): void {
    // The view doesn't know which section holds the item, so each of them is asked to select it.
    for (const section of Object.values(this._sections)) section.selectRowByItemId(itemId);
  }

  override dealloc(): void {
    // The message isn't handed to _own as the lists and the button are, so it is released here.
    this.removeEmptyView();
    super.dealloc();
  }

  private removeEmptyView(): void {
    this.emptyListView?.dealloc();
    this.emptyListView = undefined;
  }
}
