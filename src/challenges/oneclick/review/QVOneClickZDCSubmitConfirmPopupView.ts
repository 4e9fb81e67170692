/*
 * Adds a card to the confirmation popup that appears only when the total would exceed the
 * requirement, and turns to a danger style when it does so by more than a tenth.
 */
import { services } from '../../../registries.ts';
import { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';
import { QVActionConfirmationPopupView } from '../../../ui/popups/QVActionConfirmationPopupView.ts';

const FULL = 100;
const OVER_DANGER = 110; // in percent of what the challenge asks for

/** Asks before players are handed in, and warns when they are worth more than the challenge asks for. */
export class QVOneClickZDCSubmitConfirmPopupView extends QVActionConfirmationPopupView {
  private overLimitCard!: QVWarningCardView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-one-click-zdc-submit-confirm-popup-view');
    this.overLimitCard = this._own(new QVWarningCardView());
    this.__buttonGroup.before(this.overLimitCard.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this.overLimitCard.init();
    // Hidden until setOverLimit decides, so this must run before that call.
    this.overLimitCard.setDisplay(false);
  }

  setOverLimit(totalAfter: number, scoreRequirement: number): void {
    const { Localization } = services;
    // A requirement of zero never counts as exceeded. Meeting it exactly does not either: 1000 of
    // 1000 shows no card.
    const isOver = scoreRequirement > 0 && totalAfter > scoreRequirement;
    const excess = Localization.localizeNumber(totalAfter - scoreRequirement);
    this.toggleClass('is-over-limit', isOver);
    this.overLimitCard.setDisplay(isOver);
    // Both sides are multiplied instead of divided, which keeps whole scores exact. For 1000
    // required, 1100 gives 110000 against 110000 and stays a plain warning; 1101 gives 110100 and
    // is a danger.
    this.overLimitCard.setDangerStyle(isOver && totalAfter * FULL > scoreRequirement * OVER_DANGER);
    this.overLimitCard.setWarningText(Localization.localize('popup.oneclickZDC.submitConfirm.overWarning', [excess]));
  }
}
