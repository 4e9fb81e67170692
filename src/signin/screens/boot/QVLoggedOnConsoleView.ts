/*
 * Builds the elements in `_generate`, fills in the localized texts in `init`, and passes a tap on
 * the retry button on through `onRetryTap`. The view starts no sign-in itself; whoever observes
 * `onRetryTap` does that. The slot above the message stays empty until `appendPersonaSelector`
 * puts a view from outside into it.
 */
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './bootScreens.css';

/** Tells that the game runs on another device with this account, and offers to try again. */
export class QVLoggedOnConsoleView extends KXView {
  /**
   * Carries no value: that the user wants to try again is all an observer learns.
   */
  readonly onRetryTap = new KXObservable();
  private __personaSelector!: HTMLElement;
  private __title!: HTMLElement;
  private __messages!: readonly [HTMLElement, HTMLElement];
  private __retryButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this.__retryButton = this._own(new QVStandardButtonControl());
    this.__retryButton.addClass('primary');
    this.__title = el('h2');
    this.__messages = [el('p'), el('p')];
    return el(
      'div.sm-qv-content-container.qv-content-container',
      el(
        'div.qv-content',
        (this.__personaSelector = el('div.qv-app-settings-persona-selector')),
        el(
          'div.qv-logged-on-console.qv-login-generic',
          el('div.qv-login-generic-content', el('div.k-empty', this.__title, ...this.__messages, this.__retryButton)),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.__title.textContent = Localization.localize('signedontoanotherdevice.title');
    this.__messages[0].textContent = Localization.localize('signedontoanotherdevice.message1');
    this.__messages[1].textContent = Localization.localize('signedontoanotherdevice.message2');
    this.__retryButton.init();
    this.__retryButton.setText(Localization.localize('common.dialog.retry'));
    // Observers never deal with the button: its tap ends in `eRetrySelected`, which notifies them.
    this.__retryButton.addTarget(this, this.eRetrySelected, EventType.TAP);
  }

  appendPersonaSelector(view: KXView): void {
    // The class is set only here, so a screen without a selector stays unmarked.
    this.addClass('has-persona-selector');
    this.addSubview(view, this.__personaSelector);
  }

  /** With the view its button stops, too. */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // The controller switches the view off at the first tap, and without this line the button
    // could start a second sign-in.
    this.__retryButton.setInteractionState(on);
  }

  override dealloc(): void {
    // The observable isn't one of the view's elements, so it is ended here by hand.
    this.onRetryTap.dealloc();
    super.dealloc();
  }

  private eRetrySelected(): void {
    this.onRetryTap.notify();
  }
}
