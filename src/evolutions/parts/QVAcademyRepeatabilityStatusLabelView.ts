import { el } from '../../ui/base/el.ts';
import { QVAcademyBaseLabelView } from './QVAcademyBaseLabelView.ts';

/** Says how often an evolution can still be done. It stands in a line with other labels. */
export class QVAcademyRepeatabilityStatusLabelView extends QVAcademyBaseLabelView {
  protected override _generate(): HTMLElement {
    this.__label = el('span.label');
    return el('div.qv-academy-repeatability-status-label-view', this.__label);
  }
}
