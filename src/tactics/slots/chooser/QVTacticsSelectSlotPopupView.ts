/*
 * Shows one row per tactic profile and turns a tap on it into an action with the slot's id:
 * SELECT_TACTICS_SLOT for a customized profile, CREATE_NEW_TACTICS_SLOT for another.
 * renderTacticSlots drops the old rows and builds new ones, and a row's place in the list serves
 * for its label and its selection. The settings button gives a third action without data, while
 * the exit button is handed out for the controller to listen to.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState, type TacticsProfileSlot } from '../../../squads/data/tactics/tacticEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { PopupHeaderView } from '../PopupHeaderView.ts';
import { QVTacticsPresetInfoRowView } from '../QVTacticsPresetInfoRowView.ts';
import './QVTacticsSelectSlotPopupView.css';

/**
 * Goes with the actions for selecting and creating. It names the slot by the profile's id, not by
 * the place of its row.
 */
export interface TacticSlotChoice {
  readonly slotId: TacticsProfileSlot;
}

/** The tactic slots of a squad to choose from. */
export class QVTacticsSelectSlotPopupView extends KXTargetActionView {
  static readonly Event = textEnum({
    SELECT_TACTICS_SLOT: 'SELECT_TACTICS_SLOT',
    CREATE_NEW_TACTICS_SLOT: 'CREATE_NEW_TACTICS_SLOT',
    MANAGE_TACTICS_SLOTS: 'MANAGE_TACTICS_SLOTS',
  });

  /**
   * In the order of the profiles rendered last, so the place in the array is the index that
   * setSelectedTacticSlotRow takes.
   */
  private tacticSlotRows: QVTacticsPresetInfoRowView[] = [];
  private _header!: PopupHeaderView;
  private _settingsBtn!: QVStandardButtonControl;
  private __rows!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._header = this._own(new PopupHeaderView());
    this._settingsBtn = this._own(new QVStandardButtonControl());
    return el(
      'section.qv-tactics-select-slot-popup-view',
      this._header,
      (this.__rows = el('div.qv-tactics-select-slot-popup-view--rows')),
      this._settingsBtn,
    );
  }

  override init(): void {
    super.init();
    const { MANAGE_TACTICS_SLOTS } = QVTacticsSelectSlotPopupView.Event;
    this._header.init();
    this._settingsBtn.init();
    this._settingsBtn.setText(services.Localization.localize('label.button.moreSettings'));
    // Passes the button's tap on as an event of this view, so a listener needs to know only the
    // view.
    this._settingsBtn.addTarget(this, () => this._triggerActions(MANAGE_TACTICS_SLOTS), EventType.TAP);
  }

  setTitle(text: string): void {
    this._header.setTitle(text);
  }

  renderTacticSlots(profiles: readonly QVSquadTacticsEntity[]): void {
    // The old rows have to go before the array is replaced, or nothing would be left to dealloc
    // them by.
    this.clearRows();
    this.tacticSlotRows = profiles.map((profile, index) => this.createRow(profile, index));
    this.layoutSubviews();
  }

  setSelectedTacticSlotRow(index: number): void {
    // Visits every row, so selecting one deselects the others. An index outside the list, such as
    // -1, selects none.
    for (const [position, row] of this.tacticSlotRows.entries()) row.setSelected(position === index);
  }

  getExitBtn(): QVImageButtonControl {
    return this._header.exitButton;
  }

  getSettingsBtn(): QVStandardButtonControl {
    return this._settingsBtn;
  }

  override dealloc(): void {
    this.clearRows();
    super.dealloc();
  }

  private createRow(profile: QVSquadTacticsEntity, index: number): QVTacticsPresetInfoRowView {
    const { CREATE_NEW_TACTICS_SLOT, SELECT_TACTICS_SLOT } = QVTacticsSelectSlotPopupView.Event;
    // Read once and used for the look as well as for the action on a tap. A profile that becomes
    // customized later needs a new renderTacticSlots to change its row.
    const isUsed = profile.isCustomized();
    const formation = profile.getFormation();
    const row = new QVTacticsPresetInfoRowView();
    row.init();
    // Counts from one for the user: index 0 is labelled with the number 1.
    row.setTacticNameLabel(services.Localization.localize('popup.applyPreset.tacticLabel', [index + 1]));
    row.toggleClass('empty', !isUsed);
    row.toggleOverlayDisplay(!isUsed);
    // An unused slot keeps the blanks that init put in, and its overlay is shown.
    if (isUsed) {
      row.toggleActive(profile.getState() === TacticState.ACTIVE);
      row.setTacticName(profile.name);
      // Without a formation the cell stays blank.
      if (formation) row.setFormationName(formation.name);
      row.setBuildUpStyle(profile.getBuildUpRoroDezov());
      row.setDefensiveStyle(profile.getDefensiveStyle());
    }
    const choose = (): void => {
      // Marked before the action goes out, as a listener may close the popup in response.
      this.setSelectedTacticSlotRow(index);
      const choice: TacticSlotChoice = { slotId: profile.id };
      this._triggerActions(isUsed ? SELECT_TACTICS_SLOT : CREATE_NEW_TACTICS_SLOT, choice);
    };
    row.addTarget(this, choose, EventType.TAP);
    this.addSubview(row, this.__rows);
    return row;
  }

  private clearRows(): void {
    // splice(0) empties the array and returns its rows in one step, so a second call finds none
    // and no row is dealloced twice.
    for (const row of this.tacticSlotRows.splice(0)) row.dealloc();
  }
}
