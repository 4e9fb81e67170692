import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** The title above a part of a chemistry comparison. */
export class QVSquadChemistrySectionHeaderView extends KXView {
  private __label!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('header.qv-squad-chemistry-section-header-view', (this.__label = el('h3')));
  }

  setTitle(text: string): void {
    this.__label.textContent = text;
  }
}
