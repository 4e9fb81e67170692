import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { NoticeView } from '../../ui/popups/NoticeView.ts';
import './JWPremiumPassSeasonExpiredPopupView.css';

/** Keeps the highlighted part's place in the message; no text has such a character. */
const PLACEHOLDER = '\uFFFC';

/** A message of which a part stands out. */
export class JWPremiumPassSeasonExpiredPopupView extends NoticeView {
  static readonly Event = textEnum({ CONFIRM: 'JWPremiumPassSeasonExpiredPopupView.CONFIRM' });

  protected override _generate(): HTMLElement {
    return this._generateNotice('jw-premium-pass-season-expired-popup-view');
  }

  /** The highlight takes the place of the message's first argument. */
  setDescriptionWithHighlight(messageKey: string, highlightKey: string): void {
    const { Localization } = services;
    const [before = '', after = ''] = Localization.localize(messageKey, [PLACEHOLDER]).split(PLACEHOLDER);
    const highlight = el(
      'span.jw-premium-pass-season-expired-popup-view--description--highlighted-text',
      Localization.localize(highlightKey),
    );
    this.__description.replaceChildren(before, highlight, after);
  }
}
