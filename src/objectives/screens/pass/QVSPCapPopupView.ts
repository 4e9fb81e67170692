import { textEnum } from '../../../core/base/enums.ts';
import { NoticeView } from '../../../ui/popups/NoticeView.ts';

/** Says that the user earns no more season points for a while. */
export class QVSPCapPopupView extends NoticeView {
  static readonly Event = textEnum({ CONFIRM: 'QVSPCapPopupView.CONFIRM' });

  protected override _generate(): HTMLElement {
    return this._generateNotice('qv-sp-cap-popup-view');
  }
}
