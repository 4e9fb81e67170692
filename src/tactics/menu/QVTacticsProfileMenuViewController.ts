/*
 * Fills the menu with the values of the selected tactic and leads from there to its parts. Each
 * part can open in two ways: with a menuDelegate the surrounding screen shows it beside the menu,
 * and without one it is pushed onto the navigation stack. Menu and parts share one view model, so
 * a change made in a part comes back as an update and the values are drawn again. Making a tactic
 * active is the one change the menu writes itself, and it is saved at once.
 */
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState } from '../../squads/data/tactics/tacticEnums.ts';
import { QVTacticsFormationSelectViewController } from '../formation/QVTacticsFormationSelectViewController.ts';
import type { TacticsUpdate } from '../QVSquadTacticsViewModel.ts';
import { QVTacticsRoleSlotSelectViewController } from '../roles/QVTacticsRoleSlotSelectViewController.ts';
import { QVTacticsManageSettingsViewController } from '../slots/manage/QVTacticsManageSettingsViewController.ts';
import { openPresets, openSlotChooser } from '../slots/openTacticPopups.ts';
import { QVTacticsDefensiveStyleSelectViewController } from '../styles/QVTacticsDefensiveStyleSelectViewController.ts';
import { QVTacticsOffensiveStyleSelectViewController } from '../styles/QVTacticsOffensiveStyleSelectViewController.ts';
import { TacticsEditorViewController, type TacticsViewController } from '../TacticsViewController.ts';
import { QVTacticsProfileMenuView } from './QVTacticsProfileMenuView.ts';

/** Shows the parts of a tactic beside the menu. */
export interface TacticsMenuDelegate {
  showInstructionsSelection(): void;
  showFormationSelection(): void;
  showOffensiveStyleMenu(): void;
  showDefensiveStyleMenu(): void;
  showSettingsMenu(): void;
}

const { APPLY_PRESET, CHANGE_SLOT, SAVE_TACTICS, SELECT_DEFENSIVE_STYLES, SELECT_FORMATION } =
  QVTacticsProfileMenuView.Event;
const { SELECT_OFFENSIVE_STYLES, SELECT_ROLEVARIATIONS, SET_ACTIVE } = QVTacticsProfileMenuView.Event;

/** Where the user begins to work on a squad's tactics. */
export class QVTacticsProfileMenuViewController extends TacticsEditorViewController<QVTacticsProfileMenuView> {
  /**
   * Class fields are filled after the base constructor has run, so that constructor cannot count
   * on this table.
   */
  protected override readonly _actions = {
    [SAVE_TACTICS]: this.onSaveMentality,
    [SELECT_ROLEVARIATIONS]: this.loadInstructionsSelection,
    [SELECT_FORMATION]: this.loadFormationSelection,
    [SELECT_OFFENSIVE_STYLES]: this.loadOffensiveStyleMenu,
    [SELECT_DEFENSIVE_STYLES]: this.loadDefensiveStyleSelection,
    [SET_ACTIVE]: this.onSetActive,
    [CHANGE_SLOT]: this.loadSlotSelectPopup,
    [APPLY_PRESET]: this.loadPresetSelection,
  };
  /**
   * Decides two things: how the parts are opened, and who ends the view model in dealloc. It
   * therefore has to be set before the menu is used, and stay the same.
   */
  private menuDelegate: TacticsMenuDelegate | undefined;

  setMentalityMenuDelegate(delegate: TacticsMenuDelegate): void {
    this.menuDelegate = delegate;
  }

  override getNavigationTitle(): string {
    return this._getTitle();
  }

  /** Whoever comes back finds the active tactic again. */
  override render(): void {
    const active = this.tacticsViewModel?.getActiveMentality();
    if (!active) return;
    // The selection moves before anything is drawn, because the parts opened from here ask the
    // view model for the selected tactic and not this menu.
    this.tacticsViewModel?.setSelectedMentalityById(active.id);
    this.setDisplayedMentality(active);
  }

  /**
   * For a change to another tactic, after which the split screen goes back to the roles; the mark
   * in the menu moves there with it. A mere change of values goes to showValues and leaves the
   * mark in place.
   */
  setDisplayedMentality(profile: QVSquadTacticsEntity): void {
    this.showValues(profile);
    this.getView().setRolesButtonAsSelected();
  }

  loadInstructionsSelection(): void {
    if (this.menuDelegate) this.menuDelegate.showInstructionsSelection();
    else this.open(new QVTacticsRoleSlotSelectViewController());
  }

  loadFormationSelection(): void {
    if (this.menuDelegate) this.menuDelegate.showFormationSelection();
    else this.open(new QVTacticsFormationSelectViewController());
  }

  loadOffensiveStyleMenu(): void {
    if (this.menuDelegate) this.menuDelegate.showOffensiveStyleMenu();
    else this.open(new QVTacticsOffensiveStyleSelectViewController());
  }

  loadDefensiveStyleSelection(): void {
    if (this.menuDelegate) this.menuDelegate.showDefensiveStyleMenu();
    else this.open(new QVTacticsDefensiveStyleSelectViewController());
  }

  loadManageSettingsMenu(): void {
    if (this.menuDelegate) this.menuDelegate.showSettingsMenu();
    else this.open(new QVTacticsManageSettingsViewController());
  }

  loadSlotSelectPopup(): void {
    // The way to the settings goes along as a callback, so the choice between delegate and
    // navigation stack is still made in this class.
    if (this.tacticsViewModel) openSlotChooser(this.tacticsViewModel, () => this.loadManageSettingsMenu());
  }

  loadPresetSelection(): void {
    if (this.tacticsViewModel) openPresets(this.tacticsViewModel);
  }

  /**
   * The update names a tactic when another one has been selected. Without one, the selected tactic
   * itself may have changed, so its values are refreshed and the open part stays marked.
   */
  override onTacticsViewModelUpdated(_: object, { selectedMentality }: TacticsUpdate): void {
    const selected = this.tacticsViewModel?.getSelectedMentality();
    if (selectedMentality) this.setDisplayedMentality(selectedMentality);
    else if (selected) this.showValues(selected);
  }

  /** On tablets the view model belongs to the screen around the menu. */
  override dealloc(): void {
    // Read before super.dealloc, so the microtask has the view model even if the base class lets
    // go of it. With a delegate this is undefined and the microtask does nothing.
    const viewModel = this.menuDelegate ? undefined : this.tacticsViewModel;
    super.dealloc();
    queueMicrotask(() => viewModel?.dealloc()); // the screen above goes after the menu, and may still have something to change
  }

  protected override _getViewInstanceFromData(): QVTacticsProfileMenuView {
    return new QVTacticsProfileMenuView();
  }

  protected override _getTitle(): string {
    return this.tacticsViewModel?.getSquad()?.getName() ?? '';
  }

  private showValues(profile: QVSquadTacticsEntity): void {
    const view = this.getView();
    const isActive = profile.getState() === TacticState.ACTIVE;
    view.setActive(isActive);
    // The button is on just when the indicator says inactive, since an active tactic has nothing
    // to gain from it.
    view.setSetActiveButtonInteractionState(!isActive);
    view.setMentalityName(profile.name);
    view.setOffensiveStyleStyleById(profile.getBuildUpRoroDezov());
    view.setDefensiveStyleById(profile.getDefensiveStyle());
    view.setFormationName(profile.getFormation()?.displayName ?? '');
    view.setShareCode(profile.getCode());
    // Called with every redraw, so the save button keeps up with edits made in the parts.
    this._updateSaveButton();
  }

  private open(screen: TacticsViewController): void {
    if (!this.tacticsViewModel) return;
    // The part gets the same view model and not one of its own; that is how its changes find their
    // way back to this menu. It has to be there before the push brings the part onto the screen.
    screen.initWithTacticsViewModel(this.tacticsViewModel);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private onSetActive(): void {
    // The action does not wait for the save; the rest of the work runs on after the tap has been
    // handled.
    void this.makeSelectedActive();
  }

  private async makeSelectedActive(): Promise<void> {
    const selected = this.tacticsViewModel?.getSelectedMentality();
    if (!selected) return;
    // The old tactic is put down first, while getActiveMentality still finds it. After
    // setSlotAsActive the same call could return the new one, and that would be switched off
    // again.
    this.tacticsViewModel?.getActiveMentality()?.setState(TacticState.INACTIVE);
    this.tacticsViewModel?.setSlotAsActive(selected.id);
    // The message waits for the save and appears only if that reports success.
    if (await this._save()) tell(UINotificationType.POSITIVE, 'notification.activeslot.changed');
  }
}
