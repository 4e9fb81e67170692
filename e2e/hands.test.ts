/*
 * Tests what depends on how a finger moves: double taps, scrolls that begin on a button, and
 * touches on whatever lies under a popup or a message. Positions are measured with findMiddle once
 * the screen has settled, because raw touches go to a point and not to an element. What the app
 * did is then read from the screen or from the requests that a listener has collected. A test that
 * expects no request first waits a while, so that a late one would still be seen.
 */
import { expect } from 'vitest';
import { doubleTap, findMiddle, getHome, settle, swipeUp, test } from './phone.ts';

test('a squad is created and renamed by finger and keyboard', async ({ page }) => {
  await getHome(page);
  // Measures anew on each call, since the field belongs to a popup that is opened twice: for
  // creating and for renaming.
  const tapField = async () => {
    const { x, y } = await findMiddle(page.locator('.qv-rename-popup-view input'));
    await page.touchscreen.tap(x, y);
  };
  await page.getByText('Squads', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Squad list' }).tap();
  await settle(page);
  await page.getByRole('button', { name: 'New', exact: true }).tap();
  await page.getByRole('button', { name: 'Create' }).waitFor();
  await page.waitForTimeout(500); // nobody taps what has just appeared
  await tapField();
  await page.keyboard.type('Rain men');
  await page.getByRole('button', { name: 'Create' }).tap();
  await page.getByRole('heading', { name: 'Rain men' }).waitFor();

  await settle(page);
  await page.locator('.squad-edit-icon').tap();
  await page.getByText('Rename').tap();
  const cancel = page.getByRole('button', { name: 'Cancel' });
  await doubleTap(page, cancel); // "Rename" lies below it
  await page.waitForTimeout(500);
  // The second tap falls where "Rename" lies once the popup is gone. If it got through, the popup
  // would be open again and "Cancel" would still be counted.
  await expect.poll(() => cancel.count()).toBe(0);
  await page.getByText('Rename').tap();
  await cancel.waitFor();
  await page.waitForTimeout(500);
  await tapField();
  // The tap must select the old name as a whole, or the new one would be typed into it instead of
  // replacing it.
  await expect.poll(() => page.evaluate(() => getSelection()?.toString())).toBe('Rain men');
  await page.keyboard.type('Sun kings');
  await page.locator('.qv-rename-popup-view .primary').tap();
  await page.getByRole('heading', { name: 'Sun kings' }).waitFor();
});

test('a double tap on "Place bid" sends nothing', async ({ page }) => {
  await getHome(page);
  const bids: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/bid')) bids.push(request.url());
  });
  await page.getByText('Transfers', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Search' }).tap();
  await page.locator('button', { hasText: 'Search' }).tap();
  const unwanted = page.locator('.listVOQItem', { hasText: '---' }); // others may soon cost as much as to buy them
  await unwanted.nth(2).tap();
  await doubleTap(page, page.getByRole('button', { name: 'Place bid' }));
  await page.getByRole('heading', { name: 'Place this bid?' }).waitFor();
  await page.waitForTimeout(500);
  // The second tap may neither confirm the question nor close it. Both facts are compared
  // together, so a failure shows which of them broke.
  expect([await page.getByRole('heading', { name: 'Place this bid?' }).isVisible(), bids]).toEqual([true, []]);
  await page.getByRole('button', { name: 'Place bid' }).last().tap();
  await expect.poll(() => bids).toHaveLength(1);
});

test('a scroll that begins on − saves nothing, and a tap there does', async ({ page }) => {
  await getHome(page);
  const saved: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.method() === 'PUT' && request.url().includes('/playStats')) saved.push(request.postData());
  });
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('button', { name: 'Play time and limits' }).tap();
  // Takes the entry whether it is a tab or a plain button, and the first one should both exist.
  await page
    .getByRole('tab', { name: 'Packs' })
    .or(page.getByRole('button', { name: 'Packs' }))
    .first()
    .tap();
  const minus = page.locator('.decrement-value');
  await minus.waitFor();
  await settle(page);
  await swipeUp(page, await findMiddle(minus));
  // Leaves time for a save that is sent with a delay. Checked at once, the list would be empty
  // even if the swipe had changed the number.
  await page.waitForTimeout(700);
  expect(saved).toEqual([]);
  const { x, y } = await findMiddle(minus);
  await page.touchscreen.tap(x, y);
  await page.getByRole('button', { name: 'Back' }).tap(); // sooner than the number is told by itself
  // Exactly one request may have gone out: a second save or another number fails here as well.
  await expect.poll(() => saved).toEqual([JSON.stringify([{ id: 'packsOpened', value: 39 }])]);
});

test("in a tablet's narrow window a finger on the lower pane brings up its buttons", async ({ page }) => {
  await page.setViewportSize({ width: 1180, height: 820 });
  await getHome(page);
  await page.getByText('Challenges', { exact: true }).last().tap();
  await page.getByText('Foundations').tap();
  await page.getByRole('button', { name: 'Start challenge' }).tap();
  const build = page.getByRole('button', { name: 'Squad builder' });
  await build.waitFor();
  await settle(page);
  await page.setViewportSize({ width: 375, height: 820 });
  // The window is 820 high, so a middle below that line means that the button is out of sight. The
  // swipe starts at 760 and travels up by about 0.4 × 820 = 328 pixels, which must bring it above
  // 780.
  await expect.poll(async () => (await findMiddle(build)).y).toBeGreaterThan(820);
  await swipeUp(page, { x: 180, y: 760 });
  await expect.poll(async () => (await findMiddle(build)).y).toBeLessThan(780);
});

test('a finger reaches the button under a message', async ({ page, control }) => {
  await getHome(page);
  await page.getByRole('heading', { name: 'Challenges' }).tap();
  await settle(page);
  const turnCards = page.locator('.item-info-btn').filter({ visible: true });
  // Taken before the message appears, so that the tap goes to the button's place whatever covers
  // it by then.
  const { x, y } = await findMiddle(turnCards);
  await control('fault', { path: '/sets/tag', status: 461 });
  await page.getByRole('button', { name: 'Favorites' }).first().tap();
  const message = (await page.locator('.Notification').boundingBox())!;
  await page.touchscreen.tap(x, y);
  // Makes sure that the message reaches across to the button. If it ended to the left of it, the
  // tap would prove nothing.
  expect(message.x + message.width).toBeGreaterThan(x);
  await expect.poll(() => turnCards.getAttribute('data-info-state')).toBe('bio');
});
