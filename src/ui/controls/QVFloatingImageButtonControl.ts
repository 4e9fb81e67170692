import { QVImageButtonControl } from './QVImageButtonControl.ts';

/** An icon button that floats over a list. */
export class QVFloatingImageButtonControl extends QVImageButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-floating-image-button');
    return root;
  }
}
