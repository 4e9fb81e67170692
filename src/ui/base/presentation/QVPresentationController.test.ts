/*
 * Plays presentations through on the app's real page and checks the order of the calls, the
 * elements, the focus and what is left behind. Before each test a screen named A is presented on
 * the root, and it then presents the screens under test. Screens and callbacks write into one
 * shared list, so a single comparison shows how the hooks of both controllers and the callbacks
 * interleave. Time is faked: what happens without animation can be checked at once, the rest after
 * finishAnimations.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { showApp } from '../../../../test/showApp.ts';
import { QVButtonControl } from '../../controls/QVButtonControl.ts';
import type { QVRootViewController } from '../../layers/QVRootViewController.ts';
import { el } from '../el.ts';
import { KXView } from '../KXView.ts';
import { KXViewController, ModalStyle } from '../KXViewController.ts';

let calls: string[] = [];
let root: QVRootViewController;
let presenter: Screen;

class ScreenView extends KXView {
  private button!: QVButtonControl;

  protected override _generate(): HTMLElement {
    this.button = this._own(new QVButtonControl());
    return el('div.screen', this.button, 'text');
  }

  override init(): void {
    super.init();
    this.button.init();
  }
}

/** A screen that writes down what it is told, and may act on it. */
class Screen extends KXViewController<ScreenView> {
  /**
   * Keyed by hook name. What is put here runs inside that hook, which is how the tests change a
   * presentation from within one of its own steps.
   */
  readonly act: Partial<Record<string, () => void>> = {};

  constructor(
    private readonly name: string,
    style: ModalStyle = ModalStyle.FILL,
  ) {
    super();
    this.modalDisroroDezov = style;
  }

  protected override _getViewInstanceFromData(): ScreenView {
    return new ScreenView();
  }

  /**
   * Writes the call down before acting on it, so whatever the action sets off stands behind it in
   * the list.
   */
  private hear(call: string): void {
    calls.push(`${this.name} ${call}`);
    this.act[call]?.();
  }

  /**
   * These three replace the base versions altogether, while the hooks below call them first.
   */
  override viewDidLoad = (): void => this.hear('viewDidLoad');
  override willPresent = (): void => this.hear('willPresent');
  override willDismiss = (): void => this.hear('willDismiss');

  override didPresent(controller: KXViewController): void {
    super.didPresent(controller);
    this.hear('didPresent');
  }

  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    this.hear('didDismiss');
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    this.hear('viewWillAppear');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.hear('viewDidAppear');
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.hear('viewWillDisappear');
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    this.hear('viewDidDisappear');
  }
}

/**
 * Makes a callback that writes its text down only when it is called, so the list tells when that
 * was, or that it never happened.
 */
const note = (text: string) => (): void => void calls.push(text);

/** Lets every animation come to its end. */
const finishAnimations = (): unknown => vi.runAllTimers();

// The timers are faked before the app is built, so that it starts on them. The list is emptied
// last, because presenting A has already written its own hooks into it.
beforeEach(() => {
  vi.useFakeTimers();
  root = showApp();
  presenter = new Screen('A');
  root.presentViewController(presenter);
  calls = [];
});

// The selector describes the direct parent of the presented view: the root view, the presenter's
// view, or the innermost element of a wrapper.
test.each<[ModalStyle, parent: string]>([
  ['fullscreen', '.qv-root-view'],
  ['fill', '.qv-root-view > .screen'],
  ['form', '.qv-root-view > .view-modal-container.form-modal'],
  ['page', '.qv-root-view > .view-modal-container.page-modal'],
  ['sheet', '.qv-root-view > .qv-sheet-view.medium-detent .qv-sheet-content'],
])('"%s" puts the view in its place and takes it away without a trace', (style, parent) => {
  const screen = new Screen('B', style);
  const view = screen.getView().getRootElement();
  // Counted while B's view exists but is not on the page yet. The same number after the dismissal
  // shows that a wrapper has gone too.
  const before = document.querySelectorAll('*').length;
  presenter.presentViewController(screen);
  expect(view.parentElement?.matches(parent)).toBe(true);
  expect(presenter.getPresentedViewController()).toBe(screen);
  expect(screen.getParentViewController()).toBe(presenter);

  presenter.dismissViewController();
  expect(screen.isViewDisplayed()).toBe(false);
  expect(view.style.cssText).toBe('');
  expect(document.querySelectorAll('*')).toHaveLength(before);
  expect(presenter.getPresentedViewController()).toBeUndefined();
  expect(screen.getParentViewController()).toBeUndefined();
  // Presenting the same screen once more shows that the first round has left no state that blocks
  // it.
  presenter.presentViewController(screen);
  expect(screen.isViewDisplayed()).toBe(true);
});

test('tells both controllers in order, before and after the animations', () => {
  const screen = new Screen('B');
  presenter.presentViewController(screen, true, note('presented'));
  // The appear hooks do not wait for the fade. B's view is first asked for after viewWillAppear,
  // which is why viewDidLoad comes second for B.
  const shown = ['A willPresent', 'B viewWillAppear', 'B viewDidLoad', 'B viewDidAppear'];
  expect(calls).toEqual(shown);
  finishAnimations();
  expect(calls).toEqual([...shown, 'A didPresent', 'presented']);

  calls = [];
  presenter.dismissViewController(true, note('dismissed'));
  expect(calls).toEqual(['A willDismiss', 'B viewWillDisappear']);
  // The view has to stay on the page while it fades, although B has already been told that it is
  // leaving.
  expect(screen.getView().getRootElement().isConnected).toBe(true);
  finishAnimations();
  expect(calls.slice(2)).toEqual(['B viewDidDisappear', 'A didDismiss', 'dismissed']);
});

test('the last of several screens asked for in a row is the one that stays', () => {
  const [b, c, d] = [new Screen('B'), new Screen('C', 'form'), new Screen('D')];
  presenter.presentViewController(b, true, note('B is there'));
  // B is being presented already, so this request is dropped together with its callback.
  presenter.presentViewController(b, true, note('never'));
  presenter.presentViewController(c, true, note('C is there'));
  presenter.presentViewController(d, true, note('D is there'));
  finishAnimations();
  expect(presenter.getPresentedViewController()).toBe(d);
  expect([b, c, d].map((screen) => screen.isViewDisplayed())).toEqual([false, false, true]);
  // C was asked for as a form, so a container that is still here would be what remained of it.
  expect(document.querySelector('.view-modal-container')).toBeNull();
  expect(calls).toContain('D is there');
  expect(calls).not.toContain('never');
});

test('a screen that is wanted back while it leaves comes back', () => {
  const screen = new Screen('B', 'form');
  presenter.presentViewController(screen);
  presenter.dismissViewController(true);
  presenter.presentViewController(screen, true, note('back'));
  finishAnimations();
  expect([screen.isViewDisplayed(), calls.at(-1)]).toEqual([true, 'back']);
});

test('everyone who waits for the end of a dismissal is called, and one without animation ends it at once', () => {
  const screen = new Screen('B', 'form');
  presenter.presentViewController(screen);
  presenter.dismissViewController(true, note('first'));
  presenter.dismissViewController(true, note('second'));
  expect(calls).not.toContain('first');
  // Nothing runs the timers after this call: it has to end the fade itself, and calls those who
  // waited longer before its own callback.
  presenter.dismissViewController(false, note('third'));
  expect(calls.slice(-3)).toEqual(['first', 'second', 'third']);
  // Later requests join the dismissal under way and do not announce it again.
  expect(calls.filter((call) => call === 'B viewWillDisappear')).toHaveLength(1);
});

test.each(['viewWillAppear', 'viewDidLoad', 'viewDidAppear', 'viewWillDisappear', 'viewDidDisappear'])(
  'a screen may give way to another from its own %s',
  (call) => {
    const [screen, next] = [new Screen('B'), new Screen('C')];
    // Asks for C while B is still in the middle of being presented or dismissed.
    screen.act[call] = () => presenter.presentViewController(next);
    presenter.presentViewController(screen);
    // Only the two disappear hooks need a dismissal to be reached. The lower-case ending matches
    // "viewWillDisappear" but not "viewWillAppear".
    if (call.endsWith('isappear')) presenter.dismissViewController();
    expect(presenter.getPresentedViewController()).toBe(next);
    expect(next.isViewDisplayed()).toBe(true);
    expect(screen.isViewDisplayed()).toBe(false);
    // A and C: B's view must not be left on the page.
    expect(document.querySelectorAll('.screen')).toHaveLength(2);
  },
);

test.each([
  ['while it is shown', () => {}],
  ['while it fades in', () => {}, true],
  ['while it leaves', () => presenter.dismissViewController(true)],
])('a presented screen that is torn down %s does not block the next one', (_, prepare, animated = false) => {
  // B is a form, so a container that was left behind would show in the last check.
  const [screen, next] = [new Screen('B', 'form'), new Screen('C')];
  presenter.presentViewController(screen, animated);
  prepare();
  screen.dealloc();
  presenter.presentViewController(next, true);
  finishAnimations();
  expect(next.isViewDisplayed()).toBe(true);
  expect(document.querySelector('.view-modal-container')).toBeNull();
});

test('a controller that is torn down takes what it presents off the screen and leaves it alive', () => {
  const screen = new Screen('B', 'sheet');
  presenter.presentViewController(screen);
  presenter.dealloc();
  expect(calls).toContain('B viewDidDisappear');
  expect(screen.isViewDisplayed()).toBe(false);
  // B's view still answers with its class, so it was taken off the page but not torn down with A.
  expect(screen.getView().hasClass('screen')).toBe(true);
});

test.each<[ModalStyle, selector: string]>([
  ['form', '.view-modal-container'],
  ['page', '.view-modal-container'],
  ['sheet', '.qv-sheet-view'],
])('a tap beside a "%s" dismisses it, if it may, and one on it never does', (style, selector) => {
  const screen = new Screen('B', style);
  const shield = (): Element => document.querySelector(selector) as Element;
  screen.modalCanDismissFromShield = false;
  presenter.presentViewController(screen);
  tap(shield());
  finishAnimations();
  expect(screen.isViewDisplayed()).toBe(true);
  // For a form or a page the permission is read while the container is built, so B is presented
  // anew for the changed value to count.
  presenter.dismissViewController();

  screen.modalCanDismissFromShield = true;
  presenter.presentViewController(screen);
  // Taps on the view and on the button in it also pass through the shield's element on their way
  // up, yet must not count as taps on the shield.
  tap(screen.getView().getRootElement());
  tap(screen.getView().getRootElement().firstElementChild as Element);
  finishAnimations();
  expect(screen.isViewDisplayed()).toBe(true);
  tap(shield());
  finishAnimations();
  expect(screen.isViewDisplayed()).toBe(false);
});

test('a sheet shows its title as text and always has a way out', () => {
  const screen = new Screen('B', 'sheet');
  Object.assign(screen, {
    modalSheetTitle: '<i>Sort</i>',
    modalSheetDetent: 'large',
    modalCanDismissFromShield: false,
  });
  presenter.presentViewController(screen);
  // Had the title been read as markup, the text would be "Sort" without the tags.
  expect(document.querySelector('.qv-sheet-view.large-detent h1')?.textContent).toBe('<i>Sort</i>');
  // The shield may not dismiss this sheet, so the exit button has to.
  tap(document.querySelector('.exit-btn') as Element);
  finishAnimations();
  expect(screen.isViewDisplayed()).toBe(false);
});

test('a form has the dimensions that its controller asks for', () => {
  const screen = new Screen('B', 'form');
  screen.modalDisplayDimensions = { width: '380px', maxHeight: '24em' };
  presenter.presentViewController(screen);
  // The height was not asked for and stays unset.
  expect(screen.getView().getRootElement().style).toMatchObject({ width: '380px', maxHeight: '24em', height: '' });
});

test.each<ModalStyle>(['form', 'fullscreen'])(
  'the focus stays in a dialog (%s) and then goes back to where it was',
  (style) => {
    const button = presenter.getView().getRootElement().querySelector('button') as HTMLButtonElement;
    button.focus();
    const screen = new Screen('B', style);
    presenter.presentViewController(screen);
    // Tries to move the focus to the button behind the dialog, which must not succeed.
    button.focus();
    expect(document.activeElement?.role).toBe('dialog');
    // With "fullscreen" the dialog is the screen's own element, which also counts as containing
    // itself; with "form" it is the container around it.
    expect(document.activeElement?.contains(screen.getView().getRootElement())).toBe(true);
    presenter.dismissViewController();
    expect(document.activeElement).toBe(button);
  },
);

test('a hundred rounds of every style leave nothing behind', async () => {
  vi.useRealTimers();
  const open = (style: ModalStyle): void => {
    const screen = new Screen('B', style);
    // The dismissal without animation cuts the fade-in short, so timers and listeners of an
    // unfinished fade are covered too.
    presenter.presentViewController(screen, true);
    presenter.dismissViewController();
    screen.dealloc();
  };
  const leftovers = await countLeftovers(() => {
    // One thing left behind per screen would add up to 100 for each style.
    for (let round = 0; round < 100; round += 1) Object.values(ModalStyle).forEach(open);
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
