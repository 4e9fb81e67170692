/*
 * Leads the user from a manager's preset to a slot and writes the preset there. The order to start
 * it is initWithTacticsViewModel, which also looks up the preset, then renderBasedOnStep(1), then
 * showing the popup if the answer was true. A slot in use is remembered in the popup view model
 * until the action button starts overwrite, while a free slot goes straight to _onCreateNewSlot.
 * Either save may outlast the popup, so it releases the tactics view model itself.
 */
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { repositories, services } from '../../../registries.ts';
import { TacticsProfileSlot } from '../../../squads/data/tactics/tacticEnums.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { activateIfFirst, applyPreset, changeTactic, nameTactic } from '../tacticChanges.ts';
import { askTacticName } from '../tacticPopups.ts';
import type { QVTacticsPopupViewModel } from './QVTacticsPopupViewModel.ts';
import { QVTacticsPresetPopupView, type PresetSlotChoice } from './QVTacticsPresetPopupView.ts';

const { APPLY, BACK, CANCEL, CREATE_NEW_TACTICS_SLOT, DONT_SHOW_AGAIN, SELECT_TACTIC_SLOT } =
  QVTacticsPresetPopupView.Events;
const { DONT_SHOW_APPLY_PRESET_POPUP } = UserSettingsKey;

/** Puts a manager's tactics into one of the squad's tactic slots. */
export class QVTacticsPresetPopupViewController extends BasePopupViewController<QVTacticsPresetPopupView> {
  /**
   * Step 1 shows the preset and step 2 the slots.
   */
  private currentStep = 1;
  /** It belongs to the popup, and to a save that the popup has begun. */
  private tacticsViewModel: QVSquadTacticsViewModel | undefined;
  /**
   * Set when a save takes over the view model, and never reset. From then on dealloc leaves the
   * release to that save, and overwrite refuses to start.
   */
  private isSaving = false;

  constructor(
    private readonly item: QVItemEntity,
    private readonly popupViewModel: QVTacticsPopupViewModel,
  ) {
    super();
  }

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    // A second call is ignored together with its view model, so the first one stays in use.
    if (this.initialized) return;
    this.tacticsViewModel = viewModel;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    // The lookup happens once, here; both steps and both saves read the result from the popup view
    // model.
    this.popupViewModel.setPreset(services.Squad.getManagerPresetById(this.item.id));
  }

  protected override _getViewInstanceFromData(): QVTacticsPresetPopupView {
    return new QVTacticsPresetPopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.getExitBtn().addTarget(this, this.closePopup, EventType.TAP);
    view.addTarget(this, this.closePopup, CANCEL);
    // The action and back buttons share a handler, which tells them apart by the name of the
    // event.
    view.addTarget(this, this.eActionButtonTapped, APPLY);
    view.addTarget(this, this.eActionButtonTapped, BACK);
    view.addTarget(this, this._onCreateNewSlot, CREATE_NEW_TACTICS_SLOT);
    view.addTarget(this, this._onSelectSlot, SELECT_TACTIC_SLOT);
    view.addTarget(this, this._onDontShowAgain, DONT_SHOW_AGAIN);
  }

  /** Answers whether there is anything to show: a manager may have no tactics, or a formation that is gone. */
  renderBasedOnStep(step: number): boolean {
    const { Localization } = services;
    const preset = this.popupViewModel.getPreset();
    const formation = preset?.formation && repositories.Squad.getFormationById(preset.formation.id);
    // Returns before anything changes, so the view and currentStep stay as they were.
    if (!preset || !formation) return false;
    const view = this.getView();
    const isFirst = step === 1;
    this.currentStep = step;
    view.setStepText(step);
    view.toggleBackBtn(!isFirst);
    // On step 1 the button leads onward and works at once. On step 2 it saves, and stays off until
    // _onSelectSlot turns it on.
    view.setApplyButtonInteractionState(isFirst);
    if (isFirst) {
      view.setDescription(Localization.localize('popup.applyPreset.description1', [], { gender: this.item.gender }));
      view.setActionButtonText(Localization.localize('popup.applyPreset.apply'));
      // This takes the name field and not the display name, because the info view does the
      // conversion itself.
      view.renderPresetInfo(preset, formation.name);
    } else {
      view.setDescription(Localization.localize('popup.applyPreset.description2'));
      view.setActionButtonText(Localization.localize('popup.applyPreset.saveChanges'));
      view.renderTacticSlots(this.tacticsViewModel?.getMentalities() ?? []);
    }
    return true;
  }

  override dealloc(): void {
    // With no save begun, the view model goes with the popup.
    if (!this.isSaving) this.tacticsViewModel?.dealloc();
    super.dealloc();
  }

  private eActionButtonTapped(_view: object, event: string): void {
    // BACK on step 2 draws step 1 again. The action button goes from step 1 to step 2, and on step
    // 2 it starts the overwrite, which nothing here waits for.
    if (event === BACK) this.renderBasedOnStep(this.currentStep - 1);
    else if (this.currentStep === 1) this.renderBasedOnStep(this.currentStep + 1);
    else void this.overwrite();
  }

  private _onSelectSlot(_view: object, _event: string, { slotId }: PresetSlotChoice): void {
    this.getView().setApplyButtonInteractionState(true);
    // The id is kept here for overwrite to read, and the tactics view model is told of the same
    // choice.
    this.popupViewModel.setSelectedSlot(slotId);
    this.tacticsViewModel?.setSelectedMentalityById(slotId);
  }

  private async overwrite(): Promise<void> {
    const slot = this.popupViewModel.getSelectedSlot();
    const preset = this.popupViewModel.getPreset();
    const viewModel = this.tacticsViewModel;
    const tactic = viewModel?.getSlotById(slot);
    // There is nothing to write without a chosen slot, a tactic behind it and a preset; isSaving
    // stops a second run.
    if (slot === TacticsProfileSlot.SLOT_INVALID || this.isSaving || !viewModel || !tactic || !preset) return;
    // Has to come before closePopup: if closing deallocates the popup, dealloc would otherwise
    // release the view model that changeTactic is about to use.
    this.isSaving = true;
    this.closePopup();
    const texts = { done: 'notification.applyPreset.applied', refused: 'notification.applyPreset.notApplied' };
    await changeTactic(viewModel, tactic, () => applyPreset(tactic, preset), texts);
    // Because of isSaving, dealloc does not do this, so it falls to the end of the save.
    viewModel.dealloc();
  }

  private async _onCreateNewSlot(_view: object, _event: string, { slotId }: PresetSlotChoice): Promise<void> {
    const preset = this.popupViewModel.getPreset();
    const viewModel = this.tacticsViewModel;
    if (!viewModel || !preset) return;
    // Set before the wait for a name, since the popup may go while the question is open.
    this.isSaving = true;
    const name = await askTacticName({ title: services.Localization.localize('popup.applyPreset.renameTitle') });
    const tactic = viewModel.getSlotById(slotId);
    // Without a name the slot is left alone, but the view model is still released below.
    if (name !== undefined && tactic) {
      const texts = {
        done: 'notification.applyPreset.createAndApplied',
        refused: 'notification.applyPreset.createFailed',
      };
      // Filling the slot and activating it are handed over as one callback, with the preset
      // applied first.
      await nameTactic(viewModel, tactic, name, texts, () => {
        applyPreset(tactic, preset);
        activateIfFirst(viewModel, tactic);
      });
    }
    viewModel.dealloc();
  }

  private _onDontShowAgain(): void {
    const { UserSettings } = services;
    // A setting that was never stored counts as not switched off, so a tap then writes true. With
    // 'true' stored, it writes false.
    const isOff = UserSettings.getUserItem(DONT_SHOW_APPLY_PRESET_POPUP) === 'true';
    UserSettings.setUserItem(DONT_SHOW_APPLY_PRESET_POPUP, !isOff);
  }
}
