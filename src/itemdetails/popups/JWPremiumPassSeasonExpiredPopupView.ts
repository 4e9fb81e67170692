/*
 * Builds a notice under its own style name and defines the confirm event by which its controller
 * learns of the button press.
 */
import { textEnum } from '../../core/base/enums.ts';
import { NoticeView } from '../../ui/popups/NoticeView.ts';

/** A message with a button. */
export class JWPremiumPassSeasonExpiredPopupView extends NoticeView {
  static readonly Event = textEnum({ CONFIRM: 'JWPremiumPassSeasonExpiredPopupView.CONFIRM' });

  protected override _generate(): HTMLElement {
    return this._generateNotice('jw-premium-pass-season-expired-popup-view');
  }
}
