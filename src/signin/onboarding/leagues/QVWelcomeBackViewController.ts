/*
 * Runs the welcome screen and leads from it to the choice of a league. `init` puts the view of a
 * child persona controller into the screen's own view and listens to the submit button. The texts
 * are filled in on each appearance, and a tap on the button pushes a new league screen onto the
 * navigation stack.
 */
import { isPhone } from '../../../core/appMain.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import { QVPersonaViewController } from '../../persona/QVPersonaViewController.ts';
import { LeagueSelectOnboardingViewController } from './LeagueSelectOnboardingViewController.ts';
import { QVWelcomeBackView } from './QVWelcomeBackView.ts';

/** Greets a player who has no club for this year yet. */
export class QVWelcomeBackViewController extends KXViewController<QVWelcomeBackView> {
  private readonly personaController = new QVPersonaViewController();

  override init(): void {
    // A second call would add the persona view and the tap target again.
    if (this.initialized) return;
    super.init();
    // Set before `init`, so that the child already knows it while it sets itself up.
    this.personaController.showPersonaChanger = false;
    this.personaController.init();
    this.addChildViewController(this.personaController);
    this.getView().appendPersonaSelector(this.personaController.getView());
    this.getView().getSubmitButton().addTarget(this, this._eSubmitSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVWelcomeBackView {
    return new QVWelcomeBackView();
  }

  protected override _getTelemetryId(): string {
    return 'Onboarding - Welcome Screen';
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.personaController.viewDidAppear();
    if (!isPhone()) {
      this.getNavigationController()?.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
      this.getNavigationController()?.setToolbarVisibility(true);
    }
    const { Localization, User } = services;
    // Read on appearance rather than in `init`, so the greeting follows the persona of that
    // moment. Without a persona the blank text takes the place of the name.
    const name = User.getPersona()?.name ?? BLANK_STR;
    this.getView().setTitle(Localization.localize('mobilestart.text.welcomeBack', [name]));
    this.getView().setDescription(Localization.localize('mobilestart.text.gettingStarted'));
  }

  override dealloc(): void {
    super.dealloc();
    this.personaController.dealloc();
  }

  private _eSubmitSelected(): void {
    const screen = new LeagueSelectOnboardingViewController();
    // The screen is initialised before it is pushed, so the stack receives one that is ready.
    screen.init();
    this.getNavigationController()?.pushViewController(screen);
  }
}
