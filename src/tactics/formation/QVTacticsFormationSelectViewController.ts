/*
 * Lets the user pick a formation for the selected tactic, and opens the screen on which its
 * players change places. A choice in the dropdown arrives as FORMATION_CHANGE and passes askOnce
 * before it reaches the tactic; a refusal puts the view back to the formation that the tactic
 * still has. The tactic is read from the view model whenever it is needed, so no copy of it is
 * kept here. Showing a formation and choosing one raise the same event, which is why the listener
 * comes off while the view is being set.
 */
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { factories, repositories, services } from '../../registries.ts';
import { askOnce } from '../../ui/popups/askOnce.ts';
import { TacticsEditorViewController } from '../TacticsViewController.ts';
import { QVTacticsFormationSelectView, type FormationChoice } from './QVTacticsFormationSelectView.ts';
import { QVTacticsPositionAdjustmentViewController } from './QVTacticsPositionAdjustmentViewController.ts';

const { FORMATION_CHANGE, SAVE_TACTICS, SELECT_POSITIONING } = QVTacticsFormationSelectView.Event;
const { TACTICS_FORMATION_MESSAGE_DISPLAYED } = UserSettingsKey;

/** Changes the formation of the selected tactic, which costs it its roles and its order. */
export class QVTacticsFormationSelectViewController extends TacticsEditorViewController<QVTacticsFormationSelectView> {
  /**
   * The methods go in unbound, so whoever calls them has to supply this controller as their this.
   */
  protected override readonly _actions = {
    [SAVE_TACTICS]: this.onSaveMentality,
    [FORMATION_CHANGE]: this.onChangeFormation,
    [SELECT_POSITIONING]: this.onSelectPositioning,
  };

  override render(): void {
    if (!this.tacticsViewModel?.getSelectedMentality()) return;
    this._updateSaveButton();
    // The options go in first, because showFormation then picks the current one by its id.
    this.getView().setFormationOptions(factories.DataProvider.getFormationDP());
    this.showFormation();
    this.getView().setDescription(services.Localization.localize('tactics.formation.description'));
  }

  /** The user's consent holds no longer than the visit, unless it is for good. */
  override viewWillDisappear(): void {
    super.viewWillDisappear();
    services.UserSettings.removeSessionItem(TACTICS_FORMATION_MESSAGE_DISPLAYED);
  }

  onChangeFormation(_view: object, _event: string, data: unknown): void {
    void this.changeFormation(data as FormationChoice);
  }

  onSelectPositioning(): void {
    if (!this.tacticsViewModel) return;
    const screen = new QVTacticsPositionAdjustmentViewController();
    screen.initWithTacticsViewModel(this.tacticsViewModel);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  protected override _getViewInstanceFromData(): QVTacticsFormationSelectView {
    return new QVTacticsFormationSelectView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.label.formation');
  }

  /**
   * The profile is taken before the wait, so the answer applies to the tactic for which the choice
   * was made, even if another one is selected by then. An id that gives no formation ends here,
   * before any question.
   */
  private async changeFormation({ value }: FormationChoice): Promise<void> {
    const profile = this.tacticsViewModel?.getSelectedMentality();
    const formation = repositories.Squad.getFormation(value);
    if (!profile || !formation) return;
    const title = services.Localization.localize('tactics.formation.popup.title');
    const body = services.Localization.localize('tactics.formation.popup.body');
    // Nothing has been written to the tactic up to here, so a refusal has only the view to put
    // back.
    if (await askOnce(TACTICS_FORMATION_MESSAGE_DISPLAYED, { title, body })) profile.setFormation(formation);
    else this.showFormation();
  }

  /** The dropdown tells of this change too, which is none of the user's. */
  private showFormation(): void {
    const view = this.getView();
    const id = this.tacticsViewModel?.getSelectedMentality()?.getFormation()?.id;
    // Compared with undefined and not by truth, so an id of 0 would still be shown.
    if (id === undefined) return;
    // With the listener still on, setCurrentFormation would lead back into changeFormation and ask
    // the user about a change nobody made.
    view.removeTarget(this, this.onChangeFormation, FORMATION_CHANGE);
    view.setCurrentFormation(id);
    view.setFormationImage(id);
    // An answer can come after the user has left, and a view that is no longer displayed must not
    // get its listener back.
    if (this.isViewDisplayed()) view.addTarget(this, this.onChangeFormation, FORMATION_CHANGE);
  }
}
