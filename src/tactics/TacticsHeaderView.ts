/*
 * Shows a title and a save button, and passes the button's tap on as an event of its own. Whether
 * the button is shown and whether it reacts are set separately by the owner. The elements come
 * from `_generate`, which must have run before the title or the button can be changed.
 */
import { services } from '../registries.ts';
import { el } from '../ui/base/el.ts';
import { EventType } from '../ui/base/EventType.ts';
import { KXTargetActionView } from '../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../ui/controls/QVStandardButtonControl.ts';
import './TacticsHeaderView.css';

/** What a tactics view begins with: its title, and the button that saves, which tells `EventType.TAP`. */
export class TacticsHeaderView extends KXTargetActionView {
  private __title!: HTMLElement;
  private _saveButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._saveButton = this._own(new QVStandardButtonControl());
    this._saveButton.addClass('mini primary');
    return el('div.tactics-header-view', (this.__title = el('h2')), this._saveButton);
  }

  override init(): void {
    super.init();
    this._saveButton.init();
    this._saveButton.setText(services.Localization.localize('tactics.label.save'));
    // The arrow function drops the button's own arguments, so targets of this view hear of the tap
    // alone.
    this._saveButton.addTarget(this, () => this._triggerActions(EventType.TAP), EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  displaySaveButton(on: boolean): void {
    this._saveButton.setDisplay(on);
  }

  setSaveButtonInteractionState(on: boolean): void {
    this._saveButton.setInteractionState(on);
  }
}
