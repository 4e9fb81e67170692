/*
 * Builds a section whose heading opens and closes its content: a paragraph of text and, below it,
 * a table of odds. The owner calls init, which wires the heading's tap and closes the section,
 * then sets a title and either sets the text alone or calls one of the render methods. Those go
 * through createTable, which fills the paragraph and appends a table, and then add rows in the
 * order given.
 */
import { PurchasePackTier } from '../../../backend/wire/rewards.ts';
import { PackOddsType } from '../../../backend/wire/store.ts';
import { QVPseudoTableView } from '../../../cards/lists/tables/QVPseudoTableView.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { keepLinksOnly } from '../../../core/utils/markup.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import type { QVPackOddsDTO } from '../../data/QVPackOddsDTO.ts';
import { QVAccordionHeaderButton } from './QVAccordionHeaderButton.ts';

const { BRONZE, GOLD, SILVER, SPECIAL } = PurchasePackTier;

/** The tiers that have a picture. */
const tierClasses: Readonly<Partial<Record<PurchasePackTier, string>>> = {
  [BRONZE]: 'bronze',
  [SILVER]: 'silver',
  [GOLD]: 'gold',
  [SPECIAL]: 'special',
};

/**
 * A kind that is missing here gets a blank group heading in renderClubItemOdds.
 */
const clubItemTitles: Readonly<Partial<Record<PackOddsType, string>>> = {
  [PackOddsType.MANAGERS]: 'packodds.modal.clubitems.manager.description',
  [PackOddsType.CUSTOMISATIONS]: 'packodds.modal.clubitems.customisation.description',
  [PackOddsType.CONSUMABLES]: 'packodds.modal.clubitems.consumable.description',
};

function createTierIcon({ qualityId }: QVPackOddsDTO): HTMLElement {
  const tierIcon = el('i.pack-odds-icon');
  // A quality without an entry in tierClasses falls back to an empty class name instead of
  // undefined.
  DOMKit.addClass(tierIcon, tierClasses[qualityId] ?? '');
  return tierIcon;
}

/** The odds of one kind of item, behind a heading that opens them. */
export class QVPackOddsCollapsibleSectionView extends KXView {
  private __header!: QVAccordionHeaderButton;
  private __content!: HTMLElement;
  private __text!: HTMLElement;
  private isOpen = false;

  protected override _generate(): HTMLElement {
    return el(
      'section.qv-pack-odds-collapse-section-view',
      (this.__header = this._own(new QVAccordionHeaderButton())),
      (this.__content = el('div.qv-pack-odds-collapse-section-view--content', (this.__text = el('p')))),
    );
  }

  override init(): void {
    super.init();
    this.__header.init();
    // The handler reads isOpen when the tap comes, so it flips whatever state was set last, even
    // one set from outside.
    this.__header.addTarget(this, () => this.setOpenState(!this.isOpen), EventType.TAP);
    this.setOpenState(false);
  }

  setTitle(text: string): void {
    this.__header.setTitle(text);
  }

  /**
   * State changes go through here, so that the field, the heading and the content's class stay in
   * step.
   */
  setOpenState(isOpen: boolean): void {
    this.isOpen = isOpen;
    this.__header.setOpenState(isOpen);
    DOMKit.toggleClass(this.__content, 'open', isOpen);
  }

  /** The text may carry links. */
  setContentText(markup: string): void {
    // Set as markup, since links would show up as plain characters if this were textContent.
    this.__text.innerHTML = keepLinksOnly(markup);
  }

  renderPlayerOdds(rows: readonly QVPackOddsDTO[]): void {
    const table = this.createTable('packodds.modal.description.players');
    for (const row of rows)
      table.addRowData([createTierIcon(row), row.description, services.Localization.keepOrder(row.odds)]);
  }

  /** Each of them has a heading of its own. */
  renderClubItemOdds(rows: readonly QVPackOddsDTO[]): void {
    const table = this.createTable('packodds.modal.description.clubitems');
    this.addClass('club-items');
    for (const { category, description, odds } of rows) {
      // An item with no category, or with one that has no title, still gets its group row, only
      // with empty text. So two managers give two headings and two rows, not one heading over
      // both.
      const title = category && clubItemTitles[category];
      table.addRowGroup([title ? services.Localization.localize(title) : '']);
      table.addRowData([description, services.Localization.keepOrder(odds)]);
    }
  }

  /** Takes the odds of each player pick by itself. */
  renderPlayerPackOdds(groups: Iterable<readonly QVPackOddsDTO[]>): void {
    const table = this.createTable('packodds.modal.description.playerPicks');
    for (const rows of groups) {
      // One heading for each group: a pick with two rows and another with one row give two
      // headings and three rows.
      table.addRowGroup([services.Localization.localize('packodds.modal.title.itemPicks')]);
      for (const row of rows)
        table.addRowData([createTierIcon(row), row.description, services.Localization.keepOrder(row.odds)]);
    }
  }

  private createTable(textKey: string): QVPseudoTableView {
    this.setContentText(services.Localization.localize(textKey));
    const table = this._own(new QVPseudoTableView());
    this.__content.append(table.getRootElement());
    return table;
  }
}
