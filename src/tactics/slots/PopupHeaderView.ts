/*
 * Builds a header with a heading and an exit button for a popup to place at its top. It closes
 * nothing itself: the exit button is public, so that the popup's owner can listen for its taps.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import './PopupHeaderView.css';

/** What a popup begins with: its title, and the button that closes it. */
export class PopupHeaderView extends KXView {
  exitButton!: QVImageButtonControl;
  private __title!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.exitButton = this._own(new QVImageButtonControl());
    this.exitButton.addClass('exit-btn');
    return el('header.popup-header-view', (this.__title = el('h1')), this.exitButton);
  }

  override init(): void {
    super.init();
    this.exitButton.init();
    // This is the name that a screen reader announces for the button.
    this.exitButton.setAccessibleName(services.Localization.localize('button.close'));
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }
}
