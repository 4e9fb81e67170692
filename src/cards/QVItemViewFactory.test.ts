/*
 * Checks which view classes the factory picks for an item. Each row pairs a kind with a function
 * that creates an item, and the kind is spliced into the expected class names of the large and
 * small views. The tactical name is the same in every row.
 */
import { beforeEach, expect, test } from 'vitest';
import { createPlayer, prepareCards } from '../../test/cards.ts';
import { ItemCardAssetId, ItemType } from '../items/enums/itemEnums.ts';
import { ItemSubType } from '../items/enums/ItemSubType.ts';
import { QVCustomBrickItemEntity } from '../items/records/QVCustomBrickItemEntity.ts';
import { QVNullItemEntity } from '../items/records/QVNullItemEntity.ts';
import { QVItemViewFactory } from './QVItemViewFactory.ts';

beforeEach(prepareCards);

const { TRAINING, HEALTH, MISC, MANAGER } = ItemType;
/**
 * Without cosmetics this token gets the plain Misc card; rows that add cosmetics expect a token
 * card instead.
 */
const token = { itemType: MISC, cardsubtypeid: ItemSubType.ACADEMY_UNLOCK_TOKEN };

// Items are created by functions because the table is built before `beforeEach` has run.
test.each([
  ['Player', () => createPlayer()],
  ['Player', () => new QVNullItemEntity()],
  ['CustomBrick', () => new QVCustomBrickItemEntity()],
  ['Manager', () => createPlayer({ itemType: MANAGER })],
  ['ChemistryStyle', () => createPlayer({ itemType: TRAINING, cardassetid: ItemCardAssetId.RORODEZOV_GK })],
  ['Consumable', () => createPlayer({ itemType: TRAINING, cardassetid: ItemCardAssetId.MANAGER_LEAGUE })],
  ['Consumable', () => createPlayer({ itemType: HEALTH })],
  ['Misc', () => createPlayer(token)],
  ['AcademyToken', () => createPlayer({ ...token, cosmetics: '2:guid:1' })],
  [
    'AcademyRepeatToken',
    () => createPlayer({ ...token, cardsubtypeid: ItemSubType.ACADEMY_SLOT_ADDITIONAL_REPEATS, cosmetics: '2:guid:1' }),
  ],
])('makes the %s card', (kind, create) => {
  const item = create();
  expect([
    QVItemViewFactory.createLargeItem(item).className,
    QVItemViewFactory.createSmallItem(item).className,
    QVItemViewFactory.createTacticalItem(item).className,
  ]).toEqual([`QVLarge${kind}ItemView`, `QVSmall${kind}ItemView`, 'QVSmallTacticsPlayerItemView']);
});
