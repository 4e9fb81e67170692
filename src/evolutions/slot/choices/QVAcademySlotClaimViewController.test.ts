/*
 * Tests the claim of a finished level through the real popup, from choosing an award to the answer
 * that is passed on. The setup enters a player, fulfils the first level and presents the choices
 * above an empty screen. The tests then judge by `claims`, which collects the answers handed to
 * the callback, and by the changes sent to the game.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { enterPlayer, openEvolution, type OpenEvolution } from '../../../../test/openEvolution.ts';
import { openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { findButton, press } from '../../../../test/showDetails.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import type { SlotClaim } from '../../data/requests/academyAnswers.ts';
import { QVAcademySlotClaimViewController } from './QVAcademySlotClaimViewController.ts';

const CONFIRM = 'common.dialog.select';

let game: OpenClub;
let stack: QVNavigationController;
let claims: QVServiceResponseDTO<SlotClaim>[];

/** Enters a player into an evolution with choices, and has him or her do what the first level asks for. */
async function prepareClaim(): Promise<OpenEvolution> {
  // The order matters: a player has to be in before a match can count for the level. The evolution
  // is then opened again, so that the view model handed on is obtained after the count.
  await enterPlayer(await openEvolution('Any way you like'));
  game.club.evolutions.count('match', 1);
  return openEvolution('Any way you like');
}

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  claims = [];
  const { viewModel } = await prepareClaim();
  // An empty controller serves as the screen below, since the choices are presented over another
  // one and not pushed.
  const below = new KXViewController();
  stack = openScreen(below);
  const choices = new QVAcademySlotClaimViewController(viewModel);
  choices.setOnClaimConfirmed((answer) => claims.push(answer));
  choices.init();
  below.presentViewController(choices);
  await vi.waitUntil(() => findButton(CONFIRM));
  await untilIdle();
  // Drops what the setup has sent, so that getChanges sees only the requests of the test. The
  // array is emptied in place and stays the same object.
  game.sent.length = 0;
});

afterEach(async () => {
  await untilIdle();
  stack.dealloc();
});

/** Taps a button of the question, and waits until that has closed. */
async function answer(key: string): Promise<void> {
  // The element itself is kept, because its leaving the document shows that this very popup has
  // closed; a new search by key could find another button.
  const button = await vi.waitUntil(() => findButton(key));
  tap(button);
  await vi.waitUntil(() => !button.isConnected);
  await untilIdle();
}

test('claims the upgrade in front, once the user is sure', async () => {
  tap(document.querySelector('.tapRight')!);
  // Waits until the award in front is one that is not the selected one, so the claim must follow
  // what is on view and not the earlier selection.
  await vi.waitUntil(() => document.querySelector('.item-selected-description:not(.selected)'));
  press(CONFIRM);
  await answer('common.dialog.cancel');
  // Declining the question must send nothing at all.
  expect(getChanges(game)).toEqual([]);
  // Two presses in a row stand for an impatient user. They must lead to one question and one
  // claim, which the checks below confirm: one answer, no second OK button, one change.
  press(CONFIRM);
  press(CONFIRM);
  await answer('common.dialog.ok');
  await vi.waitFor(() => expect(claims).toHaveLength(1));
  expect(findButton('common.dialog.ok')).toBeUndefined();
  expect(getChanges(game)).toHaveLength(1);
  // Opened anew to read the slot after the claim: the first level holds award index 2, and the
  // evolution has moved on to level 2.
  const { slot } = await openEvolution('Any way you like');
  expect([slot.levels[0]!.selectedAwardIndex, slot.getCurrentLevelNumber()]).toEqual([2, 2]);
});

test('asks no more when the user does not want it', async () => {
  press(CONFIRM);
  // Ticking the box before confirming is what stores the wish not to be asked again.
  tap(await vi.waitUntil(() => document.querySelector('[role=checkbox]')));
  await answer('common.dialog.ok');
  await vi.waitFor(() => expect(claims).toHaveLength(1));
  // This time no question is answered, so a second entry in `claims` can only come from a claim
  // that went straight through. It counts answers, whatever their outcome.
  press(CONFIRM);
  await vi.waitFor(() => expect(claims).toHaveLength(2));
});
