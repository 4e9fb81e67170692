/*
 * Runs a modal in which the user marks players out of an offered list and then confirms them in a
 * second step. `initWithPicks` takes the list and the number to keep, and `viewDidAppear` connects
 * the view's events and starts a club search, after which the cards are drawn. From then on the
 * index that the carousel reports and the array of selected items drive the display: a change to
 * either ends in `updatePlayerPicksDisplay`, a change of step in `renderBasedOnState`. Confirming
 * sends the selection, passes on the outcome and dismisses the modal, while leaving dismisses it
 * without sending a selection.
 */
import { QVItemInfoStateViewModel } from '../../cards/QVItemInfoStateViewModel.ts';
import { getBackButtonEventController, getDefaultDispatcher, getKeyboardEventController } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIItemInfoState, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { repositories, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { Action } from '../../ui/base/KXTargetActionView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { holdTaps } from '../../ui/base/presentation/holdTaps.ts';
import { BackButtonPriority } from '../../ui/layers/BackButtonPriority.ts';
import { isEscape } from '../../ui/popups/BasePopupViewController.ts';
import {
  KeyboardEventPriority,
  KeyboardKey,
  type KeyboardDelegate,
} from '../../ui/popups/KXKeyboardEventController.ts';
import { receiveRewards, tellOfRewards } from '../../items/rewards/receiveRewards.ts';
import { QVPlayerPicksView } from './QVPlayerPicksView.ts';

const PlayerPicksState = numericEnum({ CHOICE: 0, CONFIRM: 1 });
type PlayerPicksState = EnumValue<typeof PlayerPicksState>;

const { CHOICE, CONFIRM } = PlayerPicksState;
const { BACK, CANCEL_SELECTION, CAROUSEL_SCROLLED, CONFIRM_PICK, CONTINUE, EXIT, SELECT_CURRENT_PICK } =
  QVPlayerPicksView.Event;

/** Has the user keep some of the players that a pack or an item offers. Until then they wait at the back end. */
export class QVPlayerPicksViewController extends KXViewController<QVPlayerPicksView> implements KeyboardDelegate {
  /**
   * The order counts: a position in this list is also the position in `ownership` and the index of
   * the card in the carousel.
   */
  private picks: readonly QVItemEntity[] = [];
  private availablePicks = 0;
  /**
   * Holds the same objects as `picks`, in the order of choosing. Membership goes by identity, so
   * an equal copy of an item would not be found.
   */
  private selectedPicks: readonly QVItemEntity[] = [];
  /** For each player whether the club has him or her already. */
  private ownership: readonly boolean[] = [];
  /**
   * Follows the carousel's scroll event, so it can lag behind the card in the middle while the
   * strip still moves.
   */
  private carouselCurrentIndex = 0;
  private isPendingSelection = false;
  private modalState: PlayerPicksState = CHOICE;
  private readonly itemInfoStateViewModel = new QVItemInfoStateViewModel(services.UserSettings);
  /** The side that cards show outside of this choice. */
  private readonly formerInfo = this.itemInfoStateViewModel.getState();
  /**
   * One table serves both `viewDidAppear` and `viewWillDisappear`, so that the pairs removed are
   * the very ones that were added. An event added here needs no second entry elsewhere.
   */
  private readonly actions: readonly (readonly [event: string, action: Action<this>])[] = [
    [CONFIRM_PICK, this.onConfirmed],
    [EXIT, this.onButtonTapped],
    [CONTINUE, this.onButtonTapped],
    [BACK, this.onButtonTapped],
    [SELECT_CURRENT_PICK, this.onButtonTapped],
    [CAROUSEL_SCROLLED, this.onCarouselScrolled as Action<this>],
    [CANCEL_SELECTION, this.onPickCanceled as Action<this>],
  ];

  initWithPicks(picks: readonly QVItemEntity[], count: number): void {
    // A second call is ignored and the first list stays. The values are set before `init`, which
    // already writes the count into the counter text.
    if (this.initialized) return;
    this.availablePicks = count;
    this.picks = picks;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    getKeyboardEventController()?.registerDelegate(this, KeyboardEventPriority.POPUP);
    this.getView().setSelectedCounterText(0, this.availablePicks);
  }

  protected override _getViewInstanceFromData(): QVPlayerPicksView {
    return new QVPlayerPicksView();
  }

  /** The user has to choose from these players before others can be offered. */
  setPendingSelectionContext(): void {
    // The flag is kept besides the text set below, because `renderChoice` writes the description
    // anew whenever the user comes back from the confirmation.
    this.isPendingSelection = true;
    this.getView().setDescription(services.Localization.localize('playerpicks.modal.description.pending'));
  }

  isPendingSelectionContext(): boolean {
    return this.isPendingSelection;
  }

  override viewDidAppear(): void {
    const view = this.getView();
    view.getItemInfoSwitchButton().addTarget(this, this.showNextInfo, EventType.TAP);
    for (const [event, action] of this.actions) view.addTarget(this, action, event);
    // Not awaited: the screen goes on appearing while the club search runs, and the cards follow
    // once it has answered.
    void this.render();
    super.viewDidAppear();
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
  }

  /** While the screen fades out, a tap counts no more. */
  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    const view = this.getView();
    view.getItemInfoSwitchButton().removeTarget(this, this.showNextInfo, EventType.TAP);
    for (const [event, action] of this.actions) view.removeTarget(this, action, event);
  }

  override dealloc(): void {
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
    getKeyboardEventController()?.unregisterDelegate(this, KeyboardEventPriority.POPUP);
    this.picks = [];
    // The view model is put back to the side found at construction, since this screen switches it
    // to the main side and lets the user change it. This has to come before the view model itself
    // is released.
    this.itemInfoStateViewModel.setState(this.formerInfo);
    this.itemInfoStateViewModel.dealloc();
    super.dealloc();
  }

  handleBackButtonEvent(): void {
    this.leave();
  }

  /**
   * Escape leaves from either step. Enter toggles the card last reported as in front, but only
   * during the choice, so it cannot alter the selection while the confirmation shows it.
   */
  handleKeyUpEvent(event: KeyboardEvent): void {
    const pick = this.getCurrentPick();
    if (isEscape(event)) this.leave();
    else if (event.key !== KeyboardKey.ENTER || !pick || this.modalState !== CHOICE) return;
    else if (this.isItemSelected(pick)) this.deselectByItem(pick);
    else this.markSelectedByItem(pick);
  }

  getCurrentPick(): QVItemEntity | undefined {
    return this.picks[this.carouselCurrentIndex];
  }

  isCurrentPickSelected(): boolean {
    const pick = this.getCurrentPick();
    return pick !== undefined && this.isItemSelected(pick);
  }

  isItemSelected(pick: QVItemEntity): boolean {
    return this.selectedPicks.includes(pick);
  }

  /**
   * With 2 players to keep this turns true at the second one chosen, which blocks further choices
   * and opens the way to the confirmation.
   */
  isAtMaxPicks(): boolean {
    return this.selectedPicks.length === this.availablePicks;
  }

  markSelectedByItem(pick: QVItemEntity): void {
    const index = this.picks.indexOf(pick);
    // A full selection ignores a further player instead of replacing an earlier one; the user has
    // to take one back first. Items that are not on offer and those already chosen change nothing
    // either.
    if (index < 0 || this.isAtMaxPicks() || this.isItemSelected(pick)) return;
    this.selectedPicks = [...this.selectedPicks, pick];
    this.getView().setSelectedCarouselItem(index);
    this.updatePlayerPicksDisplay();
  }

  deselectByItem(pick: QVItemEntity): void {
    const index = this.picks.indexOf(pick);
    if (index < 0 || !this.isItemSelected(pick)) return;
    this.selectedPicks = this.selectedPicks.filter((other) => other !== pick);
    this.getView().deselectCarouselItemByIndex(index);
    this.updatePlayerPicksDisplay();
  }

  private async render(): Promise<void> {
    const { picks } = this;
    const criteria = new QVSearchCriteriaDTO();
    criteria.defId = picks.map(({ definitionId }) => definitionId);
    // Without a response the list of owned items is empty, so the cards are still drawn, with none
    // marked as owned.
    const { response } = await resultOf(services.Club.search(criteria));
    const isDrawn = this.ownership.length > 0; // it appears anew with the screen below it
    // Both are checked after the wait: the view may have gone in the meantime, or another run may
    // have drawn the cards. Drawing twice would replace the cards and lose the ticks on them.
    if (isDrawn || !this.isViewDisplayed()) return;
    const owned = response?.items ?? [];
    // Both fields have to match. A club item with the same `definitionId` but another
    // `limitedUseType` leaves the offered player marked as not owned.
    this.ownership = picks.map(({ definitionId, limitedUseType }) =>
      owned.some((item) => item.definitionId === definitionId && item.limitedUseType === limitedUseType),
    );
    this.showMainSide();
    // The cards have to be there before the state is rendered, because that step marks the active
    // card and moves the focus to the carousel.
    this.getView().setCarouselItems(picks);
    this.renderBasedOnState();
  }

  /** One chooses for good: the side that cards show elsewhere may tell neither rating nor position. */
  private showMainSide(): void {
    this.itemInfoStateViewModel.setState(UIItemInfoState.MAIN);
    this.getView().getItemInfoSwitchButton().setCurrentState(this.itemInfoStateViewModel.getState());
  }

  /**
   * Each toggle is set in both steps, so the method can be called in either direction without
   * knowing what was shown before.
   */
  private renderBasedOnState(): void {
    const view = this.getView();
    const isChoice = this.modalState === CHOICE;
    view.toggleContinueButton(isChoice);
    view.toggleBackButton(!isChoice);
    view.toggleConfirmButton(!isChoice);
    view.toggleChooseContainer(isChoice);
    view.toggleChosenContainer(!isChoice);
    if (isChoice) this.renderChoice(view);
    else this.renderConfirmation(view);
  }

  private renderChoice(view: QVPlayerPicksView): void {
    const { Localization } = services;
    view.setTitle(Localization.localize('playerpicks.modal.title.multiple'));
    view.setDescription(
      this.isPendingSelection
        ? Localization.localize('playerpicks.modal.description.pending')
        : Localization.localize('playerpicks.modal.description.multiple'),
    );
    this.updatePlayerPicksDisplay();
    view.carouselFocus();
  }

  private renderConfirmation(view: QVPlayerPicksView): void {
    const { Localization } = services;
    view.setTitle(Localization.localize('playerpicks.modal.title.confirm'));
    view.setDescription(Localization.localize('playerpicks.modal.description.confirm'));
    // The select button belongs to the choice alone. On the way back `updatePlayerPicksDisplay`
    // decides anew whether it shows.
    view.toggleSelectButton(false);
    view.renderSelectedPicks(this.selectedPicks);
    view.getRootElement().closest<HTMLElement>('[aria-modal]')?.focus({ preventScroll: true }); // it has another name now
  }

  /**
   * Derives all that depends on the card in front and the selection from the fields, so it can be
   * called after a change to either. It reads `ownership` by the same index as the card.
   */
  private updatePlayerPicksDisplay(): void {
    const view = this.getView();
    const isSelected = this.isCurrentPickSelected();
    view.removeActiveIndexState();
    view.setActiveIndexState(this.carouselCurrentIndex);
    view.toggleSelectedTextDisplay(isSelected);
    // With 2 to keep and 1 chosen, a card not yet chosen offers the select button and "Continue"
    // is blocked. At 2 the select button is gone on every card and "Continue" works.
    view.toggleSelectButton(!isSelected && !this.isAtMaxPicks());
    view.setContinueButtonInteractionState(this.isAtMaxPicks());
    view.setSelectedCounterText(this.selectedPicks.length, this.availablePicks);
    // The comparison with false is strict, so where there is no current pick nothing is called
    // untradeable.
    const isUntradeable = this.getCurrentPick()?.tradable === false;
    view.updateItemStateText(this.ownership[this.carouselCurrentIndex] ?? false, isUntradeable);
  }

  private showNextInfo(): void {
    this.getView().getItemInfoSwitchButton().setCurrentState(this.itemInfoStateViewModel.nextState());
  }

  private onButtonTapped(_view: object, event: string): void {
    // The last branch stands for `SELECT_CURRENT_PICK`, the one event left of those that `actions`
    // binds to this method. Another event bound here needs its own branch, or it would select a
    // player.
    if (event === EXIT) this.leave();
    else if (event === CONTINUE) this.goTo(CONFIRM);
    else if (event === BACK) this.goTo(CHOICE);
    else this.selectPickInFront();
  }

  private selectPickInFront(): void {
    // Asks the view for the card in front instead of using `carouselCurrentIndex`, which is not up
    // to date until the strip has come to rest.
    const pick = this.picks[this.getView().getIndexInFront()];
    if (!pick) return;
    this.markSelectedByItem(pick);
    this.getView().holdButtons();
  }

  private goTo(state: PlayerPicksState): void {
    this.modalState = state;
    this.showMainSide(); // the others don't name those who were chosen
    this.renderBasedOnState();
    holdTaps(this.getView().getRootElement()); // "Confirm" lies where "Continue" lay
  }

  private onCarouselScrolled(_view: object, _event: string, { index }: { readonly index: number }): void {
    this.carouselCurrentIndex = index;
    this.updatePlayerPicksDisplay();
  }

  private onPickCanceled(_view: object, _event: string, { item }: { readonly item: QVItemEntity }): void {
    this.deselectByItem(item);
  }

  private onConfirmed(): void {
    void this.confirm();
  }

  /**
   * Sends the selection and closes the modal whatever the answer. A success that carries no
   * rewards list takes the same path as a failure, and a failure already explained is not told a
   * second time.
   */
  private async confirm(): Promise<void> {
    const selection = services.Item.confirmPlayerPickItemSelection(this.selectedPicks);
    const { success, data, isExplained } = await waitUnderShield(selection);
    if (success && data?.rewards) {
      tellOfRewards(data.rewards);
      receiveRewards(data.rewards, this);
      // An empty list names nobody, so the pile of new items has to be asked instead.
      if (data.rewards.length === 0) this.announceUnknownPlayers();
      tell(UINotificationType.POSITIVE, 'notification.playerpicks.confirmSuccessful');
    } else if (!isExplained) {
      await this.tellFailure();
    }
    this.exit();
  }

  /** The choice may have been made elsewhere. */
  private async tellFailure(): Promise<void> {
    // The pending flag is read only once this request has come back. If picks are still pending,
    // the confirmation is told as failed; if not, the choice counts as made and the new items are
    // announced.
    await waitUnderShield(services.Item.requestPendingPlayerPickItemSelection());
    if (services.User.getUser()?.hasPlayerPicksPending) {
      tell(UINotificationType.NEGATIVE, 'notification.playerpicks.confirmFailed');
    } else {
      this.announceUnknownPlayers();
      tell(UINotificationType.NEUTRAL, 'notification.playerpicks.made');
    }
  }

  /** Who was kept lies among the new items. Where no answer has told it, a list of those has to ask. */
  private announceUnknownPlayers(): void {
    // Marked before the notification goes out, so that whoever reacts to it finds the pile already
    // dirty.
    repositories.Item.setDirty(ItemPile.PURCHASED);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, this, {});
  }

  /** The players stay on offer, though the item that brought them has gone. */
  private leave(): void {
    tell(UINotificationType.NEUTRAL, 'popup.error.playerPicks.description.collectBeforePurchase');
    this.exit();
  }

  private exit(): void {
    this.getParentViewController()?.dismissViewController(true);
  }
}
