/*
 * Feeds the reward factory the differing records in which rewards arrive and checks that they end
 * up as the same kind of reward, with defaults where fields are missing. Further tests follow the
 * item inside a reward: on what terms it is lent, and which chemistry style it shows. Reference
 * tables, a small event token service and a new factory are set up before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { LoyaltyRewardType } from '../../backend/wire/onboarding.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { services } from '../../registries.ts';
import { ItemType, LimitedUseType } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import { QVItemEntityFactory } from '../records/QVItemEntityFactory.ts';
import { QVRewardFactory, type ChallengeRewardRecord } from './QVRewardFactory.ts';

const player = { id: 1, resourceId: 100, itemType: ItemType.PLAYER, roroDezov: 260 };
const challenge = { halId: 3, count: 1, type: 'item', value: 0 };

let rewards: QVRewardFactory;

beforeEach(() => {
  createReferenceTables();
  const token = { displayName: 'extended.eventToken.leaf' };
  services.EventToken = {
    // Knows the token by its upper-case name only, while the record below says `event_token_7`, so
    // the factory has to change the case to find the display name.
    getDefinition: (name: string) => (name === 'EVENT_TOKEN_7' ? token : undefined),
  } as typeof services.EventToken;
  rewards = new QVRewardFactory(new QVItemEntityFactory());
});

test('reads the shapes in which rewards come', () => {
  // The record's numeric `halId` becomes `assetId`, and its `nameLoc` becomes the reward's
  // `halId`.
  const objective = { halId: 3, count: 2, awardType: 'pack', value: 301, untradeable: 'yes', nameLoc: 'reward.name' };
  const pack = rewards.createRewardFromObjectiveData({ ...objective, itemDataReduced: player });
  expect(pack).toMatchObject({ assetId: 3, count: 2, value: 301, tradable: false, halId: 'reward.name' });
  // A pack that comes with a player's data is pack, item and player at once.
  expect([pack.isPack, pack.isItem, pack.isPlayer, pack.isCoin, pack.getPriority()]).toEqual([
    true,
    true,
    true,
    false,
    1,
  ]);

  const greeting = { rewardType: LoyaltyRewardType.COINS, halId: 0, rewardQuantity: 1, rewardValue: 5000 };
  expect(rewards.createRewardFromLoyaltyData(greeting)).toMatchObject({ isCoin: true, value: 5000, tradable: true });

  expect(rewards.createRewardFromRewardData({})).toMatchObject({ assetId: 0, count: 1, type: 'item', value: 0 });
  const unknown = rewards.createRewardFromObjectiveData({ ...objective, awardType: undefined! });
  expect([unknown.isEventToken, unknown.getPriority()]).toEqual([false, 4]);
  const sets = { awards: [{ awardType: 'xp', awardValue: 70 }, { awardType: 'event_token_7' }] };
  // The record has no count of its own; the 2 matches its two awards.
  const { id, count, awards } = rewards.createRewardSetFromRivalsData({ categoryId: 4, ...sets });
  expect([id, count, awards[0]!.xpValue, awards[1]!.displayName]).toEqual([4, 2, 70, 'extended.eventToken.leaf']);
  expect(QVEventTokenUtils.hasEventTokenReward(awards)).toBe(true);
});

const { MATCH_LOAN, NONE, USER_TIME_LIMIT_LOAN } = LimitedUseType;

// A loan of 0 is still a loan, a null type means matches, and the challenge's own 5 goes before
// the 9 in the item's data.
test.each<[Partial<ChallengeRewardRecord>, LimitedUseType, number]>([
  [{}, NONE, -1],
  [{ loan: 5 }, MATCH_LOAN, 5],
  [{ loan: 0 }, MATCH_LOAN, 0],
  [{ loan: 5, loanType: null! }, MATCH_LOAN, 5],
  [{ loan: 5, loanType: 'NONE' }, NONE, -1],
  [
    { loan: 5, itemData: { ...player, loansInfo: { loanType: 'MATCH_LOAN', loanValue: 9 }, contract: 9 } },
    MATCH_LOAN,
    5,
  ],
  [{ loan: 86400, loanType: 'USER_TIME_LIMIT_LOAN' }, USER_TIME_LIMIT_LOAN, 86405],
])('a challenge lends a player: %o', (loan, type, value) => {
  // 5900 ms are 5 full seconds, so a loan of 86400 seconds ends at 86405; rounding up would give
  // 86406.
  vi.useFakeTimers({ now: 5900, toFake: ['Date'] });
  const { item } = rewards.createRewardFromZdcData({ ...challenge, itemData: player, ...loan });
  expect(item!.limitedUseType).toBe(type);
  expect(type === USER_TIME_LIMIT_LOAN ? item!.endTime : item!.loans).toBe(value);
});

test('shows an item with its usual chemistry style, but a picked player as he is', () => {
  // The player's own 260 gives way to the general style here, and is kept for a player pick.
  expect(rewards.createRewardItem(player).roroDezov).toBe(ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_1);
  expect(rewards.createRewardFromPlayerPickData(player).item!.roroDezov).toBe(260);
});
