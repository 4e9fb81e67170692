/*
 * Lays out the welcome screen: a slot for a persona selector above a title, a description and a
 * button. The view sets just the button's label itself; its controller supplies the texts and the
 * selector and listens to the button, which it gets through `getSubmitButton`. `init` comes first,
 * as the button is set up there.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVWelcomeBackView.css';

/** The team greets a returning player. */
export class QVWelcomeBackView extends KXView {
  private __personaSelector!: HTMLElement;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _submitButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._submitButton = this._own(new QVStandardButtonControl());
    this._submitButton.addClass('primary');
    return el(
      'div.qv-content-container',
      el(
        'div.qv-content.qv-welcome-back-content',
        (this.__personaSelector = el('div.onboarding.qv-app-settings-persona-selector')),
        el(
          'div.qv-welcome-back.qv-login-generic',
          el('div.qv-welcome-back--poster', (this.__title = el('h1'))),
          (this.__description = el('p')),
          el('div.btn-container', this._submitButton),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    this._submitButton.init();
    this._submitButton.setText(services.Localization.localize('mobilestart.label.getStarted'));
  }

  appendPersonaSelector(view: KXView): void {
    // The class lets the style sheet tell a screen with a selector from one without, since the
    // slot element is in the page either way.
    this.addClass('has-persona-selector');
    this.addSubview(view, this.__personaSelector);
    this.layoutSubviews();
  }

  setTitle(text: string): void {
    // Set as plain text, so a persona name within it cannot turn into markup.
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  getSubmitButton(): QVStandardButtonControl {
    return this._submitButton;
  }
}
