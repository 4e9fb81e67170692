import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { el } from '../../../ui/base/el.ts';
import { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';
import { createTraitIcon, getTraitName } from './describeTrait.ts';

/** The row of a play style. */
export class QVTraitTableCellView extends QVButtonControl {
  constructor(trait: QVTraitVO, gender: GrammaticalGender) {
    super();
    this.addClass('qv-trait-table-cell-view k-row more');
    const name = el('span.qv-trait-table-cell-view--name', getTraitName(trait, gender));
    name.classList.toggle('plus', trait.isIcon);
    this.getRootElement().append(createTraitIcon(trait), name);
  }
}
