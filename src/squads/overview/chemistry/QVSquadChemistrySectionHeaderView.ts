import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** The heading above some of the clubs, leagues and nations. */
export class QVSquadChemistrySectionHeaderView extends KXView {
  private __title!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('header.qv-squad-chemistry-section-header-view', (this.__title = el('h3')));
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }
}
