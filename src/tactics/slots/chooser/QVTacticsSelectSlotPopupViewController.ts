/*
 * Connects the popup's actions to the tactics view model. A used slot is selected at once and the
 * popup closes, while for an unused one the user is asked for a name first, and it is selected
 * only if nameTactic succeeds. The listeners are added when the view has appeared, and the view
 * model has to be handed over through initWithTacticsViewModel before that for a choice to have an
 * effect.
 */
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { nameTactic } from '../tacticChanges.ts';
import { askTacticName } from '../tacticPopups.ts';
import { QVTacticsSelectSlotPopupView, type TacticSlotChoice } from './QVTacticsSelectSlotPopupView.ts';

const { CREATE_NEW_TACTICS_SLOT, MANAGE_TACTICS_SLOTS, SELECT_TACTICS_SLOT } = QVTacticsSelectSlotPopupView.Event;

/** Has the user choose which of a squad's tactics to work on. */
export class QVTacticsSelectSlotPopupViewController extends BasePopupViewController<QVTacticsSelectSlotPopupView> {
  private tacticsViewModel: QVSquadTacticsViewModel | undefined;

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    // Once initialized, a further call is ignored together with its view model.
    if (this.initialized) return;
    // Set before init, so that whatever runs during init can already find it.
    this.tacticsViewModel = viewModel;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVTacticsSelectSlotPopupView {
    return new QVTacticsSelectSlotPopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.addTarget(this, this._onSelectSlot, SELECT_TACTICS_SLOT);
    view.addTarget(this, this._onCreateNewSlot, CREATE_NEW_TACTICS_SLOT);
    // Whoever opened the popup has registered before and hears of it first.
    view.addTarget(this, this.closePopup, MANAGE_TACTICS_SLOTS);
    view.getExitBtn().addTarget(this, this.closePopup, EventType.TAP);
  }

  private _onSelectSlot(_view: object, _event: string, { slotId }: TacticSlotChoice): void {
    // The slot is selected before the popup closes, so whoever reacts to the closing finds the new
    // selection.
    this.tacticsViewModel?.setSelectedMentalityById(slotId);
    this.closePopup();
  }

  private async _onCreateNewSlot(_view: object, _event: string, { slotId }: TacticSlotChoice): Promise<void> {
    // Held in a local, so that all the steps across the awaits work on the same view model.
    const viewModel = this.tacticsViewModel;
    const name = await askTacticName({ title: services.Localization.localize('popup.applyPreset.tacticName') });
    // Looked up after the user has answered, so it is the profile as it stands then.
    const profile = viewModel?.getSlotById(slotId);
    // Without a name, a view model or a profile under that id, nothing is changed and no notice is
    // given.
    if (name === undefined || !viewModel || !profile) return;
    const texts = {
      done: 'notification.applyPreset.createAndApplied',
      refused: 'notification.applyPreset.createFailed',
    };
    // A refused name leaves the selection as it was.
    if (await nameTactic(viewModel, profile, name, texts)) viewModel.setSelectedMentalityById(slotId);
  }
}
