/*
 * Checks how answers about the season, its objectives and its tokens become the app's own objects,
 * and what claiming changes. A new connection and a new DAO serve each test. Ordinary content
 * comes from the simulated world, while answerWith replaces a single answer to bring in content
 * that the world doesn't have. The last test goes through the services instead, to fill rewards
 * with real items.
 */
import { beforeEach, expect, test } from 'vitest';
import { resultOf, type Connection } from '../../../test/backEnds.ts';
import { connectObjectives } from '../../../test/connectObjectives.ts';
import { JWDwenRequestQueueService } from '../../backend/requests/queues/JWDwenRequestQueueService.ts';
import { JWGameMode, JWRewardGrantType, JWRewardType } from '../../backend/wire/objectives.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { QVItemDAO } from '../../items/requests/QVItemDAO.ts';
import { QVTransfersDAO } from '../../items/requests/QVTransfersDAO.ts';
import { QVItemService } from '../../items/services/QVItemService.ts';
import { repositories, services } from '../../registries.ts';
import { JWObjectivesDAO } from './JWObjectivesDAO.ts';
import type { JWRewardVO } from './rewards/JWRewardVO.ts';

const PERSONA = 210001;
const SEASON = 3;

let connection: Connection;
let dao: JWObjectivesDAO;

beforeEach(async () => {
  connection = await connectObjectives();
  dao = new JWObjectivesDAO(services.Authentication, new JWDwenRequestQueueService());
});

/** Answers a request of the season with this, as a back end with other content would. */
const answerWith = (path: string, body: object) =>
  connection.world.faults.add({ path, status: 200, body: JSON.stringify(body), times: 1 });

test('finds the levels of both passes', async () => {
  const details = (await resultOf(dao.getMetaCampaignDetails())).response!;
  expect([details.levels.length, details.premiumLevels.length]).toEqual([35, 33]); // two have nothing for the pass
  expect(details).toMatchObject({ hasPremium: true, coinsPrice: 500000, pointsPrice: 1000 });

  const level = { level: 1, completeXP: 100, rewards: [] };
  // With a single pass there is no premium one, so hasPremium is false although this pass says it
  // was purchased, and the price of 5 comes out as 0. The only level has no rewards and is left
  // out.
  answerWith('/user/season', { passes: [{ owned: true, purchased: true, levels: [level] }], coinsPrice: 5 });
  const nothing = { levels: [], premiumLevels: [], hasPremium: false, coinsPrice: 0 };
  expect((await resultOf(dao.getMetaCampaignDetails())).response).toMatchObject(nothing);
});

test('a level without a reward stands there, and all others can be claimed', async () => {
  // The keys are positions counted from 0, so 17 and 18 stand for the levels with the ids 18 and
  // 19. One loses its rewards altogether, the other only the awards within its first reward.
  const levels = { 17: { rewards: null }, 18: { rewards: { 0: { awards: null } } } };
  connection.world.faults.add({ path: '/user/season', fields: { passes: { 0: { levels }, 1: { levels } } } });
  const details = (await resultOf(dao.getMetaCampaignDetails())).response!;
  expect([details.levels.length, details.premiumLevels.length]).toEqual([35, 32]);
  // With infinite XP no level is out of reach, so what is missing from the result is missing for
  // another reason. The ids jump from 17 to 20 because 18 and 19 have nothing to give.
  const claimable = details.levels.filter((level) => level.isClaimable(Infinity));
  expect(claimable.slice(0, 3).map(({ id }) => id)).toEqual([17, 20, 21]);
});

test('claims the choice of the user', async () => {
  const { season } = connection.world.progressOf(PERSONA);
  // Enough points to have reached level 20, whose reward is a choice.
  season.points = 60000;
  const { levels } = (await resultOf(dao.getMetaCampaignDetails())).response!;
  const level = levels.find(({ id }) => id === 20)!;
  expect(level.rewardSetFlow).toBe(JWRewardGrantType.CHOICE);
  // Takes the second reward, so that a claim that simply went for the first would be noticed.
  level.userSelectedRewardId = level.getSortedRewards()[1]!.id;
  const chosen = level.getUsersSelectedReward()!.rewards[0]!;
  await resultOf(dao.claimLevel(SEASON, level));
  expect(season.waiting).toMatchObject([{ type: JWRewardType.ITEM, value: chosen.value }]);

  // Loads the level anew, because the object used for the claim already knows the choice; only a
  // new one shows that the back end has kept it.
  const fresh = (await resultOf(dao.getMetaCampaignDetails())).response!.levels.find(({ id }) => id === 20)!;
  expect(fresh.getClaimedReward()!.id).toBe(level.userSelectedRewardId);
});

test('tells apart what came from which back end, and what came in place of something else', async () => {
  const claimScarf = async () => {
    // Adds the progress that completes the group, so that it can be claimed once more on every
    // call.
    connection.world.progressOf(PERSONA).count('move', 5);
    const { metaGroups } = (await resultOf(dao.getMetaObjectiveGroups())).response!;
    const group = metaGroups.find(({ title }) => title === 'Scarf swap')!;
    return (await resultOf(dao.claimAllObjectiveGroup(SEASON, group))).response!;
  };
  expect(await claimScarf()).toMatchObject({ hasSubstitutedRewards: false, hasQVRewards: false, userTokenCount: 1 });
  // The user has the token from the first claim by now, so the second brings season XP in its
  // place: two awards, of 250 and 500.
  const second = await claimScarf();
  expect(second.hasSubstitutedRewards).toBe(true);
  expect(second.rewards.map(({ type, value }) => [type, value])).toEqual([
    [JWRewardType.SEASON_XP, 250],
    [JWRewardType.SEASON_XP, 500],
  ]);

  const award = { awardId: 1, awardType: JWRewardType.COIN, awardValue: 5, awardCount: 1, awardSetId: 0 };
  // An award of this mode isn't listed among the rewards; it only sets hasQVRewards. That keeps
  // the list empty although something was granted.
  answerWith('/reward/claim', { grantedAwardModels: [{ ...award, mode: JWGameMode.VOQ }] });
  const claim = { rewards: [], hasQVRewards: true, userTokenCount: 0 };
  expect((await resultOf(dao.claimMetaRewards(SEASON, []))).response).toMatchObject(claim);
});

test('leaves out tokens without a number or a name', async () => {
  const token = { itemId: 1, instanceId: 'a', tokenType: 'GENERIC', itemCount: 2 };
  // Each differs from the good token in one field: a count of 0, an id that is a number instead of
  // a string, and no type. Of the five tokens sent, two remain.
  const odd = [
    { ...token, itemCount: 0 },
    { ...token, instanceId: 5 },
    { ...token, tokenType: undefined },
  ];
  answerWith('/inventory/lite', { userSeasonTokens: [...odd, token, { ...token, tokenType: 'WINTER', seasonId: 4 }] });
  const { tokens } = (await resultOf(dao.getTokenInventory())).response!;
  // A type that names a season comes out as SEASON_SPECIFIC and keeps its seasonId, while the
  // generic token has none.
  expect(tokens.map(({ tokenType, seasonId }) => [tokenType, seasonId])).toEqual([
    ['GENERIC', undefined],
    ['SEASON_SPECIFIC', 4],
  ]);
});

test('shows the items of the game mode that a season grants', async () => {
  const { Authentication, QVBrixRequestQueue } = services;
  const transfers = new QVTransfersDAO(Authentication, QVBrixRequestQueue);
  // Has to be in place before the rewards are filled below, since their items are requested
  // through this service.
  services.Item = new QVItemService(new QVItemDAO(Authentication, repositories.Item), transfers);
  const campaign = (await resultOf(services.Objectives.requestCampaignDetails())).response!.campaign!;
  const rewards = new KXHashTable<JWRewardVO>();
  for (const reward of campaign.getQVItemRewards()) rewards.set(reward.id, reward);
  await resultOf(services.Objectives.populateMetaRewards(rewards));

  // Filling works on the campaign's own reward objects, so the campaign itself shows the result:
  // no item reward is left waiting, and the one at premium level 17 now holds a player on loan for
  // 5 matches.
  expect(campaign.getQVItemRewards()).toEqual([]);
  const rewardOf = (level: number) => campaign.getPremiumLevelById(level)!.rewardSets[0]!.rewards[0]!;
  expect([rewardOf(17).isPlayer, rewardOf(17).qvItem!.loans]).toEqual([true, 5]);
  expect(campaign.getLevelById(5)!.rewardSets[0]!.rewards[0]!.xpValue).toBe(500);
});
