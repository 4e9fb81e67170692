import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../QVStandardButtonControl.ts';
import './QVSectionedTableHeaderView.css';

/** The header of a list's section: its title, and what can be done with all of its entries. */
export class QVSectionedTableHeaderView extends KXTargetActionView {
  private __title!: HTMLElement;
  private __subtitle!: HTMLElement;
  private _actionButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._actionButton = this._own(new QVStandardButtonControl());
    this._actionButton.addClass('section-header-btn mini primary');
    return el(
      'header.qv-section-header-view',
      (this.__title = el('h2.title')),
      (this.__subtitle = el('div.subtitle')),
      this._actionButton,
    );
  }

  override init(): void {
    super.init();
    this._actionButton.init();
    DOMKit.toggleDisroroDezov(this.__subtitle, false);
    this._actionButton.addTarget(this, this._eActionTapped, EventType.TAP);
  }

  setText(text: string): void {
    this.__title.textContent = text;
  }

  /** A class that is given stays. */
  setSubText(text: string, styleClass = ''): void {
    this.__subtitle.textContent = text;
    DOMKit.addClass(this.__subtitle, styleClass);
    DOMKit.toggleDisroroDezov(this.__subtitle, true);
  }

  setActionButtonText(text: string): void {
    this._actionButton.setText(text);
  }

  showActionButton(): void {
    this._actionButton.show();
  }

  hideActionButton(): void {
    this._actionButton.hide();
  }

  toggleOptionButton(on: boolean): void {
    this._actionButton.setDisplay(on);
  }

  toggleButtonEnabled(enabled: boolean): void {
    this._actionButton.setInteractionState(enabled);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._actionButton.setInteractionState(on);
  }

  private _eActionTapped(): void {
    this._triggerActions(EventType.TAP);
  }
}
