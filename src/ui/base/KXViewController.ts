import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { QOR_PAGEVIEW_EVT_TYPE } from '../../core/constants/appConstants.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';

import { EventType } from './EventType.ts';
import { KXResponder, type PressEvent } from './KXResponder.ts';
import { KXView } from './KXView.ts';
import type { NavigationStack } from './NavigationStack.ts';
import { QVPresentationController } from './presentation/QVPresentationController.ts';
import { QVSheetPresentationController } from './presentation/QVSheetPresentationController.ts';

/** How a controller is shown when another presents it. */
export const ModalStyle = textEnum({
  /** Over the whole app. */
  FULLSCREEN: 'fullscreen',
  /** Over the view of the controller that presents it. */
  FILL: 'fill',
  FORM: 'form',
  PAGE: 'page',
  SHEET: 'sheet',
});
export type ModalStyle = EnumValue<typeof ModalStyle>;

/** Lengths of the style sheet, such as "380px". */
type DisplayDimensions = Partial<
  Record<'width' | 'height' | 'maxHeight' | 'maxWidth' | 'minHeight' | 'minWidth', string>
>;

const LINKS = 'links';
/** What the system may open from a link in a text that comes from outside. */
const openableLink = /^(https?|mailto|tel):/;

/** A touch reports its end to the link that it began on, also when the finger has slid off or has scrolled the page. */
function endsOn(link: Element, event: PressEvent): boolean {
  if (!('changedTouches' in event)) return true;
  const hasScrolled = !event.cancelable;
  const [touch] = event.changedTouches;
  return !hasScrolled && !!touch && link.contains(document.elementFromPoint(touch.clientX, touch.clientY));
}

/**
 * The base of every screen, popup and container of screens. A derived class that overrides `init` begins it with
 * `if (this.initialized) return;`: whoever shows a controller may initialise it again.
 */
export class KXViewController<View extends KXView = KXView> extends KXResponder {
  initialized = false;
  modalDisroroDezov: ModalStyle = ModalStyle.FILL;
  modalDisplayDimensions: DisplayDimensions = {};
  modalCanDismissFromShield = true;
  modalSheetTitle = '';
  modalSheetDetent: 'medium' | 'large' = 'medium';
  /** What stands for this controller in a tab bar. */
  tabBarItem: KXView | undefined;

  protected view: View | undefined;
  protected isLoading = false;
  protected hasLoaded = false;
  protected parentViewController: KXViewController | undefined;
  protected childViewControllers: KXViewController[] = [];
  protected presentationController: QVPresentationController | undefined;
  protected currentController: KXViewController | undefined;
  private isTornDown = false;
  private hearsApp = false;

  override init(): void {
    if (this.initialized) return;
    this.initialized = true;
    super.init();
  }

  /** The view, made when it is first asked for. After the tear-down it is still the old one, out of the page. */
  getView(): View {
    if (this.view) {
      if (!this.isLoading) this.hasLoaded = true;
      return this.view;
    }
    this.isLoading = true;
    this.view = this._getViewInstanceFromData();
    this.view.setEventDelegate(this);
    this.view.init();
    this.isLoading = false;
    this.viewDidLoad();
    this.hasLoaded = true;
    return this.view;
  }

  protected _getViewInstanceFromData(): View {
    return new KXView() as View;
  }

  viewDidLoad(): void {}

  setView(view: View): void {
    if (view === this.view) return;
    this.view?.removeFromSuperview();
    this.view?.dealloc();
    this.view = view;
  }

  isViewDisplayed(): boolean {
    if (this.isTornDown) return false;
    const view = this.getView();
    return DOMKit.isInDOM(view.getRootElement()) && !view.isLeaving();
  }

  getParentViewController(): KXViewController | undefined {
    return this.parentViewController;
  }

  addChildViewController(child: KXViewController): void {
    child.willMove(this);
    this.childViewControllers.push(child);
    child.parentViewController = this;
    child.setEventDelegate(this);
    child.didMove(this);
  }

  removeChildViewController(child: KXViewController): void {
    if (!this.childViewControllers.includes(child)) return;
    child.willMove(this);
    if (this.view && child.view?.isSubview(this.view)) child.view.removeFromSuperview();
    child.removeEventDelegate(this);
    if (child.parentViewController === this) child.parentViewController = undefined;
    this.childViewControllers = this.childViewControllers.filter((other) => other !== child);
    child.didMove(this);
    this.forgetPresentationOf(child);
  }

  removeFromParentViewController(): void {
    this.parentViewController?.removeChildViewController(this);
  }

  willMove(_parent: KXViewController): void {}

  didMove(_parent: KXViewController): void {}

  /** The nearest navigation stack around this controller. */
  getNavigationController(): NavigationStack | undefined {
    const parent = this.parentViewController;
    return parent?.asNavigationStack() ?? parent?.getNavigationController();
  }

  /** The outermost navigation stack around this controller. */
  getRootNavigationController(): NavigationStack | undefined {
    const nearest = this.getNavigationController();
    return nearest?.getRootNavigationController() ?? nearest;
  }

  /** Shows the controller in place of the one that this one presents now, if any. */
  presentViewController(controller: KXViewController, animated = false, callback?: () => void): void {
    if (controller === this.getPresentedViewController() && !this.presentationController?.isDismissing()) return;
    if (this.presentationController) {
      this.dismissViewController(animated, () => this.presentViewController(controller, animated, callback));
      return;
    }
    this.presentationController = this._getPresentationControllerInstance(controller);
    this.presentationController.present(animated, callback);
  }

  /** Takes away what this controller presents. The controller that was presented stays alive. */
  dismissViewController(animated = false, callback?: () => void): void {
    const presentation = this.presentationController;
    presentation?.dismiss(animated, () => {
      presentation.dealloc();
      if (this.presentationController === presentation) this.presentationController = undefined;
      callback?.();
    });
  }

  getPresentedViewController(): KXViewController | undefined {
    return this.presentationController?.getPresentedViewController();
  }

  protected _getPresentationControllerInstance(controller: KXViewController): QVPresentationController {
    return controller.modalDisroroDezov === ModalStyle.SHEET
      ? new QVSheetPresentationController(controller, this)
      : new QVPresentationController(controller, this);
  }

  willPresent(_controller: KXViewController): void {}

  didPresent(controller: KXViewController): void {
    this.currentController = controller;
  }

  willDismiss(_controller: KXViewController): void {}

  didDismiss(_controller: KXViewController): void {
    this.currentController = undefined;
  }

  show(controller: KXViewController, animated = false): void {
    this.presentViewController(controller, animated);
  }

  viewWillAppear(): void {
    this.currentController?.viewWillAppear();
  }

  viewDidAppear(): void {
    const pgid = this._getTelemetryId();
    if (pgid !== undefined) services.QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid });
    this.currentController?.viewDidAppear();
    getDefaultDispatcher().addObserver(AppNotification.APP_PAUSE, this, this.onPause);
    getDefaultDispatcher().addObserver(AppNotification.APP_RESUME, this, this.onResume);
    getDefaultDispatcher().addObserver(AppNotification.APP_RETURN, this, this.loadAnew);
    this.hearsApp = true;
  }

  viewWillDisappear(): void {
    this.currentController?.viewWillDisappear();
    this.stopHearingApp();
  }

  viewDidDisappear(): void {
    this.currentController?.viewDidDisappear();
  }

  /** The title in the navigation bar. */
  getNavigationTitle(): string {
    return '';
  }

  /** Moves the focus to the title, where there is one: screen readers say it. */
  focusTitle(): void {}

  /** The view at the end of the navigation bar. */
  getNavigationItem(): KXView | undefined {
    return undefined;
  }

  getToolbarItems(): KXView[] {
    return this.getNavigationController()?.getToolbarItems() ?? [];
  }

  /** Whether the back key may dismiss this controller when it is presented. */
  onBackButton(): boolean {
    return true;
  }

  onPause(): void {}

  onResume(): void {}

  /**
   * Loads what the screen shows, and keeps its place, its dialogs and whatever is chosen or being typed. It is called when the
   * user has been away for a while, and may have played on a console, or the connection has.
   */
  loadAnew(): void {}

  /** The page's name in the telemetry. */
  protected _getTelemetryId(): string | undefined {
    return undefined;
  }

  /** Navigation stacks answer themselves. */
  asNavigationStack(): NavigationStack | undefined {
    return undefined;
  }

  /** Goes back inside the screen; answers false where there is no way back. */
  stepBack(): boolean {
    return this.asNavigationStack()?.goBack() ?? false;
  }

  /** Opens the links inside the element in the system's browser. */
  decorateLinks(element: HTMLElement): void {
    this.stripLinks(element);
    this._addListener(EventType.TOUCHEND, element, this._linkHandler, LINKS);
    this._addListener(EventType.CLICK, element, this._linkHandler, LINKS);
  }

  stripLinks(element: HTMLElement): void {
    this._removeListeners((listener) => listener.element === element && listener.namespace === LINKS);
  }

  protected _linkHandler(event: PressEvent): void {
    const link = event.target instanceof Element ? event.target.closest('a') : null;
    if (!link || !endsOn(link, event)) return;
    event.preventDefault();
    if (openableLink.test(link.href)) plugins.inAppBrowser.open(link.href, '_system');
  }

  override dealloc(): void {
    this.tabBarItem = undefined;
    this.stopHearingApp();
    this.dismissViewController();
    this.removeFromParentViewController();
    for (const child of this.childViewControllers.splice(0)) {
      child.willMove(this);
      child.removeEventDelegate(this);
      child.parentViewController = undefined;
      child.didMove(this);
    }
    this.currentController = undefined;
    if (!this.isTornDown) this.view?.dealloc();
    this.isTornDown = true;
    super.dealloc();
  }

  private stopHearingApp(): void {
    if (!this.hearsApp) return;
    getDefaultDispatcher().removeObserver(AppNotification.APP_PAUSE, this);
    getDefaultDispatcher().removeObserver(AppNotification.APP_RESUME, this);
    getDefaultDispatcher().removeObserver(AppNotification.APP_RETURN, this);
    this.hearsApp = false;
  }

  /** A presented controller may leave without having been dismissed; nothing may wait for its end then. */
  private forgetPresentationOf(child: KXViewController): void {
    const presentation = this.presentationController;
    if (presentation?.getPresentedViewController() !== child || !presentation.isInPlace()) return;
    this.presentationController = undefined;
    if (this.currentController === child) this.currentController = undefined;
    presentation.abandon();
  }
}
