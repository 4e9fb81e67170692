import { QVButtonControl } from './QVButtonControl.ts';

/** A button that shows an icon; a second class, such as "exit-btn", says which. */
export class QVImageButtonControl extends QVButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-image-button-control');
    return root;
  }
}
