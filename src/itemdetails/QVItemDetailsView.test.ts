/*
 * Puts the view on a page as a phone shows it, renders made-up players and reads back which cards
 * are there. A card is known by its rating, which follows from the player's place in the list.
 * `positions` gathers the data of each INDEX_CHANGE event, so a test can tell that the carousel
 * has really moved.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createPlayer, prepareCards } from '../../test/cards.ts';
import { Finger } from '../../test/Finger.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVSquadSlotEntity } from '../squads/data/records/QVSquadSlotEntity.ts';
import { QVItemDetailsView } from './QVItemDetailsView.ts';

let view: QVItemDetailsView;
let positions: unknown[];

beforeEach(async () => {
  await prepareCards();
  document.body.className = 'phone';
  view = new QVItemDetailsView();
  view.init();
  // The view makes and removes cards after a swipe only while it is in the page.
  document.body.append(view.getRootElement());
  positions = [];
  view.addTarget(view, (_view, _event, data) => positions.push(data), QVItemDetailsView.Event.INDEX_CHANGE);
});

afterEach(() => view.dealloc());

/**
 * The player at index 10 has the rating 70. From index 30 on the ratings repeat, so longer lists
 * would be ambiguous.
 */
const createPlayers = (count: number): QVItemEntity[] =>
  Array.from({ length: count }, (_, index) => createPlayer({ id: index + 1, rating: 60 + (index % 30) }));

/** The ratings of the cards that are there. */
const getCards = () =>
  Array.from(document.querySelectorAll('.large:not([inert] *) .rating'), ({ textContent }) => Number(textContent));

test('follows the finger, and has only the cards that can be seen soon', async () => {
  view.render(createPlayers(30), 10);
  expect(getCards()).toEqual([69, 70, 71]);
  const finger = new Finger(document.querySelectorAll('.large.item')[1]!);
  finger.press();
  for (let step = 0; step < 10; step += 1) finger.moveBy(-20, 0);
  finger.lift();
  await vi.waitFor(() => expect(positions).toEqual([{ index: 11 }]));
  // Once settled the reach is 2 instead of 1: index 11 has the cards 9 to 13 at hand, rated 69 to
  // 73.
  await vi.waitFor(() => expect(getCards()).toEqual([69, 70, 71, 72, 73]));
  expect(view.hasClass('has-prev')).toBe(true);
});

test('goes to another item of the same list, and makes another list anew', async () => {
  const players = createPlayers(5);
  view.render(players, 0);
  expect([view.hasClass('has-prev'), view.hasClass('has-next')]).toEqual([false, true]);
  view.render(players, 4);
  await vi.waitFor(() => expect(positions).toEqual([{ index: 4 }]));
  expect([view.hasClass('has-prev'), view.hasClass('has-next')]).toEqual([true, false]);
  // One item instead of five makes the view build its slides anew. The only one left is the third
  // player, rated 62.
  view.render(players.slice(2, 3), 0);
  expect([getCards(), view.hasClass('has-prev'), view.hasClass('has-next')]).toEqual([[62], false, false]);
});

test('shows what starters bring to a squad, and nothing for a substitute', () => {
  const players = createPlayers(2);
  // The slots get the indexes 10 and 11, the last starter and the first substitute. Both cards are
  // within reach, so the 0 below comes from the slot and not from a card that isn't there.
  const slots = players.map((item, index) => Object.assign(new QVSquadSlotEntity(index + 10), { item, chemistry: 2 }));
  view.render(players, 0, true, slots);
  view.setSlotChemistry(slots);
  expect(
    Array.from(
      document.querySelectorAll('.detail-card'),
      (card) => card.querySelectorAll('.qv-squad-slot-chemistry-points-view').length,
    ),
  ).toEqual([1, 0]);
});
