/*
 * Holds up to two controllers and keeps their views in the panes of a `QVSplitView`. A setter
 * records the new controller and has `changeScreen` swap it with the former one, while the
 * appearance methods pass each call on to both panes, left before right. A style class on the view
 * tells which pane is narrow.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { KXViewController } from '../../base/KXViewController.ts';
import { changeScreen } from '../changeScreen.ts';
import { QVSplitView } from './QVSplitView.ts';

/** Which pane is the narrow one. */
const Layout = textEnum({ SIDEBAR_LEFT: 'sidebar-left', SIDEBAR_RIGHT: 'sidebar-right' });
type Layout = EnumValue<typeof Layout>;

/**
 * The base of the tablet screens that show two controllers side by side. The derived class creates the two, fills the
 * panes in `viewDidAppear` and tears both down.
 */
export class QVSplitViewController extends KXViewController<QVSplitView> {
  static readonly Layout = Layout;

  protected leftController: KXViewController | undefined;
  protected rightController: KXViewController | undefined;
  protected layout: Layout = Layout.SIDEBAR_RIGHT;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.applyLayout();
  }

  protected override _getViewInstanceFromData(): QVSplitView {
    return new QVSplitView();
  }

  override dealloc(): void {
    super.dealloc();
    this.leftController = undefined;
    this.rightController = undefined;
  }

  setLeftController(controller: KXViewController, animated = false): void {
    const former = this.leftController;
    // Without this, setting the shown controller again would send it through a change from itself
    // to itself.
    if (controller === former) return;
    // The field is set before the change starts, because `getWanted` reads it to tell which
    // controller the pane should hold by now, even if a later call has replaced this one.
    this.leftController = controller;
    changeScreen(former, controller, {
      animated,
      place: () => this.getView().appendLeft(controller.getView()),
      getWanted: () => this.leftController,
    });
  }

  setRightController(controller: KXViewController, animated = false): void {
    const former = this.rightController;
    if (controller === former) return;
    this.rightController = controller;
    changeScreen(former, controller, {
      animated,
      place: () => this.getView().appendRight(controller.getView()),
      getWanted: () => this.rightController,
    });
  }

  /**
   * Puts the removal between the two leave calls, so the controller hears of it before and after
   * its view is taken out. Without a controller the calls fall away. The controller is let go here
   * but not torn down.
   */
  removeLeftController(): void {
    const former = this.leftController;
    former?.viewWillDisappear();
    this.getView().removeLeft();
    former?.viewDidDisappear();
    this.leftController = undefined;
  }

  removeRightController(): void {
    const former = this.rightController;
    former?.viewWillDisappear();
    this.getView().removeRight();
    former?.viewDidDisappear();
    this.rightController = undefined;
  }

  /** Gives the view the style of the current layout. */
  applyLayout(): void {
    const view = this.getView();
    // Takes off both layout classes at once, as "sidebar-left sidebar-right", because the former
    // layout is no longer known here; otherwise the view could carry both.
    view.removeClass(Object.values(Layout).join(' '));
    view.addClass(this.layout);
  }

  setLayout(layout: Layout): void {
    this.layout = layout;
    // Before `init` the value is only stored, and `init` applies it, so the layout may be chosen
    // early.
    if (this.initialized) this.applyLayout();
  }

  hideRightPanel(hide: boolean): void {
    this.getView().hideRightPanel(hide);
  }

  /** The details go back before the list does. */
  override stepBack(): boolean {
    // The order matters: `some` stops at the first pane that answers true, so the left one is
    // asked only if the right one could not step back. A pane that is not visible is skipped,
    // since the user would not see it change.
    const panes = [this.rightController, this.leftController];
    return panes.some((pane) => pane?.getView().getRootElement().checkVisibility() && pane.stepBack());
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    this.leftController?.viewWillAppear();
    this.rightController?.viewWillAppear();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.leftController?.viewDidAppear();
    this.rightController?.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.leftController?.viewWillDisappear();
    this.rightController?.viewWillDisappear();
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    this.leftController?.viewDidDisappear();
    this.rightController?.viewDidDisappear();
  }
}
