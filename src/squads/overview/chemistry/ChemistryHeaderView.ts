import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './chemistryEntries.css';

/** The headings above the rows of clubs, leagues and nations. The last ones stand over the points. */
export abstract class ChemistryHeaderView extends KXView {
  protected override _generate(): HTMLElement {
    return el('div.qv-squad-chemistry-header-view');
  }

  abstract render(): void;

  protected _showColumns(headings: readonly string[], firstOfPoints: number): void {
    const columns = headings.map((heading, index) => {
      const column = el('span.qv-squad-chemistry-header-view-column', heading);
      column.classList.toggle('qv-squad-chemistry-header-view-column--points', index >= firstOfPoints);
      return column;
    });
    this.getRootElement().replaceChildren(...columns);
  }
}
