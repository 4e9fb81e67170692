/*
 * Connects the rows of the edit popup with the work on one slot of the squad. Each event leads
 * through the actions table to a method that looks the tactic up afresh by its index and stops if
 * there is none. Renaming, duplicating and importing gather what they need in another popup and
 * then leave the change and its messages to the shared helpers nameTactic and changeTactic.
 * Deleting does its own asking, calling and reporting, and exporting only opens a popup with the
 * code.
 */
import { resultOf } from '../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { askInPopup } from '../../../ui/popups/askInPopup.ts';
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import type { SharedTactic } from '../../../squads/data/tactics/shareCode.ts';
import type { Action } from '../../../ui/base/KXTargetActionView.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { QVTacticsExportCodePopupViewController } from '../codes/QVTacticsExportCodePopupViewController.ts';
import { QVTacticsImportCodePopupViewController } from '../codes/QVTacticsImportCodePopupViewController.ts';
import { changeTactic, nameTactic } from '../tacticChanges.ts';
import { askTacticName, replacePopup } from '../tacticPopups.ts';
import { QVTacticsEditSlotPopupView } from './QVTacticsEditSlotPopupView.ts';

const { DELETE, DUPLICATE, EXPORT, IMPORT, RENAME } = QVTacticsEditSlotPopupView.Events;
const { NEGATIVE, POSITIVE } = UINotificationType;

/** Offers what can be done with one of a squad's tactics. Each choice goes on in a popup of its own. */
export class QVTacticsEditSlotPopupViewController extends BasePopupViewController<QVTacticsEditSlotPopupView> {
  /**
   * Maps each event of the view to its handler. The methods are stored unbound, which works
   * because viewDidAppear hands them to addTarget together with this controller. A new row in the
   * view needs an entry here, or its tap does nothing.
   */
  private readonly actions: Readonly<Record<string, Action<this>>> = {
    [RENAME]: this._onRenameSlot,
    [DUPLICATE]: this._onDuplicateSlot,
    [EXPORT]: this._onExportCode,
    [IMPORT]: this._onImportCode,
    [DELETE]: this._onDeleteSlot,
  };

  constructor(
    private readonly selectedSlotIndex: number,
    private readonly tacticsViewModel: QVSquadTacticsViewModel,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVTacticsEditSlotPopupView {
    return new QVTacticsEditSlotPopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    const tactic = this.getTactic();
    // The title is left blank when there is no tactic at the index.
    view.setTitle(tactic?.name ?? '');
    view.displayExport(Boolean(tactic?.getCode())); // some choices of roles can't be put into a code
    view.getExitBtn().addTarget(this, this.closePopup, EventType.TAP);
    for (const [event, action] of Object.entries(this.actions)) view.addTarget(this, action, event);
  }

  /**
   * Looked up on each call and not kept, so an action works with what the slot holds when it
   * starts. It is undefined when the view model has nothing at that index.
   */
  private getTactic(): QVSquadTacticsEntity | undefined {
    return this.tacticsViewModel.getSlotByIndex(this.selectedSlotIndex);
  }

  private async _onRenameSlot(): Promise<void> {
    const { Localization } = services;
    const tactic = this.getTactic();
    if (!tactic) return;
    const name = await askTacticName({
      defaultName: tactic.name,
      title: Localization.localize('popup.tactics.renameSlot'),
      buttonLabel: Localization.localize('tactics.button.renameTactic'),
    });
    // Without a name the tactic stays as it was. The check is against undefined, so an empty
    // string would go on to nameTactic.
    if (name === undefined) return;
    const texts = { done: 'notification.tactics.renameSlot', refused: 'notification.tactics.renameSlotFailed' };
    await nameTactic(this.tacticsViewModel, tactic, name, texts);
  }

  private async _onDuplicateSlot(): Promise<void> {
    const { Localization } = services;
    const { tacticsViewModel } = this;
    const source = this.getTactic();
    if (!source) return;
    // Checked before the popup opens, so that nobody types a name for a copy that has no place to
    // go.
    if (!tacticsViewModel.hasEmptySlots()) {
      tell(NEGATIVE, 'popup.tactics.error.noEmptySlots');
      return;
    }
    const name = await askTacticName({
      defaultName: source.name,
      title: Localization.localize('popup.tactics.renameSlot'),
      buttonLabel: Localization.localize('tactics.button.duplicateTactic'),
    });
    // The target is picked after the wait, not before, because the slots may have changed while
    // the user was typing. That is also why it is checked again here, although hasEmptySlots said
    // yes above.
    const target = tacticsViewModel.getFirstEmptySlot();
    if (name === undefined || !target) return;
    const texts = { done: 'notification.tactics.copySlot', refused: 'notification.tactics.copyFailed' };
    // The copying is handed over as a function, so nameTactic decides when it runs. With slots 0
    // and 1 in use, duplicating slot 1 copies it to slot 2 under the new name.
    await nameTactic(tacticsViewModel, target, name, texts, () =>
      tacticsViewModel.copyTacticsSlot(source.id, target.id),
    );
  }

  /** A squad can't do without tactics. The slot is emptied once the back end has emptied it. */
  private async _onDeleteSlot(): Promise<void> {
    const { Localization } = services;
    const tactic = this.getTactic();
    if (!tactic) return;
    // Only customized slots count. With two of them either can go, also the active one; with one
    // left the user gets a message and no question.
    if (this.tacticsViewModel.getCustomizedSlots().length <= 1) {
      tell(NEGATIVE, 'notification.tactics.error.deleteLastSlot');
      return;
    }
    // The promise is kept and not awaited yet, because the line after it still has to close a
    // popup. Awaiting it right here would put off that closing until the user had answered.
    const answer = askInPopup({
      title: Localization.localize('tactics.popup.deleteTactic.title'),
      body: Localization.localize('tactics.popup.deleteTactic.body', [tactic.name]),
      isLoss: true,
      confirm: Localization.localize('tactics.button.deleteTactic'),
      cancel: Localization.localize('common.dialog.cancel'),
    });
    gPopupClickShield.closeActivePopup();
    if (!(await answer).isConfirmed) return;
    const { success, data } = await resultOf(this.tacticsViewModel.deleteTacticSlot(tactic.id));
    // Success takes both a good result and a new active profile in the answer. The comparison with
    // undefined matters, since a plain truth test would take a profile number of 0 for a failure.
    if (success && data?.newActiveProfile !== undefined) tell(POSITIVE, 'notification.tactics.deleteSlot');
    else tell(NEGATIVE, 'notification.tactics.deleteSlotFailed');
  }

  private _onExportCode(): void {
    const tactic = this.getTactic();
    // The code is asked for again here. For a tactic without one, viewDidAppear has hidden the row
    // that leads here.
    if (tactic) replacePopup(new QVTacticsExportCodePopupViewController({ tacticCode: tactic.getCode() }), '24em');
  }

  private _onImportCode(): void {
    const tactic = this.getTactic();
    if (!tactic) return;
    const popup = new QVTacticsImportCodePopupViewController();
    // The tactic is fixed when the popup opens, so the import goes to the slot that was chosen
    // then. The popup is its own observer here, and it deallocates onConfirm along with itself.
    popup.onConfirm.observe(popup, (_, shared) => void this.import(tactic, shared));
    replacePopup(popup, '24em');
  }

  private async import(tactic: QVSquadTacticsEntity, shared: SharedTactic): Promise<void> {
    const texts = { done: 'notification.tactics.importSuccess', refused: 'notification.tactics.importFailed' };
    // Wrapped in a function so that changeTactic can run the change as part of its own steps and
    // report with the texts given. The roles go in after the formation, because their indexes
    // refer to its positions.
    const takeOver = (): void => {
      tactic.setBuildUpRoroDezov(shared.buildup);
      tactic.setDefensiveStyle(shared.defensive);
      tactic.setDefensiveLineHeight(shared.lineHeight);
      tactic.setFormation(shared.formation);
      for (const [index, role] of shared.instructions.entries()) tactic.setInstructionsBySlotIndex(index, role);
    };
    await changeTactic(this.tacticsViewModel, tactic, takeOver, texts);
  }
}
