import { el } from '../../../ui/base/el.ts';
import { BaseObjectiveTaskView } from './BaseObjectiveTaskView.ts';
import './QVObjectiveTaskCondensedView.css';

/** A task in one line. */
export class QVObjectiveTaskCondensedView extends BaseObjectiveTaskView {
  protected override _generate(): HTMLElement {
    return el(
      'div.qv-objective-task-view--condensed.qv-objective-task-view',
      (this.__title = el('div.qv-objective-task-view--title.qv-objective-task-view--cell')),
      (this.__progress = el('div.qv-objective-task-view--progress.qv-objective-task-view--cell')),
      (this.__state = el('div.qv-objective-task-view--state.qv-objective-task-view--cell')),
    );
  }
}
