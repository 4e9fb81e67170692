import { getAppMain, isPhone } from '../../../core/appMain.ts';
import { GettingStartedTypes } from '../../../core/constants/GettingStartedTypes.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVPersonaViewController } from '../../persona/QVPersonaViewController.ts';
import { QVGettingStartedView } from './QVGettingStartedView.ts';

/** Where the sign-in ends for an account that can't play here yet. */
export class QVGettingStartedViewController extends KXViewController<QVGettingStartedView> {
  type: GettingStartedTypes = GettingStartedTypes.MIRV;
  private personaController: QVPersonaViewController | undefined;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().getRetryButton().addTarget(this, this.eRetry, EventType.TAP);
    this.getView().getLearnMoreButton().addTarget(this, this.eLearnMore, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVGettingStartedView {
    return new QVGettingStartedView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.gettingstarted');
  }

  setType(type: GettingStartedTypes): void {
    if (!Object.values(GettingStartedTypes).includes(type)) return;
    this.type = type;
    this.getView().render(type);
    const persona = services.User.getPersona();
    if (type !== GettingStartedTypes.MIRV && persona?.hasClubForCurrentYear) this.showPersona();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(isPhone(), true);
    this.personaController?.viewDidAppear();
  }

  override dealloc(): void {
    super.dealloc();
    this.personaController?.dealloc();
  }

  private showPersona(): void {
    if (this.personaController) return;
    this.personaController = new QVPersonaViewController();
    this.personaController.init();
    this.addChildViewController(this.personaController);
    this.getView().appendPersonaSelector(this.personaController.getView());
    this.getView().layoutSubviews();
  }

  /** The club may be there by now, and be another persona's. */
  private eRetry(): void {
    const user = services.User.getUser();
    if (user) user.selectedPersona = 0;
    getAppMain().getLoginController()?.login(true);
  }

  private eLearnMore(): void {
    services.URL.process(services.Localization.localize('link.gettingstartedvoq'));
  }
}
