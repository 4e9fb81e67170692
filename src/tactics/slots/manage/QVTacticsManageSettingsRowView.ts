/*
 * Shows one tactic slot either filled, with name, style cells and an options button, or empty,
 * with blanks under an overlay that offers to create a tactic. The owner calls init once and then
 * one of the two render methods, which both clear the old cells before adding new ones. A tap on
 * the options button leaves the row as SLOT_OPTIONS and a tap on the row as EventType.TAP; neither
 * says which slot it was, so the owner has to add that.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVTacticsInfoCellView } from '../QVTacticsInfoCellView.ts';
import './QVTacticsManageSettingsRowView.css';

/** A tactic slot with what it holds and a button for what can be done with it. An empty one can be tapped as a whole. */
export class QVTacticsManageSettingsRowView extends KXTargetActionView {
  /**
   * The row itself raises only SLOT_OPTIONS. CREATE_NEW_SLOT is raised by the list, which derives
   * it from the tap on an empty row.
   */
  static readonly Events = textEnum({ SLOT_OPTIONS: 'SLOT_OPTIONS', CREATE_NEW_SLOT: 'CREATE_NEW_SLOT' });

  /**
   * The cells now on display. The row has to deallocate them itself, in clearCells, before it
   * drops them.
   */
  private cellViews: QVTacticsInfoCellView[] = [];
  private __name!: HTMLElement;
  private __checkmark!: HTMLElement;
  private __cells!: HTMLElement;
  private __createOverlay!: HTMLElement;
  private _optionsBtn!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    this._optionsBtn = this._own(new QVImageButtonControl());
    this._optionsBtn.addClass('ellipsis-btn');
    return el(
      'div.qv-tactics-manage-settings-row-view',
      el(
        'div.qv-tactics-manage-settings-row-view--title',
        (this.__name = el('h3')),
        (this.__checkmark = el('span.qv-tactics-manage-settings-row-view--checkmark', { role: 'img', hidden: true })),
        this._optionsBtn,
      ),
      (this.__cells = el('div.qv-tactics-manage-settings-row-view--cells')),
      (this.__createOverlay = el('button.qv-tactics-manage-settings-row-view--overlay', { type: 'button' })),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.setInteractionState(true);
    this._optionsBtn.init();
    this._optionsBtn.setAccessibleName(Localization.localize('tactics.label.slotOptions'));
    this._optionsBtn.addTarget(this, this.tellOptions, EventType.TAP);
    // The mark has no text, so this label is what a screen reader can tell of it.
    this.__checkmark.ariaLabel = Localization.localize('tactics.state.active');
    this.setOverlayText(Localization.localize('tactics.label.manageSettings.createNew'));
    // Hidden until renderEmptySlot asks for it, so a new row doesn't offer to create anything yet.
    this.toggleOverlayDisplay(false);
  }

  /**
   * Fills the row from the tactic as it is now. Later changes to the tactic show only after
   * another call. The active mark isn't touched here and has to be set with toggleActive.
   */
  renderTacticSlot(tactic: QVSquadTacticsEntity): void {
    const { Localization } = services;
    const formation = tactic.getFormation();
    this.clearCells();
    this.setName(tactic.name);
    // A tactic without a formation gets two cells and not three.
    if (formation) {
      const name = QVLocalizationUtil.formationDbNameToName(formation.name, Localization);
      this.addCell(Localization.localize('tactics.label.formation'), name);
    }
    this.addCell(
      Localization.localize('tactics.label.offensive'),
      Localization.localize(`tactics.style.offensive.${tactic.getBuildUpRoroDezov()}`),
    );
    this.addCell(
      Localization.localize('tactics.label.defensive'),
      Localization.localize(`tactics.style.defensive.${tactic.getDefensiveStyle()}`),
    );
    this.toggleOverlayDisplay(false);
    this.layoutSubviews();
  }

  /**
   * Keeps the three labels but puts blanks beside them, so an empty row has the same cells as a
   * filled one. The class and the switched-off options button last as long as the row does, so a
   * slot that gets filled needs a new row, which the list makes on each render.
   */
  renderEmptySlot(): void {
    const { Localization } = services;
    this.clearCells();
    this.addClass('empty');
    this.setName(BLANK_STR);
    this._optionsBtn.setInteractionState(false);
    this.addCell(Localization.localize('tactics.label.formation'), BLANK_STR);
    this.addCell(Localization.localize('tactics.label.offensive'), BLANK_STR);
    this.addCell(Localization.localize('tactics.label.defensive'), BLANK_STR);
    this.toggleOverlayDisplay(true);
    this.layoutSubviews();
  }

  /** Whether it is the tactic that the squad plays. */
  toggleActive(on: boolean): void {
    // The class is there for the styles, the checkmark for the eye and for assistive technology,
    // so both have to change together.
    this.toggleClass(UIState.ACTIVE, on);
    this.__checkmark.hidden = !on;
  }

  setName(text: string): void {
    this.__name.textContent = text;
  }

  toggleOverlayDisplay(on: boolean): void {
    // An empty value removes the inline style and lets the style sheet decide how the overlay is
    // laid out.
    this.__createOverlay.style.display = on ? '' : 'none';
  }

  setOverlayText(text: string): void {
    this.__createOverlay.textContent = text;
  }

  override dealloc(): void {
    // The cells go first, while the row they belong to is still intact.
    this.clearCells();
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // A filled row raises this too, but the list adds a target for it on empty rows only.
    this._triggerActions(EventType.TAP);
  }

  private addCell(label: string, value: string): void {
    const cell = new QVTacticsInfoCellView();
    cell.init();
    cell.setLabel(label);
    cell.setName(value);
    this.cellViews.push(cell);
    this.addSubview(cell, this.__cells);
  }

  private clearCells(): void {
    // Splicing from 0 empties the list and returns what was in it, so a second call, as when
    // dealloc follows a render, can't deallocate a cell twice.
    for (const cell of this.cellViews.splice(0)) cell.dealloc();
  }

  private tellOptions(): void {
    this._triggerActions(QVTacticsManageSettingsRowView.Events.SLOT_OPTIONS);
  }
}
