/*
 * Builds the frame that the code popups share: a heading, a description, an input for the code,
 * and a cancel and a confirm button. It listens to no taps itself, so a subclass has to add
 * targets to the two protected buttons. Only the cancel button gets its text in init; the title,
 * the description and the confirm label come through the setters.
 */
import { QVTextInputControl } from '../../../cards/search/fields/QVTextInputControl.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './CodePopupView.css';

/** The base of the popups with a tactic's share code. */
export abstract class CodePopupView extends KXTargetActionView {
  protected _codeInput!: QVTextInputControl;
  protected _confirmButton!: QVStandardButtonControl;
  protected _cancelButton!: QVStandardButtonControl;
  /**
   * Within reach of the subclasses, so that they can add elements to it, while the title and the
   * description change through setters only.
   */
  protected __content!: HTMLElement;
  private __title!: HTMLElement;
  private __description!: HTMLElement;

  protected override _generate(): HTMLElement {
    // The controls have to exist before the tree is put together, as they are passed into it as
    // children.
    this._codeInput = this._own(new QVTextInputControl());
    this._cancelButton = this._own(new QVStandardButtonControl());
    this._cancelButton.addClass('text');
    this._confirmButton = this._own(new QVStandardButtonControl());
    this._confirmButton.addClass('primary');
    return el(
      'section.code-popup-view',
      el('header', (this.__title = el('h1'))),
      (this.__content = el('div.code-popup-view--content', (this.__description = el('p')), this._codeInput)),
      el('div.qv-st-button-group', this._cancelButton, this._confirmButton),
    );
  }

  override init(): void {
    super.init();
    this._codeInput.init();
    this._confirmButton.init();
    this._cancelButton.init();
    this._cancelButton.setText(services.Localization.localize('common.dialog.cancel'));
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setConfirmButtonLabel(text: string): void {
    this._confirmButton.setText(text);
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  /**
   * Returns the control's value as it is, without trimming or checking it.
   */
  getInputValue(): string {
    return this._codeInput.value;
  }

  setInputValue(text: string): void {
    this._codeInput.value = text;
  }
}
