/*
 * Drives the settings screen in an entered game with a sandbox world behind it, and checks what
 * the user sees, what is stored and what is sent. `open` takes a controller through its
 * appearance, and `find` and `isOn` reach the rows by their text keys. `toasts` collects the
 * notifications and `started.sent` the requests, while `club` is the world's side and shows
 * whether a choice has arrived there.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { enterGame } from '../../../test/enterGame.ts';
import { tap } from '../../../test/Finger.ts';
import type { StartedApp } from '../../../test/startApp.ts';
import { getStorage } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { STORAGE_PN_STATUS_KEY } from '../../core/constants/appConstants.ts';
import { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import { plugins } from '../../platform/plugins.ts';
import { controllers, services } from '../../registries.ts';
import { QVAppSettingsViewController } from './QVAppSettingsViewController.ts';

const { IMPERIAL, METRIC } = MeasurementSystem;

let started: StartedApp;
let club: Club;
let toasts: string[];

beforeEach(async () => {
  started = await enterGame();
  // The world's own object for the selected persona: tests set its fields before opening the
  // screen and read them afterwards.
  club = started.world.clubOf(services.User.getUser()!.selectedPersona);
  toasts = [];
  // Nothing is really shown; of each notification only the first entry, its text, is kept.
  vi.spyOn(services.Notification, 'queue').mockImplementation(
    (toast) => void toasts.push((toast as readonly string[])[0]!),
  );
});

function open(): QVAppSettingsViewController {
  const screen = new QVAppSettingsViewController();
  screen.init();
  document.body.append(screen.getView().getRootElement());
  screen.viewWillAppear();
  screen.viewDidAppear();
  return screen;
}

/**
 * Texts appear here as their key behind an asterisk, so `more.about` is looked up as
 * `*more.about`. The whole document is searched, which is why `open` appends the view.
 */
const find = (text: string): HTMLElement =>
  [...document.querySelectorAll<HTMLElement>('button')].find(({ textContent }) => textContent === `*${text}`)!;
const isOn = (text: string): boolean => find(text).ariaChecked === 'true';

// Without a choice the units follow the locale; in the last case the chosen `IMPERIAL` holds in
// French, too.
test.each([
  ['en-US', '', false, IMPERIAL],
  ['de-DE', '', true, METRIC],
  ['fr-FR', IMPERIAL, false, IMPERIAL],
])('in %s with "%s" chosen, shows the rows and the units that belong there', (locale, chosen, hasNotice, shown) => {
  services.Localization.setLocaleFromString(locale);
  if (chosen) services.UserSettings.setMeasurementSystem(chosen);
  const { value } = open().getView().getMeasurementDropDown();
  expect(find('more.impressum').checkVisibility()).toBe(hasNotice);
  expect(value).toBe(shown);
  // The fallback `none` shows that opening the screen stores nothing: the first two cases have to
  // give it back, although units are displayed.
  expect(services.UserSettings.getMeasurementSystem('none')).toBe(chosen || 'none');
});

test('the chosen units are still there when one comes back from another screen', () => {
  services.Localization.setLocaleFromString('de-DE');
  const screen = open();
  const units = screen.getView().getMeasurementDropDown();
  // Trying both values makes sure that at least one differs from what the locale alone would give.
  for (const chosen of [IMPERIAL, METRIC]) {
    units.setIndexByValue(chosen);
    screen.viewWillDisappear();
    screen.viewDidAppear();
    expect([units.value, services.UserSettings.getMeasurementSystem('none')]).toEqual([chosen, chosen]);
  }
});

test('notifications stay as they are when the device can’t change them', async () => {
  getStorage().setItem(STORAGE_PN_STATUS_KEY, 'true');
  // Refuses the first call and accepts the later ones, so the first flip has to fall back and the
  // second has to hold.
  const registerPushNotifications = vi.fn().mockRejectedValueOnce('refused').mockResolvedValue(undefined);
  plugins.quarn = { registerPushNotifications } as unknown as typeof plugins.quarn;
  open();
  const flip = async (): Promise<unknown[]> => {
    tap(find('more.pushNotifications'));
    await vi.waitFor(() => expect(toasts).toHaveLength(1), { interval: 1 });
    // Taking the toast out leaves the list empty, so the next flip waits for its own.
    return [isOn('more.pushNotifications'), getStorage().getItem(STORAGE_PN_STATUS_KEY), toasts.pop()];
  };
  // The toggle, the storage and the message have to agree: after the refusal both states are still
  // on.
  expect(await flip()).toEqual([true, 'true', '*notification.pushNotifications.toggleFailed']);
  expect(await flip()).toEqual([false, 'false', '*notification.pushNotifications.disabled']);
  // The user's id and the new state are both passed as text.
  expect(registerPushNotifications).toHaveBeenLastCalledWith(String(services.User.getUser()!.id), 'false');
});

test('play time is counted from the confirmed and accepted wish on', async () => {
  club.isPlayTracked = false;
  const tracking = started.app.getPlayerHealthController();
  const start = vi.spyOn(tracking, 'startTimeTracking');
  const report = vi.spyOn(services.QOR, 'sendData');
  open();
  const label = 'more.playerHealthSharingEnabled';
  // The toggle can't be used until the current choice has been loaded, so a tap before that would
  // do nothing.
  await vi.waitFor(() => expect(find(label).matches(':enabled')).toBe(true), { interval: 1 });
  const flip = (isSure: boolean): void => {
    tap(find(label));
    // The dialog's first button confirms, the second declines.
    tap(document.querySelectorAll('.kx-dialog-view button')[isSure ? 0 : 1]!);
  };

  // Declining puts the toggle back. It also brings no message, which the exact list of toasts
  // after the next flip proves.
  flip(false);
  await vi.waitFor(() => expect(isOn(label)).toBe(false), { interval: 1 });
  // `times: 1` lets only the next `PUT` fail, so the third flip gets through.
  started.world.faults.add({ path: '/playStats', method: 'PUT', status: 500, times: 1 });
  flip(true);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.playerHealth.toggleFailed']), { interval: 1 });
  // After the failure nothing may have moved: not the toggle, not the world, not the tracking.
  expect([isOn(label), club.isPlayTracked, start.mock.calls.length]).toEqual([false, false, 0]);
  expect(report).toHaveBeenLastCalledWith('error', expect.objectContaining({ errid: 'server_error' }));
  flip(true);
  await vi.waitFor(() => expect(toasts.at(-1)).toBe('*notification.playerHealth.enabled'), { interval: 1 });
  // One start in all three flips: only the wish that was confirmed and accepted begins the count.
  expect([isOn(label), club.isPlayTracked, start.mock.calls.length]).toEqual([true, true, 1]);
  // The tracking really runs by now and would go on after the test.
  tracking.stopTimeTracking();
});

test.each([
  ['a minor', true, []],
  ['a user whose choice doesn’t load', false, ['*notification.playerHealth.loadFailed']],
])('%s can’t change whether play time is counted', async (_, isLoaded, messages) => {
  // The world says yes in both cases. The minor sees that state but can't change it; after a
  // failed load the toggle shows off. So `isLoaded` is also the expected state.
  club.isPlayTracked = true;
  if (isLoaded) vi.spyOn(services.User.getUser()!, 'isAdult').mockReturnValue(false);
  else started.world.faults.add({ path: '/playStats', status: 500 });
  open();
  const label = 'more.playerHealthSharingEnabled';
  await vi.waitFor(() => expect([isOn(label), toasts]).toEqual([isLoaded, messages]), { interval: 1 });
  expect(find(label).matches(':disabled')).toBe(true);
});

test('who has no club yet finds nothing of the play time of somebody who played here before', async () => {
  vi.spyOn(services.User, 'getPersona').mockReturnValue(undefined);
  const request = vi.spyOn(services.PlayerHealth, 'readPlayerHealth');
  open();
  expect(find('more.playerHealth').checkVisibility()).toBe(false);
  expect(find('more.playerHealthSharingEnabled').checkVisibility()).toBe(false);
  // Hiding the rows isn't enough: the data must not be asked for at all.
  expect(request).not.toHaveBeenCalled();
});

test('the restart in another language waits until all is saved', async () => {
  const { stadium } = (await resultOf(services.MyStadium.getStadium())).data!;
  // Leaves a change in the stadium that isn't saved yet, so there is something for the restart to
  // wait for.
  stadium!.setSlot(1, 1);
  // Emptied in place, because the app goes on writing to this same array.
  started.sent.length = 0;
  // Noting the restart among the requests lets one comparison prove the order.
  vi.spyOn(started.app, 'restart').mockImplementation(() => void started.sent.push('restart'));
  // Spied on at the prototype, since the language screen's controller is only made after the tap.
  const follow = vi.spyOn(controllers.QVLanguageSelectViewController.prototype, 'setLanguageSelectCallback');
  open();
  tap(find('navbar.label.selectLanguage'));
  // Runs the follow-up directly, as the language screen would after a choice, and waits until it
  // has ended.
  await (follow.mock.calls[0] as [() => Promise<void>])[0]();
  // Loading requests are left out; what counts is that the save comes before the restart.
  expect(started.sent.filter((request) => !request.startsWith('GET'))).toEqual([
    'POST /qv/game/jw27/stadium',
    'restart',
  ]);
});

test('leaves nothing behind', async () => {
  // With the feature off the screen has no play time to load, so the test can demand at the end
  // that no request was sent.
  services.PlayerHealth.setFeatureEnabled(false);
  const leftovers = await countLeftovers(() => {
    const screen = open();
    screen.viewDidAppear(); // back from another screen
    screen.viewWillDisappear();
    screen.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
  expect(started.sent).toEqual([]);
});
