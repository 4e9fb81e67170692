/*
 * Shows a header with an exit button above a column of action rows, and turns a tap on a row into
 * the event that belongs to it. The header is created with the element, the rows only in init, so
 * init has to run before the export row can be shown or hidden. The view knows nothing of the
 * tactic: its controller sets the title, decides about the export row and listens for the events.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { PopupHeaderView } from '../PopupHeaderView.ts';
import { QVTacticsEditSlotPopupRowView } from './QVTacticsEditSlotPopupRowView.ts';
import './QVTacticsEditSlotPopupView.css';

/** What can be done with a tactic. */
export class QVTacticsEditSlotPopupView extends KXTargetActionView {
  static readonly Events = textEnum({
    RENAME: 'QVTacticsEditSlotPopupView.RENAME',
    DUPLICATE: 'QVTacticsEditSlotPopupView.DUPLICATE',
    EXPORT: 'QVTacticsEditSlotPopupView.EXPORT',
    IMPORT: 'QVTacticsEditSlotPopupView.IMPORT',
    DELETE: 'QVTacticsEditSlotPopupView.DELETE',
  });

  private _header!: PopupHeaderView;
  /**
   * Kept because it is the one row that changes after init.
   */
  private _exportRow!: QVTacticsEditSlotPopupRowView;
  private __rows!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._header = this._own(new PopupHeaderView());
    return el('section.qv-tactics-edit-slot-popup-view', this._header, (this.__rows = el('div')));
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { RENAME, DUPLICATE, EXPORT, IMPORT, DELETE } = QVTacticsEditSlotPopupView.Events;
    this._header.init();
    // The rows stand in the order of these calls.
    this.addRow('rename', Localization.localize('tactics.button.renameTactic'), RENAME);
    this.addRow('duplicate', Localization.localize('tactics.button.duplicateTactic'), DUPLICATE);
    this._exportRow = this.addRow('export-code', Localization.localize('tactics.button.exportTacticCode'), EXPORT);
    this.addRow('import-code', Localization.localize('tactics.button.importTacticCode'), IMPORT);
    this.addRow('delete', Localization.localize('tactics.button.deleteTactic'), DELETE);
  }

  setTitle(text: string): void {
    this._header.setTitle(text);
  }

  displayExport(on: boolean): void {
    this._exportRow.setDisplay(on);
  }

  getExitBtn(): QVImageButtonControl {
    return this._header.exitButton;
  }

  /**
   * Makes a row whose tap is sent on as the given event, with this view as the sender, so the
   * controller needs targets on this view only. The kind becomes a class on the row, which styles
   * go by and which the tests use to find it: 'delete' gives a row that matches '.delete'.
   */
  private addRow(kind: string, label: string, event: string): QVTacticsEditSlotPopupRowView {
    const row = this._own(new QVTacticsEditSlotPopupRowView());
    row.init();
    row.addClass(kind);
    row.setLabelText(label);
    row.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    this.__rows.append(row.getRootElement());
    return row;
  }
}
