/*
 * Shows one item pinned at the top and, below it, the places of a squad in titled sections, where
 * each row has a button that chooses its place. The pinned item has to be set before the sections
 * are rendered, because the rows take it for their comparison while they are built. A tap leaves
 * through an observable as the index of the slot; the squad itself is not changed here.
 */
import { QVSectionedItemListView } from '../../cards/lists/QVSectionedItemListView.ts';
import { QVListChemistryTagView } from '../../cards/lists/rowParts/QVListChemistryTagView.ts';
import { ListItemPriority } from '../../cards/lists/rows/ListItemPriority.ts';
import { QVPinnedItemTableCellView } from '../../cards/lists/rows/QVPinnedItemTableCellView.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { UIRowActionClass } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import './QVSendToSquadView.css';

/** A part of the squad. */
export interface SlotSection {
  readonly title: string;
  readonly places: readonly SlotPlace[];
}

interface SlotPlace {
  readonly slot: QVSquadSlotEntity;
  /** What the squad's chemistry would be with the item there. */
  readonly chemistry?: { readonly total: number; readonly change: number } | undefined;
}

/** The places of a squad, below the item that is to take one of them. */
export class QVSendToSquadView extends KXView {
  readonly onSlotSelected = new KXObservable<[slotIndex: number]>();
  private _pinnedRow!: QVPinnedItemTableCellView;
  private __sections!: HTMLElement;
  private pinnedItem: QVItemEntity | undefined;
  /**
   * Not handed to _own like the pinned row, since each rendering replaces them; clearSections has
   * to release them.
   */
  private sections: QVSectionedItemListView[] = [];

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-send-to-squad-view',
      (this._pinnedRow = this._own(new QVPinnedItemTableCellView())),
      (this.__sections = el('div.qv-send-to-squad-view--sections')),
    );
  }

  setPinnedItem(item: QVItemEntity): void {
    this.pinnedItem = item;
    this._pinnedRow.pinListItem(item, undefined, ListItemPriority.PLAYER_STATS); // the places are set against them
  }

  /** The place from which the user has come is marked. */
  renderSections(sections: readonly SlotSection[], selectedIndex: number): void {
    // The scroll position is noted before the old sections go and restored only after the new ones
    // are attached.
    keepScrolling(this);
    this.clearSections();
    this.sections = sections.map((section) => this.createSection(section, selectedIndex));
    this.__sections.append(...this.sections.map((section) => section.getRootElement()));
    restoreScrolling(this);
  }

  override dealloc(): void {
    this.clearSections();
    this.onSlotSelected.dealloc();
    super.dealloc();
  }

  private createSection({ title, places }: SlotSection, selectedIndex: number): QVSectionedItemListView {
    const section = new QVSectionedItemListView();
    section.init();
    section.setActionHeader(title, '');
    const items = places.map(({ slot }) => slot.item);
    // The loop below pairs rows with places by position, so it needs one row for each item, in the
    // order given.
    const rows = section.addItems(items, undefined, ListItemPriority.PLAYER_STATS);
    for (const [position, { slot, chemistry }] of places.entries()) {
      const row = rows[position]!;
      row.slotData = slot;
      row.setComparisonData(this.pinnedItem);
      row.setSelected(slot.index === selectedIndex);
      // A valid slot offers a swap, any other an add. Both report slot.index and not the row's
      // position, because a section may list its slots in a different order.
      row.setAction(slot.isValid() ? UIRowActionClass.SWAP : UIRowActionClass.ADD, () =>
        this.onSlotSelected.notify(slot.index),
      );
      if (!chemistry) continue;
      const tag = new QVListChemistryTagView();
      tag.setChemistryImpactString(chemistry.total, chemistry.change);
      row.setChemistryTagComponent(tag);
    }
    section.render();
    return section;
  }

  private clearSections(): void {
    // Taking the sections out with splice empties the field in the same step, so a later call,
    // such as the one in dealloc, doesn't release them again.
    for (const section of this.sections.splice(0)) section.dealloc();
  }
}
