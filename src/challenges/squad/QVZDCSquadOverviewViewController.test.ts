/*
 * Runs the challenge screen against a sandbox club, from filling the squad to the rewards. open()
 * loads a set and a challenge, works out players who solve it and puts the screen on a navigation
 * stack; fill() then places them, and the tests tap the submit tab. The variables below are shared
 * and set anew for each test, so open() has to run before fill() or any look at the page. Because
 * saving and drawing go on after a tap, many checks wait with vi.waitFor().
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { challengeSets } from '../../../sandbox/world/football/challenges.ts';
import { toItemData, type Item } from '../../../sandbox/world/state/Item.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen } from '../../../test/openScreen.ts';
import { solveChallenge } from '../../../test/solveChallenge.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { factories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { createChallengeScreen } from './createChallengeScreen.ts';

let game: OpenClub;
let stack: QVNavigationController;
let set: QVZDCSetEntity;
let challenge: QVZDCChallengeEntity;
let players: Item[];
let toasts: string[];

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
const getSubmitTab = (): HTMLElement => find('.qv-squad-tab-button-control.primary');
/** In percent, how much of what is asked for the squad has. */
const getProgress = (): number =>
  Math.round(parseFloat(find('.qv-squad-summary-info--start .qv-progress-bar--fill').style.width));
const getPopupTitle = (): string | undefined => document.querySelector('.form-modal h1')?.textContent;
const isOpen = (): boolean => document.querySelector('.qv-squad-overview') !== null;

/** Has the squad hold someone for each starting place. */
function fill(): void {
  // A player's place in the list is his slot number, so players[0] stands in slot 0, which later
  // tests rely on.
  players.forEach((item, slot) => challenge.squad!.addItemToSlot(slot, factories.Item.createItem(toItemData(item))));
}

async function open(layout: 'phone' | 'landscape', setName = 'Foundations', position = 1): Promise<void> {
  document.body.className = layout;
  const { sets } = (await resultOf(services.ZDC.requestSets())).data!;
  set = sets.find(({ name }) => name === setName)!;
  await resultOf(services.ZDC.requestChallengesForSet(set));
  challenge = set.getChallenges()[position]!;
  // The screen refuses a challenge without a squad, so loading has to be finished before the
  // screen is made.
  await resultOf(services.ZDC.loadChallenge(challenge));
  // The solver gets the sandbox's own definition of the challenge, found by the id that both sides
  // share.
  const asked = challengeSets().flatMap(({ challenges }) => challenges);
  players = solveChallenge(
    game.club,
    asked.find(({ id }) => id === challenge.id)!,
  ).filter((item) => item !== undefined);
  stack = openScreen(createChallengeScreen(set, challenge.id));
  // Drops the requests made by opening, so that the tests look at those they cause themselves.
  game.sent.length = 0;
}

beforeEach(async () => {
  game = await openClub();
  gPopupClickShield.init();
  toasts = hearToasts();
});

afterEach(() => {
  gPopupClickShield.reset();
  stack.dealloc();
});

describe.each(['phone', 'landscape'] as const)('on a %s', (layout) => {
  test('a squad that has all that is asked for is handed in once, and paid for', async () => {
    await open(layout);
    // Before anyone is placed, a third of what is asked already counts as met, hence 33 and not 0;
    // the tab is still off.
    expect([getProgress(), getSubmitTab().matches('.disabled')]).toEqual([33, true]);
    fill();
    await vi.waitFor(() => expect(getProgress()).toBe(100));
    services.UserSettings.setZDCValidationSkip(true);
    const { coins } = game.club;
    // On a page without the panel this is null: the wait below then passes at once, as undefined
    // becomes false, and the loop leaves the button out.
    const panelButton = document.querySelector('.call-to-action');
    await vi.waitFor(() => expect(panelButton?.matches('.disabled') ?? false).toBe(false)); // before anything is saved
    // Two quick taps on the tab and one on the panel's button must lead to one submission: two
    // changes in all, the save and the handing in, and 1200 coins once.
    for (const button of [getSubmitTab(), getSubmitTab(), panelButton]) if (button) tap(button);
    await vi.waitFor(() => expect(getPopupTitle()).toBe(challenge.name));
    expect(getChanges(game)).toHaveLength(2); // it is saved first
    expect([game.club.coins - coins, isOpen()]).toEqual([1200, false]);
    tap(find('.game-rewards-view .primary'));
    await vi.waitFor(() => expect(services.User.getUser()!.coins.amount).toBe(game.club.coins));
    expect(toasts).toEqual(['*notification.coins.added']);
  });
});

test('whoever was sold on a console meanwhile is gone when the user comes back', async () => {
  await open('phone');
  fill();
  await resultOf(services.ZDC.saveChallenge(challenge));
  // Removed in the sandbox alone; the client's squad still holds the player until the return makes
  // it load again.
  game.club.items.delete(players[0]!.id);
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await vi.waitFor(() => expect(challenge.squad!.getSlot(0).isValid()).toBe(false));
  expect(challenge.squad!.getSlot(1).item.id).toBe(players[1]!.id);

  // With another screen on top, the squad is looked at when it appears again: popping leads to
  // viewDidAppear(), which reloads because setDirty() has expired the cache.
  stack.pushViewController(new KXViewController());
  game.club.items.delete(players[1]!.id);
  services.ZDC.setDirty(); // as a return does
  stack.popViewController();
  await vi.waitFor(() => expect(challenge.squad!.getSlot(1).isValid()).toBe(false));
});

test('the last challenge of a set pays for the set as well', async () => {
  await open('phone');
  services.UserSettings.setZDCValidationSkip(true);
  // One short of the total, so this submission completes the set: with 4 challenges, 3 would count
  // as done.
  set.challengesCompletedCount = set.challengesCount - 1;
  fill();
  await vi.waitFor(() => expect(getSubmitTab().matches('.disabled')).toBe(false));
  tap(getSubmitTab());
  await vi.waitFor(() => expect(getPopupTitle()).toBe(challenge.name));
  tap(find('.game-rewards-view .primary'));
  await vi.waitFor(() => expect(getPopupTitle()).toBe(set.name));
});

test('a squad whose rewards would be lost is handed in only when the user wants it', async () => {
  await open('phone');
  services.UserSettings.setZDCValidationSkip(true);
  services.EventToken.setBalance('EVENT_TOKEN_2', 99); // there may be no more
  Object.assign(set, {
    awards: [{ type: 'event_token_2', value: 1 }],
    challengesCompletedCount: set.challengesCount - 1,
  });
  fill();
  await vi.waitFor(() => expect(getSubmitTab().matches('.disabled')).toBe(false));
  // Each question takes the next answer: the first gets 1, which leaves [2] and sends nothing, the
  // second gets 2, which leaves [] and lets the squad go.
  const answers = [1, 2];
  plugins.dialogs.confirm = async () => answers.shift() ?? 0;
  tap(getSubmitTab());
  await vi.waitFor(() => expect(answers).toEqual([2]));
  expect(getChanges(game)).toEqual([]);
  // The tap is repeated inside the wait, as one made while the first attempt is still ending could
  // be lost.
  await vi.waitFor(() => {
    tap(getSubmitTab());
    expect(answers).toEqual([]);
  });
  await vi.waitFor(() => expect(getPopupTitle()).toBe(challenge.name));
});

describe('a squad that is refused', () => {
  beforeEach(async () => {
    await open('phone');
    fill();
    await vi.waitFor(() => expect(getSubmitTab().matches('.disabled')).toBe(false));
  });

  test('because of another squad is taken when the user wants it, and from then on without a question', async () => {
    const [first] = players as [Item];
    game.club.squads.create('Sundays', 'f433a', [{ id: first.id, dream: false }]);
    // The delay keeps the names on their way long enough to look at the shield and tap again.
    game.world.faults.add({ path: '/item', method: 'GET', delay: 50 });
    tap(getSubmitTab());
    await vi.waitFor(() => expect(game.sent.at(-1)).toContain('/item'));
    expect(gClickShield.isShowing('LOADING')).toBe(true); // nobody leaves the squad while the players' names are still to come
    tap(getSubmitTab());
    await vi.waitFor(() => expect(getPopupTitle()).toBe('*zdc.popup.submitchallenge.title'));
    expect(getChanges(game)).toHaveLength(2);
    expect(find('.qv-zdc-submit').textContent).toContain('[Sundays]');
    expect(challenge.isInProgress()).toBe(true);
    const [, submitAlways] = document.querySelectorAll('.qv-zdc-submit button');
    tap(submitAlways!);
    await vi.waitFor(() => expect(getPopupTitle()).toBe(challenge.name));
    expect(services.UserSettings.getZDCValidationSkip()).toBe(true);
  });

  // Each row holds the name, what spoils the submission and what the user must then see; the last
  // one throws until it is true, which is what waitFor() needs to go on trying.
  test.each<[string, () => void, () => unknown]>([
    [
      'the rules of chemistry have changed',
      () => (game.world.chemistryVersion = 2),
      () => expect(getPopupTitle()).toBe('*zdcChallenge.failedToSubmit.chemistry-version-sync.title'),
    ],
    [
      'a player is needed elsewhere',
      () => (players[0]!.pile = ItemPile.TRANSFER),
      () => expect(game.dialogs).toEqual(['*popup.error.activesquad.itemsNotFreeTitle']),
    ],
    [
      'there are no challenges now',
      () => game.world.faults.add({ path: '/sbs', status: 480 }),
      () => expect(toasts).toEqual(['*zdc.notification.disabled']),
    ],
    [
      'nobody knows',
      () => game.world.faults.add({ path: '/sbs', status: 460 }),
      () => expect(toasts).toEqual(['*notification.zdcChallenges.failedToSubmit']),
    ],
  ])('as %s stays where it is', async (_, spoil, expectWord) => {
    services.UserSettings.setZDCValidationSkip(true);
    spoil();
    tap(getSubmitTab());
    await vi.waitFor(expectWord);
    expect(challenge.isInProgress()).toBe(true);
  });

  test('because it is too late leads back to where the user came from', async () => {
    // An end time of 1 is long past. The checks follow without a wait, so the refusal must come
    // within the tap itself, before anything is saved.
    Object.assign(challenge, { endTime: 1 });
    tap(getSubmitTab());
    expect([toasts, getChanges(game), isOpen()]).toEqual([['*notification.zdcChallenges.expired'], [], false]);
  });
});

test('the user sees the squad by the new rules after having been told of them', async () => {
  await open('phone');
  fill();
  await vi.waitFor(() => expect(getProgress()).toBe(100));
  game.world.chemistryVersion = 2;
  services.UserSettings.setZDCValidationSkip(true);
  tap(getSubmitTab());
  await vi.waitFor(() => expect(getPopupTitle()).toBeDefined());
  const { squad } = challenge;
  const chemistry = squad!.getChemistry();
  // Overwrites the stored value, so that the equal number further down shows that the chemistry
  // has been worked out again.
  squad!.chemistry = -1;
  const title = vi.spyOn(stack, 'setNavigationTitle');
  tap(find('.form-modal button'));
  await vi.waitFor(() => expect(title).toHaveBeenLastCalledWith(challenge.name));
  expect(squad!.getChemistry()).toBe(chemistry);
  expect(find('.qv-squad-summary-info.chemistry').textContent).toContain(`${chemistry}`);
  // chemistryVersion is still 2, so success here means that the client now goes by the new rules.
  tap(getSubmitTab());
  await vi.waitFor(() => expect(getPopupTitle()).toBe(challenge.name));
});
