/*
 * Ties a list of child controllers to a strip of tabs, using one index for both. A tap, or a call
 * by index or tag, leads to `setSelectedIndex`, which marks the tab and has `show` swap the
 * controllers. `initWithViewControllers` belongs before the first appearance, since that selects
 * index 0.
 */
import { KXViewController } from '../../base/KXViewController.ts';
import type { KXView } from '../../base/KXView.ts';
import { changeScreen, changeUnderShield } from '../changeScreen.ts';
import { QVTabBarItemView } from './QVTabBarItemView.ts';
import { QVTabBarView, type TabSelection } from './QVTabBarView.ts';

/** Shows one of several controllers and lets the user choose which. They stay alive, also when this one goes. */
export class QVTabBarController extends KXViewController<QVTabBarView> {
  protected currentView: KXView | undefined;

  protected override _getViewInstanceFromData(): QVTabBarView {
    return new QVTabBarView();
  }

  initWithViewControllers(controllers: readonly KXViewController[]): void {
    if (this.initialized) return;
    const items = controllers.map((controller) => {
      // Children and items are gathered in the same order, which lets one index serve both lists.
      // A controller that brings its own item keeps it.
      this.addChildViewController(controller);
      return this.getItem(controller) ?? this.createItem(controller);
    });
    this.getView().setTabItems(items);
    this.getView().addTarget(this, this._eTabSelected, QVTabBarView.Event.TAB_SELECTED);
    this.init();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // On later appearances the tab that was shown before stays.
    if (!this.currentController) this.setSelectedIndex(0);
  }

  getCurrentViewController(): KXViewController | undefined {
    return this.currentController;
  }

  /** Positions count the tabs that there are. */
  setSelectedIndex(index: number): void {
    // An unknown tag arrives as -1 and finds nothing here, like a position past the end, so the
    // shown tab stays.
    const controller = this.childViewControllers[index];
    if (!controller) return;
    this.getView().setSelectedIndex(index);
    this.show(controller);
  }

  setSelectedIndexByTag(tag: number): void {
    this.setSelectedIndex(this._getIndexOfTabBarItemByTag(tag));
  }

  /** Switches to one of the tabs. */
  override show(controller: KXViewController, animated = false): void {
    const former = this.currentController;
    if (controller === former) return;
    changeUnderShield(() => {
      const view = this.getView();
      // Until `place` has put the new view in, the bar ignores taps, so a second one cannot start
      // another change halfway through this one.
      view.setInteractionState(false);
      // Set before the change starts, because `getWanted` reads it: should another tab be asked
      // for meanwhile, it answers that one.
      this.currentController = controller;
      this.currentView = controller.getView();
      changeScreen(former, controller, {
        animated,
        place: () => {
          view.addSubview(controller.getView());
          view.layoutSubviews();
          view.setInteractionState(true);
        },
        getWanted: () => this.currentController,
        announce: () => controller.focusTitle(),
      });
    });
  }

  /** Answers -1 when there is no such tab. */
  protected _getIndexOfTabBarItemByTag(tag: number): number {
    return this.childViewControllers.findIndex((controller) => this.getItem(controller)?.getTag() === tag);
  }

  protected _eTabSelected(_sender: QVTabBarView, _event: string, selection?: Partial<TabSelection>): void {
    // A selection that carries no index falls back to the first tab.
    this.setSelectedIndex(selection?.index ?? 0);
  }

  private getItem({ tabBarItem }: KXViewController): QVTabBarItemView | undefined {
    return tabBarItem instanceof QVTabBarItemView ? tabBarItem : undefined;
  }

  /**
   * The item is stored on the controller, so `getItem` finds it from then on. It keeps the tag -1
   * until somebody sets one, so until then a search by a real tag passes it over.
   */
  private createItem(controller: KXViewController): QVTabBarItemView {
    const item = new QVTabBarItemView();
    item.init();
    item.setText(controller.getNavigationTitle());
    controller.tabBarItem = item;
    return item;
  }
}
