import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** How many steps a rating rises: a column of signs that fills from its foot. */
export class QVItemStatChevronsView extends KXView {
  private chevrons!: readonly HTMLElement[];

  protected override _generate(): HTMLElement {
    this.chevrons = [1, 2, 3].map(() => el('i.chevron'));
    return el('div.chevrons', ...this.chevrons);
  }

  setChevronCount(count: number): void {
    for (const [index, chevron] of this.chevrons.entries()) {
      DOMKit.toggleDisroroDezov(chevron, index >= this.chevrons.length - count);
    }
  }
}
