/*
 * Plays through the store from both ends: a returning player starts the season, clears the waiting
 * item and buys a pack with coins, and a console player links an account on the way to buying
 * points. The steps of the first journey depend on each other, as the pack's items are counted in
 * the same list that has to be emptied before.
 */
import { expect } from 'vitest';
import { test } from './phone.ts';

test('a new club buys a pack, sees its best player and finds all five among the new items', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#returning').tap();
  await page.getByRole('button', { name: 'Start the season' }).tap();
  await page.getByRole('button', { name: 'Liga Meridiana' }).tap();
  await page.getByRole('button', { name: 'Continue' }).tap();
  await page.getByRole('heading', { name: 'Your Kvaro 27 squad' }).waitFor();
  await page.getByRole('button', { name: 'Continue' }).last().tap();

  await page.getByRole('heading', { name: 'Welcome back' }).waitFor();
  await page.getByRole('button', { name: 'Continue' }).tap();

  await page.getByText('item waiting').tap(); // the player on loan, who must have one first
  await page.locator('.listVOQItem').tap();
  await page.getByRole('button', { name: 'Send to club' }).tap();
  // The list must be empty before the purchase, or the count of five below would include the older
  // item.
  await page.getByText('Nothing new').waitFor();

  await page.getByRole('button', { name: 'Store' }).tap();
  await page.getByRole('heading', { name: 'Packs' }).tap();
  await page.getByRole('tab', { name: 'Everyday' }).tap();
  // Narrows the search to one row, so that a price of 2,500 on another pack cannot be tapped.
  const pack = page.getByRole('listitem').filter({ hasText: 'Silver pack' });
  await pack.getByRole('button', { name: '2,500' }).tap();
  await page.getByRole('dialog', { name: 'Buy this pack?' }).getByText('Silver pack').waitFor();
  await page.getByRole('button', { name: 'Buy', exact: true }).tap();

  // Read before waiting for the next heading, because the reveal gives way to the list without a
  // tap and takes this element with it.
  const best = await page.locator('.animated-item-shell .name').textContent();
  await page.getByRole('heading', { name: 'New items' }).waitFor(); // by itself
  const names = await page.locator('.listVOQItem h3').allInnerTexts();
  expect(names).toHaveLength(5);
  // `innerText` follows CSS capitals and `textContent` does not, so one player could read "ROSSI"
  // here and "Rossi" there; upper case on both sides evens that out.
  expect(names.map((name) => name.toUpperCase())).toContain(best!.toUpperCase());
});

test('a console player signs in to the console maker to buy points', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await page.getByRole('button', { name: 'Store' }).tap();
  await page.getByRole('heading', { name: 'Points' }).tap();
  await page.getByRole('button', { name: 'Sign in to PlayStation' }).tap();
  // The frame now shows the console maker's sign-in; the locator is looked up afresh, so the
  // earlier login frame does not matter.
  await page.frameLocator('iframe').getByText('TouchlineTess').tap();
  await page.getByText('You’re signed in').waitFor();
});
