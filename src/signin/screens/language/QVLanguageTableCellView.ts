/*
 * Shows a language's name in a button row. `_generate` extends the root that the button control
 * makes instead of building a new one, and `setName` fills the span added there.
 */
import { el } from '../../../ui/base/el.ts';
import { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';

export class QVLanguageTableCellView extends QVButtonControl {
  private __name!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-language-table-cell-view', 'k-row');
    root.append((this.__name = el('span.qv-language-table-cell-view--name')));
    return root;
  }

  setName(name: string): void {
    this.__name.textContent = name;
  }
}
