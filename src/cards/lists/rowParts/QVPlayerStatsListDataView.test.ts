/*
 * Covers the two things that a row of player stats shows: attributes, marked against another
 * player's, and the place in a squad, coloured by zone. Views are rendered repeatedly to prove
 * that old marks and classes go away.
 */
import { beforeEach, expect, test } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVPlayerStatsListDataView } from './QVPlayerStatsListDataView.ts';

beforeEach(() => {
  createReferenceTables();
  useLocale();
});

const player = (attributes: number[], preferredPosition: PlayerPosition = PlayerPosition.ST): QVItemEntity =>
  new QVItemEntity({ id: 1, stackCount: 1, attributes, preferredPosition });

test('marks what is better and what is worse than with another player, but not with one who plays in goal', () => {
  const view = new QVPlayerStatsListDataView();
  // Joins each value with its classes, leaving out the first, `value`, which they all have.
  const getMarks = () =>
    Array.from(view.getRootElement().querySelectorAll('.value'), ({ textContent, classList }) =>
      [textContent, ...Array.from(classList).slice(1)].join(' '),
    );
  // 85 beats 80 and 70 falls short of 75, while equal values get no mark.
  view.render(player([85, 70, 60, 60, 60, 60]), player([80, 75, 60, 60, 60, 60]));
  expect(getMarks()).toEqual(['85 strong statIncrease', '70 statDecrease', '60', '60', '60', '60']);
  // The same numbers against a goalkeeper lose their marks, but `strong` stays, as it doesn't come
  // from the comparison.
  view.render(player([85, 70, 60, 60, 60, 60]), player([80, 75, 60, 60, 60, 60], PlayerPosition.GK));
  expect(getMarks()).toEqual(['85 strong', '70', '60', '60', '60', '60']);
});

test('shows the place in a squad in the colour of its part of the pitch', () => {
  const view = new QVPlayerStatsListDataView();
  // The first and last position of each zone: 0, 1 to 8, 9 to 19, 20 to 27. 28 lies beyond them
  // and has no class.
  const classes = [0, 1, 8, 9, 19, 20, 27, 28].map((position) => view.getZoneClass(position));
  const [keeper, defence, midfield, attack] = ['zone-gk', 'zone-def', 'zone-mid', 'zone-att'];
  expect(classes).toEqual([keeper, defence, defence, midfield, midfield, attack, attack, '']);
  const place = view.getRootElement().querySelector('.slot-position')!;
  // The second call must replace the defender's zone class, and the third, without a position,
  // still leaves the goalkeeper's place in the element.
  view.render(player([]), undefined, PlayerPosition.CB);
  view.render(player([]), undefined, PlayerPosition.GK);
  view.render(player([]));
  expect([place.className, place.textContent]).toEqual([
    'slot-position zone-gk',
    '*extendedPlayerInfo.positions.position0',
  ]);
});
