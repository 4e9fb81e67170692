/*
 * Dispatches `backbutton` events on the document and checks who gets each press: a presented
 * dialog, a registered delegate, the popup queue, or the app's default action. A subclass of the
 * Android app hands out the controller made for the current test and turns the default action into
 * a mock. Dialogs are really presented, so the tests also cover their entry in the controller's
 * lists.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { KVAROApp_Android } from '../../app/KVAROApp_Android.ts';
import { utils } from '../../registries.ts';
import { KXViewController, type ModalStyle } from '../base/KXViewController.ts';
import { BackButtonPriority } from './BackButtonPriority.ts';
import { QVBackButtonEventController } from './QVBackButtonEventController.ts';
import type { QVRootViewController } from './QVRootViewController.ts';
import { gClickShield, gPopupClickShield } from './shields.ts';

let keys: QVBackButtonEventController;
let root: QVRootViewController;
let fallback: ReturnType<typeof vi.fn<() => void>>;

class App extends KVAROApp_Android {
  override getBackButtonEventController(): QVBackButtonEventController {
    // Read at the time of the call, so that the app gets the controller of the running test.
    return keys;
  }

  override triggerBackButtonDefault(): void {
    fallback();
  }
}

beforeEach(() => {
  keys = new QVBackButtonEventController();
  keys.init();
  fallback = vi.fn<() => void>();
  // The controller asks this before it passes a press to a delegate; here no native popup is ever
  // in the way.
  utils.PopupManager = { displayingNativePopup: () => false } as typeof utils.PopupManager;
  root = showApp(new App());
  // Vitest runs the returned function after each test. Without it the listener of an earlier
  // controller would stay on the document and swallow the presses of later tests.
  return () => keys.dealloc();
});

function pressBack(): Event {
  const event = new Event('backbutton', { cancelable: true });
  document.dispatchEvent(event);
  return event;
}

function present(presenter: KXViewController, modalDisroroDezov: ModalStyle): KXViewController {
  const screen = Object.assign(new KXViewController(), { modalDisroroDezov });
  presenter.presentViewController(screen);
  return screen;
}

test('is the app’s alone and, with nothing on top, does what the app does by default', () => {
  const other = vi.fn<() => void>();
  document.addEventListener('backbutton', other, { once: true });
  expect(pressBack().defaultPrevented).toBe(true);
  // The other listener sits on the same node, so it is `stopImmediatePropagation` that keeps it
  // from running.
  expect([other, fallback].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  // `once` removes a listener only when it has run, and this one hasn't.
  document.removeEventListener('backbutton', other);
});

test('closes one dialog a press, the topmost first, and then falls back', () => {
  const screen = present(root, 'fill');
  const form = present(screen, 'form');
  const sheet = present(form, 'sheet');
  pressBack();
  expect([form, sheet].map((dialog) => dialog.isViewDisplayed())).toEqual([true, false]);
  pressBack();
  expect(form.isViewDisplayed()).toBe(false);
  expect(fallback).not.toHaveBeenCalled();
  // Only the 'fill' screen is left by now. It doesn't take the press, so the default action
  // follows.
  pressBack();
  expect(fallback).toHaveBeenCalledOnce();
});

test('leaves a dialog alone that does not allow it, that lies under a popup or under the click shield', () => {
  const form = present(present(root, 'fill'), 'form');
  // Refuses the first press only; later calls reach the real method again.
  const allows = vi.spyOn(form, 'onBackButton').mockReturnValueOnce(false);
  pressBack();
  expect([allows.mock.calls.length, form.isViewDisplayed()]).toEqual([1, true]);

  vi.spyOn(gPopupClickShield, 'onRequestBack').mockReturnValueOnce(false);
  pressBack();
  gClickShield.showShield('LOADING');
  pressBack();
  gClickShield.hideShield('LOADING');
  // Still one call: under the popup or the shield the dialog isn't even asked.
  expect([allows.mock.calls.length, form.isViewDisplayed()]).toEqual([1, true]);
  pressBack();
  expect(form.isViewDisplayed()).toBe(false);
});

test('popups go before active elements; a delegate stands once in its list', () => {
  const [popup, element] = [{ handleBackButtonEvent: vi.fn() }, { handleBackButtonEvent: vi.fn() }];
  keys.registerDelegate(popup, BackButtonPriority.POPUP);
  keys.registerDelegate(popup, BackButtonPriority.POPUP);
  keys.registerDelegate(element, BackButtonPriority.ACTIVE_ELEMENT);
  pressBack();
  // Unregistering once is enough after registering twice. A duplicate entry would catch the second
  // press, and the counts would be 2 and 0.
  keys.unregisterDelegate(popup, BackButtonPriority.POPUP);
  pressBack();
  expect([popup, element].map((delegate) => delegate.handleBackButtonEvent.mock.calls.length)).toEqual([1, 1]);
});
