import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { test } from './phone.ts';

async function openTab(page: Page, name: string): Promise<void> {
  await page.getByText(name, { exact: true }).last().tap();
  await page.getByRole('heading', { name, exact: true }).waitFor();
}

test('a player who was bought on the market is found in the club', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();

  await openTab(page, 'Transfers');
  await page.getByRole('heading', { name: 'Search' }).tap();
  await page.getByRole('button', { name: 'Search' }).tap();
  const row = page.locator('.listVOQItem').filter({ hasText: 'Buy now' }).nth(5);
  const name = await row.locator('h3').innerText();
  await row.tap();
  await page.getByRole('button', { name: 'Buy now for' }).tap();
  await page.getByRole('button', { name: 'OK' }).tap();
  await page.getByText('You won it for').waitFor();
  await page.getByRole('button', { name: 'Send to the club' }).tap();
  await page.getByText('Sent to the club').waitFor();

  await openTab(page, 'Club');
  await page.getByRole('heading', { name: 'Players' }).tap();
  await page.getByRole('button', { name: 'Search' }).tap();
  await page.getByPlaceholder('Player name').fill(name);
  await page.getByRole('button', { name }).first().tap();
  await page.getByRole('button', { name: 'Search' }).last().tap();
  await page.locator('.listVOQItem').first().waitFor();
  expect(await page.locator('.listVOQItem h3').first().innerText()).toBe(name);
});
