/*
 * Draws a small label whose look comes from one class per type and whose text sits in a span of
 * its own. Type and text are set separately, so a caller that changes the fact has to set both.
 */
import { textEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXView } from '../../../../ui/base/KXView.ts';
import { setText } from '../../../../ui/base/setText.ts';
import './QVObjectiveStatusLabelView.css';

const Type = textEnum({
  COUNTDOWN: 'countdown',
  NON_REPEATABLE: 'no-repeat',
  REFRESH: 'refresh',
  REPEATABLE: 'repeat',
  TIER_PROGRESS: 'tier-progress',
});
type ObjectiveStatusType = EnumValue<typeof Type>;

/** One fact of a group's state, with its icon. */
export class QVObjectiveStatusLabelView extends KXView {
  static readonly Type = Type;
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-objective-status-label-view', (this.__text = el('span')));
  }

  setType(type: ObjectiveStatusType): void {
    // The former type isn't remembered, so the classes of all types go before the new one is
    // added.
    this.removeClass(Object.values(Type).join(' '));
    this.addClass(type);
  }

  setText(text: string): void {
    setText(this.__text, text);
  }
}
