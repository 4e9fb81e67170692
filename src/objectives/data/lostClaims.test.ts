/*
 * Checks what the claims of objective rewards report when the answer to their request goes
 * missing. One table pairs each claim with a part of its request's path and feeds two tests: the
 * first loses a single answer and expects success without a toast, the second goes offline at the
 * claim and expects a failure marked as explained. Both work on the club and the toast list that
 * are set up anew before each run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, untilGivenUp } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { services } from '../../registries.ts';
import type { JWObjectivesService } from './JWObjectivesService.ts';

const { OBJECTIVES_ENABLED } = QVServerSettingsRepository.KEY;

let game: OpenClub;
let toasts: string[];

// The feature is switched on in the world's settings and in the app's configuration alike. The
// user starts without the pass, so that there is one to buy.
beforeEach(async () => {
  game = await openClub();
  game.world.settings.set(OBJECTIVES_ENABLED, 1);
  services.Configuration.setFeatureEnabled(OBJECTIVES_ENABLED, true);
  game.world.progressOf(game.club.personaId).season.hasPass = false;
  toasts = hearToasts();
});

interface Claim {
  readonly success: boolean;
  readonly isExplained?: boolean;
}

/**
 * The assertions check nothing at run time: if no group has this title, group is undefined and the
 * failure shows only in the claim that uses it.
 */
async function loadSeason(service: JWObjectivesService) {
  const campaign = (await resultOf(service.requestCampaignDetails())).response!.campaign!;
  const { metaGroups } = (await resultOf(service.requestMetaObjectiveGroups())).response!;
  return { campaign, group: metaGroups.find(({ title }) => title === 'Sunday league')! };
}

const loadCategory = async (service: JWObjectivesService) =>
  (await resultOf(service.requestCategoryById(2))).data!.category!;

/** What is claimed, and by which request. */
const claims: readonly [name: string, path: string, claim: (service: JWObjectivesService) => Promise<Claim>][] = [
  [
    'a level of the season',
    '/reward/claim',
    async (service) => {
      const { campaign } = await loadSeason(service);
      return resultOf(service.claimLevelReward(campaign.id, campaign.getClaimableLevels()[0]!));
    },
  ],
  [
    'a group of the season',
    '/reward/claim',
    async (service) => {
      const { campaign, group } = await loadSeason(service);
      return resultOf(service.claimMetaGroupReward(campaign.id, group));
    },
  ],
  [
    'an objective of the season',
    '/reward/claim',
    async (service) => {
      const { campaign, group } = await loadSeason(service);
      return resultOf(service.claimMetaGroupTaskReward(campaign.id, group, group.getObjectives()[0]!));
    },
  ],
  ['a group', '/group/202/', async (service) => resultOf((await loadCategory(service)).claimGroupRewards('3-202'))],
  ['a group at once', '/group/202/', async (service) => resultOf((await loadCategory(service)).groupClaimAll('3-202'))],
  [
    'an objective',
    '/group/202/',
    async (service) => {
      const category = await loadCategory(service);
      // The key joins the group type and the number, while the request path matched above holds
      // the number alone.
      const [objective] = category.getGroup('3-202')!.getObjectives();
      return resultOf(category.claimObjectiveRewards('3-202', objective!.id));
    },
  ],
  [
    'the premium pass',
    '/season/grant',
    async (service) => {
      // The result is dropped; the load counts only for what it leaves behind before the purchase.
      await loadSeason(service);
      return resultOf(service.purchasePremiumPass(GameCurrency.COINS));
    },
  ],
  ['what a season has left', '/grant/metaRewards', (service) => resultOf(service.claimExpiredRewards())],
  [
    'what milestones have left',
    '/learning/campaign/rewards/all',
    (service) => resultOf(service.claimExpiredLearningRewards()),
  ],
];

test.each(claims)('after a lost answer the app finds out that the user has %s', async (_name, path, claim) => {
  // The fault is in place before the claim loads its data, so the path must not match those loads,
  // or the single loss would be spent on one of them.
  game.world.faults.add({ path, isLost: true, times: 1 });
  expect(await claim(services.Objectives)).toMatchObject({ success: true, status: 200 });
  expect(toasts).toEqual([]);
});

test.each(claims)('while nobody can know, the app speaks of no failure: %s', async (_name, path, claim) => {
  // Kept before the stub replaces it; otherwise the stub would call itself without end.
  const { fetch } = window;
  vi.stubGlobal('fetch', (input: RequestInfo, init?: RequestInit) => {
    // Set before the request is passed on, so the claim itself already meets the offline world,
    // while the loads before it still get their answers. Nothing turns it back, so later requests
    // stay offline too.
    if (String(input).includes(path)) game.world.faults.offline = true;
    return fetch(input, init);
  });
  const answer = await untilGivenUp(() => claim(services.Objectives));
  expect(answer).toMatchObject({ success: false, isExplained: true });
});
