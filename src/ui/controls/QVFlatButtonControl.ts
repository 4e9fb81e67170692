import { QVButtonControl } from './QVButtonControl.ts';

/** A text button without a frame. */
export class QVFlatButtonControl extends QVButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-flat-button-control');
    return root;
  }
}
