/*
 * Shows a checkbox with its text and answers whether it is ticked. The toggle button holds the
 * state; `tellState` copies it to `ariaChecked`, once in `init` and then on each change.
 */
import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import { KXView } from '../base/KXView.ts';
import { QVToggleButtonControl } from '../controls/QVToggleButtonControl.ts';
import './QVConfirmationToggleContainerView.css';

/** The row in which the user says that a question need not be asked again. */
export class QVConfirmationToggleContainerView extends KXView {
  private _btnConfirmAlways!: QVToggleButtonControl;
  private _checkboxLabel!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._btnConfirmAlways = this._own(new QVToggleButtonControl());
    this._btnConfirmAlways.getRootElement().role = 'checkbox';
    // The visible text is hidden from screen readers because the button bears the same text as its
    // accessible name; otherwise it would be read twice.
    return el(
      'div.qv-confirmation-toggle-container-view',
      this._btnConfirmAlways,
      (this._checkboxLabel = el('span.qv-confirmation-toggle-container-view--checkbox-label', { ariaHidden: 'true' })),
    );
  }

  override init(): void {
    super.init();
    const label = services.Localization.localize('view.popup.formation.dontShow');
    this._checkboxLabel.textContent = label;
    this._btnConfirmAlways.init();
    this._btnConfirmAlways.setAccessibleName(label);
    this._btnConfirmAlways.addTarget(this, this.tellState, EventType.CHANGE);
    // No change has happened yet, so without this call a new row would have no `ariaChecked` until
    // the first tap.
    this.tellState();
  }

  isConfirmationCheckboxTicked(): boolean {
    return this._btnConfirmAlways.getChecked();
  }

  private tellState(): void {
    this._btnConfirmAlways.getRootElement().ariaChecked = String(this.isConfirmationCheckboxTicked());
  }
}
