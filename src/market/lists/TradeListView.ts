import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './TradeListView.css';
import { TradeSectionView } from './TradeSectionView.ts';

export interface SectionTexts {
  readonly title: string;
  readonly emptyHeading: string;
  readonly emptyBody: string;
}

/** Sections of items that are on the market, one below the other. */
export abstract class TradeListView extends KXView {
  private sections!: readonly TradeSectionView[];
  private texts!: readonly SectionTexts[];

  /** One entry for each section, in their order. */
  protected abstract _getSectionTexts(): readonly SectionTexts[];

  /** Whether the section can hold anything. */
  protected _isOffered(_section: number): boolean {
    return true;
  }

  protected override _generate(): HTMLElement {
    this.texts = this._getSectionTexts();
    this.sections = this.texts.map(() => this._own(new TradeSectionView()));
    return el('div.trade-list-view', ...this.sections);
  }

  /** Nothing shows before the items are there. */
  override init(): void {
    super.init();
    for (const [index, section] of this.sections.entries()) {
      const { title, emptyHeading, emptyBody } = this.texts[index]!;
      section.init();
      section.setActionHeader(title, '');
      section.setEmptyMessage(emptyHeading, emptyBody);
      section.setDisplay(false);
    }
  }

  /** Shows a list of items for each section. What the user is looking at stays where it is. */
  renderSections(items: readonly (readonly QVItemEntity[])[], onTap: (item: QVItemEntity) => void): void {
    const root = this.getRootElement();
    const { top: edge } = root.getBoundingClientRect();
    const former = this.sections.map((section) => section.getPlaces());
    for (const [index, section] of this.sections.entries()) {
      section.update(items[index] ?? [], onTap);
      section.setDisplay(this._isOffered(index));
    }
    const shifts = this.sections.flatMap((section, index) => {
      const places = section.getPlaces();
      const visible = Array.from(former[index]!).filter(([id, top]) => top >= edge && places.has(id));
      return visible.map(([id, top]) => places.get(id)! - top);
    });
    root.scrollTop += shifts[0] ?? 0;
  }

  /** Whether each section shows these items. */
  shows(items: readonly (readonly QVItemEntity[])[]): boolean {
    return this.sections.every((section, index) => section.shows(items[index] ?? []));
  }

  /** Puts a button beside the section's title. */
  setAction(section: number, buttonText: string, isShown: boolean, action: () => void): void {
    this.sections[section]?.setActionHeader(this.texts[section]!.title, buttonText, action);
    this.sections[section]?.toggleHeaderButton(isShown);
  }

  getSection(section: number): TradeSectionView | undefined {
    return this.sections[section];
  }

  removeItemsById(ids: readonly ItemId[]): void {
    for (const section of this.sections) section.removeItemsById(ids);
  }

  selectListRow(itemId: ItemId): void {
    for (const section of this.sections) section.selectRowByItemId(itemId);
  }
}
