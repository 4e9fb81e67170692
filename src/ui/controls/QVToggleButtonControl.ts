import { EventType } from '../base/EventType.ts';
import type { PressEvent } from '../base/KXResponder.ts';
import { QVButtonControl } from './QVButtonControl.ts';
import './QVToggleButtonControl.css';

/** A button that stays down: it shows one text while it is checked and another while it is not. */
export class QVToggleButtonControl extends QVButtonControl {
  protected checked = false;
  protected textOn = '';
  protected textOff = '';

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-toggle-button-control');
    return root;
  }

  getChecked(): boolean {
    return this.checked;
  }

  /** Sends `EventType.CHANGE` when the state changes, whoever changes it. */
  setChecked(checked: boolean): void {
    const hasChanged = checked !== this.checked;
    this.checked = checked;
    this.showText();
    this.toggleClass('checked', checked);
    if (hasChanged) this._triggerActions(EventType.CHANGE);
  }

  setTextOn(text: string): void {
    this.textOn = text;
    this.showText();
  }

  setTextOff(text: string): void {
    this.textOff = text;
    this.showText();
  }

  setAllText(text: string): void {
    this.textOn = text;
    this.textOff = text;
    this.showText();
  }

  protected override _tapDetected(event: PressEvent): void {
    this.setChecked(!this.checked);
    super._tapDetected(event);
  }

  private showText(): void {
    this.setText(this.checked ? this.textOn : this.textOff);
  }
}
