/*
 * Makes the shared popup read-only and turns the taps on its two buttons into COPY and CANCEL
 * actions without data. Copying and closing are left to whoever listens.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { CodePopupView } from './CodePopupView.ts';

/** A tactic's share code to copy. */
export class QVTacticsExportCodePopupView extends CodePopupView {
  static readonly Event = textEnum({
    CANCEL: 'QVTacticsExportCodePopupView.CANCEL',
    COPY: 'QVTacticsExportCodePopupView.COPY',
  });

  override init(): void {
    // The base initializes the input and the buttons, which the lines below go on to set up.
    super.init();
    const { CANCEL, COPY } = QVTacticsExportCodePopupView.Event;
    this._codeInput.toggleReadOnly(true);
    this._codeInput.getRootElement().ariaLabel = services.Localization.localize('tactics.label.tacticalpreset');
    this._confirmButton.addTarget(this, () => this._triggerActions(COPY), EventType.TAP);
    this._cancelButton.addTarget(this, () => this._triggerActions(CANCEL), EventType.TAP);
  }
}
