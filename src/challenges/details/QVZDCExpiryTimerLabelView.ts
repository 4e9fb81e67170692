import { QVIconLabelView } from '../../ui/controls/texts/QVIconLabelView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { describeExpiry } from './describeExpiry.ts';

/** When a challenge ends. It is gone for one without an end. */
export class QVZDCExpiryTimerLabelView extends QVIconLabelView {
  override init(): void {
    super.init();
    this.setIconClass('clock');
  }

  setExpiryText(text: string): void {
    this.setText(text);
  }

  setExpired(on: boolean): void {
    this.toggleClass('expired', on);
  }

  /** That one may still hand in for a while after the end is not told here. */
  render(challenge: QVZDCChallengeEntity): void {
    this.setDisplay(challenge.expirable);
    if (!challenge.expirable) return;
    const secondsLeft = challenge.getSecondsRemaining();
    this.setExpired(secondsLeft <= 0);
    this.setExpiryText(describeExpiry(secondsLeft));
  }
}
