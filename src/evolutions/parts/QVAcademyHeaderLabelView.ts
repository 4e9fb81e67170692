import { el } from '../../ui/base/el.ts';
import { QVAcademyBaseLabelView } from './QVAcademyBaseLabelView.ts';

/** A label that stands by itself above the cards of an evolution. */
export class QVAcademyHeaderLabelView extends QVAcademyBaseLabelView {
  protected override _generate(): HTMLElement {
    this.__label = el('span.label');
    return el('div.qv-academy-header-label-view', this.__label);
  }
}
