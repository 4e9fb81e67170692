/*
 * Follows one player from the market into the club. The text of his card is noted before the
 * purchase and must be that of the first card when the club is sorted by newest. Since locators
 * look again at each use, the text has to be read before the tap leaves the list.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { getHome, seeAfter, settle, swipeUp, test } from './phone.ts';

async function openTab(page: Page, name: string): Promise<void> {
  await page.getByText(name, { exact: true }).last().tap();
  await page.getByRole('heading', { name, exact: true }).waitFor();
}

test('a player who was bought on the market is found in the club', async ({ page }) => {
  await getHome(page);

  await openTab(page, 'Transfers');
  await page.getByRole('heading', { name: 'Search' }).tap();
  await page.locator('button', { hasText: 'Search' }).tap();
  const buyNow = page.getByText('Buy now').filter({ visible: true }); // rows without this price hide it
  // Counts from zero among the rows that show a price for buying at once, so this is the sixth of
  // them.
  const row = page.locator('.listVOQItem').filter({ has: buyNow }).nth(5);
  const card = row.locator('.item');
  // innerText doesn't wait. Read before the numbers are there, it would give a text that matches
  // nothing later.
  await card.getByText(/\d/).waitFor();
  const player = await card.innerText();
  await row.tap();
  await page.getByRole('button', { name: 'Buy now for' }).tap();
  await page.getByRole('button', { name: 'Buy', exact: true }).tap();
  await page.getByText('You won it for').waitFor();
  const send = page.getByRole('button', { name: 'Send to club' });
  await seeAfter(() => send.tap(), page.getByText('Sent to the club'));

  await openTab(page, 'Club');
  await page.getByRole('heading', { name: 'Players' }).tap();
  await page.getByRole('button', { name: 'Search' }).tap();
  await page.locator('select').first().selectOption({ label: 'Newest' });
  await page.getByRole('button', { name: 'Search' }).last().tap();
  // Polled, because the former list may still stand there while the new answer is on its way.
  await expect.poll(() => page.locator('.listVOQItem .item').first().innerText()).toBe(player);

  await settle(page);
  await swipeUp(page);
  await expect
    .poll(() => page.locator('.paginated-item-list--rows').evaluate((rows) => rows.scrollTop))
    .toBeGreaterThan(0);
});
