/*
 * Opens the squad builder's form on a simulated club, works it through taps and filter values, and
 * checks the messages, the requests and the squads that come of it. The club, squad, messages and
 * form are made anew before each test, while the navigation stack is only made by `open()`, which
 * each test must therefore call before the clean-up runs. Most checks wait, since a tap starts
 * work that ends later.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { SearchLevel, SearchUntradeables } from '../../backend/wire/search.ts';
import { ZDCEligibilityKey } from '../../backend/wire/challenges.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { QVZDCEligibilityDTO } from '../../challenges/data/QVZDCEligibilityDTO.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UISearchFilters } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadBuilderViewController } from './QVSquadBuilderViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let squad: QVSquadEntity;
let toasts: string[];
let screen: QVSquadBuilderViewController;

beforeEach(async () => {
  game = await openClub();
  // The first test expects to be led back by two screens, which the controller does only where
  // `isPhone()` holds.
  document.body.className = 'phone';
  toasts = hearToasts();
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  // Not initialized yet: each test chooses whether the form gets a squad, a challenge or nothing.
  screen = new QVSquadBuilderViewController();
});

afterEach(async () => {
  // Work that is still running may use the screen, so it has to end before the stack is taken
  // down.
  await untilIdle();
  stack.dealloc();
});

/** Shows the form above another screen, as from a squad's panel. */
async function open(show: () => void): Promise<void> {
  stack = openScreen(new KXViewController());
  // The form must be initialized before it is pushed, because its squad and challenge are read
  // when it appears.
  show();
  stack.pushViewController(screen);
  await new Promise((resolve) => setTimeout(resolve)); // the filters tell of their change
  // Forgets the requests made while opening, so that a test counts only those it causes itself.
  game.sent.length = 0;
}

/**
 * The screen is looked up at each tap, so this also works after a test has put another form in its
 * place.
 */
const build = (): void => tap(screen.getView().getBuildButton().getRootElement());
const reset = (): void => tap(screen.getView().getResetButton().getRootElement());
const flip = (label: string): void =>
  tap(
    Array.from(document.querySelectorAll('.qv-toggle-cell-view')).find(({ textContent }) =>
      textContent?.includes(label),
    )!,
  );
/**
 * What the squad in memory holds; `getSavedIds()` reads what the simulated back end has stored.
 * Comparing the two shows that the save carried the whole lineup.
 */
const getIds = (): (number | string)[] => squad.getPlayers().map(({ item }) => item.id);
const getSavedIds = (): (number | string)[] => game.club.squads.find(squad.getId()).players.map(({ id }) => id);

test('fills the free places of a squad, saves it once and leads back past the panel', async () => {
  squad.removeItemFromSlot(0);
  squad.removeItemFromSlot(9);
  // Gives an id for a place that is taken and `false` for a free one.
  const before = squad.getPlayers().map((slot) => slot.isValid() && slot.item.id);
  await open(() => screen.initWithSquad(squad));
  // Has to be read before the build, which changes the stack.
  const below = stack.getPreviousController(2);
  // The taps follow each other without a pause, so the later ones come while the first build is
  // still running.
  for (let times = 0; times < 3; times += 1) build();
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.updated']));
  expect(getChanges(game).filter((request) => request.includes('/squad'))).toHaveLength(1);
  expect(squad.getFieldPlayers().every((slot) => slot.isValid() && slot.inPossiblePosition)).toBe(true);
  // Compares only the places that were taken before. Where `before` is `[false, 12]` and the ids
  // are now `[30, 12]`, the result is `[false, 12]` again; had 12 been moved or replaced, it would
  // differ.
  expect(getIds().map((id, index) => before[index] && id)).toEqual(before);
  expect(getSavedIds()).toEqual(getIds());
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(below));
});

test('says so when nobody was added to a full squad, and stays', async () => {
  await open(() => screen.initWithSquad(squad));
  // This first build takes up the places that are still free, so that the second one finds nothing
  // to add.
  build();
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.updated']));
  await untilIdle();
  stack.dealloc();
  // A form can be initialized only once, so the second round needs a new one, on a new stack.
  screen = new QVSquadBuilderViewController();
  await open(() => screen.initWithSquad(squad));
  build();
  // The list still holds the message of the first build, so this looks for one entry instead of
  // comparing the whole list.
  await vi.waitFor(() => expect(toasts).toContain('*notification.squad.nobodyAdded'));
  expect(stack.getCurrentController()).toBe(screen);
});

test('replaces everyone by the best of the club when asked to', async () => {
  await open(() => screen.initWithSquad(squad));
  flip('replacePlayersSquad');
  build();
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.updated']));
  const goalkeepers = game.club
    .inPile(ItemPile.CLUB)
    .filter(({ definition }) => definition.type === 'player' && definition.positions.includes('GK'));
  const best = Math.max(...goalkeepers.map(({ definition }) => definition.rating));
  // Compares ratings and not ids, since several goalkeepers may share the highest one.
  expect(squad.getSlot(0).item.rating).toBe(best);
  expect(getSavedIds()).toEqual(getIds());
});

test('asks for ratings only where they count: among the players of the club', async () => {
  await open(() => screen.initWithSquad(squad));
  const hasRatings = () => document.querySelector('.ovr-range-title')!.checkVisibility();
  expect(hasRatings()).toBe(true);
  flip('toggles.conceptSquad');
  await vi.waitFor(() => expect(hasRatings()).toBe(false));
  flip('toggles.conceptSquad');
  await vi.waitFor(() => expect(hasRatings()).toBe(true));
});

test('makes a new squad where there is none', async () => {
  await open(() => screen.init());
  build();
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.created']));
  expect(game.club.squads.squads.size).toBe(4);
});

test.each([
  ['/club', '*notification.club.failedToLoad'],
  ['/squad', '*notification.squad.failedToSave'],
])('says so when %s fails', async (path, message) => {
  // Leaves a place to fill. With an unchanged squad the build would end before it tries to save.
  squad.removeItemFromSlot(0);
  await open(() => screen.initWithSquad(squad));
  game.world.faults.add({ path, status: 409 });
  build();
  await vi.waitFor(() => expect(toasts).toEqual([message]));
});

test('says so when nobody is found, and changes nothing', async () => {
  const before = getIds();
  await open(() => screen.initWithSquad(squad));
  screen.getView().setFilterValue(UISearchFilters.NATION, 14);
  screen.getView().setFilterValue(UISearchFilters.LEVEL, SearchLevel.GOLD);
  // The controller learns of the filters through their change events, so these have to arrive
  // before the build starts.
  await new Promise((resolve) => setTimeout(resolve));
  build();
  await vi.waitFor(() => expect(game.dialogs).toEqual(['*popup.title.noSquadBuilderResults']));
  expect(getIds()).toEqual(before);
});

test('a challenge says whom to look for, also after a reset, and is saved itself', async () => {
  const { NATION_ID, PLAYER_QUALITY } = ZDCEligibilityKey;
  const require = (eligibilityKey: number, eligibilityValue: number) =>
    new QVZDCEligibilityDTO([{ eligibilitySlot: 1, eligibilityKey, eligibilityValue }]);
  squad.setZDC(true);
  // The nation comes from a gold player, so that both requirements can be met by the same person.
  const { nationId: nation } = squad.getPlayers().find(({ item }) => item.isGoldRating())!.item;
  const challenge = { squad, eligibilityRequirements: [require(NATION_ID, nation), require(PLAYER_QUALITY, 3)] };
  // Answers no for every feature, which leaves out the storage pile and, for a challenge, players
  // who can't be traded.
  vi.spyOn(services.Configuration, 'checkFeatureEnabled').mockReturnValue(false);
  const search = vi.spyOn(services.Club, 'search');
  // The test holds the answer back and gives it by `notify()` below, after it has seen that the
  // challenge was saved.
  const saved: ReturnType<typeof services.ZDC.saveChallenge> = new KXObservable();
  const save = vi.spyOn(services.ZDC, 'saveChallenge').mockReturnValue(saved);
  await open(() => screen.initWithChallenge(challenge as unknown as QVZDCChallengeEntity));
  // The reset comes first to show that the requirements are part of the default criteria as well,
  // and not only of the first search.
  reset();
  build();
  await vi.waitFor(() => expect(save).toHaveBeenCalledWith(challenge));
  saved.notify(Object.assign(new QVServiceResponseDTO<object | undefined>(), { success: true }));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.updated']));
  expect(search.mock.lastCall![0]).toMatchObject({
    nation,
    level: SearchLevel.GOLD,
    untradeables: SearchUntradeables.EXCLUDE,
    count: 150,
  });
  expect(search.mock.results).toHaveLength(1);
});

test('builds what a challenge can take: nobody who is evolving', async () => {
  const { sets } = (await resultOf(services.ZDC.requestSets())).data!;
  const set = sets.find(({ name }) => name === 'Foundations')!;
  await resultOf(services.ZDC.requestChallengesForSet(set));
  const challenge = set.getChallenges()[0]!; // eleven bronze players, as some are who evolve
  // The controller takes over the challenge's squad when it is initialized, so the challenge must
  // be loaded by then.
  await resultOf(services.ZDC.loadChallenge(challenge));
  await open(() => screen.initWithChallenge(challenge));
  build();
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.updated']));
  expect(challenge.canSubmit()).toBe(true);
});
