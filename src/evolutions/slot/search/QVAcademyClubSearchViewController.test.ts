/*
 * Walks from the details of an evolution through the search for players to the list of those
 * found, and checks what the rows and toasts say. `search` takes that path for most tests; those
 * about loading players take it step by step or prepare the game first. Faults added to the game's
 * world make chosen requests fail or answer differently, so their place before or after `search`
 * decides which step they hit.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { openEvolution, type OpenEvolution } from '../../../../test/openEvolution.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { repositories, services } from '../../../registries.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { QVAcademySlotItemDetailsViewController } from '../QVAcademySlotItemDetailsViewController.ts';

const UNFIT = '*academy.clubsearch.requirementsnotmet';

let game: OpenClub;
let toasts: string[];
/**
 * Stays undefined until a test opens a screen, and is reset after each one, so that no stack is
 * released twice.
 */
let stack: QVNavigationController | undefined;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(async () => {
  await untilIdle();
  stack?.dealloc();
  stack = undefined;
});

/**
 * Waits for the element first, so a test can press a button of a screen that is still opening. The
 * first match is tapped.
 */
const press = async (selector: string): Promise<void> =>
  tap(await vi.waitUntil(() => document.querySelector(selector)));
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.listVOQItem'));

/** Why players can't take part. */
const getRefusals = (): (string | null)[] =>
  getRows().flatMap((row) => row.querySelector('.dataString')?.textContent ?? []);

/** Looks for players for an evolution, as far as the list of those who were found. */
async function search(name: string): Promise<OpenEvolution> {
  const evolution = await openEvolution(name);
  stack = openScreen(new QVAcademySlotItemDetailsViewController(evolution.viewModel));
  await press('.preview-player');
  await press('.qv-academy-club-search-view .primary');
  // Either rows or the message about an empty list ends the wait, so this also serves searches
  // that find nobody.
  await vi.waitUntil(() => getRows().length > 0 || document.querySelector('.base-no-results-view'));
  await untilIdle();
  return evolution;
}

test('finds players who can take part, and shows what would become of one', async () => {
  const { slot } = await search('Late arrival');
  expect(getRefusals()).not.toContain(UNFIT);
  await press('.btnAction.add:not([disabled])');
  await vi.waitUntil(() => document.querySelector('.qv-academy-slot-item-details-view .buy-coins'));
  // Trying a player leads back to the details, and the slot then holds him or her as its preview.
  expect(slot.hasPreviewPlayer()).toBe(true);
  expect(getRows()).toHaveLength(0);
});

test('who was sold on a console is no longer among those who were found, once the user returns', async () => {
  await search('Late arrival');
  const getNames = () => getRows().map((row) => row.querySelector('h3')!.textContent);
  // Eight names without the third leave seven, which is why the last line compares the first seven
  // rows.
  const names = getNames().slice(0, 8);
  const isSold = (item: QVItemEntity) => item.getStaticData().name === names[2];
  const players = repositories.Item.getClub().search(Object.assign(new QVSearchCriteriaDTO(), { type: 'player' }));
  // Removed from the game alone, so the list on the screen still has the player until it loads
  // anew. The game keys its items by number, hence the conversion.
  game.club.items.delete(Number(players.find(isSold)!.id));
  repositories.Item.getClub().outdate();
  await stack!.getCurrentController()!.loadAnew();
  expect(getNames().slice(0, 7)).toEqual(names.toSpliced(2, 1));
});

test('whose players cannot be loaded finds the search again, and may try once more', async () => {
  const { viewModel } = await openEvolution('Late arrival');
  stack = openScreen(new QVAcademySlotItemDetailsViewController(viewModel));
  await press('.preview-player');
  // `times: 1` makes the fault strike once, so the second press can succeed without removing it.
  game.world.faults.add({ path: '/club', method: 'POST', status: 418, times: 1 });
  await press('.qv-academy-club-search-view .primary');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.club.failedToLoad']));
  // The failed attempt has to be over before the search is pressed again.
  await untilIdle();
  await press('.qv-academy-club-search-view .primary');
  await vi.waitFor(() => expect(getRows()).not.toHaveLength(0));
});

// Each row names an evolution, the status with which the preview is refused and the toast expected
// for it.
test.each([
  ['Late arrival', { status: 409 }, '*academy.preview.unexpectederror'],
  ['Late arrival', { status: 480 }, '*academy.feature.disabled'],
  ['Late arrival', { status: 496 }, '*academy.feature.already-applied'],
  ['Early birds', { status: 460 }, '*academy.timedslot.limitReachedTitle'],
])('says why a player cannot be tried out for "%s": %o', async (name, fault, text) => {
  await search(name);
  // Added after the search, so that it strikes when a player is tried out.
  game.world.faults.add({ path: '/reward/preview', ...fault });
  await press('.btnAction.add:not([disabled])');
  await vi.waitFor(() => expect(toasts).toEqual([text]));
  // The user stays with the list and can pick somebody else.
  expect(getRows()).not.toHaveLength(0);
});

// Each row gives the filters expected in the request and whether players who don't fit still turn
// up. For the first, a rating from 70 to 82 at any position lets some through, and their rows have
// to say so.
test.each([
  ['Late arrival', { ovrMin: 70, ovrMax: 82, position: 'any' }, true],
  ['Any way you like', { ovrMin: 45, ovrMax: 83, position: 'ST' }, false],
  ['Safe hands', { ovrMax: 82, position: 'GK' }, false],
])(
  'without the back end’s help filters leave out whom they can, and rows the others: %s',
  async (name, filters, hasOthers) => {
    // Has to be switched off before the search starts, as the criteria are set up on the way.
    repositories.ServerSettings.setSettingByKey('enableAcademyClubSearchAutoFilter', 0);
    const searchClub = vi.spyOn(services.Club, 'search');
    await search(name);
    // Looks at the criteria of the first request; `toMatchObject` ignores fields that aren't
    // listed.
    expect(searchClub.mock.calls[0]![0]).toMatchObject({ ...filters, academySlotId: -1 });
    expect(getRefusals().includes(UNFIT)).toBe(hasOthers);
  },
);

test('says so when nobody fits', async () => {
  // The request succeeds with an empty list, which is a different case from a failed one: a
  // message takes the place of the rows.
  game.world.faults.add({ path: '/club', method: 'POST', status: 200, body: '{"itemData":[]}' });
  await search('Late arrival');
  expect(document.body.textContent).toContain('*academy.search.notfound');
});
