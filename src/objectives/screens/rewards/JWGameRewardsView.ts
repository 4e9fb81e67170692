/*
 * Lays out a title, a description, a stage with the rewards and two buttons, and turns taps into
 * events for a controller. It neither closes the popup nor grants a reward: the exit button sends
 * `EXIT`, and the main button sends `CLAIM` or `EXIT` depending on `claimable`. The rewards are
 * handed to the stage, which calls back when the slide changes. A warning about the token limit
 * can be put beside the stage and taken away again.
 */
import type { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';
import './JWGameRewardsView.css';
import type { AnyReward } from './offeredRewards.ts';
import { RewardStageView } from './RewardStageView.ts';
import { toggleTokenLimitWarning } from './toggleTokenLimitWarning.ts';

const Event = textEnum({
  CLAIM: 'JWGameRewardsView.Event.CLAIM',
  EXIT: 'JWGameRewardsView.Event.EXIT',
  SLIDE_CHANGE: 'JWGameRewardsView.Event.SLIDE_CHANGE',
});

/** Rewards, why the user sees them, and a button that takes note of them or only closes. */
export class JWGameRewardsView extends KXTargetActionView {
  static readonly Event = Event;

  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __rewards!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _stage!: RewardStageView;
  private _actionBtn!: QVStandardButtonControl;
  /**
   * Kept between calls because `toggleTokenLimitWarning` needs the present card to take it away.
   */
  private warningCard: QVWarningCardView | undefined;
  /**
   * Until `setClaimable(true)` is called the main button only closes. The controller also reads
   * this on closing to decide whether the app catches up with the rewards.
   */
  private claimable = false;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._stage = this._own(new RewardStageView());
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('primary');
    return el(
      'div.jw-game-rewards-view',
      el('div.jw-game-rewards-view--header', (this.__title = el('h1')), this._exitBtn),
      el(
        'div.jw-game-rewards-view--content-container',
        (this.__description = el('p.jw-game-rewards-view--description')),
        (this.__rewards = el('div.rewards-container', this._stage)),
      ),
      el('div.jw-game-rewards-view--footer', this._actionBtn),
    );
  }

  override init(): void {
    super.init();
    this._exitBtn.init();
    // The button shows only an image, so a screen reader needs the name.
    this._exitBtn.setAccessibleName(services.Localization.localize('season.popup.close'));
    this._exitBtn.addTarget(this, () => this._triggerActions(Event.EXIT), EventType.TAP);
    this._actionBtn.init();
    this._actionBtn.addTarget(this, this.onAction, EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setButtonText(text: string): void {
    // `init` sets no text, so whoever opens the popup has to provide it.
    this._actionBtn.setText(text);
  }

  /** Whether the button takes the rewards; else it closes. */
  setClaimable(on: boolean): void {
    // Changes only which event the next tap sends; the text of the button has to be set
    // separately.
    this.claimable = on;
  }

  isClaimable(): boolean {
    return this.claimable;
  }

  setupRewardsCarousel(rewards: readonly AnyReward[], gen4Console?: Gen4Console): void {
    // The event carries no number; a listener asks `getCurrentSlide` for the slide that is now
    // shown.
    this._stage.setRewards(rewards, gen4Console, () => this._triggerActions(Event.SLIDE_CHANGE));
  }

  getCurrentSlide(): number {
    return this._stage.getCurrentSlide();
  }

  sendToWallet(): void {
    // The controller calls this on `CLAIM`, before it closes the popup.
    this._stage.sendToWallet();
  }

  setRewardsDisplay(on: boolean): void {
    this._stage.setDisplay(on);
  }

  setTokenLimitWarning(on: boolean): void {
    // Called again with each change of slide, so the result has to replace the old card for the
    // next call to find it.
    this.warningCard = toggleTokenLimitWarning(this.warningCard, on, this.__rewards);
  }

  override dealloc(): void {
    // The card is not handed to `_own`; switching the warning off removes it before the rest is
    // torn down.
    this.setTokenLimitWarning(false);
    super.dealloc();
  }

  private onAction(): void {
    // Decided at the time of the tap, so `setClaimable` still counts after the view has been set
    // up.
    this._triggerActions(this.claimable ? Event.CLAIM : Event.EXIT);
  }
}
