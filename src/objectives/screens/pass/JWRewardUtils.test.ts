/*
 * Checks how premium pass tokens are filtered out of rewards and reward sets, and which toasts
 * follow a claim. The filter tests use plain value objects, while the toast test starts the app
 * and compares the texts it hears, in order.
 */
import { expect, test } from 'vitest';
import { hearToasts } from '../../../../test/openScreen.ts';
import { startApp } from '../../../../test/startApp.ts';
import { JWRewardType } from '../../../backend/wire/objectives.ts';
import { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import type { JWCampaignEntity } from '../../data/records/JWCampaignEntity.ts';
import { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { JWRewardUtils, type TokenRewards } from './JWRewardUtils.ts';

const coins = new JWRewardVO({ type: JWRewardType.COIN });
const generic = new JWRewardVO({ isPremiumPassToken: true, isGenericToken: true });
/**
 * Not generic, so the switch for season tokens decides about it.
 */
const specific = new JWRewardVO({ isPremiumPassToken: true, tokenSeasonId: 4 });
/**
 * A reward of the other class, which the filter has to let through whatever the switches say.
 */
const ofGame = new QVRewardVO({ assetId: 0, count: 1, tradable: true, type: 'coin', value: 5 });

function createSet(id: number, ...rewards: JWRewardVO[]): JWRewardSetEntity {
  return new JWRewardSetEntity({ id, rewards, default: id === 1, priority: id, isDisplayAward: true });
}

test.each([
  [true, true, [coins, generic, specific, ofGame]],
  [false, true, [coins, specific, ofGame]],
  [true, false, [coins, generic, ofGame]],
  [false, false, [coins, ofGame]],
])('generic tokens on: %s, those of one season: %s', (isGenericOn, isSpecificOn, expected) => {
  const rewards = [coins, generic, specific, ofGame];
  expect(JWRewardUtils.filterDisabledTokenRewards(rewards, isGenericOn, isSpecificOn)).toEqual(expected);
});

test('a set loses its tokens and stays the same choice; one that holds nothing else goes', () => {
  // With generic tokens off, set 1 keeps its coins, set 2 is left empty and goes, and set 3 loses
  // nothing.
  const sets = [createSet(1, generic, coins), createSet(2, generic), createSet(3, coins)];
  const offered = JWRewardUtils.filterDisabledTokenRewardSets(sets, false, true);
  expect(offered).toEqual([expect.objectContaining({ ...createSet(1, coins) }), sets[2]]);
  // An untouched set is passed on as the same object, not as a copy.
  expect(offered[1]).toBe(sets[2]);
  // Set 1 was rebuilt for the result, so the one passed in still has both rewards.
  expect(sets[0]!.rewards).toHaveLength(2);
  // With both kinds on, even the array is the same one.
  expect(JWRewardUtils.filterDisabledTokenRewardSets(sets, true, true)).toBe(sets);
});

const campaign = { id: 3 } as JWCampaignEntity;
/**
 * `hasAnyToken` is true in each case, even where no toast is expected, because the toasts depend
 * on the separate flags alone.
 */
const none: TokenRewards = {
  hasGenericToken: false,
  hasCurrentSeasonToken: false,
  hasFutureSeasonToken: false,
  futureSeasonId: '',
  hasAnyToken: true,
};
const [atLimit, forAny, forLater, forNow] = [
  '*notification.token.atLimit',
  '*notification.token.generic.claimed',
  '*notification.token.seasonSpecific.future.claimed',
  '*notification.token.seasonSpecific.current.claimed',
];

// Being at the limit replaces the toasts for generic and future tokens with a single one, but
// leaves the toast for the current season alone. That one needs a campaign, whose id it names.
test.each([
  ['generic and current', { hasGenericToken: true, hasCurrentSeasonToken: true }, true, campaign, [atLimit, forNow]],
  ['current', { hasCurrentSeasonToken: true }, true, campaign, [forNow]],
  ['generic and future', { hasGenericToken: true, hasFutureSeasonToken: true }, false, campaign, [forAny, forLater]],
  ['current without a season', { hasCurrentSeasonToken: true }, false, null, []],
])('tells what has become of tokens: %s', async (_, tokens, wasAtLimit, season, expected) => {
  await startApp();
  const toasts = hearToasts();
  JWRewardUtils.queueTokenClaimToasts({ ...none, ...tokens }, wasAtLimit, season);
  expect(toasts).toEqual(expected);
});
