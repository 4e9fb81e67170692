/*
 * Adds to the shared code popup a field for a share code and a second state that lists what the
 * code holds. Each edit goes through onInput, which cuts the text down to the code found in it and
 * reports that as CHANGE, while a tap on the confirm button reports the code as CONTINUE. The
 * controller decides what follows: it enables the button, and calls renderTacticsInfo once a code
 * has been decoded.
 */
import type { TextChange } from '../../../cards/search/fields/QVTextInputControl.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { findShareCode, type SharedTactic } from '../../../squads/data/tactics/shareCode.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { CodePopupView } from './CodePopupView.ts';
import { QVTacticsInfoRowView } from './QVTacticsInfoRowView.ts';

/** What the popup tells of the code in its field. */
export interface CodeEntry {
  readonly code: string;
}

/** Takes a share code, and then shows what it holds. */
export class QVTacticsImportCodePopupView extends CodePopupView {
  static readonly Event = textEnum({
    CONTINUE: 'QVTacticsImportCodePopupView.CONTINUE',
    CANCEL: 'QVTacticsImportCodePopupView.CANCEL',
    CHANGE: 'QVTacticsImportCodePopupView.CHANGE',
  });

  override init(): void {
    super.init();
    const { CANCEL, CONTINUE } = QVTacticsImportCodePopupView.Event;
    const placeholder = services.Localization.localize('tactics.label.enterCode');
    this._codeInput.setPlaceholder(placeholder);
    this._codeInput.getRootElement().ariaLabel = placeholder;
    this._codeInput.addTarget(this, this.onInput, EventType.INPUT);
    // The code is read at the moment of the tap. Once renderTacticsInfo has run, the button still
    // sends CONTINUE with a code, but the controller then goes by the tactic it already holds.
    this._confirmButton.addTarget(
      this,
      () => this._triggerActions(CONTINUE, { code: findShareCode(this.getInputValue()) } satisfies CodeEntry),
      EventType.TAP,
    );
    this._cancelButton.addTarget(this, () => this._triggerActions(CANCEL), EventType.TAP);
  }

  setConfirmButtonEnabled(on: boolean): void {
    this._confirmButton.setInteractionState(on);
  }

  /** Shows the tactic in place of the field. Older codes don't say how high the line is. */
  renderTacticsInfo({ formation, buildup, defensive, lineHeight }: SharedTactic, isLegacy: boolean): void {
    const { Localization } = services;
    // Nothing in this class puts the field back, and addInfo appends without clearing, so a second
    // call would list the facts twice.
    this._codeInput.getRootElement().remove();
    this.setDescription(
      isLegacy
        ? Localization.localize('tactics.importCodePopup.description3')
        : Localization.localize('tactics.importCodePopup.description2'),
    );
    this.addInfo(Localization.localize('tactics.presetpopup.label.formation'), formation.displayName);
    this.addInfo(
      Localization.localize('tactics.presetpopup.label.offensive'),
      Localization.localize(`tactics.style.offensive.${buildup}`),
    );
    this.addInfo(
      Localization.localize('tactics.presetpopup.label.defensive'),
      Localization.localize(`tactics.style.defensive.${defensive}`),
    );
    this.addInfo(Localization.localize('tactics.presetpopup.label.lineheight'), String(lineHeight));
  }

  private onInput(_input: object, _event: string, { value, isComposing }: TextChange): void {
    const code = findShareCode(value);
    // Rewriting the field while an input method is still composing would disturb the typing, so
    // the text is left alone until then, though CHANGE goes out all the same. If a whole sentence
    // is pasted, only the code found in it stays in the field.
    if (code !== value && !isComposing) this.setInputValue(code);
    this._triggerActions(QVTacticsImportCodePopupView.Event.CHANGE, { code } satisfies CodeEntry);
  }

  private addInfo(label: string, value: string): void {
    const row = this._own(new QVTacticsInfoRowView());
    row.setLabel(label);
    row.setValue(value);
    this.__content.append(row.getRootElement());
  }
}
