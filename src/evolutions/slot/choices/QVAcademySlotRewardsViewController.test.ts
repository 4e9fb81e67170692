/*
 * Drives the choice screen through its buttons and reads the outcome from the page, the slot and
 * the game behind it. Each test gets a fresh game and an evolution of three levels; `open` then
 * shows the controller and waits for the first level. Because `localize` is mocked to print its
 * key and arguments, `untilChoice` can tell from the text which level and which choice are in
 * front. The tests have to wait in this way after each step that loads a level.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { enterPlayer, openEvolution, tryPlayer, type OpenEvolution } from '../../../../test/openEvolution.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { findButton, press } from '../../../../test/showDetails.ts';
import { QVItemInfoStateViewModel } from '../../../cards/QVItemInfoStateViewModel.ts';
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { QVAcademySlotRewardsViewController } from './QVAcademySlotRewardsViewController.ts';

const CONTINUE = 'common.dialog.select';
const CONFIRM = 'common.dialog.confirm';

let game: OpenClub;
let toasts: string[];
let stack: QVNavigationController;
let evolution: OpenEvolution;
let onConfirm: () => void;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
  // A call with the arguments 2 and 3 gives the key followed by ` 2 3`, so expectations can check
  // the numbers as well as the key.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [`*${key}`, ...args].join(' '));
  evolution = await openEvolution('Any way you like');
  await tryPlayer(evolution);
  onConfirm = vi.fn<() => void>();
});

afterEach(async () => {
  await untilIdle();
  stack.dealloc();
});

async function open(): Promise<QVAcademySlotRewardsViewController> {
  const below = new KXViewController();
  stack = openScreen(below);
  const choices = new QVAcademySlotRewardsViewController(evolution.viewModel);
  choices.setOnConfirm(onConfirm);
  choices.init();
  below.presentViewController(choices);
  // The controller requests its first level only after it has appeared; until then there is no
  // choice to continue with.
  await untilChoice(1, 1);
  game.sent.length = 0;
  return choices;
}

const getView = (): HTMLElement | null => document.querySelector('.qv-academy-slot-rewards-view');

/** Waits for a level, with one of its choices in front. */
const untilChoice = (level: number, choice: number): Promise<void> =>
  vi.waitFor(() => {
    expect(getView()?.textContent).toContain(`*academy.slot.reward.preview.description ${level} 3`);
    // The closing `*` begins the text after the title. It keeps choice 1 from matching a choice
    // 10.
    expect(getView()?.textContent).toContain(`*academy.slot.reward ${choice}*`);
  });

const showNextCard = (): void => tap(getView()!.querySelector('.tapRight')!);
/**
 * What the slot itself holds, which can differ from what has been picked on the screen so far.
 */
const getChoices = (): number[] => evolution.slot.levels.map(({ selectedAwardIndex }) => selectedAwardIndex);

test('has the user choose level by level; the choices count once all are made', async () => {
  await open();
  expect(findButton('common.dialog.back')).toBeUndefined();
  showNextCard();
  await untilChoice(1, 2);
  press(CONTINUE);
  await untilChoice(2, 1);
  press('common.dialog.back');
  // Card 2 is in front again although the slot still holds 1: the controller remembers the pick.
  await untilChoice(1, 2);
  press(CONTINUE);
  await untilChoice(2, 1);
  press(CONTINUE);
  await untilChoice(3, 1);
  expect(getChoices()).toEqual([1, 1, 1]);
  press(CONFIRM);
  // Pressed again without waiting, to show that the callback still runs only once.
  press(CONFIRM);
  await vi.waitFor(() => expect(getView()).toBeNull());
  expect(getChoices()).toEqual([2, 1, 1]);
  expect(onConfirm).toHaveBeenCalledTimes(1);
});

test('closes without a choice, and when the choices cannot be had', async () => {
  await open();
  showNextCard();
  press('common.dialog.close');
  await vi.waitFor(() => expect(getView()).toBeNull());
  expect(toasts).toEqual([]);
  // `open` overwrites `stack`, and `afterEach` releases just the last one, so the first has to go
  // here.
  stack.dealloc();
  await open();
  // Added once level 1 is on show, so it is the request for level 2 that fails.
  game.world.faults.add({ path: '/reward/preview', status: 409 });
  press(CONTINUE);
  await vi.waitFor(() => expect(getView()).toBeNull());
  expect([getChoices(), toasts]).toEqual([[1, 1, 1], ['*academy.preview.unexpectederror']]);
  expect(onConfirm).not.toHaveBeenCalled();
});

test('cards show rating and position, and afterwards the side that they showed before', async () => {
  const side = new QVItemInfoStateViewModel(services.UserSettings);
  side.setState(UIItemInfoState.BIO);
  const choices = await open();
  expect(side.getState()).toBe(UIItemInfoState.MAIN);
  press('common.dialog.close');
  await vi.waitFor(() => expect(getView()).toBeNull());
  // The former side comes back in `dealloc`, not when the screen is dismissed.
  choices.dealloc();
  expect(side.getState()).toBe(UIItemInfoState.BIO);
});

test('an evolution that has begun keeps each choice at once', async () => {
  await enterPlayer(evolution);
  await open();
  showNextCard();
  await untilChoice(1, 2);
  press(CONTINUE);
  await untilChoice(2, 1);
  // Read from the game's own club, to show that the choice for level 1 arrived there while level 2
  // was still open.
  const getKept = () => game.club.evolutions.find(evolution.slot.id).choices;
  expect([getChoices(), getKept()]).toEqual([
    [2, 1, 1],
    [2, 1, 1],
  ]);
});
