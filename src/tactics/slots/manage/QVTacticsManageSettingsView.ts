/*
 * Draws a header and one row for each tactic, in the order given, and tells its targets which row
 * the user chose. Each render throws the old rows away and builds new ones, so a row is either
 * filled or empty for its whole life. createRow listens to the row and sends the event on with the
 * row's index, which the row itself doesn't know.
 */
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState } from '../../../squads/data/tactics/tacticEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVTacticsManageSettingsRowView } from './QVTacticsManageSettingsRowView.ts';
import './QVTacticsManageSettingsView.css';

/** Which of the rows the user has chosen. */
export interface SlotChoice {
  /**
   * Counts from 0 in the list last given to render, so the fourth row has index 3.
   */
  readonly index: number;
}

const { CREATE_NEW_SLOT, SLOT_OPTIONS } = QVTacticsManageSettingsRowView.Events;

/** The tactic slots of a squad. */
export class QVTacticsManageSettingsView extends KXTargetActionView {
  private rowViews: QVTacticsManageSettingsRowView[] = [];
  private __header!: HTMLElement;
  private __rows!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-tactics-manage-settings-view',
      (this.__header = el('h2')),
      (this.__rows = el('div.qv-tactics-manage-settings-view--rows')),
    );
  }

  override init(): void {
    super.init();
    this.setHeaderText(services.Localization.localize('tactics.label.manageSettings.header'));
  }

  /**
   * Has to be called again after any change to a tactic, since the rows don't follow their tactics
   * by themselves. An empty list leaves only the header.
   */
  render(tactics: readonly QVSquadTacticsEntity[]): void {
    this.clearRows();
    this.rowViews = tactics.map((tactic, index) => this.createRow(tactic, { index }));
    this.layoutSubviews();
  }

  toggleHeaderDisplay(on: boolean): void {
    this.__header.hidden = !on;
  }

  setHeaderText(text: string): void {
    this.__header.textContent = text;
  }

  override dealloc(): void {
    this.clearRows();
    super.dealloc();
  }

  private createRow(tactic: QVSquadTacticsEntity, choice: SlotChoice): QVTacticsManageSettingsRowView {
    const row = new QVTacticsManageSettingsRowView();
    row.init();
    // This decides which event a row can lead to. A filled one answers to its options button
    // alone, an empty one to a tap anywhere on it.
    if (tactic.isCustomized()) {
      row.renderTacticSlot(tactic);
      row.toggleActive(tactic.getState() === TacticState.ACTIVE);
      row.addTarget(this, () => this._triggerActions(SLOT_OPTIONS, choice), SLOT_OPTIONS);
    } else {
      row.renderEmptySlot();
      // The row reports a plain tap, which becomes CREATE_NEW_SLOT here.
      row.addTarget(this, () => this._triggerActions(CREATE_NEW_SLOT, choice), EventType.TAP);
    }
    this.addSubview(row, this.__rows);
    return row;
  }

  private clearRows(): void {
    // The list is emptied in the same step, so that dealloc after a render doesn't meet rows that
    // are already gone.
    for (const row of this.rowViews.splice(0)) row.dealloc();
  }
}
