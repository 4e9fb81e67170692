/*
 * Shows a label and a value, with a checkmark beside the value that stays hidden until it is
 * switched on. The label and the value are set separately as plain text, so either can change
 * without the other.
 */
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVTacticsInfoCellView.css';

/** One fact about a tactic, under its label. */
export class QVTacticsInfoCellView extends KXView {
  private __label!: HTMLElement;
  private __name!: HTMLElement;
  private __checkmark!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'span.qv-tactics-info-cell-view',
      (this.__label = el('span.qv-tactics-info-cell-view--label')),
      el(
        'span.qv-tactics-info-cell-view--name-container',
        (this.__name = el('span.qv-tactics-info-cell-view--name')),
        (this.__checkmark = el('span.qv-tactics-info-cell-view--checkmark', { role: 'img', hidden: true })),
      ),
    );
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  setName(text: string): void {
    this.__name.textContent = text;
  }

  /**
   * The blank holds the place until setName replaces it, and the label stays.
   */
  setEmptyCell(label: string): void {
    this.setLabel(label);
    this.setName(BLANK_STR);
  }

  /** Marks the tactic that the squad plays. */
  showCheckmark(on: boolean): void {
    // Set on every call, also when the mark is being hidden. The hidden attribute then keeps it
    // from being announced.
    this.__checkmark.ariaLabel = services.Localization.localize('tactics.state.active');
    this.__checkmark.hidden = !on;
  }
}
