import { isPhone } from '../../core/appMain.ts';
import { UIAnimation } from '../../core/constants/interfaceEnums.ts';
import { controllers, services } from '../../registries.ts';
import { EventType } from '../base/EventType.ts';
import type { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import type { NavigationStack } from '../base/NavigationStack.ts';
import { QVNavigationButtonControl } from '../controls/QVNavigationButtonControl.ts';
import { changeScreen, changeUnderShield } from './changeScreen.ts';
import { QVNavigationBarView, type NavigationBarStyle } from './QVNavigationBarView.ts';
import { QVNavigationContainerView } from './QVNavigationContainerView.ts';
import { QVToolbarView } from './QVToolbarView.ts';
import { beginSlide, endSlide } from './slides.ts';

/**
 * A stack of screens, of which it shows the top one between a bar and a toolbar. It tears down the screens that it pops.
 * Both bars are hidden until a screen asks for them.
 */
export class QVNavigationController extends KXViewController<QVNavigationContainerView> implements NavigationStack {
  protected readonly backButton = new QVNavigationButtonControl();
  protected rootController: KXViewController | undefined;
  protected currentView: KXView | undefined;
  /** A push or a pop is under way. What screens ask for meanwhile is ignored. */
  protected isTransitioning = false;
  protected isNavVisible = false;
  protected isToolbarVisible = false;
  private backHandler: (() => void) | undefined;

  constructor(
    protected readonly navigationBar = new QVNavigationBarView(),
    protected readonly toolbar = new QVToolbarView(),
  ) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const root = this.getRootController();
    if (!root.initialized) root.init();
    this.backButton.init();
    this.backButton.setAccessibleName(services.Localization.localize('navigation.back'));
    this.backButton.addTarget(this, this._eBackButtonTapped, EventType.TAP);
    this.navigationBar.init();
    this.toolbar.init();
  }

  initWithRootController(root: KXViewController): void {
    if (this.initialized) return;
    this.rootController = root;
    this.init();
    this.addChildViewController(root);
  }

  override dealloc(): void {
    this.navigationBar.dealloc();
    this.toolbar.dealloc();
    this.backButton.dealloc();
    this.backHandler = undefined;
    this.rootController = undefined;
    this.currentView = undefined;
    for (const screen of this.childViewControllers) screen.dealloc();
    super.dealloc();
  }

  protected override _getViewInstanceFromData(): QVNavigationContainerView {
    return new QVNavigationContainerView();
  }

  override asNavigationStack(): this {
    return this;
  }

  /** A stack without a bar has its titles in the bar of the one around it. */
  override focusTitle(): void {
    if (this.isNavVisible) this.navigationBar.focusTitle();
    else this.getNavigationController()?.focusTitle();
  }

  getRootController(): KXViewController {
    if (!this.rootController) {
      this.rootController = this._getRootControllerInstance();
      this.addChildViewController(this.rootController);
    }
    return this.rootController;
  }

  protected _getRootControllerInstance(): KXViewController {
    return new KXViewController();
  }

  getCurrentController(): KXViewController | undefined {
    return this.currentController;
  }

  getCurrentView(): KXView | undefined {
    return this.currentView;
  }

  /** The controller that lies `count` places below the shown one. */
  getPreviousController(count = 1): KXViewController | undefined {
    const shown = this.currentController;
    return shown && this.childViewControllers[this.childViewControllers.indexOf(shown) - Math.max(count, 1)];
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    if (this.currentController) {
      this.showEntitlementBadge(); // the user may have changed personas in the meantime
    } else if (this.rootController) {
      this.show(this.rootController, true);
      this.showPrimaryItem();
    }
  }

  /** Shows a screen of the stack. Everything else calls `pushViewController` and its kin. */
  override show(controller: KXViewController, animated = false): void {
    const former = this.currentController;
    if (controller === former) return;
    changeUnderShield(() => {
      this.setBarInteraction(false);
      this.currentController = controller;
      this.currentView = controller.getView();
      changeScreen(former, controller, {
        animated,
        place: () => this.place(controller, former, animated),
        getWanted: () => this.currentController,
        announce: () => this.announce(),
      });
    });
    if (former && this.currentController && !this.childViewControllers.includes(former)) former.dealloc();
  }

  pushViewController(controller: KXViewController, animated = false): void {
    if (this.isTransitioning || this.childViewControllers.includes(controller)) return;
    this.transition(() => {
      this.addChildViewController(controller);
      this.showPrimaryItem();
      this.show(controller, animated);
    });
  }

  /** Answers the popped controller, which has been torn down. */
  popViewController(animated = false): KXViewController | undefined {
    const [below, top] = this.childViewControllers.slice(-2);
    return top && below && this.popToViewController(below, animated) && top;
  }

  popToRootViewController(animated = false): KXViewController | undefined {
    const [root] = this.childViewControllers;
    return root && this.popToViewController(root, animated);
  }

  /** Answers the controller, or nothing when it was on top or is none of the stack's. */
  popToViewController(controller: KXViewController, animated = false): KXViewController | undefined {
    const shown = this.currentController;
    const position = this.childViewControllers.indexOf(controller);
    if (this.isTransitioning || !shown || controller === shown || position < 0) return undefined;
    this.transition(() => {
      const covered = this.childViewControllers.slice(position + 1).filter((screen) => screen !== shown);
      for (const screen of covered.toReversed()) screen.dealloc();
      this.show(controller, animated);
      if (this.childViewControllers.includes(shown)) shown.dealloc();
      this.showPrimaryItem();
    });
    return controller;
  }

  /** Does what a tap on the back button does; answers false where there is no way back. */
  goBack(): boolean {
    if (this.currentController?.stepBack()) return true;
    if (this.childViewControllers.length < 2) return false;
    this._eBackButtonTapped();
    return true;
  }

  /** Lets a screen decide itself what the back button does. */
  setBackHandler(handler: () => void): void {
    this.backHandler = handler;
  }

  clearBackHandler(): void {
    this.backHandler = undefined;
  }

  protected _eBackButtonTapped(): void {
    if (this.backHandler) this.backHandler();
    else this.popViewController();
  }

  setNavigationTitle(title: string): void {
    this.navigationBar.setHeader(title);
  }

  setNavigationStyle(style: NavigationBarStyle): void {
    this.navigationBar.setStyle(style);
  }

  setNavigationVisibility(visible: boolean, animated = false): void {
    if (visible === this.isNavVisible) return;
    this.isNavVisible = visible;
    const view = this.getView();
    view.appendNavigationBar(this.navigationBar);
    if (visible) view.showNavigationBar(animated);
    else view.hideNavigationBar(animated);
  }

  setToolbarVisibility(visible: boolean, animated = false): void {
    if (visible === this.isToolbarVisible) return;
    this.isToolbarVisible = visible;
    const view = this.getView();
    view.appendToolbar(this.toolbar);
    if (visible) view.showToolbar(animated);
    else view.hideToolbar(animated);
  }

  override getNavigationTitle(): string {
    return (this.currentController ?? this.rootController)?.getNavigationTitle() ?? '';
  }

  /** What the bar begins with while there is a way back. */
  getPrimaryNavigationItem(): KXView | undefined {
    return this.backButton;
  }

  /** What the bar begins with on the first screen. */
  getRootPrimaryNavigationItem(): KXView | undefined {
    return undefined;
  }

  /** What the bar ends with. */
  getSecondaryNavigationItem(): KXView | undefined {
    return this.currentController?.getNavigationItem();
  }

  /** The buttons of every screen that names none of its own. */
  override getToolbarItems(): KXView[] {
    return [];
  }

  /** What is presented lies over the shown screen and doesn't take its place in the stack. */
  override didPresent(_controller: KXViewController): void {}

  override didDismiss(_controller: KXViewController): void {}

  willPush(_controller: KXViewController): void {}

  /** A screen's view has come into the page, whether by a push or by a pop. */
  didPush(_controller: KXViewController): void {}

  private place(controller: KXViewController, former: KXViewController | undefined, animated: boolean): void {
    this.navigationBar.setHeader(this.getNavigationTitle());
    this.navigationBar.setSecondaryButton(this.getSecondaryNavigationItem());
    this.navigationBar.layoutSubviews();
    this.showEntitlementBadge();
    this.toolbar.setButtons(controller.getToolbarItems());
    this.willPush(controller);
    this.getView().setNavigationContext(controller.getView());
    this.didPush(controller);
    this.setBarInteraction(true);
    if (former && animated) this.slideIn(controller, former);
  }

  /** The former screen leaves the page when nothing moves any more: to take it out has the next one styled anew. */
  private slideIn(controller: KXViewController, former: KXViewController): void {
    const leaving = former.getView();
    beginSlide();
    controller.getView().perform(this.getEntrance(controller, former), () => {
      endSlide();
      if (this.currentView !== leaving) leaving.removeFromSuperview();
    });
  }

  /** A screen comes from where it lies in the stack: the next one from the end, the one before from the start. */
  private getEntrance(controller: KXViewController, former: KXViewController): UIAnimation {
    const screens = this.childViewControllers;
    const isBefore = screens.indexOf(controller) < screens.indexOf(former);
    return isBefore ? UIAnimation.SLIDE_IN_LEFT : UIAnimation.SLIDE_IN_RIGHT;
  }

  /** A stack beside a list leaves the focus to who works the list. */
  private announce(): void {
    const { activeElement, body } = document;
    const isFree = !activeElement || activeElement === body;
    if (isFree || this.getView().getRootElement().contains(activeElement)) this.focusTitle();
  }

  private showPrimaryItem(): void {
    const isAtRoot = this.childViewControllers.length < 2;
    this.navigationBar.setPrimaryButton(
      isAtRoot ? this.getRootPrimaryNavigationItem() : this.getPrimaryNavigationItem(),
    );
    this.navigationBar.layoutSubviews();
  }

  /** On phones the home screen's bar tells of the user's merits; elsewhere it has no room. */
  private showEntitlementBadge(): void {
    const { QVHomeHubViewController } = controllers;
    const isHome = QVHomeHubViewController && this.currentController instanceof QVHomeHubViewController;
    const persona = isHome && isPhone() ? services.User.getPersona() : undefined;
    if (persona?.isFounder) this.navigationBar.setMobileFounder1to4Badge();
    else if (persona?.isClubOwner) this.navigationBar.setMobileClubOwnerBadge(persona.clubOwnerYear);
    else this.navigationBar.hideEntitlementBadge();
    this.navigationBar.layoutSubviews();
  }

  private setBarInteraction(on: boolean): void {
    this.navigationBar.setInteractionState(on);
    this.toolbar.setInteractionState(on);
  }

  private transition(change: () => void): void {
    this.isTransitioning = true;
    try {
      change();
    } finally {
      this.isTransitioning = false;
    }
  }
}
