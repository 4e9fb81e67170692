/*
 * Shows how many squads there are, and below that a section for the regular ones and a section for
 * the concept ones. The owner passes both lists and the limit to render, and each section then
 * shows cells or its own message. A tap on a cell comes in as the section's CELL_SELECTED and
 * leaves as SQUAD_SELECTED with the section added. The two sections share one selection, so
 * marking a row always addresses both.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSectionedSquadTableView, type SquadCellSelection } from './QVSectionedSquadTableView.ts';
import './QVSquadListView.css';

/** Which squad the user has tapped, and where. */
export interface SquadSelection extends SquadCellSelection {
  /**
   * The index counts within this section, so it takes both to find the row.
   */
  readonly section: QVSectionedSquadTableView;
}

/** The user's squads: those to play with, and those that are only planned. */
export class QVSquadListView extends KXTargetActionView {
  static readonly Event = textEnum({
    CREATE_SQUAD: 'QVSquadListView.Event.CREATE_SQUAD',
    SQUAD_SELECTED: 'QVSquadListView.Event.SQUAD_SELECTED',
  });

  private __total!: HTMLElement;
  private _regularSquads!: QVSectionedSquadTableView;
  private _conceptSquads!: QVSectionedSquadTableView;

  protected override _generate(): HTMLElement {
    this._regularSquads = this._own(new QVSectionedSquadTableView());
    this._conceptSquads = this._own(new QVSectionedSquadTableView());
    return el(
      'div.qv-squad-list-view',
      (this.__total = el('p.qv-squad-list-view--total')),
      this._regularSquads,
      this._conceptSquads,
    );
  }

  override init(): void {
    super.init();
    for (const section of [this._regularSquads, this._conceptSquads]) {
      section.init();
      section.addTarget(this, this._eCellSelected, QVSectionedSquadTableView.Event.CELL_SELECTED);
    }
    // Only this section gets a callback, which makes its header the one source of CREATE_SQUAD.
    this._regularSquads.setHeaderButtonCallback(() => this._triggerActions(QVSquadListView.Event.CREATE_SQUAD));
  }

  render(regularSquads: readonly QVSquadEntity[], conceptSquads: readonly QVSquadEntity[], most: number): void {
    const { Localization } = services;
    // Both kinds count towards the same limit. With two regular squads, one concept squad and a
    // limit of 3, the total is 3; as 3 < 3 is false, the button for a new squad is disabled.
    const total = regularSquads.length + conceptSquads.length;
    this.__total.textContent = Localization.localize('lineupList.squadSelector.total', [total, most], { count: most });
    const regular = this._regularSquads;
    regular.setHeaderTitle(Localization.localize('squads.button.regularsquads', [regularSquads.length]));
    regular.setHeaderButtonLabel(Localization.localize('infopanel.button.createnewsquad'));
    regular.toggleHeaderButton(true);
    regular.toggleHeaderButtonEnabled(total < most);
    this.fill(
      regular,
      regularSquads,
      Localization.localize('squads.setEmptyMessage.regularHeader'),
      Localization.localize('squads.setEmptyMessage.regularMessage'),
    );
    this._conceptSquads.setHeaderTitle(Localization.localize('squads.button.conceptsquads', [conceptSquads.length]));
    this.fill(
      this._conceptSquads,
      conceptSquads,
      Localization.localize('squads.setEmptyMessage.conceptHeader'),
      Localization.localize('squads.setEmptyMessage.conceptMessage'),
    );
  }

  /** For a list that couldn't be loaded. */
  showUnavailable(): void {
    const { Localization } = services;
    // The controller calls this only while it has never had a list, so the concept section is
    // still bare and one message is enough.
    this._regularSquads.setHeaderTitle(Localization.localize('infopanel.label.squads'));
    this._regularSquads.displayEmptyMessage(
      Localization.localize('squads.unavailable'),
      Localization.localize('error.checkconnection'),
    );
  }

  selectListRow(squadId: number): void {
    // The section that doesn't have the id clears its former mark, so no second row stays
    // selected.
    this._regularSquads.selectCellBySquadId(squadId);
    this._conceptSquads.selectCellBySquadId(squadId);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._regularSquads.setInteractionState(on);
    this._conceptSquads.setInteractionState(on);
  }

  private fill(
    section: QVSectionedSquadTableView,
    squads: readonly QVSquadEntity[],
    emptyHeading: string,
    emptyDescription: string,
  ): void {
    // setSquads takes away an earlier message itself, but given no squads it would leave the
    // section blank.
    if (squads.length > 0) section.setSquads(squads);
    else section.displayEmptyMessage(emptyHeading, emptyDescription);
  }

  private _eCellSelected(section: QVSectionedSquadTableView, _event: string, selection: SquadCellSelection): void {
    const selected: SquadSelection = { section, ...selection };
    this._triggerActions(QVSquadListView.Event.SQUAD_SELECTED, selected);
  }
}
