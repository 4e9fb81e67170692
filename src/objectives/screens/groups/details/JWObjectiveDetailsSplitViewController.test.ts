/*
 * Opens the split screen for a group built by hand and checks which reward row is selected and
 * whether a player's bio stands beside it. The group pays one coin reward followed by players from
 * the club search, so row 0 is the coins and players begin at row 1. Each test goes through open,
 * which also sets the stack that is released afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { openObjectivesClub } from '../../../../../test/openObjectivesTab.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { ObjectiveRepeatabilityMode } from '../../../../backend/wire/objectives.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { QVSearchCriteriaDTO } from '../../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../../../items/search/searchEnums.ts';
import { services } from '../../../../registries.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from '../../../data/objectiveEnums.ts';
import { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { JWObjectiveDetailsSplitViewController } from './JWObjectiveDetailsSplitViewController.ts';

let stack: QVNavigationController;
/**
 * Listening starts before the screen opens, so a message shown during opening is caught as well.
 */
let toasts: string[];

beforeEach(async () => {
  await openObjectivesClub();
  document.body.className = 'landscape';
  toasts = hearToasts();
});

afterEach(() => stack.dealloc());

/** A group that pays the first players of the club. */
async function open(playerCount: number): Promise<void> {
  const search = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER });
  // Real club items are needed for the bio. A count of 0 slices to an empty list and leaves the
  // coins as the sole reward.
  const players = (await resultOf(services.Club.search(search))).response!.items.slice(0, playerCount);
  const coins = new QVRewardVO({ assetId: 0, count: 1, tradable: true, type: 'coin', value: 5 });
  const rewards = players.map(
    (item) => new QVRewardVO({ assetId: 0, count: 1, tradable: true, type: 'item', value: 0, item }),
  );
  const group = new QVCampaignGroupEntity({
    compositeId: '1',
    id: 1,
    title: 'Scouting',
    subtitle: '',
    priority: 0,
    repeatabilityMode: ObjectiveRepeatabilityMode.NON_REPEATABLE,
    state: ObjectiveGroupStateEnum.IN_PROGRESS,
    objectives: [],
    type: ObjectiveGroupType.SEASONAL,
    rewardSet: new QVRewardSetEntity(1, [coins, ...rewards]),
  });
  const screen = new JWObjectiveDetailsSplitViewController();
  // The group has to be set before the screen is opened, because viewDidAppear reads its rewards
  // to pick the first player.
  screen.initWithObjectives(new QVObjectivesViewModel(services.Objectives), group);
  stack = openScreen(screen);
  await untilIdle();
}

const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.group-rewards-row-view'));
/**
 * Gives -1 while no row is selected, which is why the expectations name exact indexes.
 */
const getSelected = (): number => getRows().findIndex((row) => row.matches('.selected'));
const getBio = (): Element | null => document.querySelector('.qv-bio-view');

// With two players there are three rows: the coins at 0, the player selected at first at 1, and
// the tapped one at 2.
test('shows the first player whom the group pays, and then the one that the user taps', async () => {
  await open(2);
  await vi.waitFor(() => expect([getSelected(), getBio() !== null]).toEqual([1, true]));
  // Kept so that the second wait can tell a new bio element from the one already there; checking
  // for presence alone would pass at once.
  const first = getBio();
  tap(getRows()[2]!);
  await vi.waitFor(() => expect([getSelected(), getBio() !== first]).toEqual([2, true]));
  await untilIdle();
  // A single bio shows that the former one was taken away, and the empty list that no message came
  // up.
  expect([document.querySelectorAll('.qv-bio-view').length, toasts]).toEqual([1, []]);
});

// The one row is the coins, which are no player, so no bio is ever requested.
test('has nothing beside the group when it pays no player', async () => {
  await open(0);
  expect([getRows().length, getBio()]).toEqual([1, null]);
});
