import { textEnum } from '../../../core/base/enums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';

/** Says that the user earns no more season points for a while. */
export class QVSPCapPopupView extends KXTargetActionView {
  static readonly Event = textEnum({ CONFIRM: 'QVSPCapPopupView.CONFIRM' });
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _confirmBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._confirmBtn = this._own(new QVStandardButtonControl());
    this._confirmBtn.addClass('primary mini');
    return el(
      'div.qv-sp-cap-popup-view',
      el('header.qv-sp-cap-popup-view--header', (this.__title = el('h1'))),
      el('div.bodySection', (this.__description = el('p.qv-sp-cap-popup-view--description'))),
      el('footer.qv-sp-cap-popup-view--footer.qv-st-button-group', this._confirmBtn),
    );
  }

  override init(): void {
    super.init();
    this._confirmBtn.init();
    this._confirmBtn.addTarget(this, () => this._triggerActions(QVSPCapPopupView.Event.CONFIRM), EventType.TAP);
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
