/*
 * Changes settings in English, restarts in German and checks that the choices are still there; a
 * second journey moves to another platform's club and signs out. Labels after the language change
 * come from the same `de-DE` files that are imported here, so a changed translation does not break
 * the journey, while a renamed key does.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import boot from '../loc/de-DE/boot.json';
import settings from '../loc/de-DE/settings.json';
import ui from '../loc/de-DE/ui.json';
import { seeAfter, test } from './phone.ts';

/**
 * Works only while the app speaks English, since both names are English; after the switch to
 * German the journey finds its way with `ui` instead. Waiting for the home heading lets it follow
 * directly on a sign-in or a change of club.
 */
async function openSettings(page: Page): Promise<void> {
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await page.getByRole('button', { name: 'Settings' }).tap();
}

/**
 * `account` is the id of an element inside the login page's frame, such as `regular`.
 */
async function signIn(page: Page, account: string): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator(`#${account}`).tap();
}

test('the settings outlast a restart in another language', async ({ page }) => {
  await signIn(page, 'regular');
  await openSettings(page);
  const notifications = page.getByRole('switch', { name: 'Notifications' });
  await seeAfter(() => notifications.tap(), page.getByText('Notifications are off'));
  await page.getByRole('switch', { name: 'Track my play time' }).tap();
  const yes = page.getByRole('button', { name: 'Yes' });
  await seeAfter(() => yes.tap(), page.getByText('Play time tracking is off'));
  await page.locator('select').selectOption({ label: 'Centimeters and kilograms' });
  await page.getByRole('button', { name: 'Warnings' }).tap();
  await page.getByRole('switch', { name: 'Ask before duplicates are swapped' }).tap();
  await page.getByRole('button', { name: 'Back' }).tap();
  await page.getByRole('button', { name: 'Language' }).tap();
  await page.getByRole('button', { name: 'Deutsch' }).tap();

  // The choice of language has led back to the start screen without a `goto`. This sign-in needs
  // no account picked in the frame.
  await page.getByRole('button', { name: boot['login.loginButtonText'] }).tap();
  await page.getByRole('heading', { name: ui['navbar.label.home'] }).waitFor();
  await page.getByRole('button', { name: ui['button.settings'] }).tap();
  await page.getByRole('button', { name: settings['more.impressum'] }).waitFor();
  // Gives the attribute's text, `'true'` or `'false'`, or null without the attribute, so compare
  // it with strings: `'false'` is truthy.
  const isOn = async (key: keyof typeof settings) =>
    page.getByRole('switch', { name: settings[key] }).getAttribute('aria-checked');
  expect([await isOn('more.pushNotifications'), await isOn('more.playerHealthSharingEnabled')]).toEqual([
    'false',
    'false',
  ]);
  expect(await page.locator('select').inputValue()).toBe(settings['measurement.metric']);
  await page.getByRole('button', { name: settings['more.resetWarnings'] }).tap();
  expect(await isOn('more.swapDuplicatesWarningEnabled')).toBe('false');
});

test('a player goes on with the club on another platform, and signs out', async ({ page }) => {
  await signIn(page, 'platforms');
  await openSettings(page);
  await page.getByRole('button', { name: 'Switch' }).tap();
  await page.getByRole('button', { name: 'Keyboard Athletic' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await openSettings(page);
  await page.getByRole('heading', { name: 'late_tackle' }).waitFor();

  await page.getByRole('button', { name: 'Sign out' }).tap();
  // By now more than one button can bear this name, and a tap on an ambiguous locator throws; the
  // last one in the page is the confirmation.
  await page.getByRole('button', { name: 'Sign out' }).last().tap();
  await page.getByText('New here?').waitFor();
});
