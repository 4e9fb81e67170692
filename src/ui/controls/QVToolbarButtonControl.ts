/*
 * Adds the toolbar's style class to the generated button; everything else is inherited from
 * `QVButtonControl`.
 */
import { QVButtonControl } from './QVButtonControl.ts';

/** A button of the toolbar. */
export class QVToolbarButtonControl extends QVButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-toolbar-button-control');
    return root;
  }
}
