import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** Something that is known of a person: what it is, and a text or a picture of it. */
export class QVItemBioRowView extends KXView {
  constructor(label: string, value: string | KXView) {
    super();
    const content = typeof value === 'string' ? el('bdi', value) : this._own(value);
    this.getRootElement().append(el('span.label', label), el('span.value', content));
  }

  protected override _generate(): HTMLElement {
    return el('li.qv-item-bio-row-view');
  }
}
