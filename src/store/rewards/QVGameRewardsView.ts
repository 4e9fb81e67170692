/*
 * Lays out granted rewards as a title, a description, a stage with the rewards and one button. The
 * setters write into elements made by _generate, and the reward methods pass their calls on to the
 * RewardStageView. The view decides nothing about the rewards: a tap on the button goes out as the
 * view's own TAP action for its owner to handle.
 */
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { RewardStageView } from '../../objectives/screens/rewards/RewardStageView.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';

/** What a challenge or a set of them says of itself. */
export interface Described {
  readonly name: string;
  readonly description: string;
}

/** Rewards that have been granted, why, and a button to take note of them. */
export class QVGameRewardsView extends KXTargetActionView {
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _stage!: RewardStageView;
  private _button!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._stage = this._own(new RewardStageView());
    this._button = this._own(new QVStandardButtonControl());
    this._button.addClass('primary');
    return el(
      'div.game-rewards-view',
      el('header', (this.__title = el('h1'))),
      el('div.content-container', (this.__description = el('p.description')), el('div.rewards-container', this._stage)),
      el('footer', this._button),
    );
  }

  override init(): void {
    super.init();
    this._button.init();
    // Passes the button's tap on as an action of this view, so a controller listens to the view
    // and needn't know the button.
    this._button.addTarget(this, () => this._triggerActions(EventType.TAP), EventType.TAP);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setButtonText(text: string): void {
    this._button.setText(text);
  }

  /**
   * Sets the button's text as well as the title and description, so a different button text has to
   * be set after this call.
   */
  setZdcChallenge(challenge: Described): void {
    this.setTitle(challenge.name);
    this.setDescription(challenge.description);
    this.setButtonText(services.Localization.localize('zdc.rewards.claim'));
  }

  setZdcSet(set: Described): void {
    this.setZdcChallenge(set);
  }

  setupRewardsCarousel(rewards: readonly QVRewardVO[]): void {
    // An empty list hides the stage, yet is still handed to it in the next line.
    this._stage.setDisplay(rewards.length > 0);
    this._stage.setRewards(rewards);
  }

  resetRewardsCarousel(): void {
    this._stage.reset();
  }

  /**
   * QVGameRewardsViewController calls this on a button tap just before closing; closing by Escape
   * or Enter goes without it.
   */
  sendToWallet(): void {
    this._stage.sendToWallet();
  }
}
