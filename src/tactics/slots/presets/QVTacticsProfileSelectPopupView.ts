/*
 * Lists presets under a header, one button row for each, and reports the position of the tapped
 * row. Rows send a plain TAP, which the view sends on as its own TAP with the index added, so a
 * controller needs one target for the whole list. The controller has to keep its presets in the
 * order in which it passed them, because the index is the one link back to them.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { PopupHeaderView } from '../PopupHeaderView.ts';
import { QVTacticsApplyPresetRowView } from './QVTacticsApplyPresetRowView.ts';
import './QVTacticsProfileSelectPopupView.css';

/** Which of the presets the user has chosen. */
export interface PresetChoice {
  /**
   * Counts from 0 in the array given to renderTacticsApplyPresetRows. With a manager's preset in
   * front, 0 is that one and 1 the first of the others.
   */
  readonly index: number;
}

/** A list of ready-made tactics. */
export class QVTacticsProfileSelectPopupView extends KXTargetActionView {
  private _header!: PopupHeaderView;
  private __rows!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._header = this._own(new PopupHeaderView());
    return el(
      'section.qv-tactics-profile-select-popup-view',
      this._header,
      (this.__rows = el('div.qv-tactics-profile-select-popup-view--rows')),
    );
  }

  override init(): void {
    super.init();
    // The header is created in _generate but has to be initialised separately.
    this._header.init();
  }

  setTitle(text: string): void {
    this._header.setTitle(text);
  }

  getExitBtn(): QVImageButtonControl {
    return this._header.exitButton;
  }

  /** The manager, if any, is the one whose tactics come first. */
  renderTacticsApplyPresetRows(
    presets: readonly QVTacticsProfileVO[],
    formationNames: readonly string[],
    manager: QVItemEntity | undefined,
  ): void {
    // Rows are added after those already in the list, so this is meant to run once for each view.
    for (const [index, preset] of presets.entries()) {
      // Names and presets are matched by position. A missing name gives an empty text, and the row
      // is still drawn.
      const row = this.createRow(preset, formationNames[index] ?? '');
      // With a manager and four presets, row 0 gets the card and rows 1 to 3 the general picture.
      // Without a manager, row 0 gets the general picture too.
      if (manager && index === 0) row.setManagerItem(manager);
      else row.renderPresetShell();
      // Each row's listener holds its own index, since const gives every pass of the loop a new
      // one.
      row.addTarget(this, () => this._triggerActions(EventType.TAP, { index } satisfies PresetChoice), EventType.TAP);
      this.__rows.append(row.getRootElement());
    }
  }

  private createRow(preset: QVTacticsProfileVO, formationName: string): QVTacticsApplyPresetRowView {
    const { Localization } = services;
    // The row belongs to this view from the start, and is initialised before its texts are set.
    const row = this._own(new QVTacticsApplyPresetRowView());
    const buildUp = Localization.localize(`tactics.style.offensive.${preset.offensiveStyleId}`);
    const defence = Localization.localize(`tactics.style.defensive.${preset.defensiveStyleId}`);
    row.init();
    row.setInteractionState(true);
    row.setTitle(preset.name);
    row.setFormationName(
      Localization.localize('common.pair', [Localization.localize('tactics.label.formation'), formationName]),
    );
    row.setBuildupStyle(
      Localization.localize('common.pair', [Localization.localize('tactics.label.offensive'), buildUp]),
    );
    row.setDefensiveStyle(
      Localization.localize('common.pair', [Localization.localize('tactics.label.defensive'), defence]),
    );
    return row;
  }
}
