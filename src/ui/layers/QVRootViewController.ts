import { getAppMain, isPhone } from '../../core/appMain.ts';
import type { GettingStartedTypes } from '../../core/constants/GettingStartedTypes.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../base/KXViewController.ts';
import type { NavigationStack } from '../base/NavigationStack.ts';
import { QVRootPresentationController } from '../base/presentation/QVRootPresentationController.ts';
import { QVGameTabBarController } from '../navigation/tabs/QVGameTabBarController.ts';
import { QVTabBarItemView } from '../navigation/tabs/QVTabBarItemView.ts';
import { GameTabTag, phoneTabs, tabletTabs } from './gameTabs.ts';
import { QVRootView } from './QVRootView.ts';

/**
 * The root of every screen: it shows one top-level screen at a time and tears down the one that it replaces. What shows
 * a screen answers whether it did.
 */
export class QVRootViewController extends KXViewController<QVRootView> {
  /** The game view's stacks, one a tab. */
  protected gameflowControllers: NavigationStack[] = [];
  /** The latest screen asked for, which may still wait for the former one to leave. */
  private latestScreen: KXViewController | undefined;
  private gameView: QVGameTabBarController | undefined;

  protected override _getViewInstanceFromData(): QVRootView {
    return new QVRootView();
  }

  protected override _getPresentationControllerInstance(controller: KXViewController): QVRootPresentationController {
    return new QVRootPresentationController(controller, this);
  }

  override presentViewController(controller: KXViewController, animated = false, callback?: () => void): void {
    this.latestScreen = controller;
    super.presentViewController(controller, animated, callback);
  }

  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    if (this.latestScreen === controller) this.latestScreen = undefined;
    const tabs = this.gameflowControllers.filter((stack) => stack.getParentViewController() === controller);
    this.gameflowControllers = this.gameflowControllers.filter((stack) => !tabs.includes(stack));
    controller.dealloc();
    for (const stack of tabs) stack.dealloc();
  }

  showLanguageSelectView(): boolean {
    return this.showOnce(controllers.QVLanguageSelectViewController, (screen) =>
      screen.setLanguageSelectCallback(() => getAppMain().onLanguageLoaded()),
    );
  }

  showLicenseView(): boolean {
    return this.showOnce(controllers.QVLicenseViewController);
  }

  showLoginView(): boolean {
    return this.showOnce(controllers.QVLoginViewController);
  }

  /** Sets up a new club, from where the user left off when a view model is given. */
  showOnboardingView(viewModel?: unknown, squad?: unknown): boolean {
    const onboarding = new controllers.OnboardingNavigationController();
    if (squad) onboarding.setSquad(squad);
    if (viewModel) onboarding.initWithViewmodel(viewModel);
    else onboarding.init();
    this.presentViewController(onboarding, true);
    return true;
  }

  showCaptchaView(): boolean {
    return this.showInBootFlow(controllers.QVFunCaptchaViewController);
  }

  showLoggedOnConsoleView(): boolean {
    return this.showInBootFlow(controllers.QVLoggedOnConsoleViewController);
  }

  showGettingStartedView(type: GettingStartedTypes): boolean {
    return this.showInBootFlow(controllers.QVGettingStartedViewController, (screen) => screen.setType(type));
  }

  /** Shows the signed-in app, or its home tab when it is there already. */
  showGameView(): boolean {
    if (this.gameView && this.latestScreen === this.gameView) {
      this.setGameViewTab(GameTabTag.HOME);
      services.URL.processDeepLinkURL();
      return false;
    }
    const stacks = this.createGameStacks();
    this.gameflowControllers.push(...stacks);
    this.gameView = new QVGameTabBarController();
    this.gameView.initWithViewControllers(stacks);
    this.gameView.getView().addClass('game-navigation');
    this.presentViewController(this.gameView, true, () => services.URL.processDeepLinkURL());
    return true;
  }

  isGameViewShown(): boolean {
    return this.getShownGameView() !== undefined;
  }

  /** Switches the tab. The one that was shown goes back to its first screen before it leaves, as after a tap. */
  setGameViewTab(tag: GameTabTag): void {
    this.getShownStack()?.popToRootViewController();
    this.getShownGameView()?.setSelectedIndexByTag(tag);
  }

  /** Goes one screen back in the shown tab; answers false where there is nothing to go back to. */
  popGameView(): boolean {
    return this.getShownStack()?.goBack() ?? false;
  }

  private showOnce<Screen extends KXViewController>(
    screenClass: new () => Screen,
    prepare?: (screen: Screen) => void,
  ): boolean {
    if (this.latestScreen instanceof screenClass) return false;
    const screen = new screenClass();
    screen.init();
    prepare?.(screen);
    this.presentViewController(screen, true);
    return true;
  }

  private showInBootFlow<Screen extends KXViewController>(
    screenClass: new () => Screen,
    prepare?: (screen: Screen) => void,
  ): boolean {
    const screen = new screenClass();
    screen.init();
    prepare?.(screen);
    const flow = new controllers.QVBootFlowNavigationController();
    flow.initWithRootController(screen);
    this.presentViewController(flow, true);
    return true;
  }

  private createGameStacks(): NavigationStack[] {
    return (isPhone() ? phoneTabs : tabletTabs).map(({ tag, screen, label, icon }) => {
      const item = new QVTabBarItemView();
      item.init();
      item.setTag(tag);
      item.setText(services.Localization.localize(label));
      item.addClass(icon);
      const stack = new controllers.QVGameFlowNavigationController();
      stack.initWithRootController(new controllers[screen]());
      stack.tabBarItem = item;
      return stack;
    });
  }

  private getShownGameView(): QVGameTabBarController | undefined {
    return this.gameView === this.getPresentedViewController() ? this.gameView : undefined;
  }

  private getShownStack(): NavigationStack | undefined {
    return this.getShownGameView()?.getCurrentViewController()?.asNavigationStack();
  }
}
