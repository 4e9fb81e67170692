/*
 * Shows one row with a title, a gain and an optional limit. The gain is either a text or a number
 * of stars, so a row uses one of the two setters.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVAcademySlotStatView.css';

/** One thing that an evolution makes better: by how much, and how far it can go. */
export class QVAcademySlotStatView extends KXView {
  private __title!: HTMLElement;
  private __delta!: HTMLElement;
  private __maxValue!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-academy-slot-stat-view',
      (this.__title = el('span.qv-academy-slot-stat-view--title')),
      (this.__delta = el('bdi.qv-academy-slot-stat-view--delta')),
      (this.__maxValue = el('span')),
    );
  }

  set title(text: string) {
    this.__title.textContent = text;
  }

  set deltaValue(text: string) {
    this.__delta.textContent = text;
  }

  set deltaStarCount(count: number) {
    // Unlike `deltaValue` this adds to what is there, so setting it twice would show two figures.
    this.__delta.append(services.Localization.localize('common.plus.value', [count]), el('i.star'));
  }

  /** It may be that the player is there already. */
  setMaxValue(value: number | undefined, isReached = false): void {
    // Undefined, 0 and negative values all count as no limit, which clears the text. The class
    // name is set before the toggle, since it overwrites `at-cap`.
    const isLimited = value !== undefined && value > 0;
    this.__maxValue.className = isLimited ? 'qv-academy-slot-stat-view--max-value' : '';
    this.__maxValue.classList.toggle('at-cap', isLimited && isReached);
    this.__maxValue.textContent = isLimited ? services.Localization.localize('academy.slot.stat.max', [value]) : '';
  }
}
