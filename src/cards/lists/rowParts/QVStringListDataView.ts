/*
 * Uses a paragraph as the root element and replaces its text on each `render`.
 */
import { el } from '../../../ui/base/el.ts';
import { ListDataView } from './ListDataView.ts';

/** One line of text. */
export class QVStringListDataView extends ListDataView {
  protected override _generate(): HTMLElement {
    return el('p.dataString');
  }

  render(text: string): void {
    this.getRootElement().textContent = text;
  }
}
