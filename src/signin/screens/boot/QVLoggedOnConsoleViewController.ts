/*
 * Joins the retry view with a persona selector that has a controller of its own. `init` wires the
 * two together, `viewDidAppear` is handed on to the selector, and a tap on retry goes to the app's
 * login controller.
 */
import { getAppMain, isPhone } from '../../../core/appMain.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVPersonaViewController } from '../../persona/QVPersonaViewController.ts';
import { QVLoggedOnConsoleView } from './QVLoggedOnConsoleView.ts';

/** Holds up the sign-in while the account plays on a console. */
export class QVLoggedOnConsoleViewController extends KXViewController<QVLoggedOnConsoleView> {
  private readonly personaController = new QVPersonaViewController();

  override init(): void {
    // A second run would observe the tap twice and add the selector again.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.onRetryTap.observe(this, this._onRetryAuth);
    this.personaController.init();
    this.addChildViewController(this.personaController);
    // The selector is set up before its view is placed, and the layout comes last so that it takes
    // in the added view.
    view.appendPersonaSelector(this.personaController.getView());
    view.layoutSubviews();
  }

  protected override _getViewInstanceFromData(): QVLoggedOnConsoleView {
    return new QVLoggedOnConsoleView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('signedontoanotherdevice.title');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(isPhone(), true);
    this.personaController.viewDidAppear();
  }

  override dealloc(): void {
    super.dealloc();
    this.personaController.dealloc();
  }

  private _onRetryAuth(): void {
    // Locked before the login starts, so that a second tap can't start another.
    this.getView().setInteractionState(false);
    getAppMain().getLoginController()?.login(true);
  }
}
