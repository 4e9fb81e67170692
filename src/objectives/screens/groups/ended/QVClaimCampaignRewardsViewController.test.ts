/*
 * Runs the claim screen against a test club whose server can be told to refuse. The screen is
 * built directly from a fresh view model, then tapped like a user would, and the messages, the
 * popup and the requests that were sent are checked.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { getChanges, type OpenClub } from '../../../../../test/openClub.ts';
import { openObjectivesClub } from '../../../../../test/openObjectivesTab.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { services } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';
import { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { QVClaimCampaignRewardsViewController } from './QVClaimCampaignRewardsViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openObjectivesClub();
  const objectivesViewModel = new QVObjectivesViewModel(services.Objectives);
  const screen = new QVClaimCampaignRewardsViewController({ objectivesViewModel });
  screen.init();
  stack = openScreen(screen);
});

afterEach(() => {
  // The shield is shared by the whole app, so a popup left on it would still be there for the next
  // test.
  gPopupClickShield.reset();
  stack.dealloc();
});

const getButton = (): Element => document.querySelector('.qv-claim-campaign-rewards-view .primary')!;

test('after a refusal the user can try again; what was collected is collected', async () => {
  const toasts = hearToasts();
  // One refusal for each of the two paths, so that the first claim fails and a later one can get
  // through.
  game.world.faults.add({ path: '/jw/', status: 409, times: 1 });
  game.world.faults.add({ path: '/qv/', status: 409, times: 1 });
  tap(getButton());
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.scmp.claimrewards.error']));
  await untilIdle();
  // Drops the requests of the refused try, so that only those of the second count below.
  game.sent.length = 0;
  // The first tap switches the button off at once, so the second one must send nothing.
  tap(getButton());
  tap(getButton());
  await vi.waitFor(() =>
    expect(gPopupClickShield.getView().getRootElement().textContent).toContain('*scmp.generic.rewards.title'),
  );
  expect(getButton().matches('.disabled')).toBe(true);
  // A set drops repeats, so equal sizes mean that no request went out twice: three requests with
  // two alike would give 2 against 3.
  expect(new Set(getChanges(game)).size).toBe(getChanges(game).length);
});
