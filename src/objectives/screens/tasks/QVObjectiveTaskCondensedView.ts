/*
 * Lays a task out as one row: reward symbol, title, progress and state, with the last three
 * elements serving the setters of the base class. The symbol starts out hidden and appears with
 * the first setReward().
 */
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { el } from '../../../ui/base/el.ts';
import { QVRewardIconView } from '../rewards/QVRewardIconView.ts';
import { BaseObjectiveTaskView } from './BaseObjectiveTaskView.ts';
import './QVObjectiveTaskCondensedView.css';

/** A task in one line, with the symbol of its reward when it has one. */
export class QVObjectiveTaskCondensedView extends BaseObjectiveTaskView {
  private _mainReward!: QVRewardIconView;

  protected override _generate(): HTMLElement {
    this._mainReward = this._own(new QVRewardIconView());
    // Without this, a task that is given no reward would still show the symbol view.
    this._mainReward.setDisplay(false);
    return el(
      'div.qv-objective-task-view--condensed.qv-objective-task-view',
      this._mainReward,
      (this.__title = el('div.qv-objective-task-view--title.qv-objective-task-view--cell')),
      (this.__progress = el('div.qv-objective-task-view--progress.qv-objective-task-view--cell')),
      (this.__state = el('div.qv-objective-task-view--state.qv-objective-task-view--cell')),
    );
  }

  setReward(reward: QVRewardVO): void {
    this._mainReward.render(reward, true);
    this._mainReward.setDisplay(true);
    this._nameSymbol(this._mainReward, reward);
  }

  hideIcon(): void {
    // Only the display changes, and the next setReward() brings the symbol back.
    this._mainReward.setDisplay(false);
  }
}
