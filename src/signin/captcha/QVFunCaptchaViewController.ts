/*
 * Shows the captcha with a persona selector beside it and goes on with the sign-in according to
 * the back end's verdict. On its first appearance it starts the vendor's script and the request
 * for captcha data side by side, and the widget is set up when both are there. The solved token
 * goes to a static callback, which asks the back end and then calls the login controller. The
 * persona controller is a child whose appearing, disappearing and disposal are passed on by hand.
 */
import type { CaptchaData } from '../../backend/captcha/QVCaptchaDAO.ts';
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { accessobjects, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVPersonaViewController } from '../persona/QVPersonaViewController.ts';
import { isCaptchaAccepted } from './captchaChecks.ts';
import { removeCaptchaWidget, showCaptchaWidget, type CaptchaOptions } from './captchaWidget.ts';
import { QVCaptchaViewModel } from './QVCaptchaViewModel.ts';
import { QVFunCaptchaView } from './QVFunCaptchaView.ts';

/** Holds up the sign-in until the user has solved a captcha. */
export class QVFunCaptchaViewController extends KXViewController<QVFunCaptchaView> {
  /**
   * Set when loading starts, not when it has succeeded, and never set back, so one controller
   * loads the widget once at most.
   */
  private captchaLoaded = false;
  private readonly captchaViewModel = new QVCaptchaViewModel(accessobjects.Captcha);
  private readonly personaController = new QVPersonaViewController();

  /** Takes up the sign-in where it was held up, or ends it when the back end does not take the solution. */
  static async captchaCompletedCallback({ token }: { readonly token: string }): Promise<void> {
    // The check uses a view model of its own, so it does not depend on this screen's
    // `captchaViewModel`, which `dealloc` disposes of.
    const isAccepted = await isCaptchaAccepted(token);
    // Looked up after the wait, so it is the login controller of that moment; if there is none,
    // nothing happens.
    const loginController = getAppMain().getLoginController();
    if (isAccepted) loginController?.login(true);
    else loginController?.logout();
  }

  override init(): void {
    // A second run would add the persona controller and its view again.
    if (this.initialized) return;
    super.init();
    this.personaController.init();
    this.addChildViewController(this.personaController);
    this.getView().appendPersonaSelector(this.personaController.getView());
    this.getView().layoutSubviews();
  }

  protected override _getViewInstanceFromData(): QVFunCaptchaView {
    return new QVFunCaptchaView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.captcha');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(isPhone(), true);
    this.personaController.viewDidAppear();
    this.loadFunCaptcha();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.personaController.viewWillDisappear();
  }

  override dealloc(): void {
    // Takes away the script element and the global callback, so a script that finishes loading
    // later finds no `setupCaptcha` to call.
    removeCaptchaWidget();
    this.captchaViewModel.dealloc();
    this.personaController.dealloc();
    super.dealloc();
  }

  private loadFunCaptcha(): void {
    if (this.captchaLoaded) return;
    this.captchaLoaded = true;
    // Handed over as a promise, not awaited, so that the script can load while the data is still
    // on its way.
    showCaptchaWidget(this.createOptions());
  }

  /** Without the back end's data the widget does with what the app knows itself. */
  private async createOptions(): Promise<CaptchaOptions> {
    const { success, response } = await resultOf(this.captchaViewModel.requestCaptchaData());
    // A failed request and an empty answer both become `{}`. Then `pk` is undefined and the
    // configured key is used, and without a `blob` the options have no `data`.
    const { pk, blob }: CaptchaData = (success && response) || {};
    const configuration = getAppMain().getConfigRepository();
    return {
      selector: `#${QVFunCaptchaView.WIDGET_ID}`,
      mode: 'inline',
      language: services.Localization.locale.toBCPString(),
      publicKey: pk || configuration.getConfigString(KXConfigurationRepository.KEY_FUNCAPTCHA_PK),
      ...(blob && { data: { blob } }),
      onCompleted: QVFunCaptchaViewController.captchaCompletedCallback,
    };
  }
}
