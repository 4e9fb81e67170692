/*
 * Builds one row of a season group's task list: a reward symbol followed by cells for title,
 * progress and state. The cells are kept in fields that are not declared here but come from the
 * base class, while the symbol is this class's own.
 */
import { el } from '../../../../ui/base/el.ts';
import type { JWRewardVO } from '../../../data/rewards/JWRewardVO.ts';
import { JWRewardIconView } from '../../rewards/JWRewardIconView.ts';
import { BaseObjectiveTaskView } from '../../tasks/BaseObjectiveTaskView.ts';
import '../../tasks/QVObjectiveTaskCondensedView.css';

/** An objective of the season in one line, with the symbol of its reward. */
export class JWObjectiveTaskCondensedView extends BaseObjectiveTaskView {
  private _reward!: JWRewardIconView;

  protected override _generate(): HTMLElement {
    this._reward = this._own(new JWRewardIconView());
    // Hidden until `setReward` is called, so that a row without a reward shows no empty symbol.
    this._reward.setDisplay(false);
    return el(
      'div.qv-objective-task-view--condensed.qv-objective-task-view',
      this._reward,
      (this.__title = el('div.qv-objective-task-view--title.qv-objective-task-view--cell')),
      (this.__progress = el('div.qv-objective-task-view--progress.qv-objective-task-view--cell')),
      (this.__state = el('div.qv-objective-task-view--state.qv-objective-task-view--cell')),
    );
  }

  setReward(reward: JWRewardVO): void {
    // The symbol is filled before it is shown.
    this._reward.render(reward, true);
    this._reward.setDisplay(true);
    this._nameSymbol(this._reward, reward);
  }
}
