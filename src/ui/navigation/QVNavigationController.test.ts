/*
 * Checks the navigation stack in a real page: the order of calls its screens hear, which views
 * stay in the page, and what becomes of focus, scrolling, the bar and blocked input. Each test
 * builds its stack from recording screens, mostly through present, then pushes and pops and
 * compares the shared list of calls or the page itself. Timers are faked before each test, so
 * delayed work runs only when a test moves the clock; the last test goes back to real ones. The
 * stack and the list are module variables, so tests that read calls empty the list before the step
 * they check.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { showApp } from '../../../test/showApp.ts';
import type { QVUserService } from '../../backend/user/QVUserService.ts';
import { controllers, services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { QVButtonControl } from '../controls/QVButtonControl.ts';
import { gClickShield } from '../layers/shields.ts';
import { QVNavigationController } from './QVNavigationController.ts';

let calls: string[] = [];
let stack: QVNavigationController;

/**
 * Records each call after the base class has handled it, so the order in the list is the order in
 * which the calls finish. The name doubles as the navigation title, which lets tests tell from the
 * bar which screen is shown.
 */
class Screen extends KXViewController {
  /** What the screen does when it is about to appear. */
  onWillAppear = (): void => {};

  constructor(
    readonly name: string,
    private readonly item?: KXView,
  ) {
    super();
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    calls.push(`${this.name} will appear`);
    this.onWillAppear();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    calls.push(`${this.name} did appear`);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    calls.push(`${this.name} will disappear`);
  }

  override viewDidDisappear(): void {
    super.viewDidDisappear();
    calls.push(`${this.name} did disappear`);
  }

  override getNavigationTitle(): string {
    return this.name;
  }

  override getNavigationItem(): KXView | undefined {
    return this.item;
  }

  override dealloc(): void {
    super.dealloc();
    calls.push(`${this.name} is gone`);
  }
}

/** Presents a stack with the given screens in it. */
function present(...names: string[]): Screen[] {
  const screens = names.map((name) => new Screen(name));
  stack = new QVNavigationController();
  stack.initWithRootController(screens[0]!);
  root.presentViewController(stack);
  // The first screen is shown once the stack has appeared, so the others are pushed after
  // presenting. Emptying the list afterwards leaves a test with only the calls it causes itself.
  for (const screen of screens.slice(1)) stack.pushViewController(screen);
  calls = [];
  return screens;
}

const find = (selector: string): HTMLElement | null => document.querySelector<HTMLElement>(selector);
const getTitle = (): string | null | undefined => find('.qv-navigation-bar-view .title')?.textContent;
/**
 * Reads the page and not the stack, so a leaving view still counts until it is really taken out.
 * Without a container the answer is an empty list.
 */
const getShownViews = (): Element[] => Array.from(find('.qv-navigation-container-view--content')?.children ?? []);
const getBackButton = (): HTMLElement | null => find('.qv-navigation-button-control');

let root: ReturnType<typeof showApp>;

beforeEach(() => {
  // Comes before the app is shown, so that timers started from then on are fake as well.
  vi.useFakeTimers();
  root = showApp();
});

test('shows its first screen when it appears, and each next one in the order on which screens rely', () => {
  const [first] = present('A') as [Screen];
  expect(getShownViews()).toEqual([first.getView().getRootElement()]);
  stack.pushViewController(new Screen('B'));
  expect(calls).toEqual(['A will disappear', 'B will appear', 'A did disappear', 'B did appear']);
  calls = [];
  stack.popViewController();
  // The popped screen is torn down only after the whole change, so it still hears that it has
  // disappeared.
  expect(calls).toEqual(['B will disappear', 'A will appear', 'B did disappear', 'A did appear', 'B is gone']);
  // With one screen left there is nothing below it to go back to, so the pop does nothing.
  expect(stack.popViewController()).toBeUndefined();
});

test('a dialog over the stack leaves its screens as they are', () => {
  const [first] = present('A') as [Screen];
  const dialog = new Screen('dialog');
  dialog.modalDisroroDezov = 'form';
  stack.presentViewController(dialog);
  expect(stack.getCurrentController()).toBe(first);
  stack.dismissViewController();
  const next = new Screen('B');
  stack.pushViewController(next);
  expect(getShownViews()).toEqual([next.getView().getRootElement()]);
});

test('goes back over several screens at once; those between hear nothing more', () => {
  const [first, , , last] = present('A', 'B', 'C', 'D') as [Screen, Screen, Screen, Screen];
  // Neither the shown screen nor a stranger is a valid target; both are turned down before any
  // screen hears a call.
  expect(stack.popToViewController(last)).toBeUndefined();
  expect(stack.popToViewController(new Screen('of another stack'))).toBeUndefined();
  expect(calls).toEqual([]);
  expect(stack.popToRootViewController()).toBe(first);
  // The covered screens C and B go first, from the top down, and hear only their teardown. D is
  // the shown one, so it goes through the full change and is torn down last.
  expect(calls).toEqual([
    'C is gone',
    'B is gone',
    'D will disappear',
    'A will appear',
    'D did disappear',
    'A did appear',
    'D is gone',
  ]);
});

test('blocks input during a change and shortly after it', () => {
  present('A');
  // Lets the shield raised by presenting come down first, so that only the next two changes count.
  vi.runAllTimers();
  stack.pushViewController(new Screen('B'));
  vi.advanceTimersByTime(200);
  stack.popViewController();
  // The push would release the shield at 300 ms and the pop at 200 + 300 = 500 ms. This stops at
  // 499, after the first release, so the shield must wait for the later one.
  vi.advanceTimersByTime(299);
  expect(gClickShield.isShowing()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(gClickShield.isShowing()).toBe(false);
});

test('ignores what screens ask for in the middle of a change, and a screen that it has already', () => {
  const [first] = present('A');
  const second = new Screen('B');
  // Runs inside the push of B, while the stack is still marked as changing, so both requests are
  // dropped and not queued.
  second.onWillAppear = () => {
    stack.pushViewController(new Screen('C'));
    stack.popViewController();
  };
  stack.pushViewController(second);
  stack.pushViewController(first!);
  expect(stack.getCurrentController()).toBe(second);
  expect(stack.getPreviousController()).toBe(first);
});

// While B slides in, the view of A waits to be removed at the end of the slide. If A is current
// again by then, it must stay; if C is, both A and B must be gone.
test.each([
  ['popped', () => void stack.popViewController(), 'A'],
  ['replaced', () => void (stack.popViewController(), stack.pushViewController(new Screen('C'), true)), 'C'],
  ['covered', () => stack.pushViewController(new Screen('C'), true), 'C'],
])('a screen that is %s while it still slides in leaves the right one', (_, change, title) => {
  present('A');
  stack.pushViewController(new Screen('B'), true);
  change();
  vi.runAllTimers();
  expect(getShownViews()).toEqual([stack.getCurrentView()?.getRootElement()]);
  expect(stack.getNavigationTitle()).toBe(title);
});

test('a screen can close itself from its own button, and the whole app view from its own appearance', () => {
  class Closing extends Screen {
    protected override _getViewInstanceFromData(): KXView {
      const button = new QVButtonControl();
      button.init();
      // The screen's view is the button itself, so the pop tears down the very view whose tap is
      // being handled.
      button.addTarget(this, () => stack.popViewController(), 'tap');
      return button;
    }
  }
  present('A');
  stack.pushViewController(new Closing('B'));
  calls = [];
  tap(getShownViews()[0]!);
  expect([calls.at(-1), getShownViews().length]).toEqual(['B is gone', 1]);

  const last = new Screen('C');
  // Tears down the stack between two steps of its own change. The remaining steps find no wanted
  // screen, so neither "did" call follows, and A must not be torn down a second time.
  last.onWillAppear = () => stack.dealloc();
  calls = [];
  stack.pushViewController(last);
  // The shield comes down by a timer set even when the change is cut short, so it has to run
  // before the check.
  vi.runAllTimers();
  expect(calls).toEqual(['A will disappear', 'C will appear', 'A is gone', 'C is gone']);
  expect([getShownViews(), gClickShield.isShowing()]).toEqual([[], false]);
});

test('the bar begins with the way back, and ends with what the shown screen gives it', () => {
  const item = new KXView();
  present('A');
  stack.setNavigationVisibility(true);
  // The bar is visible here, but the first screen has no way back and so no button.
  expect(getBackButton()).toBeNull();
  stack.pushViewController(new Screen('B', item));
  expect([getTitle(), find('.btn-navigation-secondary')]).toEqual(['B', item.getRootElement()]);
  tap(getBackButton()!);
  expect([getTitle(), find('.btn-navigation-secondary'), getBackButton()]).toEqual(['A', null, null]);
});

test('a screen may decide itself what the way back does, for the back key too', () => {
  present('A', 'B');
  stack.setNavigationVisibility(true);
  const ask = vi.fn<() => void>();
  stack.setBackHandler(ask);
  tap(getBackButton()!);
  // The tap and goBack each reach the handler, hence two calls. goBack answers true although
  // nothing was popped, because the handler has dealt with it.
  expect([stack.goBack(), ask.mock.calls.length, getTitle()]).toEqual([true, 2, 'B']);
  stack.clearBackHandler();
  // Without the handler the first goBack pops B; the second finds a single screen and answers
  // false.
  expect([stack.goBack(), getTitle(), stack.goBack()]).toEqual([true, 'A', false]);
});

test('the back key closes the screens of a stack within the stack first', () => {
  present('A');
  const inner = new QVNavigationController();
  inner.initWithRootController(new Screen('inner A'));
  stack.pushViewController(inner);
  inner.pushViewController(new Screen('inner B'));
  calls = [];
  // The first step back is taken by the inner stack, which still has two screens. The second finds
  // it at its root, so the outer stack pops it, and its remaining screen is torn down with it.
  stack.goBack();
  stack.goBack();
  expect(calls.filter((call) => call.endsWith('gone'))).toEqual(['inner B is gone', 'inner A is gone']);
  expect(stack.getNavigationTitle()).toBe('A');
});

test('a new screen takes the focus to its title; on the way back it finds the place that led there, drawn anew or not', () => {
  const [first] = present('A');
  const rows = ['one', 'two', 'three'].map((text) => el('button', text));
  stack.setNavigationVisibility(true);
  const list = el('div', ...rows);
  first!.getView().getRootElement().append(list);
  for (const replace of [false, true]) {
    (list.children[1] as HTMLElement).focus();
    stack.pushViewController(new Screen('B'));
    expect(document.activeElement?.textContent).toBe('B');
    // The remembered button has left the page by now, so only its position can lead back: the
    // second child, now "2" instead of "two".
    if (replace) list.replaceChildren(...['1', '2', '3'].map((text) => el('button', text)));
    stack.popViewController();
    expect(document.activeElement).toBe(list.children[1]);
  }
});

test('a list that is drawn anew once its screen is back keeps the focus in its place, until the user moves on', async () => {
  const [first] = present('A');
  const list = el('div', el('button', 'one'), el('button', 'two'));
  first!.getView().getRootElement().append(list);
  (list.children[1] as HTMLElement).focus();
  stack.pushViewController(new Screen('B'));
  stack.popViewController();
  // The new rows are plain divs that can't take the focus yet, so the first attempt to give it
  // back fails and the watching goes on.
  list.replaceChildren(el('div', '1'), el('div', '2'));
  // Mutation observers report in a microtask, so each wait lets the focus code react to the change
  // just made.
  await Promise.resolve();
  (list.children[1] as HTMLElement).tabIndex = 0;
  await Promise.resolve();
  expect(document.activeElement).toBe(list.children[1]);
  // The row is still in the page but has lost the focus, which counts as the user moving on: the
  // next redraw ends the watching and gives nothing back.
  (list.children[1] as HTMLElement).blur();
  list.append(el('div', '3'));
  await Promise.resolve();
  expect(document.activeElement).toBe(document.body);
});

test('whoever comes back finds a list as they left it, each time', async () => {
  const [first] = present('A');
  const list = el('div', el('div'));
  list.style.cssText = 'height: 100px; overflow: auto';
  (list.firstElementChild as HTMLElement).style.height = '900px';
  first!.getView().getRootElement().append(list);
  await scrollTo(list, 250);
  // The second round shows that the position is stored anew on every departure and not used up by
  // the first return.
  for (const name of ['B', 'C']) {
    stack.pushViewController(new Screen(name));
    stack.popViewController();
    expect(list.scrollTop).toBe(250);
  }
});

// Founder comes before club owner when both are set. Year 9 gets the picture numbered 0, and the
// tablet case shows none even for a founder.
test.each([
  ['a founder', { isFounder: true, isClubOwner: true }, 'phone', 'FounderYear1-4.png'],
  ['a member', { isClubOwner: true, clubOwnerYear: 3 }, 'phone', 'ClubYear3.png'],
  ['a member of later years', { isClubOwner: true, clubOwnerYear: 9 }, 'phone', 'ClubYear0.png'],
  ['a newcomer', {}, 'phone', undefined],
  ['a founder with a tablet', { isFounder: true }, 'landscape', undefined],
])('honours %s on the home screen', (_, persona, layout, picture) => {
  controllers.QVHomeHubViewController = class extends Screen {
    constructor() {
      super('home');
    }
  };
  services.User = { getPersona: () => persona } as unknown as QVUserService;
  document.body.className = layout;
  const getBadge = (): string | undefined => {
    const badge = find('.view-navbar-entitlement-badge') as HTMLImageElement | null;
    return badge?.checkVisibility() ? badge.src.split('/').at(-1) : undefined;
  };
  stack = new QVNavigationController();
  stack.initWithRootController(new controllers.QVHomeHubViewController());
  root.presentViewController(stack);
  stack.setNavigationVisibility(true);
  expect(getBadge()).toBe(picture);
  stack.pushViewController(new Screen('B'));
  expect(getBadge()).toBeUndefined();
});

test('a hundred pushes and pops leave nothing behind', async () => {
  vi.useRealTimers();
  const leftovers = await countLeftovers(async () => {
    present('A');
    stack.setNavigationVisibility(true, true);
    stack.setToolbarVisibility(true, true);
    for (let round = 0; round < 100; round += 1) {
      // Pushes are animated in every second round and pops in every third, so six rounds cover all
      // four pairings: both in round 0, neither in 1, only the push in 2, only the pop in 3.
      stack.pushViewController(new Screen('B', new KXView()), round % 2 === 0);
      stack.popViewController(round % 3 === 0);
    }
    root.dismissViewController();
    // Outlasts the 300 ms for which the shield stays up after the last change, so its timers don't
    // count as leftovers.
    await new Promise((resolve) => window.setTimeout(resolve, 350));
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
