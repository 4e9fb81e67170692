/*
 * Takes the network or the session away at awkward moments and checks that the app says so where
 * it should and then carries on. The first test uses the sandbox's "offline" control, the later
 * ones switch the whole browser context off once Home is reached. The last test is about the back
 * key, which has to stop at Home. Each test gets a page and sandbox of its own, so none has to
 * restore anything for the next.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { findMiddle, getHome, settle, test } from './phone.ts';

const home = (page: Page) => page.getByRole('heading', { name: 'Home' });
const signIn = (page: Page) => page.getByRole('button', { name: 'Sign in' });

test('without a network the app starts, says what is wrong and signs in once it is back', async ({ page, control }) => {
  // Set through the sandbox and not with setOffline, which would keep the page itself from loading
  // in the next line.
  await control('offline', { value: true });
  await page.goto('/');
  await signIn(page).tap();
  await page.getByText('The sign-in service can’t be reached').waitFor();
  await control('offline', { value: false });
  await page.getByRole('button', { name: 'OK' }).tap();
  await signIn(page).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await home(page).waitFor();
});

test('whoever has no connection is told so, and goes on once it is back', async ({ page }) => {
  await getHome(page);
  await page.context().setOffline(true);
  await page.getByText('No internet connection').first().waitFor();
  await page.context().setOffline(false);
  await page.getByRole('button', { name: 'OK' }).tap();
  await page.getByText('Transfers', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Transfers' }).waitFor();
});

test('a gap in the line in the middle of a search throws nobody out', async ({ page }) => {
  await getHome(page);
  await page.getByText('Transfers', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Search' }).tap();
  await settle(page);
  // Measured while the screen stands still, because the tap below goes to a bare point and waits
  // for nothing.
  const { x, y } = await findMiddle(page.locator('button', { hasText: 'Search' }));
  await page.context().setOffline(true);
  await page.touchscreen.tap(x, y);
  await page.waitForTimeout(2000);
  await page.context().setOffline(false);
  await page.locator('.listVOQItem').first().waitFor();
  expect(await page.getByText('No internet connection').count()).toBe(0);
});

test('a session that ended while the phone slept comes back by itself', async ({ page, control }) => {
  await getHome(page);
  // The clock moves before the sessions end, and the page still holds what it knew until the
  // reload.
  await control('time', { seconds: 3700 });
  await control('expire-sessions');
  await page.reload();
  await signIn(page).tap();
  await home(page).waitFor();
  // The sign-in form lives in an iframe. None may show here: one tap on "Sign in" has to be
  // enough, without choosing an account again.
  expect(await page.locator('iframe').count()).toBe(0);
});

test('the back key closes what lies on top and never ends on an empty page', async ({ page }) => {
  await getHome(page);
  await page.getByRole('button', { name: 'Settings' }).tap();
  const settings = page.getByRole('heading', { name: 'Settings' });
  await settings.waitFor();
  await settle(page);
  await page.keyboard.press('Escape');
  await home(page).waitFor();
  await settle(page);
  // Nothing lies on top of Home any more, so this second press must leave it where it is.
  await page.keyboard.press('Escape');
  expect(await home(page).isVisible()).toBe(true);
});
