/*
 * Checks what a screen controller does over its life: making its view, hearing the app, reporting
 * pages, passing calls to what it presents, letting children go and opening links. Screen counts
 * its loads and pauses and makes a ScreenView, whose hook lets a test act in the middle of init.
 * Before each test the app is set up anew with fake timers.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import type { QORTelemetryService } from '../../backend/telemetry/QORTelemetryService.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import type { QVRootViewController } from '../layers/QVRootViewController.ts';
import { el } from './el.ts';
import { KXView } from './KXView.ts';
import { KXViewController } from './KXViewController.ts';

class ScreenView extends KXView {
  onInit?: () => void;

  protected override _generate(): HTMLElement {
    return el('main.screen');
  }

  override init(): void {
    super.init();
    this.onInit?.();
  }
}

class Screen extends KXViewController<ScreenView> {
  telemetryId: string | undefined;
  loads = 0;
  pauses = 0;
  seenInInit: KXView | undefined;

  protected override _getViewInstanceFromData(): ScreenView {
    const view = new ScreenView();
    // getView stores the view before it calls init, so this nested call gets the same view instead
    // of making another.
    view.onInit = () => (this.seenInInit = this.getView());
    return view;
  }

  protected override _getTelemetryId(): string | undefined {
    return this.telemetryId;
  }

  override viewDidLoad(): void {
    this.loads += 1;
  }

  override onPause(): void {
    this.pauses += 1;
  }
}

let root: QVRootViewController;
let screen: Screen;

beforeEach(() => {
  vi.useFakeTimers();
  root = showApp();
  screen = new Screen();
});

function pause(): void {
  getDefaultDispatcher().notify(AppNotification.APP_PAUSE, root);
  // Pending timers run as well, so that an observer called late would still be counted.
  vi.runAllTimers();
}

test('makes its view once, also when it is asked for it meanwhile', () => {
  const view = screen.getView();
  expect(screen.seenInInit).toBe(view);
  expect([screen.getView(), screen.loads]).toEqual([view, 1]);
});

test('after its tear-down it still has the view that it had', () => {
  const view = screen.getView();
  view.getRootElement().textContent = 'answer';
  screen.dealloc();
  // The view is torn down by the first call only. It has its own _generate and therefore still
  // answers its element and the text in it.
  screen.dealloc();
  expect(screen.getView()).toBe(view);
  expect(screen.getView().getRootElement().textContent).toBe('answer');
  expect(screen.isViewDisplayed()).toBe(false);
});

test('hears of the app’s pauses once each while it is on screen', () => {
  // Nobody hears this one, as the controller starts to observe in viewDidAppear.
  pause();
  screen.viewDidAppear();
  // Appearing twice without leaving in between must not double the calls: the next pause counts as
  // one.
  screen.viewDidAppear();
  pause();
  expect(screen.pauses).toBe(1);
  screen.viewWillDisappear();
  pause();
  screen.viewDidAppear();
  // A tear-down ends the observing too, without a viewWillDisappear before it, so the count stays
  // at 1.
  screen.dealloc();
  pause();
  expect(screen.pauses).toBe(1);
});

// Only undefined keeps a page from being reported, since the controller compares with exactly that
// value.
test.each([
  [undefined, []],
  ['', [['page_view', { type: 'menu', pgid: '' }]]],
  ['Hub - Club', [['page_view', { type: 'menu', pgid: 'Hub - Club' }]]],
])('reports the page %j when it appears', (id, sent) => {
  const sendData = vi.fn<QORTelemetryService['sendData']>();
  services.QOR = { sendData } as Partial<QORTelemetryService> as QORTelemetryService;
  screen.telemetryId = id;
  screen.viewDidAppear();
  expect(sendData.mock.calls).toEqual(sent);
});

test('passes the appearance calls on to the controller that it shows', () => {
  const shown = new Screen();
  root.presentViewController(screen);
  screen.presentViewController(shown);
  const calls = (['viewWillAppear', 'viewDidAppear', 'viewWillDisappear', 'viewDidDisappear'] as const).map((name) => {
    // The spies are set after the presentation, so appearance calls made while presenting are not
    // counted.
    const call = vi.spyOn(shown, name);
    screen[name]();
    return call;
  });
  for (const call of calls) expect(call).toHaveBeenCalledOnce();
});

test('a child that leaves takes its view along and is no longer heard', () => {
  const child = new Screen();
  const taps = vi.fn<() => void>();
  // Replaces the protected handler on this one instance. The tap goes from the view to the child
  // and from there to the screen, each being the event delegate of the one before.
  Object.assign(screen, { _tapDetected: taps });
  screen.addChildViewController(child);
  document.body.append(child.getView().getRootElement());
  child.getView().setInteractionState(true);
  tap(child.getView().getRootElement());
  expect(taps).toHaveBeenCalledOnce();

  // A parent takes a child's view out only if it lies inside the parent's own view, hence this
  // step before the removal.
  screen.getView().addSubview(child.getView());
  screen.getView().layoutSubviews();
  child.removeFromParentViewController();
  expect(child.getView().getRootElement().isConnected).toBe(false);
  expect([child.getParentViewController(), child.getEventDelegate()]).toEqual([undefined, undefined]);
});

test('links open in the system’s browser, once, and only where a link may lead', () => {
  const open = vi.fn<(url: string, target: string) => void>();
  plugins.inAppBrowser = { open } as never;
  const content = root
    .getView()
    .getRootElement()
    .appendChild(
      el(
        'p',
        el('a', { href: 'https://kvaro.example/terms' }, el('b', 'Terms')),
        el('a', { href: 'javascript:void(0)' }, 'No link'),
      ),
    );
  const click = (selector: string): boolean =>
    (content.querySelector(selector) as Element).dispatchEvent(
      new MouseEvent('click', { bubbles: true, cancelable: true }),
    );
  screen.decorateLinks(content);
  // Decorating strips the element's link listeners first, so a second time does not make one click
  // open the link twice.
  screen.decorateLinks(content);
  // dispatchEvent answers false when the default was prevented. That holds for both links, but
  // only the https address matches what may be opened.
  expect([click('b'), click('a:last-child')]).toEqual([false, false]);
  expect(open.mock.calls).toEqual([['https://kvaro.example/terms', '_system']]);

  const link = content.querySelector('b') as Element;
  const sliding = new Finger(link);
  sliding.press();
  // The finger ends 200 pixels below its start and no longer over the link, so lifting it opens
  // nothing.
  sliding.moveBy(0, 200);
  sliding.lift();
  expect(open).toHaveBeenCalledOnce();
  tap(link);
  expect(open).toHaveBeenCalledTimes(2);
  screen.stripLinks(content);
  // With the links stripped nothing prevents the default any more; without this listener the click
  // would lead the test page away.
  content.addEventListener('click', (event) => event.preventDefault());
  click('b');
  expect(open).toHaveBeenCalledTimes(2);
});
