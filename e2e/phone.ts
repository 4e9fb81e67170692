import { chromium, devices, type Browser, type BrowserContextOptions, type Locator, type Page } from 'playwright-core';
import { inject, test as base } from 'vitest';

let shared: Promise<Browser> | undefined;
const { defaultBrowserType: _, ...phone } = devices['Pixel 7']!;

/** A page in a phone's browser with a sandbox of its own. */
export interface Phone {
  page: Page;
  /** Sets the page's sandbox: see "Faults and controls" in sandbox/README.md. */
  control: (name: string, body?: object) => Promise<void>;
}

/** Waits for a text that shows only for a moment, and so must be looked for before the act that brings it. */
export async function seeAfter(act: () => Promise<unknown>, text: Locator): Promise<void> {
  await Promise.all([text.waitFor(), act()]);
}

/** Waits until the page takes input again after one screen has given way to another. Taps wait by themselves. */
export async function settle(page: Page): Promise<void> {
  await page.locator('.qv-click-shield.showing').waitFor({ state: 'hidden' });
}

/** Has the page's processor run four times slower than it could. */
export async function slowDown(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

interface Place {
  readonly x: number;
  readonly y: number;
}

/** Where a finger would touch what is seen. */
export async function findMiddle(target: Locator): Promise<Place> {
  const { x, y, width, height } = (await target.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/** Moves a real finger up, from the lower middle of the screen or another place, so that the browser itself scrolls, or doesn't. */
export async function swipeUp(page: Page, from?: Place): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const { width, height } = page.viewportSize()!;
  const { x, y: start } = from ?? { x: width / 2, y: height * 0.7 };
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x, y }] });
  const events = [touch('touchStart', start)]; // waiting for each, a busy computer would make it a long press
  for (let part = 0; part < 0.4; part += 0.05) events.push(touch('touchMove', start - height * part));
  await Promise.all([...events, touch('touchEnd')]);
}

/**
 * Taps twice as quickly as one does by mistake, the second time on whatever lies there by then. In between it doesn't wait for
 * the page: on a busy computer it would become two single taps.
 */
export async function doubleTap(page: Page, target: Locator): Promise<void> {
  await target.tap({ trial: true }); // what has just appeared takes no tap yet
  const { x, y } = await findMiddle(target);
  const session = await page.context().newCDPSession(page);
  const tap = () => [
    session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] }),
    session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  ];
  const first = tap();
  await new Promise((resolve) => setTimeout(resolve, 150));
  await Promise.all([...first, ...tap()]);
}

/** Signs in as the player with a full club. */
export async function getHome(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
}

interface Fixtures extends Phone {
  /** What differs from the usual phone: size, language, direction. */
  options: BrowserContextOptions;
}

/** Runs in every page: what the page's policy has refused counts as an error that nobody caught. */
function reportViolations(): void {
  document.addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI, sample }) => {
    reportError(new Error(`The page's policy refused ${effectiveDirective} ${blockedURI} ${sample}`));
  });
}

/** A journey through the app. An error that the page does not catch fails it, and so does a breach of its policy. */
export const test = base.extend<Fixtures>({
  options: {},
  page: async ({ options }, use) => {
    shared ??= chromium.connect(inject('browserEndpoint'));
    const browser = await shared;
    const baseURL = inject('appUrl');
    const context = await browser.newContext({ ...phone, baseURL, locale: 'en-GB', timezoneId: 'UTC', ...options });
    context.setDefaultTimeout(90_000); // only ends what hangs: many journeys at once keep a machine busy
    await context.addCookies([{ name: 'world', value: crypto.randomUUID(), url: baseURL }]);
    await context.addInitScript(reportViolations);
    const page = await context.newPage();
    // The maker's messages would greet every journey with a popup.
    await page.request.post('/sandbox/control/setting', { data: { name: 'enableLiveMessaging', value: 0 } });
    const errors: Error[] = [];
    page.on('pageerror', (error) => errors.push(error));
    await use(page);
    await context.close();
    if (errors[0]) throw errors[0];
  },
  control: async ({ page }, use) => {
    await use(async (name, body = {}) => {
      const response = await page.request.post(`/sandbox/control/${name}`, { data: body });
      if (!response.ok()) throw new Error(`The sandbox refused "${name}": ${response.status()}`);
    });
  },
});
