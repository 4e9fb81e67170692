/*
 * Shows the persona in play in a fixed cell and lists the others below, with one row for each
 * valid club. `setSelectedPersona` fills the cell and `setSelectablePersonas` rebuilds the rows. A
 * tap on a row leaves this view as a tap of its own that carries the chosen persona and club, so a
 * listener needs to know nothing of the rows.
 */
import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVSectionedTableHeaderView } from '../../ui/controls/texts/QVSectionedTableHeaderView.ts';
import { QVPersonaTableCellView, type PersonaChoice } from './QVPersonaTableCellView.ts';
import './QVPersonaSelectorView.css';

/** The club in play, and below it the clubs of the user's other personas. A tap on one of these is sent on. */
export class QVPersonaSelectorView extends KXTargetActionView {
  private _selectedHeader!: QVSectionedTableHeaderView;
  private _selectableHeader!: QVSectionedTableHeaderView;
  private _selectedCell!: QVPersonaTableCellView;
  private __list!: HTMLElement;
  private personaRows: QVPersonaTableCellView[] = [];

  protected override _generate(): HTMLElement {
    this._selectedHeader = this._own(new QVSectionedTableHeaderView());
    this._selectableHeader = this._own(new QVSectionedTableHeaderView());
    this._selectedCell = this._own(new QVPersonaTableCellView());
    return el(
      'div.qv-persona-selector.qv-content-container',
      el(
        'div.qv-content',
        this._selectedHeader,
        el('div.k-rows', this._selectedCell),
        this._selectableHeader,
        (this.__list = el('div.k-rows')),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._selectedHeader.init();
    this._selectedHeader.setText(Localization.localize('title.selectedpersona'));
    this._selectedHeader.hideActionButton();
    this._selectableHeader.init();
    this._selectableHeader.setText(Localization.localize('title.personaselector'));
    this._selectableHeader.hideActionButton();
  }

  setSelectedPersona(persona: QVPersonaEntity): void {
    this._selectedCell.setPersona(persona);
    const club = persona.getCurrentClub();
    // A persona may have no current club; the cell is then rendered with the persona alone.
    if (club) this._selectedCell.setClub(club);
    this._selectedCell.render();
  }

  setSelectablePersonas(personas: readonly QVPersonaEntity[]): void {
    // The old rows go first, otherwise a second call would list the clubs twice.
    this.clearPersonaRows();
    // One persona can give several rows or none: with two valid clubs for the first and one for
    // the second there are three rows, and a persona without a valid club does not appear.
    this.personaRows = personas.flatMap((persona) =>
      persona.getValidClubs().map((club) => {
        const row = new QVPersonaTableCellView(persona, club);
        row.render();
        row.setInteractionState(true);
        row.addTarget(this, this.onPersonaSelect, EventType.TAP);
        this.addSubview(row, this.__list);
        return row;
      }),
    );
    this.layoutSubviews();
  }

  clearPersonaRows(): void {
    // The list is emptied as its rows are handed over, so `dealloc` can follow an earlier call
    // without freeing a row twice.
    for (const row of this.personaRows.splice(0)) row.dealloc();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    // Reaches the rows that exist now; rows made later start switched on, whatever was set here.
    for (const row of this.personaRows) row.setInteractionState(on);
  }

  override dealloc(): void {
    // The rows are made outside `_own`, so they are freed here by hand before the view itself
    // goes.
    this.clearPersonaRows();
    super.dealloc();
  }

  private onPersonaSelect(_row: KXTargetActionView, _event: string, choice: PersonaChoice): void {
    // Passes the row's choice on unchanged, with this view as the sender in place of the row.
    this._triggerActions(EventType.TAP, choice);
  }
}
