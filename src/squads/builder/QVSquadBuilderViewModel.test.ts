/*
 * Checks whom the squad builder puts in each slot and whom it leaves out. Players are written as
 * short texts of positions, and their ids are their places in the list counted from 1, so an
 * expected lineup is simply a list of ids. One builder serves all tests, while the candidates are
 * made anew for each.
 */
import { expect, test } from 'vitest';
import { ZONE_DEFENDER_VALUE } from '../../core/constants/appConstants.ts';
import { ItemType, PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSquadBuilderViewModel } from './QVSquadBuilderViewModel.ts';

const builder = new QVSquadBuilderViewModel();

/** A player for each text, such as "CM LB", who is the better the earlier. */
function createPlayers(texts: readonly string[]): QVItemEntity[] {
  return texts.map((text, index) => {
    const possiblePositions = text.split(' ').map((name) => PlayerPosition[name as 'ST']);
    const ids = { id: index + 1, definitionId: index + 1 };
    return new QVItemEntity({ ...ids, type: ItemType.PLAYER, possiblePositions });
  });
}

const { CAM, CB, CF, GK, LB, ST } = PlayerPosition;

// In the second row LB falls back on LWB and takes 1, ST falls back on CF and takes 3, and CF,
// whose own player is gone by then, takes the CAM, 2.
test.each([
  ['the best in the position, not the best of all', [ST, GK], ['GK', 'CM', 'ST', 'ST'], [3, 1]],
  ['whoever comes closest when there is nobody', [LB, ST, CF], ['LWB', 'CAM', 'CF'], [1, 3, 2]],
  ['the first choice of those who come close', [CAM], ['CF', 'CM'], [2]],
  ['nobody who cannot play there', [GK, CB, ST, CAM], ['LB', 'RW', 'CM'], [undefined, undefined, undefined, 3]],
  ['on the bench, whoever can play in that part of the pitch', [ZONE_DEFENDER_VALUE], ['ST', 'CM RWB'], [2]],
])('a place gets %s', (_, targets, players, expected) => {
  const lineup = builder.generatePlayerCollection(targets, createPlayers(players), false);
  expect(lineup.map((item) => item?.id)).toEqual(expected);
});

test('without positions the best take the first places', () => {
  const lineup = builder.generatePlayerCollection([GK, CB, ST], createPlayers(['ST', 'ST']), true);
  expect(lineup.map((item) => item?.id)).toEqual([1, 2, undefined]);
});

test('of two cards of a player the better one plays', () => {
  const [card, other] = createPlayers(['ST', 'GK']);
  // The low 24 bits of this definitionId are 1, like the first card's whole id. It comes later in
  // the list, so it is the one dropped.
  const special = new QVItemEntity({ id: 9, definitionId: 0x0100_0001, type: ItemType.PLAYER });
  expect(builder.filterDuplicates([card!, special, other!])).toEqual([card, other]);
});
