/*
 * Draws the squad's tactics as rows and turns a press on a row into an options popup for that slot
 * or a newly named tactic in it. The data comes from the inherited view model, whose
 * getMentalities result is drawn when the view appears and again when onDataUpdated fires. The
 * rows report back through two events that carry an index, with which the slot is looked up. What
 * viewDidAppear connects, viewWillDisappear takes off again, so a new target or observer needs a
 * line in both.
 */
import { isPhone } from '../../../core/appMain.ts';
import { services } from '../../../registries.ts';
import { TacticsViewController } from '../../TacticsViewController.ts';
import { activateIfFirst, nameTactic } from '../tacticChanges.ts';
import { askTacticName, showPopup } from '../tacticPopups.ts';
import { QVTacticsEditSlotPopupViewController } from './QVTacticsEditSlotPopupViewController.ts';
import { QVTacticsManageSettingsRowView } from './QVTacticsManageSettingsRowView.ts';
import { QVTacticsManageSettingsView, type SlotChoice } from './QVTacticsManageSettingsView.ts';

const { CREATE_NEW_SLOT, SLOT_OPTIONS } = QVTacticsManageSettingsRowView.Events;

/** Where the user sees the tactics of a squad side by side, and fills and empties their slots. */
export class QVTacticsManageSettingsViewController extends TacticsViewController<QVTacticsManageSettingsView> {
  override getNavigationTitle(): string {
    return this._getTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.addTarget(this, this.onSlotOptions, SLOT_OPTIONS);
    view.addTarget(this, this.onCreateSlot, CREATE_NEW_SLOT);
    view.toggleHeaderDisplay(!isPhone()); // there the navigation bar has the title
    // Neither handler below draws anything itself, so a changed slot reaches the rows through this
    // observer.
    this.tacticsViewModel?.onDataUpdated.observe(this, this.render);
    this.render();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    view.removeTarget(this, this.onSlotOptions, SLOT_OPTIONS);
    view.removeTarget(this, this.onCreateSlot, CREATE_NEW_SLOT);
    this.tacticsViewModel?.onDataUpdated.unobserve(this);
  }

  protected override _getViewInstanceFromData(): QVTacticsManageSettingsView {
    return new QVTacticsManageSettingsView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.title.manageSettings');
  }

  private render(): void {
    // Without a view model the list is drawn empty.
    this.getView().render(this.tacticsViewModel?.getMentalities() ?? []);
  }

  private onSlotOptions(_view: object, _event: string, { index }: SlotChoice): void {
    if (this.tacticsViewModel)
      showPopup(new QVTacticsEditSlotPopupViewController(index, this.tacticsViewModel), '20em');
  }

  private async onCreateSlot(_view: object, _event: string, { index }: SlotChoice): Promise<void> {
    const title = services.Localization.localize('popup.tactics.nameNewSlot');
    const name = await askTacticName({ title }, showPopup);
    const viewModel = this.tacticsViewModel; // gone when the user has left the screen in the meantime
    const tactic = viewModel?.getSlotByIndex(index);
    // An undefined name means that none was given. Then, as with a missing view model or an index
    // that has no tactic, the slot stays as it is.
    if (name === undefined || !viewModel || !tactic) return;
    const texts = { done: 'notification.tactics.createSlot', refused: 'notification.applyPreset.createFailed' };
    await nameTactic(viewModel, tactic, name, texts, () => activateIfFirst(viewModel, tactic));
  }
}
