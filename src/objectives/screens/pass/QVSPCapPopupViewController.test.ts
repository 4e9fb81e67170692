/*
 * Checks when the popup about the season point limit closes and what it leaves behind in the
 * objectives service. The game mode's limit arrives through a dispatched update and the season's
 * is set directly, and fake timers drive the countdown.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connectObjectives } from '../../../../test/connectObjectives.ts';
import { showApp } from '../../../../test/showApp.ts';
import { DwenCapType } from '../../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { services } from '../../../registries.ts';
import { QVObjectivesUpdateVO } from '../../data/QVObjectivesUpdateVO.ts';
import { QVSPCapPopupViewController } from './QVSPCapPopupViewController.ts';

const { HOURLY_CAP, NOT_SET } = DwenCapType;
/**
 * A whole second, so that `NOW / 1000 + 2` lies two seconds ahead without a fraction.
 */
const NOW = Date.parse('2026-11-04T19:30:00Z');

let hasEnded: boolean;

beforeEach(async () => {
  await connectObjectives();
  showApp();
  services.Objectives.init();
  vi.useFakeTimers({ now: NOW });
  hasEnded = false;
});

/**
 * Calls the popup's life cycle by hand, without a shield to present it. `hasEnded` records whether
 * the popup has asked to exit.
 */
function show(isBrixCap: boolean, capType: DwenCapType): Element {
  const popup = new QVSPCapPopupViewController(isBrixCap, capType);
  popup.init();
  popup.onExit.observe(popup, () => (hasEnded = true));
  popup.viewDidAppear();
  return popup.getView().getRootElement();
}

/** The game mode tells with an update that the user earns no more points. */
function reachCap(qvSpCapResetTime: number): void {
  const update = Object.assign(new QVObjectivesUpdateVO(), { qvSpCapReached: true, qvSpCapResetTime });
  getDefaultDispatcher().notify(AppNotification.OBJECTIVE_UPDATE, {}, update);
  vi.advanceTimersByTime(1);
}

test('counts down to the end of the game mode’s limit, and stays', () => {
  const format = vi.spyOn(services.Localization, 'localizeTimeRemaining');
  reachCap(NOW / 1000 + 2);
  const text = show(true, HOURLY_CAP).textContent;
  expect(text).toContain('*view.popup.spCap.titleMode*view.popup.spCap.timeRemain');
  vi.advanceTimersByTime(3000);
  // The first 2 is written on appearing, then each second writes once more. The last tick is past
  // the end, where -1 is raised to 0.
  expect(format.mock.calls.flat()).toEqual([2, 1, 0, 0]);
  // Running out of time neither closes the popup nor lifts the limit.
  expect([hasEnded, services.Objectives.isBrixSpCapReached()]).toEqual([false, true]);
});

test('a limit without an end is over', () => {
  // A reset time of 0 takes the other branch: the limit is reset and the popup closes itself.
  reachCap(0);
  show(true, NOT_SET);
  vi.advanceTimersByTime(1);
  expect([hasEnded, services.Objectives.isBrixSpCapReached()]).toEqual([true, false]);
});

test('the season’s limit is told once', () => {
  services.Objectives.setJWSpCapType(HOURLY_CAP);
  const popup = new QVSPCapPopupViewController(false, HOURLY_CAP);
  popup.init();
  expect(popup.getView().getRootElement().textContent).toContain('*view.popup.spCap.titleHourly');
  // Closing sets the season's cap type back to `NOT_SET`, which is why the limit no longer counts
  // as reached.
  popup.closePopup();
  expect(services.Objectives.isJwSpCapReached()).toBe(false);
});
