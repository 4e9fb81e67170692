/*
 * Drives the tactics screens through the page: each test opens a squad's tactics, taps buttons
 * found by label or selector and waits until the page, the toasts or the squad show the result.
 * `open` fills the shared `shown`, `toasts` and `stack`, on which the other helpers depend, so
 * each test has to begin with it. `afterEach` deallocates only the stack held at the end, so a
 * test that replaces `stack` has to dispose of the former one itself.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { tap } from '../../test/Finger.ts';
import { hearToasts, openScreen } from '../../test/openScreen.ts';
import { loadTactics, untilTold, type ShownTactics } from '../../test/showTactics.ts';
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { UserSettingsKey } from '../core/constants/UserSettingsKey.ts';
import { services } from '../registries.ts';
import { TacticsProfileSlot, TacticState } from '../squads/data/tactics/tacticEnums.ts';
import { KXViewController } from '../ui/base/KXViewController.ts';
import { gClickShield } from '../ui/layers/shields.ts';
import type { QVNavigationController } from '../ui/navigation/QVNavigationController.ts';
import { openTactics } from './openTactics.ts';

const { TACTICS_SLOT_2 } = TacticsProfileSlot;

let shown: ShownTactics;
let stack: QVNavigationController;
let toasts: string[];

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * Labels appear here as their localization key behind an asterisk, so 'formation' finds the button
 * whose text begins with `*tactics.label.formation`. The first match wins, and the prefix leaves
 * room for more text in the button.
 */
const getButton = (label: string): HTMLButtonElement =>
  Array.from(document.querySelectorAll<HTMLButtonElement>('.qv-tactics-profile-menu-view button')).find(
    ({ textContent }) => textContent.startsWith(`*tactics.label.${label}`),
  )!;
const getName = (): string => find('.qv-tactics-profile-menu-view h3').textContent;
const getStates = (): TacticState[] =>
  shown.squad
    .getTacticMentalities()
    .slice(0, 2)
    .map((profile) => profile.getState());

/** Opens the tactics, of which the second is in use too. */
async function open(layout: string): Promise<void> {
  shown = await loadTactics(layout);
  toasts = hearToasts();
  // The second profile is prepared before the screen opens, so that the menu finds it in use from
  // the start. Its name is what `chooseSecond` waits for, and the modified flag is cleared last,
  // so that the profile starts without pending changes.
  const second = shown.squad.getTacticMentalityById(TACTICS_SLOT_2)!;
  second.setCustomName('Late push');
  second.setCustomized(true);
  second.setModified(false);
  stack = openScreen(new KXViewController());
  openTactics(shown.squad, stack);
}

async function chooseSecond(): Promise<void> {
  tap(getButton('changeSelectedSlot'));
  // The rows come some time after the tap, so the row at index 1 can be taken only after this
  // wait. The wait for the name then shows that the choice has reached the menu.
  await vi.waitFor(() => expect(find('.qv-tactics-preset-info-row-view')).not.toBeNull());
  tap(document.querySelectorAll('.qv-tactics-preset-info-row-view')[1]!);
  await vi.waitFor(() => expect(getName()).toBe('Late push'));
}

afterEach(() => stack.dealloc());

test('tells the user once to save', async () => {
  await open('phone');
  // `open` has already opened the tactics once, so this is the second time in the same session.
  // Exactly one title in the list proves that the alert did not come again.
  openTactics(shown.squad, stack);
  expect(shown.game.dialogs).toEqual(['*tactics.popup.savetutorial.title']);
});

test('whoever comes back finds what was changed elsewhere', async () => {
  await open('phone');
  // The stored record is changed and the cache dropped before the return is announced, because
  // that notice sets off the refresh whose result the last line awaits.
  shown.squad.forgetChanges();
  const { tactics } = shown.game.club.squads.find(shown.squad.getId());
  tactics[0] = { ...tactics[0]!, tacticName: 'From the sofa' };
  services.Squad.resetSquadsCache();
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, shown.game.app);
  await vi.waitFor(() => expect(getName()).toBe('From the sofa'));
});

test('other tactics become the active ones, and whoever comes back to the menu finds the active ones', async () => {
  await open('phone');
  const name = getName();
  const formation = shown.squad.getFormation();
  // The menu starts with the active tactics, which can't be made active a second time.
  expect(getButton('setActive').disabled).toBe(true);
  await chooseSecond();
  tap(getButton('formation'));
  await vi.waitFor(() => expect(find('.qv-tactics-formation-select-view')).not.toBeNull());
  // The second tactics were chosen but not made active, so coming back from the formations shows
  // the first name again.
  stack.popViewController();
  await vi.waitFor(() => expect(getName()).toBe(name));

  await chooseSecond();
  // Just one POST fails, with status 461. The states then have to be as before, the button free
  // for another attempt, and the formation the one read at the start.
  shown.game.world.faults.add({ path: '/tactics', method: 'POST', status: 461, times: 1 });
  tap(getButton('setActive'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToSave']));
  expect(getStates()).toEqual([TacticState.ACTIVE, TacticState.INACTIVE]);
  await vi.waitFor(() => expect(getButton('setActive').disabled).toBe(false));
  expect(shown.squad.getFormation()).toBe(formation);
});

test('tells when other tactics are active', async () => {
  await open('phone');
  await chooseSecond();
  tap(getButton('setActive'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.activeslot.changed']));
  expect(getButton('setActive').disabled).toBe(true);
});

test('on tablets the roles stand beside the menu whenever other tactics are chosen or a preset replaces them', async () => {
  await open('landscape');
  const getPart = (): string => find('.qv-tactics-profile-menu-view .selected').textContent;
  expect(find('.qv-tactics-squad-pitch-view')).not.toBeNull();
  tap(getButton('formation'));
  await vi.waitFor(() => expect(find('.qv-tactics-formation-select-view')).not.toBeNull());
  expect(getPart()).toContain('formation');
  await chooseSecond();
  await vi.waitFor(() => expect(find('.qv-tactics-formation-select-view')).toBeNull());
  expect(find('.qv-tactics-squad-pitch-view')).not.toBeNull();
  expect(getPart()).toContain('rolevariations');

  services.UserSettings.setSessionItem(UserSettingsKey.TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED, true);
  // Leaves the roles first. They are already shown at this point, so without this tap the wait for
  // 'rolevariations' below would pass before the preset had done anything.
  tap(getButton('defensive'));
  tap(getButton('applyPreset'));
  await vi.waitFor(() => expect(find('.qv-tactics-apply-preset-row-view')).not.toBeNull());
  tap(find('.qv-tactics-apply-preset-row-view'));
  await vi.waitFor(() => expect(getPart()).toContain('rolevariations'));
  expect(find('.qv-tactics-style-select-card-view')).toBeNull();
});

test.each(['phone', 'landscape'])('whoever has looked at the tactics leaves nothing behind: %s', async (layout) => {
  await open(layout);
  // Disposes of the screen from `open`, since `look` puts a stack of its own into `stack`.
  stack.dealloc();
  const look = async (): Promise<void> => {
    stack = openScreen(new KXViewController());
    openTactics(shown.squad, stack);
    for (const part of ['formation', 'offensive', 'defensive', 'rolevariations']) {
      tap(getButton(part));
      await untilTold();
      // On phones a part covers the menu and has to be popped before the next button is tapped.
      // The roles come last and stay, as their pitch is tapped next.
      if (layout === 'phone' && part !== 'rolevariations') stack.popViewController();
    }
    // The pitch takes no taps until the players have reached their places.
    await vi.waitFor(() => expect(find('.readonly')).toBeNull());
    tap(find('.qv-tactics-squad-pitch-view [index="9"]'));
    tap(find('.qv-tactics-role-menu-view .role-cell'));
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // The first look is not counted: whatever is created once and then kept exists before
  // `countLeftovers` runs the second.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
