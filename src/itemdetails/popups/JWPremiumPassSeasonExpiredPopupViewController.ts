/*
 * Fills the notice with its localized texts and closes the popup when its button is pressed. The
 * base class gets the view from _getViewInstanceFromData, and init then sets it up.
 */
import { services } from '../../registries.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { JWPremiumPassSeasonExpiredPopupView } from './JWPremiumPassSeasonExpiredPopupView.ts';

/** Tells that a token for the premium pass came too late: its season is over. */
export class JWPremiumPassSeasonExpiredPopupViewController extends BasePopupViewController<JWPremiumPassSeasonExpiredPopupView> {
  override init(): void {
    // A second call must not add the target for the confirm event again.
    if (this.initialized) return;
    super.init();
    const { Localization } = services;
    const view = this.getView();
    view.setTitle(Localization.localize('popup.premiumPass.seasonExpired.title'));
    view.setDescription(Localization.localize('popup.premiumPass.seasonExpired.body'));
    view.setConfirmButtonLabel(Localization.localize('common.dialog.ok'));
    view.addTarget(this, this.closePopup, JWPremiumPassSeasonExpiredPopupView.Event.CONFIRM);
  }

  protected override _getViewInstanceFromData(): JWPremiumPassSeasonExpiredPopupView {
    return new JWPremiumPassSeasonExpiredPopupView();
  }
}
