/*
 * Leads a returning player from sign-in to Home, with a detour into the settings and one failure
 * on the way. The detour must not lose the chosen league, and after the failure the same button
 * must work again.
 */
import { expect } from 'vitest';
import { seeAfter, test } from './phone.ts';

test('a returning player chooses leagues, meets the squad and gets home', async ({ page, control }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#returning').tap();
  await page.getByRole('heading', { name: 'Welcome back, SweeperSam' }).waitFor();
  await page.getByRole('button', { name: 'Start the season' }).tap();

  // Looked up at each use, so it serves on the league screen and on the squad screen after it.
  const next = page.getByRole('button', { name: 'Continue' });
  const league = page.getByRole('button', { name: 'Liga Meridiana' });
  await league.tap();
  await page.getByText('You also get Ferriza on loan').waitFor();

  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByText('About Kvaro').tap();
  await page.getByRole('button', { name: 'Back' }).tap();
  await page.getByRole('button', { name: 'Back' }).tap();
  expect(await league.getAttribute('aria-pressed')).toBe('true');

  // Fails only once: the first "Continue" brings the message, the second gets the squad.
  await control('fault', { path: '/squad/0', status: 500, times: 1 });
  await seeAfter(() => next.tap(), page.getByText('Your club is ready, but its squad'));
  await next.tap();
  await page.getByRole('heading', { name: 'Your Kvaro 27 squad' }).waitFor();
  await next.last().tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
});
