import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { tell } from '../../../itemdetails/actions/messages.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { repositories, services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVActionConfirmationPopupViewController } from '../../../ui/popups/QVActionConfirmationPopupViewController.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { applyPreset } from '../tacticChanges.ts';
import { replacePopup } from '../tacticPopups.ts';
import { QVTacticsProfileSelectPopupView, type PresetChoice } from './QVTacticsProfileSelectPopupView.ts';

const { TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED } = UserSettingsKey;

/** The question can be switched off until the app restarts, or for good. */
function isConfirmationWaived(): boolean {
  const { UserSettings } = services;
  const isOn = (value: string | null): boolean => value?.toLowerCase() === 'true';
  return (
    isOn(UserSettings.getSessionItem(TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED)) ||
    isOn(UserSettings.getItem(TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED, 'false'))
  );
}

function waiveConfirmation(forGood: boolean): void {
  const { UserSettings } = services;
  if (forGood) UserSettings.setItem(TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED, 'true');
  else UserSettings.setSessionItem(TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED, 'true');
}

/** Offers ready-made tactics to replace the ones that the user is working on. They are saved with the next save. */
export class QVTacticsProfileSelectPopupViewController extends BasePopupViewController<QVTacticsProfileSelectPopupView> {
  private profiles: readonly QVTacticsProfileVO[] = [];
  private tacticsViewModel: QVSquadTacticsViewModel | undefined;

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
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
    const managerPreset = manager && viewModel.requestManagerProfile(manager.id);
    this.profiles = [...(managerPreset ? [managerPreset] : []), ...viewModel.getDefaultProfiles()];
    const formations = this.profiles.map(({ formation }) =>
      formation ? repositories.Squad.getFormationById(formation.id) : undefined,
    );
    const view = this.getView();
    view.setTitle(Localization.localize('tactics.applyPreset.popup.title'));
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

  private onPresetSelect(_view: object, _event: string, { index }: PresetChoice): void {
    const tactic = this.tacticsViewModel?.getSelectedMentality();
    const preset = this.profiles[index];
    if (!tactic || !preset) return;
    if (isConfirmationWaived()) {
      this.applyPresetToMentality(tactic, preset);
      gPopupClickShield.closeActivePopup();
    } else {
      this.askFirst(tactic, preset);
    }
  }

  private askFirst(tactic: QVSquadTacticsEntity, preset: QVTacticsProfileVO): void {
    const { Localization } = services;
    const question = new QVActionConfirmationPopupViewController();
    question.init();
    question.setTitleText(Localization.localize('tactics.applyPreset.popup.title'));
    question.setBodyText(Localization.localize('tactics.applyPreset.popup.body'));
    question.toggleConfirmAlwaysDisplay(true);
    question.onExit.observe(question, (_, answer) => {
      if (answer !== UIDialogOptions.OK) return;
      waiveConfirmation(!question.getShowConfirmationPopup());
      this.applyPresetToMentality(tactic, preset);
    });
    replacePopup(question, '380px');
  }

  private applyPresetToMentality(tactic: QVSquadTacticsEntity, preset: QVTacticsProfileVO): void {
    if (applyPreset(tactic, preset)) tell(UINotificationType.POSITIVE, 'tactics.applyPreset.popup.applied');
  }
}
