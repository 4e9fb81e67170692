/*
 * Plays a returning player's onboarding in a started app, tapping real elements and waiting until
 * the page has followed. open() signs the player in and presents the stack, and openLeagues() goes
 * one step further, to the choice among four leagues. Failing answers are planted by path and
 * status, to see whether each step can be tried again. The shared variables are filled by open(),
 * so a test may read them only after that.
 */
import { expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { startApp, type StartedApp } from '../../../test/startApp.ts';
import { services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { QVLoginController } from '../login/QVLoginController.ts';
import { OnboardingNavigationController } from './OnboardingNavigationController.ts';
import { QVOnboardingStateViewModel } from './QVOnboardingStateViewModel.ts';

let started: StartedApp;
let login: QVLoginController;
let toasts: string[];

const TILE = '.qv-custom-selection-tile-view';

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
const findAll = (selector: string): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(selector)];
/**
 * Tries the check again every millisecond until it no longer throws, so an expectation inside may
 * fail at first.
 */
const until = (check: () => unknown) => vi.waitFor(check, { interval: 1 });

/** Signs a returning player in, up to where the onboarding would show, and shows it. What `missing` names fails. */
async function open(
  layout: 'phone' | 'landscape',
  { state, missing }: { state?: QVOnboardingStateViewModel; missing?: string } = {},
): Promise<OnboardingNavigationController> {
  document.body.className = layout;
  started = await startApp('returning');
  // Planted before the sign-in and without a limit on how often it strikes, unlike the one-off
  // failures further down.
  if (missing) started.world.faults.add({ path: missing, status: 500 });
  login = new QVLoginController();
  started.app.setLoginController(login);
  login.login();
  await until(() => expect(started.shown).toEqual(['showOnboardingView']));
  toasts = [];
  // Replaced only after the sign-in, so the list holds nothing from before the onboarding. Just
  // the first entry of each toast is kept.
  vi.spyOn(services.Notification, 'queue').mockImplementation(
    (toast) => void toasts.push((toast as readonly string[])[0]!),
  );
  const onboarding = new OnboardingNavigationController();
  // The state decides which screen comes first, so it has to be handed over with the
  // initialisation and not after it.
  if (state) onboarding.initWithViewmodel(state);
  else onboarding.init();
  started.app.getRootViewController().presentViewController(onboarding);
  return onboarding;
}

async function openLeagues(layout: 'phone' | 'landscape', missing?: string): Promise<OnboardingNavigationController> {
  const onboarding = await open(layout, { missing });
  tap(find('.qv-welcome-back .primary'));
  await until(() => expect(findAll(TILE)).toHaveLength(4));
  return onboarding;
}

test('a club is founded once, however often the way there fails', async () => {
  const onboarding = await openLeagues('phone', '/leagues/awards');
  // The awards have failed to load, which costs the previews but not the choice of a league.
  expect(findAll('.qv-league-reward-preview')).toEqual([]);
  const [first, second] = findAll(TILE);
  const button = find('.qv-onboarding-select-view--footer button');
  const isReady = (): boolean => button.matches(':enabled');
  // On a phone, a second tap on the same tile takes the choice back: chosen, not chosen, then the
  // second tile chosen.
  const states = [first, first, second].map((tile) => {
    tap(tile!);
    return isReady();
  });
  expect(states).toEqual([true, false, true]);

  // Each failure strikes once, so every new tap gets past the previous obstacle and stops at the
  // next. The first three count as failures to found the club, the last as a failure to get the
  // squad.
  for (const path of ['/user/action/ONBOARDING_COUNTRY_2_SELECTED', '/jw/user', '/user/historical', '/squad/0']) {
    started.world.faults.add({ path, status: 500, times: 1 });
    const { length } = toasts;
    tap(button);
    // The button is off while the work goes on, so an impatient second tap can't start it twice.
    expect(isReady()).toBe(false);
    await until(() => expect(toasts).toHaveLength(length + 1));
    // After a failure, both the button and the shield over the page have to let the player try
    // again.
    await until(() => expect([isReady(), gClickShield.isShowing()]).toEqual([true, false]));
  }
  const [founding, squad] = ['*onboarding.error.clubcreation', '*onboarding.error.squad'];
  expect(toasts).toEqual([founding, founding, founding, squad]);

  tap(button);
  await until(() => expect(findAll('.qv-starter-squad-overview .qv-squad-slot-view').length).toBeGreaterThan(10));
  // Five taps on the button led here, four of them into a failure, yet the request that founds the
  // club went out once.
  expect(started.sent.filter((request) => /^POST .*\/game\/\w+\/user$/.test(request))).toHaveLength(1);
  expect(onboarding.getOnboardingState()).toMatchObject({ leagueId: 2, isFlowComplete: true });
  // Keeps the real sign-in from running again; the test only wants to see that it is called once,
  // with true.
  const resume = vi.spyOn(login, 'login').mockReturnValue();
  tap(find('.qv-starter-squad-overview--footer button'));
  expect(resume.mock.calls).toEqual([[true]]);
});

test('a tablet shows the squad and its players side by side', async () => {
  await openLeagues('landscape');
  const [tile] = findAll(TILE);
  tap(tile!);
  tap(tile!); // something stays chosen
  tap(find('.qv-league-info-panel .primary'));
  await until(() => expect(findAll('.qv-squad-slot-view').length).toBeGreaterThan(10));

  const getMarked = () => findAll('.ui-slot-selected').map((slot) => slot.getAttribute('index'));
  const tapSlot = (index: number): void => tap(find(`.qv-squad-slot-view[index="${index}"]`));
  const bio = find('.qv-item-detail-view-panel .more');
  expect([getMarked(), bio.checkVisibility()]).toEqual([[], false]);
  await until(() => {
    tapSlot(0); // players who are still taking their places don't listen
    expect([getMarked(), bio.checkVisibility()]).toEqual([['0'], true]);
  });
  tap(bio);
  await until(() => expect(find('.DetailView')).toBeNull());
  tapSlot(5);
  await until(() => expect(find('.DetailView').checkVisibility()).toBe(true));
  // Paging in the detail view moves the mark in the squad along, from slot 5 to slot 6.
  tap(find('.DetailView .tapRight'));
  await until(() => expect(getMarked()).toEqual(['6']));
});

test('the settings are a detour from every step', async () => {
  await openLeagues('phone');
  const back = (): void => tap(find('.qv-onboarding .qv-navigation-bar-view button'));
  // The same button is tapped three times and alternates: to the settings, back to the leagues,
  // and to the settings again. The third tap shows that its meaning was restored.
  back();
  await until(() => expect(find('.qv-app-settings')).not.toBeNull());
  back();
  await until(() => expect(findAll(TILE)).toHaveLength(4));
  back();
  await until(() => expect(find('.qv-app-settings')).not.toBeNull());
});

test('a player who has a league already goes on from the squad', async () => {
  const state = new QVOnboardingStateViewModel();
  // With a league set before the stack is initialised, neither the welcome nor the choice of
  // leagues appears.
  state.setLeagueId(2);
  await open('phone', { state });
  expect(find('.qv-starter-squad-overview--footer button').matches(':enabled')).toBe(true);
});
