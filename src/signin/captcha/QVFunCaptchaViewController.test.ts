/*
 * Runs the captcha screen against the sandbox world, from a held-up sign-in to its end. Each test
 * starts with a login that has stopped at the captcha, opens the screen, and then either runs the
 * script that the sandbox serves or plays the script's part by calling `window.setupCaptcha`. What
 * the app has shown and sent tells the outcome.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { startApp, type StartedApp } from '../../../test/startApp.ts';
import { QVLoginController } from '../login/QVLoginController.ts';
import type { CaptchaOptions } from './captchaWidget.ts';
import { QVFunCaptchaViewController } from './QVFunCaptchaViewController.ts';

const SCRIPT = '#funCaptchaHeaderScript';

let started: StartedApp;
let login: QVLoginController;

/** Signs in as far as the captcha. */
beforeEach(async () => {
  // The demand for a captcha must be set before `login()`, and the wait makes sure that the
  // sign-in has stopped there before a test opens the screen.
  started = await startApp();
  started.world.isCaptchaDemanded = true;
  login = new QVLoginController();
  started.app.setLoginController(login);
  login.login();
  await vi.waitFor(() => expect(started.shown).toEqual(['showCaptchaView']), { interval: 1 });
});

function open(): QVFunCaptchaViewController {
  const screen = new QVFunCaptchaViewController();
  screen.init();
  // The root element has to be in the document, since the widget's place is looked up by a
  // selector.
  document.body.append(screen.getView().getRootElement());
  screen.viewDidAppear();
  return screen;
}

/** Does as the vendor's script does when it has loaded. */
async function loadWidget() {
  const enforcement = { setConfig: vi.fn<(options: CaptchaOptions) => void>(), reset: vi.fn() };
  window.setupCaptcha?.(enforcement);
  // `setConfig` waits for the options promise. `reset`, if it is due, follows in the same
  // callback, so this one wait covers both.
  await vi.waitFor(() => expect(enforcement.setConfig).toHaveBeenCalled(), { interval: 1 });
  return { options: enforcement.setConfig.mock.calls[0]![0], reset: enforcement.reset };
}

test('a solved captcha takes the sign-in on', async () => {
  open();
  const script = document.querySelector<HTMLScriptElement>(SCRIPT)!;
  // The script's own address is answered by the sandbox, and the text then runs as an inline
  // script.
  const response = await started.world.handle(new Request(script.src));
  const vendor = document.createElement('script');
  vendor.textContent = await response.text();
  document.body.append(vendor);

  // Until the button is there, `click()` on null throws, which makes `waitFor` try again.
  const puzzle = await vi.waitFor(() => document.querySelector<HTMLElement>('#funCaptchaDiv button')!.click(), {
    interval: 1,
  });
  expect(puzzle).toBeUndefined();
  await vi.waitFor(() => expect(started.shown).toEqual(['showCaptchaView', 'showGameView']), { interval: 1 });
  vendor.remove();
});

test('a wrong solution ends the sign-in', async () => {
  open();
  const { options } = await loadWidget();
  // The back end refuses this token, so the callback calls `logout()` instead of `login(true)`.
  options.onCompleted({ token: 'guessed' });
  await vi.waitFor(() => expect(started.shown).toEqual(['showCaptchaView', 'showLoginView']), { interval: 1 });
});

test('tells the widget what the back end knows, or else the app', async () => {
  // This screen closes before its data request goes out, so the count of one below belongs to the
  // second screen alone.
  open().dealloc();
  const known = { selector: '#funCaptchaDiv', mode: 'inline', language: 'en-US', publicKey: expect.any(String) };
  const screen = open();
  expect((await loadWidget()).options).toMatchObject({ ...known, data: { blob: 'sandbox' } });
  // `captchaLoaded` is already true, so this second appearance must not ask for the data again.
  screen.viewDidAppear(); // back from the settings
  expect(started.sent.filter((request) => request.includes('/fun/data'))).toHaveLength(1);

  // A failed request leaves neither `pk` nor `blob`: the key then comes from the configuration,
  // and `data` is left out altogether.
  started.world.faults.add({ path: '/fun/data', status: 500 });
  open();
  const { options, reset } = await loadWidget();
  expect(options).toMatchObject(known);
  expect(options).not.toHaveProperty('data');
  expect(reset).toHaveBeenCalledOnce(); // it has been used in this run
});

test('leaves nothing behind', async () => {
  const leftovers = await countLeftovers(async () => {
    const screen = open();
    await loadWidget();
    screen.viewWillDisappear();
    screen.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
