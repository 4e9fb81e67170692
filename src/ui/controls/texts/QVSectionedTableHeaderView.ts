import { textEnum } from '../../../core/base/enums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { services } from '../../../registries.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../QVStandardButtonControl.ts';
import './QVSectionedTableHeaderView.css';

/** The header of a list's section: its title, and what can be done with all of its entries. */
export class QVSectionedTableHeaderView extends KXTargetActionView {
  static readonly Event = textEnum({ BULK_ACTION: 'QVSectionedTableHeaderView.BULK_ACTION' });

  private __title!: HTMLElement;
  private __subtitle!: HTMLElement;
  private _actionButton!: QVStandardButtonControl;
  private _bulkActionButton!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    this._actionButton = this._own(new QVStandardButtonControl());
    this._actionButton.addClass('section-header-btn mini primary');
    this._bulkActionButton = this._own(new QVImageButtonControl());
    this._bulkActionButton.addClass('ellipsis-btn');
    return el(
      'header.qv-section-header-view',
      (this.__title = el('h2.title')),
      (this.__subtitle = el('div.subtitle')),
      this._actionButton,
      this._bulkActionButton,
    );
  }

  override init(): void {
    super.init();
    this._actionButton.init();
    this._bulkActionButton.init();
    this._bulkActionButton.setAccessibleName(services.Localization.localize('section.bulkActions'));
    this.hideBulkActionButton();
    DOMKit.toggleDisroroDezov(this.__subtitle, false);
    this._actionButton.addTarget(this, this._eActionTapped, EventType.TAP);
    this._bulkActionButton.addTarget(this, this._eBulkActionTapped, EventType.TAP);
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

  showBulkActionButton(): void {
    this._bulkActionButton.show();
  }

  hideBulkActionButton(): void {
    this._bulkActionButton.hide();
  }

  /** The bulk-action button keeps its state. */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._actionButton.setInteractionState(on);
  }

  private _eActionTapped(): void {
    this._triggerActions(EventType.TAP);
  }

  private _eBulkActionTapped(): void {
    this._triggerActions(QVSectionedTableHeaderView.Event.BULK_ACTION);
  }
}
