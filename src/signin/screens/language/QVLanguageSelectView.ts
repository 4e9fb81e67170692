/*
 * Turns a list of locales into rows and reports a tap as the position of the row. `setLocales`
 * replaces the former rows, and `languageCells` keeps the new ones in the order of the list, so an
 * index sent by `eLanguageSelected` fits the list given last.
 */
import type { KXLocaleVO } from '../../../core/texts/KXLocaleVO.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVLanguageTableCellView } from './QVLanguageTableCellView.ts';
import './QVLanguageSelectView.css';

/** A row for each language. A tap on one sends `EventType.TAP` with the row's index. */
export class QVLanguageSelectView extends KXTargetActionView {
  private __table!: HTMLElement;
  private languageCells: QVLanguageTableCellView[] = [];

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-language-select.qv-content-container',
      el('div.qv-language-select-content.qv-content', (this.__table = el('div.qv-language-select--table.k-rows'))),
    );
  }

  setLocales(locales: readonly KXLocaleVO[]): void {
    // The screen sets its locales at each appearance; without this the rows would be there twice.
    this.clearLanguageCells();
    this.languageCells = locales.map((locale) => this.generateLanguageCell(locale));
    this.layoutSubviews();
  }

  override dealloc(): void {
    this.clearLanguageCells();
    super.dealloc();
  }

  private generateLanguageCell(locale: KXLocaleVO): QVLanguageTableCellView {
    const cell = new QVLanguageTableCellView();
    cell.init();
    cell.setName(locale.name);
    cell.getRootElement().lang = locale.toBCPString(); // Chinese and Japanese share characters, but not their shapes
    cell.addTarget(this, this.eLanguageSelected, EventType.TAP);
    this.addSubview(cell, this.__table);
    return cell;
  }

  private eLanguageSelected(cell: KXTargetActionView): void {
    // The third row gives index 2. A cell that isn't in the list would give -1.
    this._triggerActions(EventType.TAP, { index: this.languageCells.findIndex((other) => other === cell) });
  }

  private clearLanguageCells(): void {
    // `splice(0)` empties the field and hands its former content to the loop, so clearing again
    // finds no cell to end twice.
    for (const cell of this.languageCells.splice(0)) cell.dealloc();
  }
}
