/*
 * Builds a line for the total above two pairs of label and value, whose texts the setters replace.
 * The elements come into being in _generate, so no setter may run before it. Labels arrive as
 * finished text, while counts become plain digits without any localizing.
 */
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVTransfersTileContentView.css';

interface Count {
  readonly element: HTMLElement;
  readonly label: HTMLElement;
  readonly value: HTMLElement;
}

/**
 * Gives back the two spans along with the element around them, so that the setters needn't search
 * the page.
 */
function createCount(styleClass: string): Count {
  const label = el('span.label');
  const value = el('span.value');
  return { element: el('div', { className: styleClass }, label, value), label, value };
}

/** How many items a list of transfers holds, and how many of them have come to something. */
export class QVTransfersTileContentView extends KXView {
  private __total!: HTMLElement;
  private active!: Count;
  private finished!: Count;

  protected override _generate(): HTMLElement {
    // Both pairs must exist before the tree below takes in their elements.
    this.active = createCount('active-transfers');
    this.finished = createCount('finished-transfers');
    return el(
      'div.qv-tile-content-transfers',
      (this.__total = el('div.total-transfers-data')),
      el('div.transfer-row', this.active.element, this.finished.element),
    );
  }

  setTotalTransferLabel(text: string): void {
    this.__total.textContent = text;
  }

  setActiveTransferLabel(text: string): void {
    this.active.label.textContent = text;
  }

  setActiveTransferCount(count: number): void {
    this.active.value.textContent = String(count);
  }

  setFinishedTransferLabel(text: string): void {
    this.finished.label.textContent = text;
  }

  setFinishedTransferCount(count: number): void {
    this.finished.value.textContent = String(count);
  }
}
