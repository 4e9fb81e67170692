/*
 * Collects the presets on offer, has the view list them and applies the chosen one to the selected
 * tactic once the user has agreed. Call initWithTacticsViewModel first and setupPopup next, since
 * the latter does nothing without a view model. The profiles array links the two halves: its order
 * is the order of the rows, and the index of a tapped row finds the preset in it again. The view
 * model comes from the caller, and nothing here releases it.
 */
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { tell } from '../../../ui/popups/messages.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { repositories, services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { askOnce } from '../../../ui/popups/askOnce.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { applyPreset } from '../tacticChanges.ts';
import { QVTacticsProfileSelectPopupView, type PresetChoice } from './QVTacticsProfileSelectPopupView.ts';

const { TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED } = UserSettingsKey;

/** Offers ready-made tactics to replace the ones that the user is working on. They are saved with the next save. */
export class QVTacticsProfileSelectPopupViewController extends BasePopupViewController<QVTacticsProfileSelectPopupView> {
  /**
   * Must stay in the order of the rows on display, as onPresetSelect looks up the tapped index
   * here.
   */
  private profiles: readonly QVTacticsProfileVO[] = [];
  private tacticsViewModel: QVSquadTacticsViewModel | undefined;

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    // A second call changes nothing, so the first view model stays in use.
    if (this.initialized) return;
    this.tacticsViewModel = viewModel;
    this.init();
  }

  /** Fills the popup. The tactics of the squad's manager come first. */
  setupPopup(): void {
    const viewModel = this.tacticsViewModel;
    if (!viewModel) return;
    const { Localization } = services;
    const manager = viewModel.getSquad()?.getManager().item;
    // Stays undefined when the squad has no manager item or no profile is found for it.
    const managerPreset = manager && viewModel.requestManagerProfile(manager.id);
    // With a manager's preset and three default ones, the manager's has index 0 and the defaults 1
    // to 3. Without it, the defaults start at 0.
    this.profiles = [...(managerPreset ? [managerPreset] : []), ...viewModel.getDefaultProfiles()];
    // Gives one entry per preset, even where the formation is missing, so that the names below
    // keep the same positions as the presets.
    const formations = this.profiles.map(({ formation }) =>
      formation ? repositories.Squad.getFormationById(formation.id) : undefined,
    );
    const view = this.getView();
    view.setTitle(Localization.localize('tactics.applyPreset.popup.title'));
    // The manager is passed on only along with a preset of their own; otherwise the card would end
    // up on the first default preset.
    view.renderTacticsApplyPresetRows(
      this.profiles,
      formations.map((formation) => formation?.displayName ?? BLANK_STR),
      managerPreset && manager,
    );
  }

  protected override _getViewInstanceFromData(): QVTacticsProfileSelectPopupView {
    return new QVTacticsProfileSelectPopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().getExitBtn().addTarget(this, this.closePopup, EventType.TAP);
    this.getView().addTarget(this, this.onPresetSelect, EventType.TAP);
  }

  /** The popup goes whatever the user answers. */
  private async onPresetSelect(_view: object, _event: string, { index }: PresetChoice): Promise<void> {
    const { tacticsViewModel } = this;
    const preset = this.profiles[index];
    if (!tacticsViewModel || !preset) return;
    const title = services.Localization.localize('tactics.applyPreset.popup.title');
    const body = services.Localization.localize('tactics.applyPreset.popup.body');
    // The promise is kept and not awaited yet, so that the popup can close while the question is
    // still open.
    const isConfirmed = askOnce(TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED, { title, body });
    gPopupClickShield.closeActivePopup();
    // The selected tactic is read after the answer, so it is the one selected at that moment. A
    // refusal gives undefined and ends the method below.
    const tactic = (await isConfirmed) ? tacticsViewModel.getSelectedMentality() : undefined;
    if (!tactic) return;
    // Comes before applyPreset, while the tactic still has its old values.
    tacticsViewModel.keepUntilSaved(tactic);
    // When applyPreset reports false, the selection is not renewed and no success message appears.
    if (!applyPreset(tactic, preset)) return;
    tacticsViewModel.renewSelection();
    tell(UINotificationType.POSITIVE, 'tactics.applyPreset.popup.applied');
  }
}
