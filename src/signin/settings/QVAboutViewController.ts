/*
 * Puts the app's version into the view and prepares the links in its texts, both once, in `init`.
 */
import { getAppVersion } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVAboutView } from './QVAboutView.ts';

/** Tells about the app. */
export class QVAboutViewController extends KXViewController<QVAboutView> {
  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().setVersion(getAppVersion());
    // Works on elements already there, so it has to follow `super.init`, once the texts with their
    // links are written.
    this.decorateLinks(this.getView().getRootElement());
  }

  protected override _getViewInstanceFromData(): QVAboutView {
    return new QVAboutView();
  }

  protected override _getTelemetryId(): string {
    // A fixed text, not the localized title, so the id is the same in each language.
    return 'Settings - About';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.about');
  }
}
