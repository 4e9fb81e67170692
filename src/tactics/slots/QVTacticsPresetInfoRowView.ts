/*
 * Builds a button that shows one tactic slot in four cells, for the name, the formation and the
 * two styles, along with an overlay that invites to create a tactic. init puts in the fixed labels
 * and blanks, after which the setters replace the values one by one, and a value that is not set
 * stays blank. The owner switches the overlay on or off, and a tap gives the same TAP action in
 * both cases.
 */
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from '../../items/squads/tacticStyles.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVTacticsInfoCellView } from './QVTacticsInfoCellView.ts';
import './QVTacticsPresetInfoRowView.css';

/** A tactic slot to choose, with what it holds. One that holds nothing invites to create a tactic. */
export class QVTacticsPresetInfoRowView extends KXTargetActionView {
  private _name!: QVTacticsInfoCellView;
  private _formation!: QVTacticsInfoCellView;
  private _buildUpStyle!: QVTacticsInfoCellView;
  private _defensiveStyle!: QVTacticsInfoCellView;
  /**
   * Part of the row from the start and merely shown or hidden, so one row can serve both a used
   * and an empty slot.
   */
  private __createOverlay!: HTMLElement;
  private __createOverlayText!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__createOverlay = el(
      'span.qv-tactics-preset-info-row-view--overlay',
      el('span.qv-tactics-preset-info-row-view--overlay-icon'),
      (this.__createOverlayText = el('span')),
    );
    // Touches only the overlay made just above, so it can run before the root element exists.
    this.toggleOverlayDisplay(false);
    return el(
      'button.qv-tactics-preset-info-row-view',
      { type: 'button' },
      el(
        'span.qv-tactics-preset-info-row-view--content',
        (this._name = this._own(new QVTacticsInfoCellView())),
        (this._formation = this._own(new QVTacticsInfoCellView())),
        (this._buildUpStyle = this._own(new QVTacticsInfoCellView())),
        (this._defensiveStyle = this._own(new QVTacticsInfoCellView())),
      ),
      this.__createOverlay,
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // Only the value is blanked, as the label of this cell differs from row to row and comes
    // through setTacticNameLabel.
    this._name.setName(BLANK_STR);
    this._formation.setEmptyCell(Localization.localize('tactics.label.formation'));
    this._buildUpStyle.setEmptyCell(Localization.localize('tactics.label.offensive'));
    this._defensiveStyle.setEmptyCell(Localization.localize('tactics.label.defensive'));
    this.setOverlayText(Localization.localize('tactics.label.manageSettings.createNew'));
    this.setInteractionState(true);
  }

  setTacticNameLabel(text: string): void {
    this._name.setLabel(text);
  }

  setTacticName(name: string): void {
    this._name.setName(name);
  }

  setFormationName(name: string): void {
    // Takes the formation's name as the data has it and turns it into the one to display.
    this._formation.setName(QVLocalizationUtil.formationDbNameToName(name, services.Localization));
  }

  setBuildUpStyle(style: SquadTacticOffensiveStyle): void {
    // The style's value becomes the end of the text key, so a style with the value 2 would look up
    // "tactics.style.offensive.2". A new style needs a text under its own key, and the same goes
    // for the defensive ones.
    this._buildUpStyle.setName(services.Localization.localize(`tactics.style.offensive.${style}`));
  }

  setDefensiveStyle(style: SquadTacticDefensiveStyle): void {
    this._defensiveStyle.setName(services.Localization.localize(`tactics.style.defensive.${style}`));
  }

  toggleOverlayDisplay(on: boolean): void {
    // An inline style outranks the normal rules of the stylesheet, so the overlay's layout when
    // shown is the flex given here.
    this.__createOverlay.style.display = on ? 'flex' : 'none';
  }

  setOverlayText(text: string): void {
    this.__createOverlayText.textContent = text;
  }

  /** Whether it is the tactic that the squad plays. */
  toggleActive(on: boolean): void {
    // The mark sits beside the name, and the other three cells never show theirs.
    this._name.showCheckmark(on);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // Carries no data. The owner knows which row it has registered for and whether the slot is
    // empty.
    this._triggerActions(EventType.TAP);
  }
}
