import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVTraitDetailPopupView } from './QVTraitDetailPopupView.ts';

/** Tells in a popup what a play style does. */
export class QVTraitDetailViewController extends BasePopupViewController<QVTraitDetailPopupView> {
  constructor(
    private readonly trait: QVTraitVO,
    private readonly gender: GrammaticalGender,
  ) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().render(this.trait, this.gender);
    this.getView().getExitButton().addTarget(this, this.closePopup, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVTraitDetailPopupView {
    return new QVTraitDetailPopupView();
  }
}
