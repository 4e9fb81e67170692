/*
 * Checks the tactics card through what its elements show: the role and its mark, the warning of a
 * wrong place, and what stays when the place is empty. Every test starts from a card that already
 * shows a player in the same slot, so a second render also proves that nothing of the first one
 * lingers. A star before an expected text marks the key of a text.
 */
import { beforeEach, expect, test } from 'vitest';
import { createPlayer, prepareCards, showCard } from '../../../test/cards.ts';
import { PlayerPosition, TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { QVSmallTacticsPlayerItemView } from './QVSmallTacticsPlayerItemView.ts';

const slot = { generalPosition: PlayerPosition.CB, inPossiblePosition: false };

beforeEach(prepareCards);

/**
 * read gives undefined, not an empty string, when the card has no such part.
 */
function show(): { card: QVSmallTacticsPlayerItemView; read: (part: string) => string | undefined } {
  const card = showCard(new QVSmallTacticsPlayerItemView(), createPlayer({ knownAs: 'Temi' }), slot);
  return { card, read: (part) => card.getRootElement().querySelector<HTMLElement>(part)?.innerText };
}

// The last case has the second flag without the first: '++' must show even then.
test.each([
  [false, false, ''],
  [true, false, '+'],
  [true, true, '++'],
  [false, true, '++'],
])('tells the role, and how well it suits the player', (hasPlus, hasPlusPlus, mark) => {
  const { card, read } = show();
  card.setRole(TacticPlayerRole.STOPPER, hasPlus, hasPlusPlus);
  card.setVariation(TacticPlayerVariation.ATTACK);
  expect([read('.name'), read('.role-label'), read('.role-type'), read('.variation')]).toEqual([
    'Temi',
    `*tactics.roles.role${TacticPlayerRole.STOPPER}`,
    mark,
    `*tactics.roles.variation${TacticPlayerVariation.ATTACK}`,
  ]);
});

test('warns of a wrong place until the next player comes', () => {
  const { card } = show();
  // A hidden element has no height, so this tests what is seen and not which class hides it.
  const isWarning = (): boolean => card.getRootElement().querySelector<HTMLElement>('.icon-oop')!.offsetHeight > 0;
  expect(isWarning()).toBe(false);
  card.setOutOfPosition(true);
  expect(isWarning()).toBe(true);
  card.render(createPlayer(), slot);
  expect(isWarning()).toBe(false);
});

test('an empty place keeps its position', () => {
  const { card, read } = show();
  card.render(new QVNullItemEntity(), slot);
  expect([read('.name'), read('.position')]).toEqual([
    '---',
    `*extendedPlayerInfo.positions.position${PlayerPosition.CB}`,
  ]);
  // Compares the whole class string, so a class left over from the first player would fail here.
  expect(card.getRootElement().className).toBe('tactics small item');
});
