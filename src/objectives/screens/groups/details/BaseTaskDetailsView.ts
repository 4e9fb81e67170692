/*
 * Shows one objective's progress and state, with an action area that holds at most one claim
 * button and one button leading to where the objective is done. Taps leave the view as events, so
 * the listener decides what claiming or navigating means. The _create methods fill the element
 * fields that the setters write to, and must therefore have run before progress, buttons or the
 * warning are set. Drawing and selecting rewards is left to subclasses.
 */
import { QVProgressBarView } from '../../../../cards/lists/tables/QVProgressBarView.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { RedirectId } from '../../../../core/links/RedirectId.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { QVWarningCardView } from '../../../../ui/controls/texts/QVWarningCardView.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';
import { toggleTokenLimitWarning } from '../../rewards/toggleTokenLimitWarning.ts';
import { BaseObjectiveTaskView } from '../../tasks/BaseObjectiveTaskView.ts';
import './BaseTaskDetailsView.css';

/**
 * Doubles as the list of links that get a button: a link without an entry here gets none. Both ZDC
 * links share one text.
 */
const linkTexts = new Map<string, string>([
  [RedirectId.ACADEMY, 'button.gotoacademy'],
  [RedirectId.AUCTION_SEARCH, 'watchlist.button.gotoauctionsearch'],
  [RedirectId.ZDC, 'button.gotozdc'],
  [RedirectId.ZDC_SQUAD, 'button.gotozdc'],
  [RedirectId.SQUAD, 'manage.squadlist.gotoactivequad'],
  [RedirectId.TRADE_PILE, 'button.gototransferlist'],
]);

/**
 * The progress bar is given a percentage, from 0 to this value.
 */
const FULL = 100;

/** An objective with its rewards, and a button to claim them or to go where it is done. */
export abstract class BaseTaskDetailsView extends BaseObjectiveTaskView {
  static readonly Event = textEnum({
    CLAIM_REWARD: 'BaseObjectiveGroupView.CLAIM_REWARD',
    TAKE_ME_THERE: 'BaseObjectiveGroupView.TAKE_ME_THERE',
    /** Comes with the `reward`. */
    REWARD_SELECTED: 'BaseObjectiveGroupView.REWARD_SELECTED',
  });

  protected __actions!: HTMLElement;
  /**
   * Stays empty until a subclass fills it in setRewards; hasTokenRewards answers false until then.
   */
  protected rewards: readonly AnyReward[] = [];
  private __progressLabel!: HTMLElement;
  private _progressBar!: QVProgressBarView;
  /**
   * Whatever toggleTokenLimitWarning returns has to be kept, because the next call needs it and
   * dealloc releases it.
   */
  private warningCard: QVWarningCardView | undefined;
  private claimButton: QVStandardButtonControl | undefined;
  private takeMeThereButton: QVStandardButtonControl | undefined;

  abstract setRewards(rewards: readonly AnyReward[]): void;

  /** Marks the reward as the one that is shown elsewhere. */
  abstract setSelectedReward(reward: AnyReward, selected: boolean): void;

  /**
   * Label and bar take turns: the bar is displayed while the objective is open, and the label
   * loses k-unseen once progress equals the target.
   */
  override setProgress(progress: number, target: number): void {
    const isDone = progress === target;
    this.__progressLabel.textContent = services.Localization.localize(
      isDone ? 'objectives.task.progress.completed' : 'objectives.task.progress.label',
    );
    DOMKit.toggleClass(this.__progressLabel, 'done', isDone);
    DOMKit.toggleClass(this.__progressLabel, 'k-unseen', !isDone);
    this._progressBar.setDisplay(!isDone);
    // 3 of 12 gives 25. A target of 0 would divide by zero and give NaN or Infinity, so the bar is
    // set to 0.
    this._progressBar.setProgress(target > 0 ? (progress / target) * FULL : 0);
    super.setProgress(progress, target);
  }

  /**
   * Claiming takes the place of going there, so the two buttons are not shown together after this
   * call.
   */
  override setRedeemable(): void {
    this.removeTakeMeThereButton();
    this.setupClaimButton();
  }

  override setComplete(): void {
    this.removeClaimButton();
    this.removeTakeMeThereButton();
  }

  /**
   * Dropping the former button first makes repeated calls harmless: there is still one button, and
   * the old one is released.
   */
  setupClaimButton(): void {
    this.removeClaimButton();
    this.claimButton = this.addButton('objectives.tasks.claim', BaseTaskDetailsView.Event.CLAIM_REWARD);
    this.claimButton.addClass('primary');
  }

  /** Places that show nothing of objectives get no button. */
  setupTakeMeThereButton(link: string): void {
    // Comes before the lookup, so a link without a text also clears the button of the previous
    // link.
    this.removeTakeMeThereButton();
    const key = linkTexts.get(link);
    if (key) this.takeMeThereButton = this.addButton(key, BaseTaskDetailsView.Event.TAKE_ME_THERE);
  }

  hasTokenRewards(): boolean {
    return this.rewards.some(({ isPremiumPassToken }) => isPremiumPassToken);
  }

  setTokenLimitWarning(show: boolean): void {
    this.warningCard = toggleTokenLimitWarning(this.warningCard, show, this.__actions);
  }

  /**
   * The buttons stay where they are and merely stop reacting; one that does not exist is skipped.
   */
  disableActions(): void {
    this.claimButton?.setInteractionState(false);
    this.takeMeThereButton?.setInteractionState(false);
  }

  /**
   * The progress bar was handed to _own, but these controls come and go during the view's life and
   * are released by hand.
   */
  override dealloc(): void {
    this.warningCard?.dealloc();
    this.claimButton?.dealloc();
    this.takeMeThereButton?.dealloc();
    super.dealloc();
  }

  /**
   * The fields are assigned inside the arguments so that the tree can be built in one expression;
   * setProgress relies on them.
   */
  protected _createProgress(): HTMLElement {
    this._progressBar = this._own(new QVProgressBarView());
    return el(
      'div.qv-objective-task-view--progress.k-progress',
      (this.__progressLabel = el('span.label')),
      this._progressBar,
      (this.__progress = el('span')),
    );
  }

  protected _createActions(): HTMLElement[] {
    return [
      el('div.qv-objective-task-view--state', (this.__state = el('span'))),
      (this.__actions = el('div.qv-objective-task-view--actions')),
    ];
  }

  /**
   * The caller has to store the returned button, since removing, disabling and releasing it all go
   * through the field.
   */
  private addButton(textKey: string, event: string): QVStandardButtonControl {
    const button = new QVStandardButtonControl();
    button.init();
    button.addClass('call-to-action mini');
    button.setText(services.Localization.localize(textKey));
    button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    this.__actions.append(button.getRootElement());
    return button;
  }

  /**
   * Clearing the field keeps disableActions and dealloc from touching a button that has already
   * been released.
   */
  private removeClaimButton(): void {
    this.claimButton?.dealloc();
    this.claimButton = undefined;
  }

  private removeTakeMeThereButton(): void {
    this.takeMeThereButton?.dealloc();
    this.takeMeThereButton = undefined;
  }
}
