/*
 * Checks the life of a view in a real element tree: layout of subviews, taps passed on,
 * animations, leaving and tear-down. Panel owns one Leaf as part of its tree and takes others as
 * subviews, which shows the difference between the two bonds. A fresh panel is put into the page
 * before each test, since animations only run there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { el } from './el.ts';
import { EventType } from './EventType.ts';
import { KXView } from './KXView.ts';

class Panel extends KXView {
  /**
   * Both parts are set by _generate, which the base constructor calls; an initial value here would
   * come later and overwrite them.
   */
  content!: HTMLElement;
  child!: KXView;
  taps = 0;

  protected override _generate(): HTMLElement {
    this.child = this._own(new Leaf());
    return el('section.panel', (this.content = el('div.panel--content')), this.child);
  }

  protected override _tapDetected(): void {
    this.taps += 1;
  }
}

class Leaf extends KXView {
  isGone = false;

  protected override _generate(): HTMLElement {
    return el('button.leaf', 'Leaf');
  }

  override dealloc(): void {
    super.dealloc();
    this.isGone = true;
  }
}

let panel: Panel;
const root = (view: KXView): HTMLElement => view.getRootElement();

beforeEach(() => {
  panel = new Panel();
  document.body.append(root(panel));
});

test('subviews stand in their containers in their order, however often they are laid out', () => {
  const [a, b, c] = [new Leaf(), new Leaf(), new Leaf()];
  panel.addSubview(a, panel.content);
  panel.addSubview(b);
  panel.addSubview(c, document.createElement('div')); // not inside the panel
  // addSubview only notes the view and its container; the element moves with the next layout.
  expect(root(a).isConnected).toBe(false);
  panel.layoutSubviews();
  panel.layoutSubviews();
  expect(Array.from(panel.content.children)).toEqual([root(a)]);
  // The owned child comes from _generate and keeps its place, while b and c are put after it. c is
  // here because a container outside the panel is replaced by the root.
  expect(Array.from(root(panel).children)).toEqual([panel.content, root(panel.child), root(b), root(c)]);
  expect(a.isSubview(panel)).toBe(true);
  expect(panel.isSubview(a)).toBe(false);
});

test('a layout leaves what stands right alone, with its scrolling and its focus', () => {
  const list = new KXView();
  Object.assign(root(list).style, { height: '40px', overflow: 'auto' });
  root(list).append(el('input'), el('p', 'row'), el('p', 'row'), el('p', 'row'));
  panel.addSubview(list);
  panel.layoutSubviews();
  root(list).scrollTop = 10;
  root(list).querySelector('input')?.focus({ preventScroll: true });
  panel.addSubview(new Leaf());
  // The layout goes from the last subview to the first. The new leaf is inserted before the list
  // is looked at, so the list already has its right follower and is not moved.
  panel.layoutSubviews();
  expect(root(list).scrollTop).toBe(10);
  expect(document.activeElement?.tagName).toBe('INPUT');
});

test('a tap on a subview reaches the view around it', () => {
  const leaf = new Leaf();
  panel.addSubview(leaf);
  panel.layoutSubviews();
  // Only the leaf listens; the panel's own interaction stays off. The tap reaches the panel
  // through the event delegate that addSubview set.
  leaf.setInteractionState(true);
  tap(root(leaf));
  expect(panel.taps).toBe(1);
  leaf.setInteractionState(false);
  tap(root(leaf));
  expect(panel.taps).toBe(1);
});

test('a tear-down ends what the view owns and lets its subviews live', () => {
  const leaf = new Leaf();
  panel.addSubview(leaf);
  panel.layoutSubviews();
  panel.dealloc();
  expect(root(panel).isConnected).toBe(false);
  expect(panel.child).toHaveProperty('isGone', true);
  expect(leaf).toMatchObject({ isGone: false });
  expect(leaf.getSuperview()).toBeUndefined();
  expect(root(leaf).parentNode).toBeNull();
  // A second tear-down must not throw: the owned views were taken out of their list by the first,
  // and a view with its own _generate still answers its element.
  panel.dealloc();
});

test('a plain view reports its use after the tear-down', () => {
  const plain = new KXView();
  plain.dealloc();
  expect(() => plain.getRootElement()).toThrow(new ReferenceError('View is not instantiated.'));
  expect(() => plain.destroy()).toThrow(new ReferenceError('Attempted deallocation on non-existent DOM.'));
});

test('an animation ends with its own end, not with that of something inside', () => {
  const ended = vi.fn<() => void>();
  panel.perform('fade-in', ended);
  expect(ended).not.toHaveBeenCalled();
  const second = vi.fn<() => void>();
  // One animation runs at a time. The second sets no class and its callback comes at once, while
  // the first goes on.
  panel.perform('fade-out', second);
  expect(second).toHaveBeenCalledOnce();
  expect(root(panel).className).toBe('panel fade-in');
  // Switching the interaction off must not take away the listener that perform has put on the root
  // for the end of the animation.
  panel.setInteractionState(true);
  panel.setInteractionState(false);
  const end = () => new AnimationEvent(EventType.ANIMATIONEND, { bubbles: true });
  // This end bubbles up to the root, but its target is the child's element, so perform's listener
  // ignores it.
  panel.child.getRootElement().dispatchEvent(end());
  expect(ended).not.toHaveBeenCalled();
  root(panel).dispatchEvent(end());
  expect(ended).toHaveBeenCalledOnce();
  expect(root(panel).className).toBe('panel');
});

test('an animation whose end is never reported ends all the same', () => {
  vi.useFakeTimers();
  const ended = vi.fn<() => void>();
  // Added before perform adds its own listener to the same element, so that one is never reached
  // and only the timer is left to end the animation.
  root(panel).addEventListener(EventType.ANIMATIONEND, (event) => event.stopImmediatePropagation());
  panel.perform('fade-in', ended);
  vi.runAllTimers();
  expect(ended).toHaveBeenCalledOnce();
});

test.each([
  ['nothing moves', () => panel.perform('no-such-animation', ended)],
  ['the view is out of the page', () => new Leaf().perform('fade-in', ended)],
])('the callback of an animation comes at once when %s', (_, perform) => {
  // Both rows share one mock, so the call of the row before has to be forgotten.
  ended.mockClear();
  // In both rows the measured time is 0, and perform ends the animation itself without waiting for
  // the timer.
  perform();
  expect(ended).toHaveBeenCalledOnce();
});
/**
 * The rows above may name this constant before it is declared, because they read it only when
 * their test runs.
 */
const ended = vi.fn<() => void>();

test('a view that leaves with an animation is gone at its end, or at once when it is torn down', () => {
  vi.useFakeTimers();
  const [a, b] = [new Leaf(), new Leaf()];
  const left = vi.fn<() => void>();
  for (const view of [a, b]) panel.addSubview(view);
  panel.layoutSubviews();
  a.removeFromSuperview(true, left);
  b.removeFromSuperview(true, left);
  expect(panel.getSubviews()).toEqual([a, b]);
  // The tear-down stops the fade and drops its callback, then removes the view without one. So
  // left is called once in all, for a.
  b.dealloc();
  expect(panel.getSubviews()).toEqual([a]);
  vi.runAllTimers();
  expect(panel.getSubviews()).toEqual([]);
  expect(left).toHaveBeenCalledOnce();
  // Without a superview the call returns early, and the callback is not called.
  a.removeFromSuperview(false, left);
  expect(left).toHaveBeenCalledOnce();
});

test('a view that comes back while it leaves stays', () => {
  vi.useFakeTimers();
  const leaf = new Leaf();
  panel.addSubview(leaf);
  panel.layoutSubviews();
  leaf.removeFromSuperview(true);
  // Takes the leaf out at once and ends the fade, whose callback finds its entry gone and does
  // nothing. Coming back makes a new entry, which the old callback cannot remove.
  leaf.removeFromSuperview();
  panel.addSubview(leaf);
  panel.layoutSubviews();
  expect(root(leaf).className).toBe('leaf');
  vi.runAllTimers();
  expect(root(leaf).isConnected).toBe(true);
});

test('show brings back the display that hide found', () => {
  root(panel).style.display = 'flex';
  panel.hide();
  // The second call must return early; otherwise it would store "none" as the display to bring
  // back, and show would leave the panel hidden.
  panel.hide();
  expect(root(panel).style.display).toBe('none');
  panel.show();
  expect(root(panel).style.display).toBe('flex');
});
