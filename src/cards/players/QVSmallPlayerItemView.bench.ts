/*
 * Measures in a browser how long 200 small player cards take to be made and to load, and how
 * smoothly they scroll, with the processor slowed four times. Before a test the shared players are
 * fetched and the brake is put on. The test then turns them into the shared cards, hangs these in
 * a list as high as the viewport and annotates its result. Afterwards the cards are deallocated
 * and full speed returns.
 */
import { afterEach, beforeEach, test } from 'vitest';
import { page } from 'vitest/browser';
import { prepareCards, untilLoaded } from '../../../test/cards.ts';
import { slowDown, watchSteps } from '../../../test/watchFrames.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import type { ItemRecord } from '../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories, services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import '../../ui/style/style.ts';
import { QVSmallPlayerItemView } from './QVSmallPlayerItemView.ts';

/**
 * The test titles repeat this number, so change them together.
 */
const COUNT = 200;
/**
 * Height of a row in px. Both the style of the rows and the count of cards on the first screen use
 * it, so the two agree.
 */
const ROW = 92;
/** How far a swift finger moves the list between two frames, in px. */
const STEP = 30;

let players: QVItemEntity[] = [];
let cards: QVSmallPlayerItemView[] = [];

/** Players of all kinds. */
async function loadPlayers(): Promise<QVItemEntity[]> {
  const headers = { 'X-QV-SID': services.Authentication.getBrixSession().id };
  const answer = await fetch(`/qv/game/${GAME_NAME}/defid?count=100000`, { headers });
  const { itemData } = (await answer.json()) as { itemData: ItemRecord[] };
  const records = itemData.filter(({ itemType }) => itemType === ItemType.PLAYER);
  // Takes players evenly from the whole list rather than the first 200: of 1,050 records the step
  // is 5, 210 pass the filter, and the slice cuts them to 200.
  const step = Math.floor(records.length / COUNT);
  return records
    .filter((_, index) => index % step === 0)
    .slice(0, COUNT)
    .map((record) => Object.assign(factories.Item.createItem(record), { concept: false }));
}

function createCard(item: QVItemEntity): QVSmallPlayerItemView {
  const card = new QVSmallPlayerItemView();
  card.init();
  card.render(item);
  return card;
}

/** Puts the cards into a list as high as the screen. */
function showList(): HTMLElement {
  const rows = cards.map((card) => {
    const row = el('li', card);
    row.style.cssText = `height: ${ROW}px; padding: 12px 16px; border-bottom: 1px solid var(--line)`;
    return row;
  });
  const list = el('ul', ...rows);
  list.style.cssText = '--card-width: 56px; height: 844px; overflow: auto';
  document.body.append(list);
  return list;
}

beforeEach(async () => {
  await page.viewport(390, 844);
  await prepareCards();
  // Loading needs the services and factories, and comes before the brake so that it isn't slowed.
  players = await loadPlayers();
  await slowDown(4);
});

afterEach(async () => {
  // splice(0) empties the shared array while it hands out the cards, so none is deallocated twice.
  for (const card of cards.splice(0)) card.dealloc();
  await slowDown(1);
});

test('makes 200 small cards, processor slowed four times', async ({ annotate }) => {
  const start = performance.now();
  cards = players.map(createCard);
  // Asking for the box forces the layout, so the time includes it and not just the making of
  // elements.
  showList().getBoundingClientRect();
  await annotate(`${(performance.now() - start).toFixed(0)} ms`);
});

test('shows the first screen of them, processor slowed four times', async ({ annotate }) => {
  const start = performance.now();
  cards = players.map(createCard);
  showList();
  // 844 / 92 is 9.2, so the first ten cards are waited for; the tenth shows in part.
  await Promise.all(cards.slice(0, Math.ceil(844 / ROW)).map(untilLoaded));
  await annotate(`${(performance.now() - start).toFixed(0)} ms`);
});

test('frames over 16.7 ms while 200 small cards scroll, processor slowed four times', async ({ annotate }) => {
  cards = players.map(createCard);
  const list = showList();
  // Loading isn't measured here, so it runs at full speed; the brake returns before the scrolling.
  await slowDown(1);
  for (const card of cards) await untilLoaded(card);
  await slowDown(4);
  // A content of 18,400 px leaves 17,556 px to scroll, which is 586 steps of 30 px.
  const steps = Math.ceil((list.scrollHeight - list.clientHeight) / STEP);
  await annotate(await watchSteps(steps, () => (list.scrollTop += STEP)));
}, 60_000);
