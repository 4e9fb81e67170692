/*
 * Checks how the reward factory reads season awards, claims and automatic grants, and how a reward
 * set takes over loaded items. The table runs partial awards through read, which fills in the
 * rest, and compares only the fields named in each row. The last test follows one reward from
 * having no item to counting as season points.
 */
import { expect, test } from 'vitest';
import {
  JWConsumableItemAssetType,
  JWGameMode,
  JWQVRewardSubtype,
  JWRewardItemAssetType,
  JWRewardType,
} from '../../../backend/wire/objectives.ts';
import { PurchasePackTier } from '../../../backend/wire/rewards.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { ItemType, LimitedUseType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { JWRewardFactory, type SeasonAwardRecord } from './JWRewardFactory.ts';
import { JWRewardSetEntity } from './JWRewardSetEntity.ts';
import type { JWRewardVO } from './JWRewardVO.ts';

const { VOQ, CLUB } = JWGameMode;
const { COIN, CONSUMABLE_ITEM, ITEM, PACK } = JWRewardType;
const { PACK_EURO, PACK_ENCORE, PACK_SILVER } = JWQVRewardSubtype;

/**
 * Defaults to an ITEM award of the VOQ mode without awardId, loan or subType, so the empty first
 * row shows what the factory fills in for those.
 */
const read = (award: Partial<SeasonAwardRecord>): JWRewardVO =>
  new JWRewardFactory().createRewardFromCampaignLevelData({
    awardType: ITEM,
    gameMode: VOQ,
    value: 7,
    count: 1,
    awardSetId: 1,
    ...award,
  });

/**
 * Only effectvalue varies: -1 makes the token generic, 3 ties it to season 12 from
 * texturevariationid, and leaving it out means that the item isn't read as a token at all.
 */
const token = (effectvalue?: number) => ({
  attributes: {
    assettype: JWRewardItemAssetType.ASSET_TYPE_CONSUMABLE,
    catalogid: 5,
    clientattributename: JWConsumableItemAssetType.PREMIUM_PASS_TOKEN,
    mode: CLUB,
    effectvalue,
    texturevariationid: 12,
  },
});

// PACK_EURO has no tier of its own and so expects GENERIC. The same silver pack under CLUB expects
// -1, because tiers are read for VOQ only.
test.each<[Partial<SeasonAwardRecord>, Partial<JWRewardVO>]>([
  [{}, { id: 0, loan: -1, loanType: LimitedUseType.NONE, isQvItem: true, isJwRewardItem: false, jwItem: null }],
  [
    { loan: 5, loanType: 'MATCH_LOAN' },
    { loan: 5, loanType: LimitedUseType.MATCH_LOAN },
  ],
  [{ awardType: PACK, subType: PACK_SILVER }, { packAssetId: PurchasePackTier.SILVER }],
  [{ awardType: PACK, subType: PACK_EURO }, { packAssetId: PurchasePackTier.GENERIC }],
  [{ awardType: PACK, subType: PACK_ENCORE }, { packAssetId: PurchasePackTier.ENCORE }],
  [{ awardType: PACK, subType: PACK_SILVER, gameMode: CLUB }, { packAssetId: -1 }],
  [{ gameMode: CLUB }, { isQvItem: false, isJwRewardItem: true }],
  [
    { gameMode: CLUB, awardType: CONSUMABLE_ITEM, itemData: token(-1) },
    { isPremiumPassToken: true, isGenericToken: true, tokenSeasonId: null, isJwConsumableItem: true },
  ],
  [
    { gameMode: CLUB, awardType: CONSUMABLE_ITEM, itemData: token(3) },
    { isSeasonSpecificToken: true, tokenSeasonId: 12 },
  ],
  [{ gameMode: CLUB, awardType: CONSUMABLE_ITEM, itemData: token() }, { isPremiumPassToken: false }],
])('reads %o', (award, expected) => {
  expect(read(award)).toMatchObject(expected);
});

test('reads what was claimed and what was granted', () => {
  const factory = new JWRewardFactory();
  // A claim names its fields differently and has no subType; the expected 1 is derived from COIN.
  const claim = { awardId: 4, awardType: COIN, mode: VOQ, awardValue: 900, awardCount: 2, awardSetId: 1 };
  expect(factory.createRewardFromClaimData(claim)).toMatchObject({ id: 4, value: 900, count: 2, subType: 1 });
  // A grant has neither count nor subType: the count becomes 1, and the subType of -1 leads to the
  // generic tier.
  const grant = { awardType: PACK, gameMode: VOQ, value: 301 };
  expect(factory.createRewardFromAutoGrantData(grant)).toMatchObject({ count: 1, packAssetId: 0, subType: -1 });
});

test('is season points once its item is known', () => {
  const reward = read({ awardId: 3 });
  // While the item isn't loaded, the reward can't be told to be season points, so the set still
  // lists it as an item reward.
  const set = new JWRewardSetEntity({ default: true, id: 0, rewards: [reward], priority: 0, isDisplayAward: false });
  expect([reward.isXP, reward.xpValue, set.getQVItemRewards()]).toEqual([false, 0, [reward]]);

  const loaded = read({ awardId: 3 });
  loaded.setItem(new QVItemEntity({ type: ItemType.MISC, subtype: ItemSubType.FREE_XP, amount: 500 }));
  // Items are matched by reward id. Key 9 doesn't fit the reward's id 3, so its item must stay
  // null.
  set.setQVRewards(new KXHashTable({ 9: loaded }));
  expect(reward.qvItem).toBeNull();
  // Under key 3 the item is taken over. The list then comes back empty, since it holds only
  // rewards still waiting for their item.
  set.setQVRewards(new KXHashTable({ 3: loaded }));
  expect([reward.isXP, reward.xpValue, set.getQVItemRewards()]).toEqual([true, 500, []]);
});
