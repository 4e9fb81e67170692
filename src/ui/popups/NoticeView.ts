import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../controls/QVStandardButtonControl.ts';

/** A title, a message, and a button to close it: it triggers the subclass's `CONFIRM`. */
export abstract class NoticeView extends KXTargetActionView {
  protected __description!: HTMLElement;
  private __title!: HTMLElement;
  private _confirmBtn!: QVStandardButtonControl;

  /** `name` is the root's style class, with which those of the parts begin. */
  protected _generateNotice(name: string): HTMLElement {
    this._confirmBtn = this._own(new QVStandardButtonControl());
    this._confirmBtn.addClass('primary mini');
    return el(
      `section.${name}`,
      el(`header.${name}--header`, (this.__title = el('h1'))),
      el('div.bodySection', (this.__description = el(`p.${name}--description`))),
      el(`footer.${name}--footer.qv-st-button-group`, this._confirmBtn),
    );
  }

  override init(): void {
    super.init();
    this._confirmBtn.init();
    this._confirmBtn.addTarget(this, () => this._triggerActions(`${this.className}.CONFIRM`), EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setConfirmButtonLabel(text: string): void {
    this._confirmBtn.setText(text);
  }
}
