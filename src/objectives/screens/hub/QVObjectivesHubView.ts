/*
 * Shows the tab bar of the objectives hub and, below it, one exchangeable child view. It decides
 * nothing itself: taps go to the target registered with `addNavigationTarget`, which answers
 * through `setTab` and `displaySubview`. Tabs have to be set up before counts or a selection can
 * refer to their ids.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView, type Action } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { KXFilterBarView } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import './QVObjectivesHubView.css';

interface TabCount {
  readonly id: number;
  /** How many rewards wait there. */
  readonly rewardCount: number;
}

export interface ObjectivesTab extends TabCount {
  readonly name: string;
}

/** Tabs, and below them the screen of the selected one. */
export class QVObjectivesHubView extends KXTargetActionView {
  private _navigation!: KXFilterBarView;
  private __subview!: HTMLElement;
  private childView: KXView | undefined;

  protected override _generate(): HTMLElement {
    this._navigation = this._own(new KXFilterBarView());
    const ariaLabel = services.Localization.localize('navbar.label.objectives');
    Object.assign(this._navigation.getRootElement(), { role: 'group', ariaLabel });
    return el('div.qv-objectives-hub', this._navigation, (this.__subview = el('div.qv-objectives-hub--subview')));
  }

  /**
   * Replaces the whole bar, so the caller selects the current tab again afterwards with `setTab`.
   */
  setupNavigation(tabs: readonly ObjectivesTab[]): void {
    this._navigation.clearTabs();
    for (const { id, name } of tabs) this._navigation.addTab(id, name);
    this.updateNavigationNotifications(tabs);
  }

  updateNavigationNotifications(counts: readonly TabCount[]): void {
    // Counts are matched to tabs by id, not by position. The bar is laid out once, after the last
    // count is set.
    for (const { id, rewardCount } of counts) this._navigation.setTabCount(id, rewardCount);
    this._navigation.layoutSubviews();
  }

  addNavigationTarget<Target extends object>(target: Target, action: Action<Target>): void {
    this._navigation.addTarget(target, action, EventType.TAP);
  }

  setTab(id: number): void {
    this._navigation.setActiveTab(id);
  }

  displaySubview(view: KXView): void {
    // Showing the same view again leaves it in place instead of taking it out and putting it back.
    if (view === this.childView) return;
    this.dismissSubview();
    this.childView = view;
    this.addSubview(view, this.__subview);
    this.layoutSubviews();
  }

  dismissSubview(): void {
    this.childView?.removeFromSuperview();
    this.childView = undefined;
  }

  override dealloc(): void {
    // Only the reference is dropped. The view was handed in from outside and is not registered
    // with `_own`, as the bar is.
    this.childView = undefined;
    super.dealloc();
  }
}
