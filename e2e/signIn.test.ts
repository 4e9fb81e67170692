/*
 * Covers the ways through sign-in: a first one with the login page, a repeated one without it, an
 * account that has no club, and one that is stopped by a captcha.
 */
import { expect } from 'vitest';
import { seeAfter, test } from './phone.ts';

test('from the start to the home screen, and after a restart without the login page', async ({ page }) => {
  await seeAfter(() => page.goto('/'), page.getByText('All rights reserved'));
  const signIn = page.getByRole('button', { name: 'Sign in' });
  await signIn.tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  const home = page.getByRole('heading', { name: 'Home' });
  await home.waitFor();

  await page.reload();
  await signIn.tap();
  await home.waitFor();
  // Counted only after the home heading has appeared; checked earlier, a login frame still to come
  // would be missed.
  expect(await page.locator('iframe').count()).toBe(0);
});

test('an account without a club learns how to get one', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#newcomer').tap();
  await page.getByText('More about Kvaro 27').waitFor();
});

test('who solves a captcha gets home', async ({ page, control }) => {
  // Set before the sign-in, because the demand meets the app while it loads the account:
  // `/usermassinfo` then answers 458.
  await control('captcha', { value: true });
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('button', { name: 'I am a person' }).tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
});
