/*
 * Fills the panel for a squad and carries out what the view's events ask for. Buttons go through
 * `_eActionSelected`, which finds the method in `actions` and runs it in `work`; a new formation
 * takes its own way through `_eFormationChanged` and `choices`. Actions that rely on the back
 * end's record save the squad first, then send the request and tell the outcome. `_squad` can
 * change or become undefined during a wait, so methods keep the squad that they began with and
 * compare it afterwards. When the panel disappears it stops listening and saves without waiting.
 */
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { confirm, tell } from '../../ui/popups/messages.ts';
import { controllers, factories, repositories, services, utils } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVSquadBuilderViewController } from '../builder/QVSquadBuilderViewController.ts';
import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { createSquadScreen } from '../overview/createSquadScreen.ts';
import { saveQuietly, tellUnsaved } from '../saveSquad.ts';
import type { SquadActions } from '../squadScreens.ts';
import { askSquadName } from './askSquadName.ts';
import { QVSquadActionsView, type FormationChange } from './QVSquadActionsView.ts';
import { QVSquadActionsViewModel } from './QVSquadActionsViewModel.ts';
import { tellNameRefusal, tellSquadRefusal } from './tellRefusal.ts';

/**
 * What is left after taking out `FORMATION_CHANGE` are the buttons' events. The loops that add and
 * remove listeners both run over them.
 */
const { FORMATION_CHANGE, ...ButtonEvent } = QVSquadActionsView.Event;
const { NEGATIVE, NEUTRAL } = UINotificationType;

/** The panel of a squad: its formation, and what can be done with the squad as a whole. */
export class QVSquadActionsViewController extends KXViewController<QVSquadActionsView> implements SquadActions {
  /** The squad has been changed from here. */
  readonly onDataChange = new KXObservable();
  /**
   * The order of this list gives the indices of the dropdown and the carousel, so an index from
   * the view can be looked up here directly.
   */
  private readonly _formations = factories.DataProvider.getFormationDP();
  private readonly _vm = new QVSquadActionsViewModel();
  /**
   * Looked up by the event's value. The squad is passed in and not read from `_squad`, so an
   * action stays with the one that was shown when it was tapped.
   */
  private readonly actions: Readonly<Record<string, (squad: QVSquadEntity) => Promise<void>>> = {
    [ButtonEvent.MAKE_SQUAD_ACTIVE]: (squad) => this.makeActive(squad),
    [ButtonEvent.OPEN_SQUAD]: (squad) => this.open(squad),
    [ButtonEvent.SELECT_TACTICS]: (squad) => this.openTactics(squad),
    [ButtonEvent.SELECT_SQUAD_BUILDER]: (squad) => this.openSquadBuilder(squad),
    [ButtonEvent.RENAME_SQUAD]: (squad) => this.rename(squad),
    [ButtonEvent.DUPLICATE_SQUAD]: (squad) => this.copy(squad),
    [ButtonEvent.CLEAR_SQUAD]: (squad) => this.clear(squad),
    [ButtonEvent.DELETE_SQUAD]: (squad) => this.delete(squad),
  };
  private _inSquadContext = false;
  /**
   * Undefined once the squad has been forgotten. The panel then shows no buttons.
   */
  private _squad: QVSquadEntity | undefined;
  /** The formations that the user has chosen for squads whose players are on their way. */
  private readonly choices = new Map<QVSquadEntity, QVSquadFormationDTO>();
  /** An action runs to its end before the next one begins, however often the buttons are tapped. */
  private readonly work = new OneAtATime();

  initWithSquad(squad: QVSquadEntity): void {
    // Works once only; a later change of squad goes through `setSquad`.
    if (this.initialized) return;
    this._squad = squad;
    this.init();
  }

  /**
   * Has to come before the panel appears, because the carousel is set up with it and the buttons
   * depend on it.
   */
  setSquadContext(isInSquad: boolean): void {
    this._inSquadContext = isInSquad;
  }

  setSquad(squad: QVSquadEntity): void {
    if (squad !== this._squad) {
      // Works on `_squad`, so it must run before the new squad takes that place, or the former
      // one's changes would not be saved.
      this.leaveSquad();
      this._squad = squad;
    }
    // Without a displayed view there is nothing to draw; `viewDidAppear` does it later.
    if (this.isViewDisplayed()) this.showSquad();
  }

  protected override _getViewInstanceFromData(): QVSquadActionsView {
    return new QVSquadActionsView();
  }

  protected override _getTelemetryId(): string {
    return 'Squad Details';
  }

  override getNavigationTitle(): string {
    // An empty name falls back to the general title too, not just a missing squad.
    return this._squad?.getName() || services.Localization.localize('squads.detail.title');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.setFormations(this._formations);
    // The carousel takes its first picture from the dropdown, so the index has to be set before
    // `setupCarousel`.
    view.getFormationDropdown().setIndex(this.getFormationIndex());
    view.setupCarousel(this._inSquadContext && !isPhone());
    view.handleFormationCarousel();
    this.showSquad();
    // Listening starts after the first showing, so that the panel's own settings aren't taken for
    // the user's choice.
    view.addTarget(this, this._eFormationChanged, FORMATION_CHANGE);
    for (const event of Object.values(ButtonEvent)) view.addTarget(this, this._eActionSelected, event);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    // The listeners go before the carousel is torn down, so nothing that happens then counts as a
    // choice.
    view.removeTarget(this, this._eFormationChanged, FORMATION_CHANGE);
    for (const event of Object.values(ButtonEvent)) view.removeTarget(this, this._eActionSelected, event);
    view.destroyCarousel();
    // A formation whose squad is still loading isn't part of this save. `_eFormationChanged` sends
    // it once the players are there.
    this.leaveSquad();
  }

  /** A list beside the panel loads anew, and gives it its squad. */
  override loadAnew(): void {
    if (this._inSquadContext || isPhone()) void this.refresh();
  }

  /** The app may not come back. */
  override onPause(): void {
    this.saveUnseen();
  }

  override dealloc(): void {
    this._squad?.onDataUpdated.unobserve(this);
    // A formation change that is still waiting then finds that its squad is no longer the current
    // one, and saves without touching the view.
    this._squad = undefined;
    this.onDataChange.dealloc();
    this._vm.dealloc();
    super.dealloc();
  }

  private leaveSquad(): void {
    // Stops observing first, so that changes which the save makes to the squad no longer redraw
    // this panel.
    this._squad?.onDataUpdated.unobserve(this);
    this.saveUnseen();
  }

  private saveUnseen(): void {
    if (this._squad) void saveQuietly(this._squad);
  }

  private showSquad(): void {
    this._squad?.onDataUpdated.observe(this, this._eSquadUpdated);
    this.showButtons();
    // Not awaited: the buttons and the formation show at once, and the state of the copy button
    // follows with the list.
    void this.checkRoom();
    this.showFormation();
  }

  /**
   * Draws all buttons from the present state, so it can be called after any change. Without a
   * squad every one of them is hidden. The active squad has no delete button, nor has a squad on
   * its own screen; an empty one keeps its clear button, but disabled.
   */
  private showButtons(): void {
    const squad = this._squad;
    const { _inSquadContext: isInSquad } = this;
    const hasSquad = squad !== undefined;
    const isActive = squad?.getId() === services.Squad.getActiveSquadId();
    const view = this.getView();
    view.displayMakeActiveButton(hasSquad);
    view.toggleMakeActiveState(isActive);
    view.displayOpenButton(hasSquad && !isInSquad);
    view.displayTacticsButton(hasSquad && !squad.isDream());
    view.displaySquadBuilderButton(hasSquad && isInSquad);
    view.displayRenameButton(hasSquad);
    view.displayCopyButton(hasSquad);
    view.displayClearButton(hasSquad && isInSquad);
    view.toggleClearState(hasSquad && !squad.isSquadEmpty());
    view.displayDeleteButton(hasSquad && !isActive && !isInSquad);
  }

  /** A copy needs room for one more squad. Who comes back from a squad that was deleted elsewhere finds its panel gone too. */
  private async checkRoom(): Promise<void> {
    const squad = this._squad;
    const { success, data } = await resultOf(services.Squad.requestSquadList());
    // Without a list nothing is known about room or about the squad, so the panel stays as it was.
    if (!success || !data || !this.isViewDisplayed()) return;
    const most = services.Squad.getMaxSquads();
    // Three squads with room for three are passed as [3, 3]; `count` goes along with the number
    // that the wording depends on.
    const total = services.Localization.localize('lineupList.squadSelector.total', [data.squads.length, most], {
      count: most,
    });
    this.getView().toggleCopyState(data.listFull, total);
    // Only a whole list proves that a squad is gone. In a partial one it may merely be missing.
    const isGone = data.isWhole && squad && !data.squads.some((one) => one.getId() === squad.getId());
    // The user may have moved on to another squad during the request. Where a list stands beside
    // the panel, or the squad has its own screen, leaving isn't up to this panel.
    if (!isGone || squad !== this._squad || this._inSquadContext || !isPhone()) return;
    // Has to come before the pop: `viewWillDisappear` saves the current squad, and would send one
    // that no longer exists.
    this.forget(squad);
    this.getNavigationController()?.popViewController(true);
  }

  /**
   * A pending choice goes before the squad's own formation. Otherwise a redraw during loading
   * would throw the dropdown back to the old one. The result is -1 without a squad or for a
   * formation that isn't in the list.
   */
  private getFormationIndex(): number {
    const squad = this._squad;
    const formation = squad && (this.choices.get(squad) ?? squad.getFormation());
    return this._formations.findIndex(({ value }) => value === formation?.name);
  }

  private showFormation(): void {
    this.getView().setCurrentFormation(this.getFormationIndex());
  }

  private _eSquadUpdated(): void {
    if (!this._squad || !this.isViewDisplayed()) return;
    this.showButtons();
    this.showFormation();
    // Tells those outside, such as a list that shows the squad. On the squad's own screen the
    // panel keeps this to itself.
    if (!this._inSquadContext) this.onDataChange.notify();
  }

  /** A squad without its players doesn't tell what has become of it. */
  private async refresh(): Promise<void> {
    await this.checkRoom();
    // `checkRoom` may have forgotten the squad and left the screen in the meantime.
    if (!this._squad || !this.isViewDisplayed()) return;
    this.showButtons();
    this.showFormation();
    this.showTitle();
  }

  /** A list beside the panel has a title of its own. */
  private showTitle(): void {
    const stack = this.getNavigationController();
    stack?.setNavigationTitle(stack.getNavigationTitle());
  }

  /** The latest choice counts, also when the user has gone on before the players are there. */
  private async _eFormationChanged(_view: object, _event: string, { index }: FormationChange): Promise<void> {
    const squad = this._squad;
    const formation = repositories.Squad.getFormation(String(this._formations[index]?.value));
    // The formation that is already shown is no new choice. This also ends an event that merely
    // repeats what the panel has set.
    if (!squad || !formation || index === this.getFormationIndex()) return;
    // With index 3 and then 0 chosen during one loading, the first call stores 3 and waits. The
    // second finds that entry, replaces it with 0 and returns. The first then sets 0, so there is
    // one request and one change.
    const isOnItsWay = this.choices.has(squad);
    this.choices.set(squad, formation);
    if (isOnItsWay) return;
    const loaded = await this.load(squad);
    loaded?.setFormation(this.choices.get(squad) ?? formation);
    // Stays until the formation is set, so a redraw caused by `setFormation` still finds the same
    // index.
    this.choices.delete(squad);
    // When the user left, the save ran before the formation was set. The squad has to be saved
    // again here, or the choice would stay unsent.
    if (squad !== this._squad || !this.isViewDisplayed()) {
      if (loaded) void saveQuietly(loaded);
      return;
    }
    // The choice is deleted by now, so this brings back the formation that the squad still has.
    if (!loaded) this.showFormation();
    else if (!this._inSquadContext) this.onDataChange.notify();
  }

  private async _eActionSelected(_view: object, event: string): Promise<void> {
    const squad = this._squad;
    if (squad) await this.work.run(() => this.actions[event]?.(squad));
  }

  /** The squad with its players. Where they can't be had, the user has been told. */
  private async load(squad: QVSquadEntity): Promise<QVSquadEntity | undefined> {
    if (squad.isSquadLoaded()) return squad;
    // Buttons and arrows rest while the players are fetched, and are released whether or not that
    // succeeds.
    this.getView().setInteractionState(false);
    const { success, data } = await resultOf(services.Squad.requestSquadById(squad.getId()));
    this.getView().setInteractionState(true);
    // Callers have to go on with the squad returned here, which comes from the answer, and not
    // with their argument.
    if (success && data?.squad) return data.squad;
    tell(NEGATIVE, 'notification.squad.failedToLoad');
    return undefined;
  }

  /**
   * Answers whether the squad could be saved. Where it couldn't, the user has been told. `failure` names what the save was for:
   * the app goes on sending the squad, but not that.
   */
  private async save(squad: QVSquadEntity, failure?: string): Promise<boolean> {
    const { success, status } = await resultOf(this._vm.saveSquad(squad));
    if (success) return true;
    // In the tests a 503 leaves changes waiting, so the caller's message is shown; a 409 leads to
    // the general one about the save.
    if (failure && squad.hasUnsavedChanges()) tell(NEGATIVE, failure);
    else tellUnsaved(squad, status);
    return false;
  }

  private async makeActive(squad: QVSquadEntity): Promise<void> {
    // A squad that can't be saved must not become active, since the back end would then use an
    // older state than the user sees.
    if (!(await this.save(squad, 'notification.squad.setActiveFailed'))) return;
    const { success, status, isExplained } = await resultOf(this._vm.setActiveSquad(squad.getId()));
    if (!success) {
      // `isExplained` means that the user has already been told, so a second message is left out.
      if (!isExplained) getAppMain().getNetworkErrorController().handleStatus(status);
      return;
    }
    this.onDataChange.notify();
    // The squad is active now, so its button is disabled and deleting is no longer offered.
    this.showButtons();
    tell(NEUTRAL, 'notification.squad.setActive');
  }

  private async open(squad: QVSquadEntity): Promise<void> {
    const loaded = await this.load(squad);
    // Without players no screen is pushed; `load` has told why.
    if (loaded) this.getNavigationController()?.pushViewController(createSquadScreen(loaded), true);
  }

  private async openTactics(squad: QVSquadEntity): Promise<void> {
    const loaded = await this.load(squad);
    // Tactics open on the root stack and not on the one that holds this panel.
    const stack = this.getRootNavigationController();
    if (loaded && stack) controllers.openTactics(loaded, stack);
  }

  /**
   * Doesn't load the players, unlike the two methods above: the button shows only on the squad's
   * own screen. It is async merely to fit `actions`.
   */
  private async openSquadBuilder(squad: QVSquadEntity): Promise<void> {
    const builder = new QVSquadBuilderViewController();
    builder.initWithSquad(squad);
    this.getNavigationController()?.pushViewController(builder, true);
  }

  /** With the new name the squad is loaded anew, so the back end has to know the latest changes. */
  private async rename(squad: QVSquadEntity): Promise<void> {
    const { Localization } = services;
    const formerName = squad.getName() || BLANK_STR;
    const name = await askSquadName({
      defaultName: formerName,
      title: Localization.localize('renamesquad.title', [formerName]),
      buttonLabel: Localization.localize('common.dialog.ok'),
    });
    // No name means that the user gave up. The same name ends here too, before anything is saved
    // or sent.
    if (name === undefined || name === formerName) return;
    if (!(await this.save(squad, 'notification.squad.renameFailed'))) return;
    const answer = await resultOf(this._vm.renameSquad(squad.getId(), name));
    if (!answer.success) {
      if (!answer.isExplained) tellNameRefusal(answer);
      return;
    }
    // Takes the name from the answer and not from the entry, so the panel shows what the back end
    // has stored.
    if (answer.data?.squad) squad.setName(answer.data.squad.getName(), []);
    this.showTitle();
    tell(NEUTRAL, 'notification.squad.renamed');
  }

  /** The back end copies what it has, so it has to know the latest changes. */
  private async copy(squad: QVSquadEntity): Promise<void> {
    const { data } = await resultOf(services.Squad.requestSquadList());
    // The list serves to find a name that isn't taken. If it can't be had, the suggestion is made
    // without it, and the back end still decides.
    const defaultName = TextUtils.createSquadNameCopy(squad.getName() || BLANK_STR, data?.squads ?? []);
    const name = await askSquadName({ defaultName });
    // The name is asked for first, so giving up causes no save.
    if (name === undefined || !(await this.save(squad, 'notification.squad.copyFailed'))) return;
    const answer = await resultOf(this._vm.copySquad(squad.getId(), name));
    if (!answer.success) {
      tellSquadRefusal(answer);
      return;
    }
    // The copy may have taken the last place: with room for four, the fourth squad disables the
    // button. The message doesn't wait for that.
    void this.checkRoom();
    tell(NEUTRAL, 'notification.squad.copied');
  }

  private async clear(squad: QVSquadEntity): Promise<void> {
    const isWanted = await confirm(utils.PopupManager.Confirmations.CLEAR_SQUAD);
    // The order matters: no player is removed before the user agrees, and if `removeAllItems`
    // reports no change, there is neither a save nor a message.
    if (!isWanted || !squad.removeAllItems() || !(await this.save(squad))) return;
    this.showButtons(); // without players that the club doesn't have, it can have tactics
    tell(NEUTRAL, 'notification.squad.cleared');
  }

  private async delete(squad: QVSquadEntity): Promise<void> {
    const { PopupManager } = utils;
    // The button is hidden for the active squad, but the squad may have become active since the
    // buttons were drawn.
    if (squad.getId() === services.Squad.getActiveSquadId()) {
      PopupManager.showAlert(PopupManager.Alerts.CANNOT_DELETE_SQUAD);
      return;
    }
    if (!(await confirm(PopupManager.Confirmations.DELETE_SQUAD, undefined, [squad.getName()]))) return;
    const { success, status, isExplained } = await resultOf(this._vm.deleteSquad(squad.getId()));
    if (!success) {
      if (!isExplained) getAppMain().getNetworkErrorController().handleStatus(status);
      return;
    }
    // Comes before the pop for the same reason as in `checkRoom`: the disappearing panel would
    // otherwise save the deleted squad.
    this.forget(squad);
    tell(NEUTRAL, 'notification.squad.deleted');
    if (isPhone()) this.getNavigationController()?.popViewController(true);
  }

  /** There is nothing left of the squad to save. */
  private forget(squad: QVSquadEntity): void {
    squad.onDataUpdated.unobserve(this);
    // The user may have gone on to another squad while the deletion ran; that one has to stay.
    if (squad === this._squad) this._squad = undefined;
    this.showButtons();
  }
}
