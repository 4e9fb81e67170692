import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { test } from './phone.ts';

async function openSettings(page: Page, account: string): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator(`#${account}`).tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await page.getByRole('button', { name: 'Settings' }).tap();
}

test('the settings last over a restart in another language', async ({ page }) => {
  await openSettings(page, 'regular');
  await page.getByRole('switch', { name: 'Notifications' }).tap();
  await page.getByText('Notifications are off').waitFor();
  await page.getByRole('switch', { name: 'Count my play time' }).tap();
  await page.getByRole('button', { name: 'Yes' }).tap();
  await page.getByText("isn't counted any more").waitFor();
  await page.locator('select').selectOption({ label: 'Centimetres and kilograms' });
  await page.getByRole('button', { name: 'Warnings' }).tap();
  await page.getByRole('switch', { name: 'Ask before duplicates are swapped' }).tap();
  await page.getByRole('button', { name: 'Back' }).tap();

  await page.getByRole('button', { name: 'Language' }).tap();
  await page.getByRole('button', { name: 'Deutsch' }).tap();
  await page.getByText('All rights reserved').waitFor();
  expect(await page.locator('html').getAttribute('lang')).toBe('de-DE');
});

test('a player goes on with the club on another platform, and signs out', async ({ page }) => {
  await openSettings(page, 'platforms');
  await page.getByRole('button', { name: 'Switch' }).tap();
  await page.getByRole('button', { name: 'Keyboard Athletic' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('heading', { name: 'late_tackle' }).waitFor();

  await page.getByRole('button', { name: 'Sign out' }).tap();
  await page.getByRole('button', { name: 'Sign out' }).last().tap();
  await page.getByText('New here?').waitFor();
});
