/*
 * Drives the view model through the real services against a club opened anew for each test. The
 * setup loads the hub into the list as a screen would: request, await the answer, then hand its
 * slots to `setSlots`. The tests select, preview, enter and cancel evolutions, and compare the
 * entities in the list with what `open` shows of the other side: requests sent, faults to inject
 * and the club's own record. Answers must be awaited before anything is checked, since the view
 * model changes its list when they arrive.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { listen, openClub, type OpenClub } from '../../../test/openClub.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { repositories, services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { AcademyDisplayGroup, QVAcademyViewModel } from './QVAcademyViewModel.ts';
import { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import { QVAcademyCategoryDTO } from './records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';

const { ACTIVE, CANCELED, NOT_STARTED, STARTED } = AcademySlotState;

let open: OpenClub;
let viewModel: QVAcademyViewModel;

// The shield has to be up as soon as the request is made and down once the answer is in. Checking
// it here has every test cover the tracking of requests.
beforeEach(async () => {
  open = await openClub();
  viewModel = new QVAcademyViewModel(services.Academy);
  viewModel.activeTab = AcademyDisplayGroup.SLOTTED;
  const hub = viewModel.requestHub(viewModel.searchCriteria);
  expect(gClickShield.isShowing()).toBe(true);
  viewModel.setSlots((await resultOf(hub)).data!.slots);
  expect(gClickShield.isShowing()).toBe(false);
});

/**
 * Walks through the categories, putting each one's slots in the list, and stops at the first that
 * has the name. The list is left on that category, which later calls need because the view model
 * finds slots by id in its current list.
 */
async function showCategoryOf(name: string): Promise<QVAcademySlotEntity> {
  for (const { id } of viewModel.getCategories()) {
    viewModel.searchCriteria.categoryId = id;
    viewModel.setSlots((await resultOf(viewModel.searchSlotsByCategory(viewModel.searchCriteria))).data!.slots);
    const slot = viewModel.getSlots().find(({ slotName }) => slotName === name);
    if (slot) return slot;
  }
  throw new Error(`No evolution "${name}"`);
}

test('opens an evolution with the level to play', () => {
  const [second, first] = ['Second wind', 'Lantern light'].map((name) =>
    viewModel.getSlots().find(({ slotName }) => slotName === name)!,
  );
  // The second evolution opens at level 2, its last, and the first at level 1 with more to come.
  // No slot has the id 0, so the page falls back to 0 with nothing before or after it.
  const look = (id: number) => {
    viewModel.setSelectedSlot(id);
    return [viewModel.getSelectedLevelIndex(), viewModel.hasPreviousLevel(), viewModel.hasNextLevel()];
  };
  expect([look(second!.id), look(first!.id), look(0)]).toEqual([
    [2, true, false],
    [1, true, true],
    [0, false, false],
  ]);
  viewModel.setSelectedSlot(second!.id);
  viewModel.setSelectedLevelIndex(second!.getTotalLevels());
  expect([viewModel.hasPreviousLevel(), viewModel.hasNextLevel()]).toEqual([true, false]);
  expect(viewModel.getSlottedPlayers()).toEqual(viewModel.getSlots().map(({ realPlayerId }) => realPlayerId));
  expect(viewModel.hasSlottedSlots()).toBe(true);
});

test('asks for what the tab shows, the most important category first', () => {
  const { searchCriteria } = viewModel;
  // The 7 stands for a category, which has no status of its own. It therefore keeps that of the
  // tab before it: NOT_STARTED the first time, STARTED the second. The offset of 20 must drop to 0
  // at each change.
  const statuses = [AcademyDisplayGroup.UNSLOTTED, 7, AcademyDisplayGroup.SLOTTED, 7].map((tab) => {
    searchCriteria.offset = 20;
    viewModel.activeTab = tab;
    return [searchCriteria.offset, searchCriteria.slotStatus];
  });
  expect(statuses).toEqual([NOT_STARTED, NOT_STARTED, STARTED, STARTED].map((status) => [0, status]));

  const categories = [[12, 5] as const, [3, 5] as const, [7, 9] as const];
  repositories.Academy.setCategories(
    categories.map(([id, priority]) => new QVAcademyCategoryDTO(0, '', id, priority, [])),
  );
  // Priority 9 puts 7 in front. The sort is stable, so 3 and 12, both of priority 5, stay in the
  // order in which the service gives them.
  expect(viewModel.getCategories().map(({ id }) => id)).toEqual([7, 3, 12]);
});

test('tries choices of awards out on a player, and enters him or her with them', async () => {
  const slot = await showCategoryOf('Any way you like');
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, academySlotId: slot.id });
  const { items } = (await resultOf(services.Club.search(criteria))).response!;
  const { id: playerId } = items.find((item) => !item.isLimitedUse() && !item.isEnrolledInAcademy())!;
  const getChoices = () => slot.levels.map(({ selectedAwardIndex }) => selectedAwardIndex);

  // Asking for choices only must leave the slot as it was: still empty, with award 1 chosen at
  // each of its three levels.
  const choices = await resultOf(viewModel.getSlotRewardsPreview(slot.id, playerId, 1, [3], true));
  expect(Object.keys(choices.data!.recalculatedChoices)).toEqual(['1', '2']);
  expect([slot.isEmpty(), getChoices()]).toEqual([true, [1, 1, 1]]);
  // The same question a second time is answered without sending anything.
  open.sent.length = 0;
  await resultOf(viewModel.getSlotRewardsPreview(slot.id, playerId, 1, [3], true));
  expect(open.sent).toEqual([]);

  const { data } = await resultOf(viewModel.getSlotRewardsPreview(slot.id, playerId, 2, [3, 2, 2]));
  expect([slot.player.id, getChoices()]).toEqual([playerId, [3, 2, 2]]);
  expect(slot.levels.map(({ boostedPlayer }) => boostedPlayer)).toEqual(
    [1, 2, 3].map((one) => data!.bonusesPerLevel[one]),
  );
  // Cleaning up drops the player and the boosted previews but not the chosen awards, and the
  // selections built next rely on that to enter the player with 3, 2 and 2.
  viewModel.cleanUpOpenedSlots();
  expect([slot.isEmpty(), slot.levels[0]!.boostedPlayer]).toEqual([true, undefined]);

  const selections = [slot.baseLevel!, ...slot.levels].map((level) => level.getAwardSelection());
  await resultOf(viewModel.addItemToSlot(slot.id, playerId, undefined, selections));
  expect(viewModel.getSlotById(slot.id)).toMatchObject({ status: ACTIVE, realPlayerId: playerId });
  expect(open.club.evolutions.find(slot.id).choices).toEqual([3, 2, 2]);

  // Award 1 for level 2. As a preview it changes nothing; made for real it turns 3, 2, 2 into 3,
  // 1, 2. The choices are read from `slot`, so its levels must still be those the list holds after
  // the entry.
  const choice = new QVAcademyAwardSelectionDTO(2, 1);
  await resultOf(viewModel.selectLevelAward(slot.id, choice, true));
  expect(getChoices()).toEqual([3, 2, 2]);
  await resultOf(viewModel.selectLevelAward(slot.id, choice));
  expect(getChoices()).toEqual([3, 1, 2]);
});

test('shows a cancelled evolution as such once it is', async () => {
  const slot = viewModel.getSlots().find(({ timed }) => timed)!;
  // The fault strikes once: the first cancellation fails and must leave the status alone, the
  // second goes through.
  open.world.faults.add({ path: '/academy/cancel', status: 462, times: 1 });
  await resultOf(viewModel.requestCancelTimedEvolution(slot.id));
  expect(slot.status).toBe(ACTIVE);
  // Listening starts before the request so that the notification can't be missed. It may come
  // later than the answer, hence the wait below.
  const heard = await listen();
  await resultOf(viewModel.requestCancelTimedEvolution(slot.id));
  expect(slot.status).toBe(CANCELED);
  const name = AppNotification.ACADEMY_EVO_UPGRADE_REMOVED;
  await vi.waitFor(() => expect(heard).toContainEqual(expect.objectContaining({ name }))); // the club follows
});
