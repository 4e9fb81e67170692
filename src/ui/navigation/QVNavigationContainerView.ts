/*
 * Stacks three boxes, with the screen in the middle one and a bar in each of the others. Appending
 * a bar puts it in its box; showing it also sets a class on the container, with which the content
 * makes room. Both bars go through `setBarVisible`, which changes the layout at once and, when
 * animated, lets the content slide from its old place while the bar fades.
 */
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { prefersStillness } from '../base/prefersStillness.ts';
import type { BarView } from './BarView.ts';
import type { QVNavigationBarView } from './QVNavigationBarView.ts';
import type { QVToolbarView } from './QVToolbarView.ts';
import { scrollToStart } from './scrollPositions.ts';
import './QVNavigationContainerView.css';

const WITH_NAVIGATION_BAR = 'with-navigation-bar';
const WITH_TOOLBAR = 'with-toolbar';
const SLIDE = { duration: 220, easing: 'cubic-bezier(0.2, 0.7, 0.2, 1)' };

/** The view of a navigation stack: the shown screen, between a bar and a toolbar that come and go. */
export class QVNavigationContainerView extends KXView {
  private _navbar: QVNavigationBarView | undefined;
  private _toolbar: QVToolbarView | undefined;
  private __top!: HTMLElement;
  private __content!: HTMLElement;
  private __bottom!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-navigation-container-view',
      (this.__top = el('div.qv-navigation-container-view--top')),
      (this.__content = el('div.qv-navigation-container-view--content')),
      (this.__bottom = el('div.qv-navigation-container-view--bottom')),
    );
  }

  /**
   * Once the fields are cleared, a late call to show or hide a bar finds none and does nothing.
   */
  override dealloc(): void {
    this._navbar = undefined;
    this._toolbar = undefined;
    super.dealloc();
  }

  getContentContainer(): HTMLElement {
    return this.__content;
  }

  /** Shows a screen's view. */
  setNavigationContext(view: KXView): void {
    this.addSubview(view, this.__content);
    // Brings the element into the page at once, where `addSubview` alone waits for the next
    // `layoutSubviews`.
    this.__content.append(view.getRootElement());
    scrollToStart(this.__content);
  }

  hasNavigationBar(): boolean {
    return this._navbar !== undefined;
  }

  hasToolbar(): boolean {
    return this._toolbar !== undefined;
  }

  appendNavigationBar(bar: QVNavigationBarView): void {
    // A second bar is ignored until `removeNavigationBar` has cleared the field.
    if (this._navbar) return;
    this._navbar = bar;
    this.addSubview(bar, this.__top);
    this.layoutSubviews();
  }

  appendToolbar(toolbar: QVToolbarView): void {
    if (this._toolbar) return;
    this._toolbar = toolbar;
    this.addSubview(toolbar, this.__bottom);
    this.layoutSubviews();
  }

  /**
   * The content takes the room without a slide. The field is cleared at once, even with animation,
   * so a new bar can be appended straight away.
   */
  removeNavigationBar(animated = false): void {
    this.removeClass(WITH_NAVIGATION_BAR);
    this._navbar?.removeFromSuperview(animated);
    this._navbar = undefined;
  }

  removeToolbar(animated = false): void {
    this.removeClass(WITH_TOOLBAR);
    this._toolbar?.removeFromSuperview(animated);
    this._toolbar = undefined;
  }

  showNavigationBar(animated = false): void {
    this.setBarVisible(this._navbar, WITH_NAVIGATION_BAR, true, animated);
  }

  hideNavigationBar(animated = false): void {
    this.setBarVisible(this._navbar, WITH_NAVIGATION_BAR, false, animated);
  }

  showToolbar(animated = false): void {
    this.setBarVisible(this._toolbar, WITH_TOOLBAR, true, animated);
  }

  hideToolbar(animated = false): void {
    this.setBarVisible(this._toolbar, WITH_TOOLBAR, false, animated);
  }

  private setBarVisible(bar: BarView | undefined, layout: string, visible: boolean, animated: boolean): void {
    if (!bar) return;
    // Read before the class changes, as the old place cannot be measured afterwards. Without
    // animation the 0 goes unused.
    const top = animated ? this.getContentTop() : 0;
    this.toggleClass(layout, visible);
    if (animated) this.slideContentFrom(top);
    bar.setVisible(visible, animated);
  }

  private getContentTop(): number {
    return this.__content.getBoundingClientRect().top;
  }

  /** The content has its final size at once and only seems to move: a size that changes would cost a layout a frame. */
  private slideContentFrom(top: number): void {
    // When a bar of 50 px appears, the top goes from 0 to 50 and the distance is -50: the content
    // starts 50 px higher and slides down. When the bar leaves, the distance is 50 and the content
    // slides up.
    const distance = top - this.getContentTop();
    // The toolbar moves only the content's bottom edge, so its distance is 0 and nothing slides.
    if (distance === 0 || prefersStillness()) return;
    this.__content.animate({ transform: [`translateY(${distance}px)`, 'none'] }, SLIDE);
  }
}
