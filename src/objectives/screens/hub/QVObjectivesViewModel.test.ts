/*
 * Checks the view model without a screen: the order of groups, the sorting of pass tokens, the
 * shield during a request and the behaviour without a season. Each test gets a newly connected
 * objectives service and its own view model. The first two set the view model's fields directly,
 * while the last two go through its requests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connectObjectives } from '../../../../test/connectObjectives.ts';
import { resultOf } from '../../../../test/backEnds.ts';
import { ObjectiveRepeatabilityMode, JWRewardType } from '../../../backend/wire/objectives.ts';
import { ObjectiveSortOption } from '../../../cards/search/options/optionEnums.ts';
import { services } from '../../../registries.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import { ObjectiveGroupStateEnum } from '../../data/objectiveEnums.ts';
import type { JWCampaignEntity } from '../../data/records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from '../../data/records/JWCampaignGroupEntity.ts';
import { BaseObjectiveGroupEntity } from '../../data/records/BaseObjectiveGroupEntity.ts';
import { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { QVObjectivesViewModel } from './QVObjectivesViewModel.ts';

const { COMPLETED, IN_PROGRESS, REWARDED, UNDEFINED } = ObjectiveGroupStateEnum;
/**
 * In seconds, decades ahead of the present, so a group that ends then is still open and one that
 * starts then has not begun.
 */
const FUTURE = 4_000_000_000;

/**
 * Adds nothing to the base class; it only gives the tests something to construct.
 */
class Group extends BaseObjectiveGroupEntity {}

let viewModel: QVObjectivesViewModel;

beforeEach(async () => {
  await connectObjectives();
  viewModel = new QVObjectivesViewModel(services.Objectives);
});

/**
 * `values` is spread last and so overrides the defaults. The title also serves as `compositeId`,
 * which keeps the groups of a test distinct.
 */
function createGroup(title: string, values: object): JWCampaignGroupEntity {
  const common = { compositeId: title, id: 1, title, subtitle: '', priority: 1, state: UNDEFINED, objectives: [] };
  const repeatabilityMode = ObjectiveRepeatabilityMode.NON_REPEATABLE;
  // The cast goes by way of `unknown` because only the base class's members are there. Code under
  // test that called a member found only on season groups would fail with these.
  return new Group({ ...common, repeatabilityMode, ...values }) as unknown as JWCampaignGroupEntity;
}

test('puts first what the user can do something about', () => {
  // Listed out of order on purpose. Rewards to claim come first, then what is begun, then open
  // groups by end and priority: 'new' and 'less important' both end at FUTURE and are told apart
  // by priority 1 and 2, while 'later' has priority 1 but ends a second after them. What has not
  // started and what is redeemed come last.
  viewModel.metaGroups = [
    createGroup('redeemed', { state: REWARDED, endTime: FUTURE }),
    createGroup('announced', { startTime: FUTURE, visibilityTime: 1, endTime: FUTURE }),
    createGroup('later', { endTime: FUTURE + 1, startTime: 5 }),
    createGroup('less important', { endTime: FUTURE, priority: 2 }),
    createGroup('new', { endTime: FUTURE, startTime: 9 }),
    createGroup('begun', { state: IN_PROGRESS }),
    createGroup('claimable', { state: COMPLETED, endTime: FUTURE + 2 }),
  ];
  const getTitles = (): string[] => viewModel.getMetaGroups().map(({ title }) => title);
  expect(getTitles()).toEqual(['claimable', 'begun', 'new', 'less important', 'later', 'announced', 'redeemed']);
  // By expiry the state no longer counts: 'claimable' has the latest end, FUTURE + 2, and drops
  // from first to last, while 'begun', created without an end, leads.
  viewModel.sortBy = ObjectiveSortOption.EXPIRY;
  expect([getTitles()[0], getTitles().at(-1)]).toEqual(['begun', 'claimable']);
  // By start, latest first: FUTURE, then 9, then 5.
  viewModel.sortBy = ObjectiveSortOption.RECENT;
  expect(getTitles().slice(0, 3)).toEqual(['announced', 'new', 'later']);
});

test('tells tokens for this season from those for others', () => {
  const token = (tokenSeasonId: number | null) =>
    new JWRewardVO({ isPremiumPassToken: true, isGenericToken: tokenSeasonId === null, tokenSeasonId });
  // All rewards go into one default set, so a call with two tokens shows how their flags add up.
  const classify = (...rewards: JWRewardVO[]) =>
    viewModel.classifyTokenRewards([
      new JWRewardSetEntity({ default: true, id: 1, priority: 1, isDisplayAward: false, rewards }),
    ]);
  const nothing = {
    hasGenericToken: false,
    hasCurrentSeasonToken: false,
    hasFutureSeasonToken: false,
    futureSeasonId: '',
    hasAnyToken: false,
  };
  expect(classify(new JWRewardVO({ type: JWRewardType.COIN }))).toEqual(nothing);
  // No campaign is set yet, so a token for season 3 counts as one for another season.
  expect(classify(token(3))).toMatchObject({ hasFutureSeasonToken: true, futureSeasonId: '3' });
  // With season 3 as the current one, the same token changes sides and `futureSeasonId` stays
  // empty.
  viewModel.campaign = { id: 3 } as JWCampaignEntity;
  expect(classify(token(3))).toEqual({ ...nothing, hasCurrentSeasonToken: true, hasAnyToken: true });
  // A token without a season and one for season 4 set both flags side by side; the id is given as
  // text.
  expect(classify(token(null), token(4))).toEqual({
    ...nothing,
    hasGenericToken: true,
    hasFutureSeasonToken: true,
    futureSeasonId: '4',
    hasAnyToken: true,
  });
});

test('the app waits for the levels of a season that it has heard of before', async () => {
  // Makes the season known to the service beforehand, which is the case this test is about.
  await resultOf(services.Objectives.requestActiveCampaign());
  // Not awaited at once, so that the shield can be seen while the request is still running.
  const request = viewModel.requestActiveCampaignDetails();
  expect(gClickShield.isShowing()).toBe(true);
  await resultOf(request);
  expect(gClickShield.isShowing()).toBe(false);
});

test('without a season the other tab is selected, and a claim is refused without a request', async () => {
  // Only the switch is replaced; the connected service behind it stays as it is.
  vi.spyOn(services.Objectives, 'isMetaFeatureEnabled').mockReturnValue(false);
  await resultOf(viewModel.requestActiveCampaignDetails());
  expect(viewModel.currentCategoryId).toBe(QVObjectivesViewModel.TabId.META);
  // The spy counts calls. Status 404 with zero calls shows that the view model gives the refusal
  // itself, before it turns to the service.
  const claim = vi.spyOn(services.Objectives, 'claimMetaGroupReward');
  const answer = await resultOf(viewModel.claimMetaGroupRewards(createGroup('begun', {})));
  expect([answer.success, answer.status, claim.mock.calls.length]).toEqual([false, 404, 0]);
});
