/*
 * Shows a title, a text field with a hint and a disclaimer, and two buttons, and reports what
 * happens to them as events. It judges no name: its controller checks each CHANGE, writes a
 * corrected text back and switches the confirm button. The texts arrive through render and the
 * setters, except for the cancel label, which is set in init.
 */
import { QVTextInputControl, type TextChange } from '../../cards/search/fields/QVTextInputControl.ts';
import { textEnum } from '../../core/base/enums.ts';
import { MAX_SQUAD_NAME_LENGTH } from '../../core/constants/appConstants.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVRenamePopupView.css';

/** What the popup tells of the name in its field. */
export interface NameEntry {
  /**
   * The text as it stands in the field, not yet filtered or trimmed.
   */
  readonly name: string;
  /**
   * Set while an input method is still building a word. Only CHANGE passes it on; CONFIRM leaves
   * it out.
   */
  readonly isComposing?: boolean;
}

/** Asks for a name. */
export class QVRenamePopupView extends KXTargetActionView {
  static readonly Event = textEnum({
    CANCEL: 'QVRenamePopupView.CANCEL',
    CHANGE: 'QVRenamePopupView.CHANGE',
    CONFIRM: 'QVRenamePopupView.CONFIRM',
  });

  private __title!: HTMLElement;
  private _nameInput!: QVTextInputControl;
  private __hint!: HTMLElement;
  private __disclaimer!: HTMLElement;
  private _confirmButton!: QVStandardButtonControl;
  private _cancelButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._nameInput = this._own(new QVTextInputControl());
    this._nameInput.addClass('round');
    this._confirmButton = this._own(new QVStandardButtonControl());
    this._confirmButton.addClass('primary');
    this._cancelButton = this._own(new QVStandardButtonControl());
    this._cancelButton.addClass('text');
    return el(
      'section.qv-rename-popup-view',
      el('header', (this.__title = el('h1'))),
      el(
        'div.bodySection',
        this._nameInput,
        (this.__hint = el('span.qv-rename-popup-view--hint')),
        (this.__disclaimer = el('p.qv-rename-popup-view--disclaimer')),
      ),
      el('div.qv-st-button-group', this._confirmButton, this._cancelButton),
    );
  }

  /**
   * The controls were created in _generate and are initialised here one by one, before they get
   * listeners or labels.
   */
  override init(): void {
    super.init();
    this._nameInput.init();
    // The field itself limits the length, so the controller has only the minimum left to check.
    this._nameInput.setMaxLength(MAX_SQUAD_NAME_LENGTH);
    this._nameInput.addTarget(this, this.onInput, EventType.INPUT);
    this._confirmButton.init();
    this._confirmButton.addTarget(this, this.onButtonSelected, EventType.TAP);
    // Off until the controller has judged the first text.
    this.setConfirmButtonEnabled(false);
    this._cancelButton.init();
    this._cancelButton.setText(services.Localization.localize('common.dialog.cancel'));
    this._cancelButton.addTarget(this, this.onButtonSelected, EventType.TAP);
  }

  render(title: string, buttonLabel: string): void {
    this.__title.textContent = title;
    // The field has no label element of its own, so the title also serves as its name for screen
    // readers.
    this._nameInput.getRootElement().ariaLabel = title;
    this._confirmButton.setText(buttonLabel);
  }

  setHintText(text: string): void {
    this.__hint.textContent = text;
  }

  /** The text may hold links. */
  setDisclaimerText(markup: string): void {
    // Links need innerHTML, as textContent would show their tags as letters. The markup passes
    // through keepLinksOnly first, and that step has to stay in front of the assignment.
    this.__disclaimer.innerHTML = keepLinksOnly(markup);
  }

  getInputValue(): string {
    return this._nameInput.value;
  }

  setInputValue(text: string): void {
    this._nameInput.value = text;
  }

  setConfirmButtonEnabled(on: boolean): void {
    this._confirmButton.setInteractionState(on);
  }

  focus(): void {
    this._nameInput.focus();
  }

  /**
   * Passes the text on unchanged, with the composing state the controller needs to decide whether
   * it may write to the field.
   */
  private onInput(_input: object, _event: string, { value, isComposing }: TextChange): void {
    const entry: NameEntry = { name: value, isComposing };
    this._triggerActions(QVRenamePopupView.Event.CHANGE, entry);
  }

  private onButtonSelected(button: object): void {
    const { CONFIRM, CANCEL } = QVRenamePopupView.Event;
    // Both buttons share this handler and are told apart by identity; whatever is not the confirm
    // button cancels, without a name.
    if (button !== this._confirmButton) return this._triggerActions(CANCEL);
    // Read at the tap, so it includes any correction written to the field since the last input.
    const entry: NameEntry = { name: this.getInputValue() };
    this._triggerActions(CONFIRM, entry);
  }
}
