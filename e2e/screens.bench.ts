/*
 * Measures how quickly lists and screens respond and notes the figures as annotations, without a
 * limit that could fail. openClub and openLongList bring the app to a known place at full speed;
 * slowDown comes after them, so that loading isn't slowed too. The clock mostly runs inside the
 * page, which keeps the time that the test's own messages take out of the figures.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { settle, slowDown, swipeUp, test, type Phone } from './phone.ts';

const ROWS = 200;
const FLICKS = 10;
const TAPS = 7;

const players = (page: Page) => page.getByRole('heading', { name: 'Players' });
const rows = (page: Page) => page.locator('.listVOQItem');

/** Opens the club's first screen, with lists that hold as many players as asked for. */
async function openClub({ page, control }: Phone, club: number): Promise<void> {
  const fields = { itemsPerPage: { club } };
  // Has to be set before the page loads, so that the app starts with this page size.
  await control('fault', { path: '/config/sarvel/remoteConfig.json', fields });
  await page.goto('/');
  await page.getByRole('button', { name: 'Sign in' }).tap();
  await page.frameLocator('iframe').locator('#regular').tap();
  await page.getByRole('heading', { name: 'Home' }).waitFor();
  await page.getByText('Club', { exact: true }).last().tap();
  await players(page).waitFor();
  await settle(page);
}

/** Opens a storage that holds so many players. All cards in sight have come when the figures are taken. */
async function openLongList(phone: Phone): Promise<void> {
  const { page } = phone;
  // Registered before the app opens, so that the first request for the storage is caught as well.
  await page.route('**/storagepile*', async (route) => {
    const response = await route.fetch();
    const answer = (await response.json()) as { itemData: { id: number }[] };
    const repeat = (_: unknown, index: number): object => {
      const item = answer.itemData[index % answer.itemData.length]!;
      // Repeats the real players until there are enough, with other ids. Of 30 players, index 30
      // is the first one again, with 30e9 added to his id. An empty storage would throw here, as
      // there is nothing to repeat.
      return { ...item, id: item.id + index * 1e9 };
    };
    await route.fulfill({ response, json: { ...answer, itemData: Array.from({ length: ROWS }, repeat) } });
  });
  await openClub(phone, ROWS);
  await page.getByRole('heading', { name: 'Storage' }).tap();
  await expect.poll(() => rows(page).count()).toBe(ROWS);
  await settle(page);
  await page.waitForTimeout(1000);
}

/**
 * Sorts a copy and takes the middle. Of an even number it is the upper one: 10, 20, 30, 40, 50 and
 * 60 give index 3 and so "40 ms".
 */
const toMedian = (times: readonly number[]): string =>
  `${times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!.toFixed(0)} ms`;

test(`one changed text in a list of ${ROWS}, processor slowed four times`, async ({ page, control, annotate }) => {
  await openLongList({ page, control });
  await slowDown(page);
  const time = await rows(page)
    .nth(3)
    .locator('.name')
    .first()
    .evaluate((name) => {
      // Two texts in turn, so that each call really changes something. Setting the same text over
      // and over could cost less.
      const texts = [name.textContent, `${name.textContent}.`];
      const change = (index: number): void => {
        name.textContent = texts[index % 2]!;
        // Asking for a size forces the layout at once. Otherwise the browser would put it off
        // until after the clock has stopped.
        document.body.getBoundingClientRect();
      };
      // Not timed: warms the code up. It ends on the text with the dot, so the first timed call is
      // a change too.
      for (let index = 0; index < 20; index += 1) change(index);
      const start = performance.now();
      for (let index = 0; index < 200; index += 1) change(index);
      return (performance.now() - start) / 200;
    });
  await annotate(`${time.toFixed(2)} ms`);
});

test(`late frames in ${FLICKS} flicks through ${ROWS} rows, processor slowed four times`, async ({
  page,
  control,
  annotate,
}) => {
  await openLongList({ page, control });
  await slowDown(page);
  await page.evaluate(() => {
    const list = document.querySelector('.paginated-item-list--rows')!;
    const frames = { all: 0, late: 0 };
    let place = list.scrollTop;
    // No time is greater than Infinity, so the first frame, which has none before it to compare
    // with, isn't counted.
    let last = Infinity;
    const note = (time: number): void => {
      // Only frames in which the list has moved since the one before count. Pauses between flicks
      // would otherwise improve the share.
      const isMoving = list.scrollTop !== place;
      place = list.scrollTop;
      if (isMoving && time > last) {
        frames.all += 1;
        // At 60 frames a second one lasts 16.67 ms, so the limit is 16.97. A gap of 16.7 is on
        // time, one of 33.3 is late, and a longer gap still counts as one late frame.
        if (time - last > 1000 / 60 + 0.3) frames.late += 1;
      }
      last = time;
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    Object.assign(window, { frames });
  });
  for (let count = 0; count < FLICKS; count += 1) {
    await swipeUp(page);
    await page.waitForTimeout(700); // the list runs on
  }
  const { all, late } = await page.evaluate(
    () => (window as unknown as { frames: { all: number; late: number } }).frames,
  );
  // Asks for more than 30 moving frames. Had the list hardly moved, the share would mean nothing,
  // and with none at all it would be a division by zero.
  expect(all).toBeGreaterThan(FLICKS * 3);
  await annotate(`${((100 * late) / all).toFixed(1)} %`);
});

test('tap until the next screen moves, processor slowed four times', async ({ page, control, annotate }) => {
  await openClub({ page, control }, 20);
  await slowDown(page);
  const times: number[] = [];
  for (let count = 0; count < TAPS; count += 1) {
    // Not awaited yet: the listeners must be in place before the tap, and the promise resolves
    // only after it.
    const time = page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          let tap = 0;
          // The event's own time stamp is on the same clock as performance.now(), so a delay
          // before the listener runs is counted too.
          addEventListener('touchend', ({ timeStamp }) => (tap = timeStamp), { capture: true, once: true });
          const onMove = ({ animationName }: AnimationEvent): void => {
            // Other animations may start first. The listener stays until a screen slides in.
            if (!animationName.startsWith('slide-in')) return;
            removeEventListener('animationstart', onMove, true);
            resolve(performance.now() - tap);
          };
          addEventListener('animationstart', onMove, true);
        }),
    );
    await players(page).tap();
    times.push(await time);
    await rows(page).first().waitFor();
    await settle(page);
    await page.getByRole('button', { name: 'Back', exact: true }).tap();
    await players(page).waitFor();
    await settle(page);
  }
  await annotate(toMedian(times.slice(1))); // the first one loads what the others have
});

test('search until its rows show, processor slowed four times', async ({ page, control, annotate }) => {
  await openClub({ page, control }, 20);
  await players(page).tap();
  await rows(page).first().waitFor();
  await settle(page);
  await slowDown(page);
  const times: number[] = [];
  for (let count = 0; count < TAPS; count += 1) {
    // Marks the rows that are already there, so that only a row from the new search can stop the
    // clock.
    await rows(page).evaluateAll((former) => former.forEach((row) => row.setAttribute('data-former', '')));
    await page.getByRole('button', { name: 'Search' }).tap();
    await page.locator('select').first().waitFor();
    await settle(page);
    const time = page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          const look = (tap: number): void => {
            const row = document.querySelector('.listVOQItem:not([data-former])');
            // Waits one frame more once the row is visible, so that its drawing is part of the
            // time. Until then it looks again in each frame.
            if (row?.checkVisibility()) requestAnimationFrame(() => resolve(performance.now() - tap));
            else requestAnimationFrame(() => look(tap));
          };
          addEventListener('touchend', ({ timeStamp }) => look(timeStamp), { capture: true, once: true });
        }),
    );
    await page.getByRole('button', { name: 'Search' }).last().tap();
    times.push(await time);
    await settle(page);
  }
  // Leaves out the first round here as well, so six of the seven times count.
  await annotate(toMedian(times.slice(1)));
});
