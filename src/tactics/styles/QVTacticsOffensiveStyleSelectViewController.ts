/*
 * Fills a list of build-up styles from the selected tactic and writes the user's choice back to
 * it. Rendering reads the stored style and marks its card; a STYLE_CHANGE event from the view goes
 * the other way and sets the style on the same tactic. SAVE_TACTICS goes to a handler inherited
 * from the base class.
 */
import type { SquadTacticOffensiveStyle } from '../../items/squads/tacticStyles.ts';
import { factories, services } from '../../registries.ts';
import { TacticsEditorViewController } from '../TacticsViewController.ts';
import { QVTacticsOffensiveStyleSelectView } from './QVTacticsOffensiveStyleSelectView.ts';
import type { StyleChange } from './StyleSelectView.ts';

const { SAVE_TACTICS, STYLE_CHANGE } = QVTacticsOffensiveStyleSelectView.Event;

/** Changes how the team of the selected tactic builds up its play. */
export class QVTacticsOffensiveStyleSelectViewController extends TacticsEditorViewController<QVTacticsOffensiveStyleSelectView> {
  protected override readonly _actions = {
    [SAVE_TACTICS]: this.onSaveMentality,
    [STYLE_CHANGE]: this.onSelectOffensiveStyle,
  };

  override render(): void {
    const profile = this.tacticsViewModel?.getSelectedMentality();
    if (!profile) return;
    this._updateSaveButton();
    this.getView().setOffensiveOptions(factories.DataProvider.getTacticBuildUpStyleDP());
    // Comes after the options, because only cards that already exist can be marked.
    this.getView().setActiveCard(profile.getBuildUpRoroDezov());
  }

  onSelectOffensiveStyle(_view: object, _event: string, data: unknown): void {
    // The id is the position of the tapped card and is stored unchanged, so the order of the
    // options has to match the style values.
    const { id } = data as StyleChange;
    this.tacticsViewModel?.getSelectedMentality()?.setBuildUpRoroDezov(id as SquadTacticOffensiveStyle);
  }

  protected override _getViewInstanceFromData(): QVTacticsOffensiveStyleSelectView {
    return new QVTacticsOffensiveStyleSelectView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.label.offensive');
  }
}
