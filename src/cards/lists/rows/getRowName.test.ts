/*
 * Checks the names of rows against a table of item records, most of them differing in kind or
 * subtype, and makes each item through the factory as the app would have it. An asterisk in front
 * of an expected name marks a localization key that has no text here, so those cases pin down
 * which key was picked. A separate test adds a text of its own to see how the arguments are filled
 * in.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClub } from '../../../../test/openClub.ts';
import { ItemCardAssetId, ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { ItemRecord } from '../../../items/records/ItemRecord.ts';
import { factories, services } from '../../../registries.ts';
import { getRowName } from './getRowName.ts';

// Vitest treats a function returned from this hook as a cleanup, so `void` discards whatever
// openClub answers.
beforeEach(async () => void (await openClub()));

/**
 * `more` is spread last so that a case can replace a default: the free pack with amount 301 is
 * named after pack 301, not 1500.
 */
const misc = (cardsubtypeid: ItemSubType, more: ItemRecord = {}): ItemRecord => ({
  itemType: ItemType.MISC,
  cardsubtypeid,
  amount: 1500,
  description: '',
  ...more,
});
const consumable = (itemType: ItemType, cardassetid: number, cardsubtypeid: number, amount = 0): ItemRecord => ({
  itemType,
  cardassetid,
  cardsubtypeid,
  amount,
});

// The title of each case is its expected name. The one that expects "---" has a misc subtype
// without a branch of its own and so ends at BLANK_STR.
test.each<[string, ItemRecord]>([
  ['*global.teamabbr15.2027.team4', { itemType: ItemType.KIT, teamid: 4, teamId: 4 }],
  ['Plain leather', { itemType: ItemType.BALL, assetId: 1000 }],
  ['*list.healing.all.injuries', consumable(ItemType.HEALTH, ItemCardAssetId.HEALING, ItemSubType.HEALING_ALL)],
  ['Pink wall', { itemType: ItemType.VANITY, name: 'Pink wall' }],
  ['*card.desc.misc.coins', misc(ItemSubType.FREE_COINS)],
  ['*card.desc.misc.xp', misc(ItemSubType.FREE_XP)],
  ['*card.desc.misc.drafttoken', misc(ItemSubType.DRAFT_TOKEN)],
  ['Evolution', misc(ItemSubType.ACADEMY_UNLOCK_TOKEN, { description: 'Evolution' })],
  ['*card.desc.misc.premiumpasstoken.long.default', misc(ItemSubType.PREMIUM_PASS_TOKEN)],
  ['*card.desc.misc.premiumpasstoken.long', misc(ItemSubType.PREMIUM_PASS_TOKEN, { description: 'Season 2' })],
  ['*card.desc.misc.eventtokens.long', misc(ItemSubType.EVENT_TOKEN_CURRENCY)],
  ['*card.desc.FreeLoanPackDesc', misc(ItemSubType.FREE_PACK, { description: 'FreeLoanPackDesc' })],
  ['Gold pack', misc(ItemSubType.FREE_PACK, { amount: 301 })],
  ['*card.desc.misc.draftitem', misc(ItemSubType.PLAYER_PICK_ITEM)],
  ['---', misc(ItemSubType.COIN_BOOST)],
  ['Arrow', consumable(ItemType.TRAINING, ItemCardAssetId.RORODEZOV_PLAYER, 251)],
  ['Eichenliga', consumable(ItemType.TRAINING, ItemCardAssetId.MANAGER_LEAGUE, 300, 13)],
])('%s', (name, record) => {
  expect(getRowName(factories.Item.createItem({ id: 1, resourceId: 1, ...record }))).toBe(name);
});

test('calls event tokens by the name of their event', () => {
  // The placeholders stand in reverse order on purpose: the token's name is the first argument and
  // the amount the second, so "%2 × %1" becomes "25 × Leaves".
  services.Localization.addLocalizationStrings({ 'card.desc.misc.eventtokens.long': '%2 × %1' });
  const record = misc(ItemSubType.EVENT_TOKEN_CURRENCY, { amount: 25, eventTokenCurrency: 'EVENT_TOKEN_1' });
  expect(getRowName(factories.Item.createItem({ id: 1, resourceId: 1, ...record }))).toBe('25 × Leaves');
});
