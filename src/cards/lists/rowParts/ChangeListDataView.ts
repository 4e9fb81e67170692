import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { localizeNodes } from '../../../ui/base/localizeNodes.ts';
import { ListDataView } from './ListDataView.ts';

/** What a consumable would change: how it is now, and what it becomes. */
export abstract class ChangeListDataView extends ListDataView {
  protected override _generate(): HTMLElement {
    return el('p.list-data-change');
  }

  abstract render(item: QVItemEntity, consumable?: QVItemEntity): void;

  protected _show(text: string): void {
    this.getRootElement().textContent = text;
  }

  /** The last argument is what it becomes. */
  protected _showChange(key: string, ...args: readonly string[]): void {
    const elements = args.map((arg) => el('span', arg));
    elements.at(-1)?.classList.add('delta');
    this.getRootElement().replaceChildren(...localizeNodes(key, elements));
  }
}
