import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { icon } from '../../ui/style/icon.ts';
import './QVTransfersTileContentView.css';

interface Count {
  readonly element: HTMLElement;
  readonly label: HTMLElement;
  readonly value: HTMLElement;
}

function createCount(styleClass: string): Count {
  const label = el('span.label');
  const value = el('span.value');
  return { element: el('div', { className: styleClass }, label, value), label, value };
}

function setCount({ value }: Count, count: number): void {
  value.textContent = String(count);
}

/** How many items a list of transfers holds, and how many of them have come to something. */
export class QVTransfersTileContentView extends KXView {
  private total!: Count;
  private active!: Count;
  private finished!: Count;

  protected override _generate(): HTMLElement {
    this.total = createCount('total-transfers-data');
    this.total.element.prepend(this.total.value);
    this.active = createCount('active-transfers');
    this.finished = createCount('finished-transfers');
    const sign = icon('tag');
    sign.classList.add('transfer-tile-icon');
    return el(
      'div.qv-tile-content-transfers',
      el('div.transfer-row', this.total.element, sign),
      el('div.transfer-row', this.active.element, this.finished.element),
    );
  }

  setTotalTransferLabel(text: string): void {
    this.total.label.textContent = text;
  }

  setTotalTransferCount(count: number): void {
    setCount(this.total, count);
  }

  setActiveTransferLabel(text: string): void {
    this.active.label.textContent = text;
  }

  setActiveTransferCount(count: number): void {
    setCount(this.active, count);
  }

  setFinishedTransferLabel(text: string): void {
    this.finished.label.textContent = text;
  }

  setFinishedTransferCount(count: number): void {
    setCount(this.finished, count);
  }
}
