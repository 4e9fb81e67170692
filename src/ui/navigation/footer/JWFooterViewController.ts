/*
 * Creates the footer view and, on the first `init`, fills its three links with localized labels
 * and addresses. Showing or hiding the footer is passed straight on to the view.
 */
import { services } from '../../../registries.ts';
import { KXViewController } from '../../base/KXViewController.ts';
import { JWFooterView } from './JWFooterView.ts';

/** Fills the footer with the maker's legal pages. */
export class JWFooterViewController extends KXViewController<JWFooterView> {
  protected override _getViewInstanceFromData(): JWFooterView {
    return new JWFooterView();
  }

  override init(): void {
    // Once initialized, a repeated call stops here, so the texts are looked up once and a later
    // change of language does not reach the links through this method.
    if (this.initialized) return;
    super.init();
    const { Localization } = services;
    const view = this.getView();
    view.setUserAgreementLink(
      Localization.localize('more.license'),
      Localization.localize('link.information-user-agreement.url'),
    );
    view.setPrivacyLink(Localization.localize('more.privacy'), Localization.localize('link.information-privacy.url'));
    view.setNoticeLink(
      Localization.localize('more.noticeCollection'),
      Localization.localize('link.information-for-california-residents.url'),
    );
  }

  displayFooter(on: boolean): void {
    this.getView().toggleDisplay(on);
  }
}
