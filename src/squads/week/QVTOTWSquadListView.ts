/*
 * Lists squads as cells that can be tapped, or shows a message when there are none. Filling the
 * list and setting the message both clear what was there before, so the two don't appear together.
 * A tap on a cell comes back to this view, which marks the cell and then tells its own targets
 * about the selection.
 */
import { QVListNoResultsView } from '../../cards/lists/QVListNoResultsView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { SquadCellSelection } from '../list/QVSectionedSquadTableView.ts';
import { QVSquadTableCellView } from '../list/QVSquadTableCellView.ts';
import './QVTOTWSquadListView.css';

/** The teams of the week, the latest first. */
export class QVTOTWSquadListView extends KXTargetActionView {
  static readonly Event = textEnum({ CELL_SELECTED: 'QVTOTWSquadListView.Event.CELL_SELECTED' });

  /**
   * In the order of the squads given to setSquads, so a cell's position here is that of its squad.
   */
  private cells: QVSquadTableCellView[] = [];
  private noResults: QVListNoResultsView | undefined;

  protected override _generate(): HTMLElement {
    return el('div.qv-totw-squad-list-view');
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // The cells take taps themselves, so switching the list on or off has to reach them as well.
    for (const cell of this.cells) cell.setInteractionState(on);
  }

  /**
   * Builds new cells each time and answers with them; cells from an earlier call have been
   * released and must not be used any more. A cell gets its squad before it is rendered, because
   * it draws from it.
   */
  setSquads(squads: readonly QVSquadEntity[]): readonly QVSquadTableCellView[] {
    this.clear();
    this.cells = squads.map((squad) => {
      const cell = new QVSquadTableCellView();
      cell.init();
      cell.setSquad(squad);
      cell.render();
      cell.addTarget(this, this._eCellTapped, EventType.TAP);
      this.addSubview(cell);
      return cell;
    });
    this.layoutSubviews();
    return this.cells;
  }

  appendEmptyListMessage(text: string): void {
    this.clear();
    this.noResults = new QVListNoResultsView();
    this.noResults.init();
    this.noResults.setHeading(text);
    this.addSubview(this.noResults);
    this.layoutSubviews();
  }

  selectCellBySquad(squad: QVSquadEntity): void {
    // Compares the objects and not their ids: a squad loaded anew is another object and matches no
    // cell until setSquads has received it. Cells that don't match lose their mark, so passing an
    // unlisted squad clears the selection.
    for (const cell of this.cells) cell.setSelected(cell.getSquad() === squad);
  }

  override dealloc(): void {
    this.clear();
    super.dealloc();
  }

  private clear(): void {
    // splice(0) empties the array and yields the former cells in one step, so that none stays
    // listed after its release. On an empty list nothing happens, and clear can be called
    // repeatedly.
    for (const cell of this.cells.splice(0)) cell.dealloc();
    this.noResults?.dealloc();
    this.noResults = undefined;
  }

  private _eCellTapped(cell: QVSquadTableCellView, _event: string, { squad }: { readonly squad: QVSquadEntity }): void {
    // The mark is set before the targets hear of the tap, so they find the list up to date. The
    // index counts from 0: the third cell reports 2.
    this.selectCellBySquad(squad);
    const selection: SquadCellSelection = { squad, cell, index: this.cells.indexOf(cell) };
    this._triggerActions(QVTOTWSquadListView.Event.CELL_SELECTED, selection);
  }
}
