import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import './QVLicenseView.css';

/** The house mark where the splash screen had it, and the legal notice below. */
export class QVLicenseView extends KXTargetActionView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-license', el('i.k-mark'), el('div.qv-license-content', (this.__text = el('p'))));
  }

  override init(): void {
    this.__text.textContent = services.Localization.localize('license.text.body2');
    super.init();
  }
}
