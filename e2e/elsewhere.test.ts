/*
 * Changes the team behind the back of an open page, then has the page act on what it still
 * remembers. The app must say that something changed elsewhere, and the team must stay as the
 * console left it. openConsole takes the session id from one of the app's own requests and reads
 * and writes the squad directly with it. The order counts: the page loads first, then the team
 * changes, then letTimePass ages the page's knowledge, and only then does the finger act.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { findMiddle, getHome, settle, test } from './phone.ts';

interface Slot {
  readonly itemData: { readonly id: number };
}

/** Acts in the same session as the app, as the console does while the app's page stays as it is. */
async function openConsole(page: Page) {
  const isGame = (url: string) => url.includes('/qv/game/');
  // Begins to listen before getHome, since a request sent earlier would be missed. It is awaited
  // only afterwards. Playwright gives header names in lower case, hence the spelling here.
  const request = page.waitForRequest((one) => isGame(one.url()) && 'x-qv-sid' in one.headers());
  await getHome(page);
  const headers = { 'X-QV-SID': (await request).headers()['x-qv-sid']! };
  const address = '/qv/game/jw27/squad/0';
  const readTeam = async (): Promise<number[]> => {
    const { players } = await (await page.request.get(address, { headers })).json();
    return players.map(({ itemData }: Slot) => itemData.id);
  };
  const changeTeam = async (ids: readonly number[]) => {
    // The place in the list becomes the slot: [7, 9] puts player 7 into slot 0 and player 9 into
    // slot 1.
    const players = ids.map((id, index) => ({ index, itemData: { id } }));
    await page.request.put(address, { headers, data: { players } });
  };
  return { readTeam, changeTeam };
}

/** What the app has known for a minute may have changed. */
async function letTimePass(page: Page): Promise<void> {
  // Shifts only Date.now, and only in the document that is open: timers run on as before, and a
  // reload would undo it.
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 61_000;
  });
}

test('two players exchanged in the app leave the team that the console has made in the meantime', async ({ page }) => {
  const { readTeam, changeTeam } = await openConsole(page);
  await page.getByText('Squads', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Active squad' }).tap();
  await settle(page);
  const [keeper, ...others] = await readTeam();
  // The goalkeeper changes places with the player in slot 11. As "others" starts at slot 1, its
  // index 10 is slot 11, so [k, a1 … a10, a11, …] becomes [a11, a1 … a10, k, …].
  const team = [others[10]!, ...others.with(10, keeper!)];
  await changeTeam(team);
  await letTimePass(page);

  const cards = page.locator('.qv-squad-slot-view .item');
  const [from, to] = [await findMiddle(cards.nth(1)), await findMiddle(cards.nth(3))];
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', place?: { x: number; y: number }) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: place ? [place] : [] });
  await touch('touchStart', from);
  // The finger rests before it moves, which makes this a long press and a drag. swipeUp in
  // phone.ts avoids just such a pause in order to scroll.
  await page.waitForTimeout(400);
  // Moves in three steps: from x 100 to x 200 the finger passes 120 and 160 and ends on 200.
  for (const part of [0.2, 0.6, 1]) {
    await touch('touchMove', { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
  }
  await touch('touchEnd');
  await page.getByText('This squad was changed elsewhere').first().waitFor();
  expect(await readTeam()).toEqual(team);
});

test('a player whom the console has put into the team isn’t sold from the page that is still open', async ({
  page,
}) => {
  const { readTeam, changeTeam } = await openConsole(page);
  const list = page.waitForRequest((one) => one.url().endsWith('/club') && one.method() === 'POST');
  await page.getByText('Club', { exact: true }).last().tap();
  await page.getByRole('heading', { name: 'Players' }).tap();
  const { itemData } = await (await page.request.fetch(await list)).json(); // the browser may have dropped the answer itself
  await settle(page);
  await page.getByRole('button', { name: 'Next' }).tap();
  await settle(page);
  const before = await readTeam();
  await page.locator('.listVOQItem').first().tap();
  await page.getByRole('button', { name: 'Quick sell' }).waitFor();
  await settle(page);
  const newcomers = itemData.map(({ id }: Slot['itemData']) => id).filter((id: number) => !before.includes(id));
  // Keeps the first eleven and fills the other places with club players who weren't in the team.
  // With 23 in the team, that takes twelve newcomers. The length stays the same as long as the
  // club's answer holds enough of them.
  const team = [...before.slice(0, 11), ...newcomers.slice(0, before.length - 11)]; // who is shown is among the best
  await changeTeam(team);
  await letTimePass(page);

  await page.getByRole('button', { name: 'Quick sell' }).tap();
  await page.waitForTimeout(500);
  // The first tap brings up a question whose button has the same name, so the last match is the
  // one that confirms.
  await page.getByRole('button', { name: 'Quick sell' }).last().tap();
  await page.getByText('changed elsewhere').first().waitFor();
  expect(await readTeam()).toEqual(team);
});
