/*
 * Walks an account through claiming objective groups and then season levels in the real page, with
 * the world prepared beforehand through `control`. The number in a tab's name serves as the
 * progress counter: the journey waits for it to fall after a claim before it goes on to the next.
 */
import { expect } from 'vitest';
import { settle, test } from './phone.ts';

test('claims a group, takes note of what it pays, and claims on', async ({ page, control }) => {
  await control('deed', { persona: 210001, deed: 'list', times: 2 });
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.locator('.qv-tile-hub-objective').tap();
  const tab = (name: string) => page.getByRole('tab', { name });
  await tab('All modes 5').tap();

  const group = (title: string) => page.locator('.qv-objective-group-view', { hasText: title }).first();
  // `left` is the tab's name once the claim is through. It is matched exactly because a plain name
  // also fits longer ones: "All modes" would be found at once in "All modes 2", before the second
  // claim has counted.
  for (const [title, left] of [
    ['Sunday league', 'All modes 2'],
    ['Two dugouts', 'All modes'],
  ] as const) {
    await group(title).getByRole('button', { name: 'Claim' }).tap();
    await page.getByText(`You’ve completed ${title}.`).waitFor();
    await page.getByRole('button', { name: 'Continue' }).tap();
    await page.getByRole('tab', { name: left, exact: true }).waitFor();
    await settle(page);
  }
  expect(await group('Weekly round').innerText()).toContain('0/1');

  await tab('Season 5').tap(); // the points have reached another level
  await page.getByRole('button', { name: 'Claim', exact: true }).first().tap();
  await page.getByRole('button', { name: 'Continue' }).tap();
  await tab('Season 4').waitFor();
  await settle(page);
  await page.getByRole('button', { name: 'Claim', exact: true }).first().tap();
  await page.getByRole('button', { name: 'Continue' }).tap();
  await tab('Season 3').waitFor();
});
