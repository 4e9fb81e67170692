/*
 * Holds what the views for tasks share: title, progress, lock and state. The three elements are
 * declared here but created by a subclass in _generate(), so the setters that use them work only
 * once that has run.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { services } from '../../../registries.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import type { AnyReward } from '../rewards/offeredRewards.ts';
import { describeRewardWithAmount } from '../rewards/rewardTexts.ts';

const State = textEnum({ NONE: '', COMPLETE: 'complete', REDEEM: 'redeem' });

/** Something to do, with how far it is. */
export abstract class BaseObjectiveTaskView extends KXTargetActionView {
  static readonly State = State;
  protected __title!: HTMLElement;
  protected __progress!: HTMLElement;
  protected __state!: HTMLElement;

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setProgress(progress: number, target: number): void {
    const { Localization } = services;
    const numbers = [progress, target].map((number) => Localization.localizeNumber(number));
    this.__progress.textContent = Localization.localize('common.fraction', numbers);
    // 5 of 5 gets the class, and a later 4 of 5 takes it off again.
    DOMKit.toggleClass(this.__progress, 'done', progress === target);
  }

  clearStateStyles(): void {
    // The list comes from State itself, so a state added there is cleared here as well.
    DOMKit.removeClass(this.__state, Object.values(State).join(' '));
  }

  setState(state: EnumValue<typeof State>): void {
    // Without this, a task that goes from REDEEM to COMPLETE would carry both classes.
    this.clearStateStyles();
    DOMKit.addClass(this.__state, state);
  }

  setRedeemable(): void {
    this.setState(State.REDEEM);
  }

  setComplete(): void {
    this.setState(State.COMPLETE);
  }

  setLocked(locked: boolean): void {
    this.toggleClass('locked', locked);
  }

  /** Beside the symbol stands no more than an amount. */
  protected _nameSymbol(symbol: KXView, reward: AnyReward): void {
    const root = symbol.getRootElement();
    // The role and the label let a screen reader name the symbol as one image.
    root.role = 'img';
    root.ariaLabel = describeRewardWithAmount(reward);
  }
}
