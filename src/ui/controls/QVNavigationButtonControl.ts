import { QVButtonControl } from './QVButtonControl.ts';

/** The icon button at the start of a navigation bar: an arrow back, or with "settings-btn" the way to the settings. */
export class QVNavigationButtonControl extends QVButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-navigation-button-control');
    return root;
  }
}
