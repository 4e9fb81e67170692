/*
 * Measures the start and reports through `annotate` without asserting a limit, so a slower app
 * changes the figures but fails nothing.
 */
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { slowDown, test } from './phone.ts';

/** The legal notice stays that long however fast the app is. */
const LEGAL_NOTICE = 3000;

/** Adds up what the page loads, as it would travel compressed. */
function countBytes(page: Page): () => Promise<number> {
  // Holds promises, since bodies arrive after their `response` event. The sum covers the responses
  // seen up to the moment the returned function is called.
  const sizes: Promise<number>[] = [];
  page.on('response', (response) => {
    const size = response.body().then(
      (body) => gzipSync(body).length,
      () => 0, // a redirect has no body
    );
    sizes.push(size);
  });
  return async () => (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
}

const signIn = (page: Page) => page.getByRole('button', { name: 'Sign in' });

test('start to sign-in screen, processor slowed four times', async ({ page, annotate }) => {
  await slowDown(page);
  const start = performance.now();
  await page.goto('/');
  await signIn(page).waitFor();
  // The fixed notice is taken off: 4,200 ms on the clock are reported as 1200 ms.
  await annotate(`${(performance.now() - start - LEGAL_NOTICE).toFixed(0)} ms`);
});

test('sign-in to home screen, processor slowed four times', async ({ page, annotate }) => {
  await page.goto('/');
  await signIn(page).tap();
  // Slowed only now, so that loading the start screen runs at full speed and stays outside the
  // measured time.
  await slowDown(page);
  const start = performance.now();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await annotate(`${(performance.now() - start).toFixed(0)} ms`);
});

test('what the start loads, compressed', async ({ page, annotate }) => {
  // Must come before `goto`, or the first responses go uncounted.
  const bytes = countBytes(page);
  await page.goto('/');
  await signIn(page).waitFor();
  await annotate(`${((await bytes()) / 1000).toFixed(0)} kB`);
});
