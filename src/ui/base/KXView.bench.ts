/*
 * Measures how long 200 list rows, each with an image, texts and a button of its own, take from
 * being made, through one layout, to their tear-down.
 */
import { measure } from '../../../test/measure.ts';
import { QVButtonControl } from '../controls/QVButtonControl.ts';
import { el } from './el.ts';
import { KXView } from './KXView.ts';

class Row extends KXView {
  private button!: QVButtonControl;

  protected override _generate(): HTMLElement {
    this.button = this._own(new QVButtonControl());
    return el('li.row', el('img', { alt: '' }), el('h3', 'Name'), el('span.price', '1,000'), this.button);
  }

  override init(): void {
    super.init();
    this.button.init();
    this.setInteractionState(true);
  }
}

function showAndEnd(count: number): void {
  const list = new KXView();
  const rows = Array.from({ length: count }, () => new Row());
  for (const row of rows) {
    row.init();
    list.addSubview(row);
  }
  list.layoutSubviews();
  document.body.append(list.getRootElement());
  list.dealloc();
  // The list only lets go of its subviews and does not own them, so each row is torn down by
  // itself, which ends its button too.
  for (const row of rows) row.dealloc();
}

measure('a list of 200 rows with a button each, from making to tear-down', () => showAndEnd(200));
