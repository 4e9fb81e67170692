/*
 * Draws a popup of two steps in one frame: first the details of the preset, then one row per
 * tactic slot, both in the same content element. The controller picks the step and sets the texts
 * and button states, and the view reports presses back as events of its own. Each of the two
 * render methods starts by clearing what was drawn before. A slot row sends SELECT_TACTIC_SLOT or
 * CREATE_NEW_TACTICS_SLOT, depending on whether its tactic is customised. The exit button has no
 * such event, so the controller listens to the button itself.
 */
import { textEnum } from '../../../core/base/enums.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState, type TacticsProfileSlot } from '../../../squads/data/tactics/tacticEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { QVToggleButtonControl } from '../../../ui/controls/QVToggleButtonControl.ts';
import '../../../ui/popups/QVConfirmationToggleContainerView.css';
import { QVTacticsApplyManagerPresetRowView } from './QVTacticsApplyManagerPresetRowView.ts';
import { QVTacticsPresetInfoView } from './QVTacticsPresetInfoView.ts';
import './QVTacticsPresetPopupView.css';

export interface PresetSlotChoice {
  /**
   * The id of the tactic, not the position of its row; the position serves the label and the
   * highlight.
   */
  readonly slotId: TacticsProfileSlot;
}

/** Shows a manager's tactics, and then the slots that can take them. */
export class QVTacticsPresetPopupView extends KXTargetActionView {
  /**
   * The total in the step text. The controller's steps run from 1 to this number.
   */
  static readonly MAX_STEPS = 2;
  static readonly Events = textEnum({
    APPLY: 'APPLY',
    BACK: 'BACK',
    CANCEL: 'CANCEL',
    CREATE_NEW_TACTICS_SLOT: 'CREATE_NEW_TACTICS_SLOT',
    SELECT_TACTIC_SLOT: 'SELECT_TACTIC_SLOT',
    DONT_SHOW_AGAIN: 'DONT_SHOW_AGAIN',
  });

  /**
   * The rows on display in the order of the tactics, so an array index is also a row's position.
   * It is empty while the preset details are shown.
   */
  private tacticSlotRows: QVTacticsApplyManagerPresetRowView[] = [];
  /**
   * Set while the preset details are shown, and undefined again once the content is cleared.
   */
  private presetInfo: QVTacticsPresetInfoView | undefined;
  private _backBtn!: QVImageButtonControl;
  private _exitBtn!: QVImageButtonControl;
  private _actionBtn!: QVStandardButtonControl;
  private _cancelBtn!: QVFlatButtonControl;
  private _checkmarkBtn!: QVToggleButtonControl;
  private __step!: HTMLElement;
  private __description!: HTMLElement;
  private __content!: HTMLElement;
  private __dontShow!: HTMLElement;
  private __dontShowText!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._backBtn = this._own(new QVImageButtonControl());
    this._backBtn.addClass('back-btn');
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('primary');
    this._cancelBtn = this._own(new QVFlatButtonControl());
    this._checkmarkBtn = this._own(new QVToggleButtonControl());
    this._checkmarkBtn.addClass('checkmark');
    // Assistive technology sees the toggle as a checkbox, which also needs a checked state;
    // showTick supplies it.
    this._checkmarkBtn.getRootElement().role = 'checkbox';
    return el(
      'section.qv-tactics-preset-popup-view',
      el('header.qv-tactics-preset-popup-view--header', this._backBtn, (this.__step = el('h1')), this._exitBtn),
      (this.__description = el('p.qv-tactics-preset-popup-view--description')),
      (this.__content = el('div.qv-tactics-preset-popup-view--content')),
      el('div.qv-tactics-preset-popup-view--button-container', this._actionBtn, this._cancelBtn),
      (this.__dontShow = el(
        'div.qv-tactics-preset-popup-view--dont-show.qv-confirmation-toggle-container-view',
        this._checkmarkBtn,
        (this.__dontShowText = el('span.qv-confirmation-toggle-container-view--checkbox-label', {
          ariaHidden: 'true',
        })),
      )),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { APPLY, BACK, CANCEL, DONT_SHOW_AGAIN } = QVTacticsPresetPopupView.Events;
    // Each button is paired with the event that it sends, so a tap on the back button reaches the
    // controller as BACK and the controller needs no access to the button.
    const buttons = [
      [this._backBtn, BACK],
      [this._actionBtn, APPLY],
      [this._cancelBtn, CANCEL],
      [this._checkmarkBtn, DONT_SHOW_AGAIN],
    ] as const;
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(Localization.localize('button.close'));
    this._backBtn.setAccessibleName(Localization.localize('navigation.back'));
    this._cancelBtn.setText(Localization.localize('common.dialog.cancel'));
    // The toggle has two listeners: its TAP goes out as DONT_SHOW_AGAIN, while its CHANGE
    // refreshes the checked state here.
    this._checkmarkBtn.addTarget(this, this.showTick, EventType.CHANGE);
    this.setDontShowAgainText(Localization.localize('popup.applyPreset.dontShowAgain'));
    // This writes the first checked state, which must not wait for a CHANGE.
    this.showTick();
    // The back button and the checkbox start hidden. The controller shows the first on step 2, and
    // openManagerPreset shows the second for an offer that nobody asked for.
    this.toggleBackBtn(false);
    this.toggleDontShowAgainContainer(false);
  }

  setStepText(step: number): void {
    // Step 1 puts the numbers 1 and 2 into the text, step 2 the numbers 2 and 2.
    const steps = [step, QVTacticsPresetPopupView.MAX_STEPS];
    this.__step.textContent = services.Localization.localize('popup.applyPreset.step', steps);
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setActionButtonText(text: string): void {
    this._actionBtn.setText(text);
  }

  setApplyButtonInteractionState(on: boolean): void {
    this._actionBtn.setInteractionState(on);
  }

  toggleBackBtn(on: boolean): void {
    this._backBtn.setDisplay(on);
  }

  toggleDontShowAgainContainer(on: boolean): void {
    this.__dontShow.style.display = on ? '' : 'none';
  }

  /**
   * The visible text is hidden from assistive technology, so the same words also have to name the
   * checkbox.
   */
  setDontShowAgainText(text: string): void {
    this.__dontShowText.textContent = text;
    this._checkmarkBtn.setAccessibleName(text);
  }

  getExitBtn(): QVImageButtonControl {
    return this._exitBtn;
  }

  getCancelBtn(): QVFlatButtonControl {
    return this._cancelBtn;
  }

  renderPresetInfo(preset: QVTacticsProfileVO, formationName: string): void {
    this.clearContent();
    this.presetInfo = new QVTacticsPresetInfoView();
    this.presetInfo.render(preset, formationName);
    this.addSubview(this.presetInfo, this.__content);
    this.layoutSubviews();
  }

  renderTacticSlots(tactics: readonly QVSquadTacticsEntity[]): void {
    this.clearContent();
    // The array is assigned after the rows have been built. A row looks it up when it is tapped,
    // by which time the full list is in place.
    this.tacticSlotRows = tactics.map((tactic, position) => this.generateTacticSlotRow(tactic, position));
    this.layoutSubviews();
  }

  setSelectedTacticSlotRow(position: number): void {
    // Going through the whole list also clears the earlier choice: with three rows and position 1
    // they get false, true and false. A position outside the list leaves no row selected.
    for (const [index, row] of this.tacticSlotRows.entries()) row.setSelected(index === position);
  }

  override dealloc(): void {
    // Releases the rows or the preset details before the view itself goes.
    this.clearContent();
    super.dealloc();
  }

  private generateTacticSlotRow(tactic: QVSquadTacticsEntity, position: number): QVTacticsApplyManagerPresetRowView {
    const { Localization } = services;
    const { CREATE_NEW_TACTICS_SLOT, SELECT_TACTIC_SLOT } = QVTacticsPresetPopupView.Events;
    // Read once, so that the text on the row and the event it sends agree for as long as the row
    // exists.
    const isUsed = tactic.isCustomized();
    const row = new QVTacticsApplyManagerPresetRowView();
    // Runs on a tap. The highlight moves first, so it is in place when the controller reacts to
    // the event.
    const choose = (): void => {
      const choice: PresetSlotChoice = { slotId: tactic.id };
      this.setSelectedTacticSlotRow(position);
      this._triggerActions(isUsed ? SELECT_TACTIC_SLOT : CREATE_NEW_TACTICS_SLOT, choice);
    };
    row.init();
    // Positions count from 0 and the labels from 1, so the row at position 0 is labelled with 1.
    row.setLabel(Localization.localize('popup.applyPreset.tacticLabel', [position + 1]));
    row.setTacticName(isUsed ? tactic.name : Localization.localize('popup.applyPreset.createNew'));
    row.toggleActive(tactic.getState() === TacticState.ACTIVE);
    row.addTarget(this, choose, EventType.TAP);
    this.addSubview(row, this.__content);
    return row;
  }

  private clearContent(): void {
    // splice(0) empties the array in place and hands back the old rows, so a second call finds
    // nothing left to release.
    for (const row of this.tacticSlotRows.splice(0)) row.dealloc();
    this.presetInfo?.dealloc();
    this.presetInfo = undefined;
  }

  private showTick(): void {
    // ARIA states are text, so the boolean has to become a string.
    this._checkmarkBtn.getRootElement().ariaChecked = String(this._checkmarkBtn.getChecked());
  }
}
