import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** The rows of a section. */
export class QVItemBioListView extends KXView {
  protected override _generate(): HTMLElement {
    return el('ul.qv-item-bio-list-view.k-rows');
  }

  /** Takes the row into care. */
  addRow(row: KXView): void {
    const item = this._own(row).getRootElement();
    if (!(item instanceof HTMLLIElement)) this.getRootElement().role = 'group'; // rows that are buttons
    this.getRootElement().append(item);
  }
}
