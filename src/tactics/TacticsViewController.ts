import { isPhone } from '../core/appMain.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { localize } from '../core/texts/localize.ts';
import { tellUnsaved } from '../squads/saveSquad.ts';
import { announce } from '../ui/base/announce.ts';
import type { Action, KXTargetActionView } from '../ui/base/KXTargetActionView.ts';
import type { KXView } from '../ui/base/KXView.ts';
import { KXViewController } from '../ui/base/KXViewController.ts';
import type { QVSquadTacticsViewModel, TacticsUpdate } from './QVSquadTacticsViewModel.ts';

/** The base of the screens and popups on which a squad's tactics are changed. They all work on one view model. */
export abstract class TacticsViewController<View extends KXView = KXView> extends KXViewController<View> {
  protected tacticsViewModel: QVSquadTacticsViewModel | undefined;

  initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    if (this.initialized) return;
    this.tacticsViewModel = viewModel;
    this.init();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const title = this._getTitle();
    if (title !== this.getNavigationTitle()) announce(title); // the bar's title takes the focus, and says only the squad
  }

  /** A phone's bar keeps the squad's name, and the screen has a heading of its own. */
  override getNavigationTitle(): string {
    const squad = isPhone() ? this.tacticsViewModel?.getSquad() : undefined;
    return squad?.getName() ?? this._getTitle();
  }

  override dealloc(): void {
    this.tacticsViewModel?.onDataUpdated.unobserve(this);
    this.tacticsViewModel = undefined;
    super.dealloc();
  }

  protected abstract _getTitle(): string;
}

/** A view from which tactics can be saved. */
interface SavingView extends KXTargetActionView {
  setSaveButtonInteractionState(on: boolean): void;
}

/** The base of the screens that can save. While they are on screen they hear of each change and of their view. */
export abstract class TacticsEditorViewController<View extends SavingView> extends TacticsViewController<View> {
  /** What to do at each of the view's events. */
  protected abstract readonly _actions: Readonly<Record<string, Action<this>>>;

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true);
    this.render();
    this.tacticsViewModel?.onDataUpdated.observe(this, this.onTacticsViewModelUpdated);
    for (const [event, action] of Object.entries(this._actions)) this.getView().addTarget(this, action, event);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.tacticsViewModel?.onDataUpdated.unobserve(this);
    for (const [event, action] of Object.entries(this._actions)) this.getView().removeTarget(this, action, event);
  }

  /** Shows the selected tactic. */
  abstract render(): void;

  onTacticsViewModelUpdated(_: object, { selectedMentality, tactics }: TacticsUpdate): void {
    if (selectedMentality) this.render();
    else if (tactics) this._updateSaveButton();
  }

  async onSaveMentality(): Promise<void> {
    if (await this._save()) announce(localize('tactics.announcement.saved')); // others see that there is nothing left to save
  }

  /** Answers whether the tactics could be saved. Where they couldn't, the user has been told. */
  protected async _save(): Promise<boolean> {
    const squad = this.tacticsViewModel?.getSquad();
    if (!this.tacticsViewModel || !squad) return false;
    const { success, status } = await resultOf(this.tacticsViewModel.saveModifiedMentalities());
    if (!success) tellUnsaved(squad, status);
    if (!success && !squad.hasUnsavedChanges()) this.tacticsViewModel?.renewSelection(); // what was refused is undone
    this._updateSaveButton();
    return success;
  }

  protected _updateSaveButton(): void {
    this.getView().setSaveButtonInteractionState(this.tacticsViewModel?.hasUnsavedTactics() ?? false);
  }
}
