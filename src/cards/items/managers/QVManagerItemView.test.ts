/*
 * Checks the manager's card as it is really shown: which side is visible, what the canvas has
 * painted and which pictures are asked for when some fail. Both tests build a manager with
 * createManager, show it and wait until its pictures have settled before they look.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { prepareCards, readColours, showCard, untilLoaded } from '../../../../test/cards.ts';
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import type { ItemRecord } from '../../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { factories, services } from '../../../registries.ts';
import { QVItemInfoStateViewModel } from '../../QVItemInfoStateViewModel.ts';
import { QVLargeManagerItemView } from './QVLargeManagerItemView.ts';
import { QVSmallManagerItemView } from './QVSmallManagerItemView.ts';

beforeEach(prepareCards);

/**
 * The given record is spread last, so a test can override any of the defaults, as the second one
 * does with the rating.
 */
const createManager = (record: ItemRecord = {}): QVItemEntity =>
  factories.Item.createItem({
    id: 1,
    resourceId: 1,
    itemType: ItemType.MANAGER,
    rating: 80,
    nation: 14,
    leagueId: 13,
    ...record,
  });

test('turns to nation and league with all the cards', async () => {
  const card = showCard(new QVLargeManagerItemView(), createManager());
  const getShown = () =>
    ['.position', '.mainView', '.bioView'].map((part) => card.getRootElement().querySelector(part)!.checkVisibility());
  await untilLoaded(card);
  expect(getShown()).toEqual([true, true, false]);
  // This point lies within the large portrait, which spans 16 to 156 across and -6 to 134 down, so
  // its colour tells whether the portrait is painted.
  const [portrait] = readColours(card, [84, 100]);
  // The state is set through the user settings and not on the card, which has to follow by itself;
  // hence the wait.
  new QVItemInfoStateViewModel(services.UserSettings).setState(UIItemInfoState.STYLE);
  await vi.waitFor(() => expect(getShown()).toEqual([false, false, true]));
  expect(readColours(card, [84, 100])).not.toEqual([portrait]);
  expect(Array.from(card.getRootElement().querySelectorAll('.qv-item-row'), ({ textContent }) => textContent)).toEqual([
    '*search.nationName.nation14',
    '*global.leagueabbr15.2027.league13',
  ]);
});

test.each([
  [64, 20000001],
  [65, 20000002],
  [75, 20000003],
])(
  'rated %i shows a common portrait where there is none, and does without pictures that are nowhere',
  async (rating, id) => {
    const getPortrait = vi.spyOn(AssetLocationUtils, 'getPortraitImageUri').mockReturnValue('/images/nobody.png');
    vi.spyOn(AssetLocationUtils, 'getFlagImageUri').mockReturnValue('/images/nowhere.png');
    const card = showCard(new QVSmallManagerItemView(), createManager({ rating }));
    await untilLoaded(card);
    // Exactly two requests: the manager's own portrait, then the common one of the tier, with 64,
    // 65 and 75 standing for bronze, silver and gold. A third would mean that a failed common
    // portrait is tried again.
    expect(getPortrait.mock.calls).toEqual([[1], [id]]);
  },
);
