import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UIAnimation } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from './el.ts';
import { EventType } from './EventType.ts';
import { KXResponder } from './KXResponder.ts';

interface Subview {
  view: KXView;
  container: Element;
}

interface RunningAnimation {
  stop(): void;
  callback: (() => void) | undefined;
}

/** How much later than planned an animation may report its end, in ms. */
const ANIMATION_SLACK = 50;

/** Takes times as styles list them: "0.2s, 1s". */
function getLongest(times: string): number {
  return Math.max(...times.split(',').map(parseFloat)) * MS_PER_SECOND;
}

/** How long the longest animation in the element runs, in ms; 0 when nothing moves. */
function getAnimationTime(element: Element): number {
  const { animationName, animationDuration, animationDelay } = getComputedStyle(element);
  const movesItself = animationName !== '' && animationName !== 'none'; // out of the page there are no styles
  // To ask for the animations themselves would have the page laid out, half changed as it is.
  if (movesItself && element.checkVisibility()) return getLongest(animationDuration) + getLongest(animationDelay);
  const ends = element
    .getAnimations({ subtree: true })
    .map(({ effect }) => Number(effect?.getComputedTiming().endTime));
  return Math.max(0, ...ends.filter((end) => Number.isFinite(end)));
}

/**
 * The base of everything on screen: an element tree and the views inside it. A view with a tree of its own builds it in
 * `_generate` and has nothing to undo: what it made with `_own` is torn down with it.
 */
export class KXView extends KXResponder {
  private readonly root: HTMLElement;
  private readonly ownedViews: KXView[] = [];
  private isDestroyed = false;
  private animation: RunningAnimation | undefined;
  private isFadingOut = false;
  protected _interactionState = false;
  protected _subviews: Subview[] = [];
  protected _superview: KXView | undefined;
  protected _defaultDisplay = '';

  constructor() {
    super();
    this.root = this._generate();
  }

  /**
   * Builds the element tree and answers its root. It runs from the constructor, before the fields of derived classes get
   * their values: a part that it keeps is declared `private __title!: HTMLElement`, without a value.
   */
  protected _generate(): HTMLElement {
    return el('div');
  }

  /** Takes a view that is part of this view's element tree into care: both are torn down together. */
  protected _own<V extends KXView>(view: V): V {
    this.ownedViews.push(view);
    return view;
  }

  /** After the tear-down a view still answers its element, out of the page, so that a late callback does no harm. */
  getRootElement(): HTMLElement {
    if (this.isDestroyed && !this.hasOwnTree) throw new ReferenceError('View is not instantiated.');
    return this.root;
  }

  destroyGeneratedElements(): void {
    if (this.isDestroyed && !this.hasOwnTree) throw new ReferenceError('Attempted deallocation on non-existent DOM.');
    this.isDestroyed = true;
    this._remove();
    for (const view of this.ownedViews.splice(0)) view.dealloc();
  }

  override dealloc(): void {
    this.animation?.stop();
    this.animation = undefined;
    super.dealloc();
    this.removeSubviews();
    this.removeFromSuperview();
    this.destroyGeneratedElements();
  }

  destroy(): void {
    this.dealloc();
  }

  getSuperview(): KXView | undefined {
    return this._superview;
  }

  getSubviews(): KXView[] {
    return this._subviews.map(({ view }) => view);
  }

  /** Adopts the view. It enters the page with the next `layoutSubviews`, in `container` or in the root. */
  addSubview(view: KXView, container?: Element): void {
    const root = this.getRootElement();
    view.willAddToSuperview(this);
    this._subviews.push({ view, container: container && root.contains(container) ? container : root });
    view._superview = this;
    view.setEventDelegate(this);
    view.didAddToSuperview();
  }

  /** Nothing happens, and no callback is called, without a superview. */
  removeFromSuperview(animated = false, callback?: () => void): void {
    const superview = this._superview;
    if (!superview) return;
    const entry = superview._subviews.find(({ view }) => view === this);
    superview.willRemoveSubview(this);
    const leave = (): void => {
      if (!entry || !superview._subviews.includes(entry)) return; // it has left in the meantime
      this._remove();
      this.setFadingOut(false);
      this.removeEventDelegate(superview);
      superview._subviews = superview._subviews.filter((other) => other !== entry);
      superview.didRemoveSubview(this);
      this._superview = undefined;
      this.endAnimation(); // out of the page it would never end
      callback?.();
    };
    if (animated) {
      this.setFadingOut(true);
      this.perform(UIAnimation.FADE_OUT, leave);
    } else leave();
  }

  /** Whether the view is still in the page, but only to be seen leaving, by itself or with what it lies in. */
  isLeaving(): boolean {
    return this.isFadingOut || (this._superview?.isLeaving() ?? false);
  }

  removeSubviews(): void {
    for (const view of this.getSubviews()) view.removeFromSuperview();
  }

  /**
   * Puts the subviews' elements at the end of their containers, in the order of the subviews. An element that stands right
   * is not touched: moving it would reset its scrolling and take the focus from it.
   */
  layoutSubviews(): void {
    const followers = new Map<Element, Element>();
    for (const { view, container } of this._subviews.toReversed()) {
      const element = view.getRootElement();
      const follower = followers.get(container) ?? null;
      if (element.parentNode !== container || element.nextSibling !== follower)
        container.insertBefore(element, follower);
      followers.set(container, element);
    }
  }

  /** Whether this view is the given one or lies inside it. */
  isSubview(view: KXView): boolean {
    return this === view || (this._superview?.isSubview(view) ?? false);
  }

  willAddToSuperview(_superview: KXView): void {}

  didAddToSuperview(): void {}

  willRemoveSubview(_view: KXView): void {}

  didRemoveSubview(_view: KXView): void {}

  setInteractionState(on: boolean): void {
    if (!this._setInteractionStateFlag(on)) return;
    if (on) this._startHandlingEvents(this.getRootElement());
    else this._stopHandlingEvents();
  }

  isInteractionEnabled(): boolean {
    return this._interactionState;
  }

  getBoundingClientRect(): DOMRect {
    return this.getRootElement().getBoundingClientRect();
  }

  /**
   * Plays the animation that the style sheet gives to a class. The callback always comes: at once when another animation
   * runs or when nothing moves, as with reduced motion, and on time in a hidden page, which reports no end.
   */
  perform(name: string, callback?: () => void): void {
    if (this.isDestroyed || this.animation) {
      callback?.();
      return;
    }
    const { root } = this;
    const end = (): void => this.endAnimation();
    const onEnd = ({ target }: Event): void => {
      if (target === root) end(); // the ends of what moves inside come here too
    };
    DOMKit.addClass(root, name);
    const time = getAnimationTime(root);
    const timer = window.setTimeout(end, time + ANIMATION_SLACK);
    root.addEventListener(EventType.ANIMATIONEND, onEnd);
    this.animation = {
      callback,
      stop: () => {
        window.clearTimeout(timer);
        root.removeEventListener(EventType.ANIMATIONEND, onEnd);
        DOMKit.removeClass(root, name);
      },
    };
    if (time === 0) end();
  }

  /** Brings back the display that `hide` found. */
  show(): void {
    if (this.root.style.display === 'none') this.root.style.display = this._defaultDisplay;
  }

  hide(): void {
    const { style } = this.root;
    if (style.display === 'none') return;
    this._defaultDisplay = style.display;
    style.display = 'none';
  }

  setDisplay(on: boolean): void {
    this.root.style.display = on ? '' : 'none';
  }

  setVisibility(on: boolean): void {
    this.root.style.visibility = on ? '' : 'hidden';
  }

  /** Classes are given as one text, separated by blanks. */
  addClass(classes: string): void {
    DOMKit.addClass(this.root, classes);
  }

  removeClass(classes: string): void {
    DOMKit.removeClass(this.root, classes);
  }

  toggleClass(classes: string, on?: boolean): void {
    DOMKit.toggleClass(this.root, classes, on);
  }

  hasClass(name: string): boolean {
    return DOMKit.hasClass(this.root, name);
  }

  /** Stores the state and answers whether it changed. */
  protected _setInteractionStateFlag(on: boolean): boolean {
    const hasChanged = on !== this._interactionState;
    this._interactionState = on;
    return hasChanged;
  }

  protected _remove(): void {
    this.root.remove();
  }

  /** What fades takes neither keys nor the focus. */
  private setFadingOut(isFadingOut: boolean): void {
    this.isFadingOut = isFadingOut;
    this.root.inert = isFadingOut;
  }

  private endAnimation(): void {
    const ended = this.animation;
    this.animation = undefined;
    ended?.stop();
    ended?.callback?.();
  }

  private get hasOwnTree(): boolean {
    return this._generate !== KXView.prototype._generate;
  }
}
