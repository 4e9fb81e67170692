/*
 * Builds a description list of one term and one value, which ties the label to its fact in the
 * markup too, and lets the owner set both as plain text.
 */
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** One fact about a tactic, beside its label. */
export class QVTacticsInfoRowView extends KXView {
  private __label!: HTMLElement;
  private __value!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('dl.qv-tactics-info-row-view', (this.__label = el('dt')), (this.__value = el('dd')));
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  setValue(text: string): void {
    this.__value.textContent = text;
  }
}
