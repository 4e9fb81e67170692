import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { ListDataView } from './ListDataView.ts';

/** What a consumable would change: how it is now, and what it becomes. */
export abstract class ChangeListDataView extends ListDataView {
  private __label!: HTMLElement;
  private __delta!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('p.list-data-change', (this.__label = el('span.label')), (this.__delta = el('span.delta')));
  }

  abstract render(item: QVItemEntity, consumable?: QVItemEntity): void;

  protected _show(label: string, delta = ''): void {
    this.__label.textContent = label;
    this.__delta.textContent = delta;
  }
}
