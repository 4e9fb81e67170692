/*
 * Shows the defensive style and line height of the selected tactic and writes the user's changes
 * back to it. Choosing a card sets the line to that style's height, and moving the line picks the
 * style that belongs to the height, so the tactic gets both values either way. The handlers change
 * the tactic alone; saving is left to `onSaveMentality`.
 */
import type { SquadTacticDefensiveStyle } from '../../items/squads/tacticStyles.ts';
import { factories, services } from '../../registries.ts';
import { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticsEditorViewController } from '../TacticsViewController.ts';
import { QVTacticsDefensiveStyleSelectView, type LineHeightChange } from './QVTacticsDefensiveStyleSelectView.ts';
import type { StyleChange } from './StyleSelectView.ts';

const { RANGE_CHANGED, SAVE_TACTICS, STYLE_CHANGE } = QVTacticsDefensiveStyleSelectView.Event;
const { MAX_DEFENSIVE_LINE_HEIGHT, MIN_DEFENSIVE_LINE_HEIGHT } = QVSquadTacticsEntity;

/** Changes how the team of the selected tactic defends. The style and the height of the line follow one another. */
export class QVTacticsDefensiveStyleSelectViewController extends TacticsEditorViewController<QVTacticsDefensiveStyleSelectView> {
  protected override readonly _actions = {
    [SAVE_TACTICS]: this.onSaveMentality,
    [STYLE_CHANGE]: this.onSelectDefensiveStyle,
    [RANGE_CHANGED]: this.onLineHeightChanged,
  };

  /**
   * Without a selected tactic the view stays as it is.
   */
  override render(): void {
    const profile = this.tacticsViewModel?.getSelectedMentality();
    if (!profile) return;
    const view = this.getView();
    this._updateSaveButton();
    view.setDefensiveOptions(factories.DataProvider.getTacticDefensiveStyleDP());
    view.setActiveCard(profile.getDefensiveStyle());
    view.setStyleRange(MIN_DEFENSIVE_LINE_HEIGHT, MAX_DEFENSIVE_LINE_HEIGHT, 1, profile.getDefensiveLineHeight());
  }

  /** Puts the line where it usually is in that style. */
  onSelectDefensiveStyle(_view: object, _event: string, data: unknown): void {
    // The cast checks nothing at run time: `STYLE_CHANGE` has to carry a `StyleChange`.
    const { id } = data as StyleChange;
    const profile = this.tacticsViewModel?.getSelectedMentality();
    const height = QVSquadTacticsEntity.getLineHeightFromDefensiveStyle(id);
    // A style without a known height changes nothing, neither tactic nor view. The comparison with
    // `undefined` would let a height of 0 pass.
    if (!profile || height === undefined) return;
    this.getView().setValueLabel(height);
    // Moving the slider from here tells no event, so `onLineHeightChanged` doesn't run and derive
    // a style from the height again.
    this.getView().setStyleRangeValue(height);
    profile.setDefensiveLineHeight(height);
    profile.setDefensiveStyle(id as SquadTacticDefensiveStyle);
  }

  /**
   * Runs at each step of a drag. The slider already stands at the new height, so the card and the
   * number are all that is left to update.
   */
  onLineHeightChanged(_view: object, _event: string, data: unknown): void {
    const { defLineWidth: height } = data as LineHeightChange;
    const profile = this.tacticsViewModel?.getSelectedMentality();
    if (!profile) return;
    const style = QVSquadTacticsEntity.getDefensiveStyleFromLineHeight(height);
    profile.setDefensiveLineHeight(height);
    profile.setDefensiveStyle(style);
    this.getView().setActiveCard(style);
    this.getView().setValueLabel(height);
  }

  protected override _getViewInstanceFromData(): QVTacticsDefensiveStyleSelectView {
    return new QVTacticsDefensiveStyleSelectView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.label.defensive');
  }
}
