/*
 * Shows a header and, under it, either a cell for each squad or a message for when there are none.
 * Filling the table removes the message, and showing the message empties the table, so the two
 * don't stand together. The cells are built anew with each fill and deallocated here. A tapped
 * cell goes up to the owner as CELL_SELECTED, while a tap on the header's button runs a single
 * callback.
 */
import { QVEmptySectionMessageView } from '../../cards/lists/QVEmptySectionMessageView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVSectionedTableHeaderView } from '../../ui/controls/texts/QVSectionedTableHeaderView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadTableCellView } from './QVSquadTableCellView.ts';

/** Which row of a section the user has tapped. */
export interface SquadCellSelection {
  readonly squad: QVSquadEntity;
  readonly cell: QVSquadTableCellView;
  /**
   * Counts from zero within this section, not over all the user's squads.
   */
  readonly index: number;
}

/** Squads under a heading. */
export class QVSectionedSquadTableView extends KXTargetActionView {
  static readonly Event = textEnum({ CELL_SELECTED: 'QVSectionedSquadTableView.Event.CELL_SELECTED' });

  private _header!: QVSectionedTableHeaderView;
  private __table!: HTMLElement;
  /**
   * In the order of the squads. setSquads hands out this very array and clearTable empties it in
   * place, so a caller's reference is empty after the next clear.
   */
  private cells: QVSquadTableCellView[] = [];
  private emptyMessage: QVEmptySectionMessageView | undefined;
  private headerCallback: (() => void) | undefined;

  protected override _generate(): HTMLElement {
    this._header = this._own(new QVSectionedTableHeaderView());
    return el('section.qv-sectioned-squad-table-view', this._header, (this.__table = el('div')));
  }

  override init(): void {
    super.init();
    this._header.init();
    this._header.hideActionButton();
    this._header.addTarget(this, this._eHeaderButtonTapped, EventType.TAP);
  }

  setHeaderTitle(text: string): void {
    this._header.setText(text);
  }

  setHeaderButtonLabel(text: string): void {
    this._header.setActionButtonText(text);
  }

  /** Takes the place of the callback before. */
  setHeaderButtonCallback(callback: () => void): void {
    this.headerCallback = callback;
  }

  toggleHeaderButton(isShown: boolean): void {
    this._header.toggleOptionButton(isShown);
  }

  toggleHeaderButtonEnabled(on: boolean): void {
    this._header.toggleButtonEnabled(on);
  }

  setSquads(squads: readonly QVSquadEntity[]): readonly QVSquadTableCellView[] {
    this.removeEmptyMessage();
    this.clearTable();
    this.cells = squads.map((squad) => {
      const cell = new QVSquadTableCellView();
      cell.init();
      cell.setSquad(squad);
      // setSquad only stores and observes the squad, so the first drawing has to be asked for
      // here.
      cell.render();
      cell.addTarget(this, this._eCellTapped, EventType.TAP);
      this.addSubview(cell, this.__table);
      return cell;
    });
    this.layoutSubviews();
    return this.cells;
  }

  displayEmptyMessage(heading: string, description: string): void {
    this.clearTable();
    // A message that is already there stays and only gets new words.
    if (!this.emptyMessage) {
      this.emptyMessage = new QVEmptySectionMessageView();
      this.emptyMessage.init();
      this.addSubview(this.emptyMessage);
      this.layoutSubviews();
    }
    this.emptyMessage.setHeading(heading);
    this.emptyMessage.setDescription(description);
  }

  removeEmptyMessage(): void {
    this.emptyMessage?.dealloc();
    this.emptyMessage = undefined;
  }

  clearTable(): void {
    for (const cell of this.cells.splice(0)) cell.dealloc();
  }

  selectCellBySquadId(id: number): void {
    // Goes through every cell, so the former selection is cleared in the same pass. An id from
    // another section leaves nothing selected here.
    for (const cell of this.cells) cell.setSelected(cell.getSquad()?.getId() === id);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // Reaches only the cells that exist now; a cell made later starts enabled by its own init.
    for (const cell of this.cells) cell.setInteractionState(on);
  }

  override dealloc(): void {
    this.removeEmptyMessage();
    this.clearTable();
    super.dealloc();
  }

  private _eHeaderButtonTapped(): void {
    this.headerCallback?.();
  }

  private _eCellTapped(cell: QVSquadTableCellView, _event: string, { squad }: { readonly squad: QVSquadEntity }): void {
    const selection: SquadCellSelection = { squad, cell, index: this.cells.indexOf(cell) };
    this._triggerActions(QVSectionedSquadTableView.Event.CELL_SELECTED, selection);
  }
}
