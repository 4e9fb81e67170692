/*
 * Shows a requirement as a label with a value beside it. Both setters write to elements made in
 * _generate, so that has to run first.
 */
import { el } from '../../../../ui/base/el.ts';
import { KXView } from '../../../../ui/base/KXView.ts';

/** What an event asks of a player, and how much of it. */
export class QVSocialRequirementRowView extends KXView {
  private __label!: HTMLElement;
  private __value!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-social-requirement-row-view',
      (this.__label = el('span.qv-social-requirement-row-view--label')),
      (this.__value = el('span.qv-social-requirement-row-view--value')),
    );
  }

  set label(text: string) {
    this.__label.textContent = text;
  }

  set value(text: string) {
    this.__value.textContent = text;
  }

  /**
   * The star is a class on the value; calling without an argument takes it off.
   */
  setStarIcon(on = false): void {
    this.__value.classList.toggle('star', on);
  }
}
