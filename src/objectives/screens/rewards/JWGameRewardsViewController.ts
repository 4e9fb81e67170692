/*
 * Runs the rewards popup from its first appearance to a single close. On appearing it filters the
 * rewards down to those on offer, fills the carousel and listens to the buttons; the filtered list
 * is also the one received later. Buttons, keys and `closePopup` all lead to `close`, which lets
 * only the first call through, tells the listeners of `onExit` and then starts `catchUp` if the
 * view is claimable. Toasts follow only from `CLAIM`.
 */
import type { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { UIDialogOptions } from '../../../core/constants/interfaceEnums.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../../ui/popups/KXKeyboardEventController.ts';
import { JWGameRewardsView } from './JWGameRewardsView.ts';
import { getOfferedRewards, type AnyReward } from './offeredRewards.ts';
import { receiveRewards, tellOfRewards } from '../../../items/rewards/receiveRewards.ts';

const { CLAIM, EXIT, SLIDE_CHANGE } = JWGameRewardsView.Event;

/**
 * Shows rewards of either back end. In a claimable popup they have been granted: the app catches up with them however
 * the user closes it, and the button says what has come.
 */
export class JWGameRewardsViewController extends BasePopupViewController<JWGameRewardsView> {
  /** For rewards with which the app catches up in another way. Answers what has come. */
  receive: (() => Promise<readonly AnyReward[]>) | undefined;
  /**
   * Empty until the popup first appears.
   */
  private shownRewards: readonly AnyReward[] = [];
  private isAtTokenLimit = false;
  /**
   * The buttons are connected anew at each appearance, as `viewWillDisappear` disconnects them,
   * but the carousel is filled only once.
   */
  private isSetUp = false;
  private isClosed = false;

  constructor(
    private readonly rewards: readonly AnyReward[],
    private readonly gen4Console?: Gen4Console,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): JWGameRewardsView {
    return new JWGameRewardsView();
  }

  /** To be set before the popup shows. */
  setAtTokenLimit(on: boolean): void {
    this.isAtTokenLimit = on;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.addTarget(this, this.onButtonTapped, CLAIM);
    view.addTarget(this, this.onButtonTapped, EXIT);
    if (this.isSetUp) return;
    this.isSetUp = true;
    this.shownRewards = getOfferedRewards(this.rewards);
    view.setRewardsDisplay(this.shownRewards.length > 0);
    view.setupRewardsCarousel(this.shownRewards, this.gen4Console);
    if (!this.isAtTokenLimit) return;
    // The slide shown at the start needs this call of its own; later ones are handled through
    // `SLIDE_CHANGE`.
    this.updateTokenLimitWarning();
    view.addTarget(this, this.updateTokenLimitWarning, SLIDE_CHANGE);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    view.removeTarget(this, this.onButtonTapped, CLAIM);
    view.removeTarget(this, this.onButtonTapped, EXIT);
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    // Both keys close with a result but without toasts, even where the button would claim.
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.close(UIDialogOptions.OK);
  }

  override closePopup(): void {
    this.close();
  }

  private close(result?: UIDialogOptions, isTold = false): void {
    if (this.isClosed) return;
    // Set before the listeners are told, so that one of them closing the popup again gets no
    // further.
    this.isClosed = true;
    if (result === undefined) this.onExit.notify();
    else this.onExit.notify(result);
    // Not waited for: the popup closes without regard to how long the rewards take.
    if (this.getView().isClaimable()) void this.catchUp(isTold);
  }

  private async catchUp(isTold: boolean): Promise<void> {
    // Either `receiveRewards` or `receive` does the work, not both. The toasts then name what
    // `receive` answered, which may differ from what was shown.
    if (!this.receive) receiveRewards(this.shownRewards, this);
    const rewards = this.receive ? await this.receive() : this.shownRewards;
    if (isTold) tellOfRewards(rewards);
  }

  private onButtonTapped(_view: object, event: string): void {
    // `close` has its own guard, but without this one a second tap would send the rewards to the
    // wallet again.
    if (this.isClosed) return;
    if (event === CLAIM) this.getView().sendToWallet();
    this.close(undefined, event === CLAIM);
  }

  private updateTokenLimitWarning(): void {
    const slide = this.getView().getCurrentSlide();
    const reward = this.shownRewards[slide];
    // With no rewards there is no current one, and the warning stays off.
    this.getView().setTokenLimitWarning(reward?.isPremiumPassToken ?? false);
  }
}
