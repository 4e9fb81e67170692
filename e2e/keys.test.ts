/*
 * Plays one long journey without a single touch. Each control is reached with Tab and set off with
 * Enter, so one that can't get the focus ends the test. On a new screen, arrive waits until the
 * heading has the focus and then has axe look for serious barriers; at two places expectRing
 * compares pictures to see whether the focus is visible. The steps build on one another in one
 * session, so their order can't be changed freely.
 */
import { createRequire } from 'node:module';
import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';
import { DOUBLE_TAP_TIME } from '../src/ui/base/presentation/secondTaps.ts';
import { settle, test } from './phone.ts';

/**
 * Only the path of the script: it is loaded into the page further down, not into this process.
 */
const checker = createRequire(import.meta.url).resolve('axe-core/axe.min.js');

interface Violation {
  readonly id: string;
  readonly impact: string;
  readonly nodes: readonly { readonly html: string }[];
}

/** More stops than any screen has. */
const STOPS = 80;

/** Goes from stop to stop, as who can't touch the screen does, until one is the wanted one. */
async function reach(page: Page, wanted: Locator): Promise<void> {
  await wanted.first().waitFor();
  await settle(page);
  for (let stop = 0; stop < STOPS; stop += 1) {
    // Tab comes before the comparison, so an element that already has the focus is left first and
    // found only when the round comes back to it.
    await page.keyboard.press('Tab');
    // Asks the element's own document, because the sign-in choice lies in an iframe. For the outer
    // document, the active element would be the iframe itself.
    if (await wanted.first().evaluate((element) => element === element.ownerDocument.activeElement)) return;
  }
  throw new Error(`No key leads to ${wanted.toString()}`);
}

/** Whoever works by key sees the ring round what has the focus, in the middle of each of its sides. */
async function expectRing(page: Page): Promise<void> {
  const focused = page.locator(':focus');
  const { x, y, width, height } = (await focused.boundingBox())!;
  const sides = {
    top: [x + width / 2, y],
    right: [x + width, y + height / 2],
    bottom: [x + width / 2, y + height],
    left: [x, y + height / 2],
  } as const;
  const look = async (): Promise<Record<string, string>> => {
    const seen: Record<string, string> = {};
    for (const [side, [middle, line]] of Object.entries(sides)) {
      // A square of 10 by 10 around the middle of the side. For a box at (100, 200) that is 80
      // wide, the top point is (140, 200) and the square starts at (135, 195).
      const clip = { x: middle - 5, y: line - 5, width: 10, height: 10 };
      seen[side] = (await page.screenshot({ clip })).toString('base64');
    }
    return seen;
  };
  const withRing = await look();
  // Only the colour goes, so the layout stays and the pictures differ by nothing but the ring. The
  // empty value below hands the colour back to the stylesheet.
  await focused.evaluate((element) => (element.style.outlineColor = 'transparent'));
  const without = await look();
  await focused.evaluate((element) => (element.style.outlineColor = ''));
  // A side that looks the same with and without the outline shows no ring. The failure names these
  // sides.
  expect(Object.keys(sides).filter((side) => withRing[side] === without[side])).toEqual([]);
}

test('by keys alone: a reward, a pick, a pack, a player from the market and one for the squad', async ({ page }) => {
  const press = async (name: string | RegExp, role: 'button' | 'tab' = 'button'): Promise<void> => {
    await reach(page, page.getByRole(role, { name }));
    await page.keyboard.press('Enter');
  };
  const answer = async (name: string): Promise<void> => {
    // Looks only inside the dialog, since the screen behind it can have a button of the same name,
    // as with "Quick sell".
    await reach(page, page.getByRole('dialog').getByRole('button', { name }));
    await page.keyboard.press('Enter');
  };
  /** The new screen says its name, and nothing in it keeps anybody out. Cards are pictures, and toasts fade. */
  const arrive = async (title: string): Promise<void> => {
    await page.locator('h1:focus', { hasText: title }).waitFor();
    await settle(page);
    // Given as a string, since axe exists only as a global in the page. evaluate waits for the
    // promise it returns.
    const check = 'axe.run({ exclude: [[".item"], [".Notification"]] }).then(({ violations }) => violations)';
    const violations = await page.evaluate<Violation[]>(check);
    const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
    expect(serious.map(({ id, nodes }) => `${title}: ${id} ${nodes[0]?.html}`)).toEqual([]);
  };

  // Has to come before goto: init scripts run only in documents that load afterwards.
  await page.addInitScript({ path: checker });
  await page.goto('/');
  await press('Sign in');
  await reach(page, page.frameLocator('iframe').locator('#regular'));
  await page.keyboard.press('Enter');
  await arrive('Home');

  await press(/^Objectives/);
  await arrive('Objectives');
  await press(/^All modes/, 'tab');
  await reach(page, page.getByRole('button', { name: 'Claim' }));
  await expectRing(page); // on the brightest ground there is
  await page.keyboard.press('Enter');
  await press('Continue');
  await press('Back');
  // After going back, the focus must be on the very entry that led away, or whoever works by key
  // would have to start from the top.
  await page
    .getByRole('button', { name: /^Objectives/ })
    .and(page.locator(':focus'))
    .waitFor();

  await press(/^New items/);
  await arrive('New items');
  await press('Player pick');
  await press('Pick players');
  await press('Select');
  await press('Continue');
  await press('Confirm');
  for (let count = 0; count < 2; count += 1) {
    await press('Send to club');
    await page.locator('.item:focus').waitFor(); // who comes next
    // The next "Send to club" has the same name and follows at once. Within this time the app
    // could take it for the second half of a double tap.
    await page.waitForTimeout(DOUBLE_TAP_TIME);
  }
  await press('Quick sell');
  await answer('Quick sell');
  await press(/^Quarotto/); // who was picked
  await press('Send to club');
  await page.getByText('Nothing new').waitFor();

  await press('Transfers');
  await arrive('Transfers');
  await press('Search');
  await arrive('Search');
  await press('Search');
  await arrive('Results');
  // The name has to end in minutes, so offers whose time is told otherwise are passed over.
  await reach(page, page.getByRole('button', { name: /Buy now .* min$/ }));
  await expectRing(page); // rows cut what lies outside
  await page.keyboard.press('Enter');
  await arrive('Details');
  await press(/^Buy now for .* coins$/);
  await answer('Buy');
  await arrive('Details'); // the button that bought has gone
  await press('Send to club');

  await press('Squads');
  await arrive('Squads');
  await press(/^Active squad/);
  await arrive('Night shift');
  await press(/, goalkeeper/);
  await arrive('Player');
  await press('Swap');
  await arrive('Club search');
  await press('Search');
  await press(/, goalkeeper/);
  await press('Swap');

  await press('Store');
  await arrive('Store');
  await press('Packs');
  await arrive('Packs');
  await press('Open');
  await arrive('New items'); // the scene ends by itself
});
