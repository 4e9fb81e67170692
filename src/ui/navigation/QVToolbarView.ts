import { el } from '../base/el.ts';
import type { KXView } from '../base/KXView.ts';
import { BarView } from './BarView.ts';
import './QVToolbarView.css';

/** A row of buttons along the bottom of a navigation stack. */
export class QVToolbarView extends BarView {
  protected override _generate(): HTMLElement {
    return el('div.qv-toolbar-view');
  }

  setButtons(buttons: KXView[]): void {
    this.removeSubviews();
    for (const button of buttons) this.addSubview(button);
    this.layoutSubviews();
  }
}
