/*
 * Drives the split screen in a browser of tablet size with simulated fingers and checks what
 * stands beside the pitch after taps, carries and drops. Each test gets the active squad on a
 * newly opened screen, shared through the module's variables. Before the screen is torn down, the
 * squad has to be free of pending modifications.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Finger, tap } from '../../../../test/Finger.ts';
import { openClub } from '../../../../test/openClub.ts';
import { openScreen } from '../../../../test/openScreen.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import { QVSquadComparePlayersViewController } from './QVSquadComparePlayersViewController.ts';
import { QVSquadSplitViewController } from './QVSquadSplitViewController.ts';

const [GOALKEEPER, LEFT_BACK, SUB] = [0, 4, 11];

class Split extends QVSquadSplitViewController {
  /** What stands beside the pitch. */
  getAside(): string {
    // The default panel is recognised by identity; whatever is neither it nor a comparison counts
    // as details.
    if (this.rightController === this.getDefaultPanel()) return 'squad';
    return this.rightController instanceof QVSquadComparePlayersViewController ? 'comparison' : 'details';
  }
}

let split: Split;
let stack: QVNavigationController;
let squad: QVSquadEntity;

const getCard = (index: number): Element => document.querySelector(`.qv-squad-slot-view[index="${index}"] > .item`)!;
const getSelected = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.ui-slot-selected'), (slot) => slot.getAttribute('index'));

/** Has a finger take the card of one slot to another. */
async function carry(from: number, to: number): Promise<Finger> {
  // Both places are measured before the press, since the card leaves its slot once it is dragged.
  const [start, end] = [getCard(from).getBoundingClientRect(), getCard(to).getBoundingClientRect()];
  const finger = new Finger(getCard(from));
  finger.press();
  // Ten px straight up exceeds the tap threshold of 5 and can't pass for a sideways scroll, so the
  // drag starts here. The finger therefore ends 10 px higher in the target slot than it began in
  // its own.
  finger.moveBy(0, -10);
  finger.moveBy(end.left - start.left, end.top - start.top);
  // Slots under the finger are looked up once per frame, so callers see the result only after one.
  // The finger is still down on return, and the caller has to lift or cancel it.
  await new Promise((resolve) => requestAnimationFrame(resolve));
  return finger;
}

/** The names on the cards that are compared, and the dots of each. */
function readComparison(): unknown[] {
  return Array.from(document.querySelectorAll('.CompareDetails .large'), (card) => [
    card.querySelector('.name')?.textContent,
    card.querySelectorAll('.qv-squad-chemistry-point-view').length,
  ]);
}

const nameOf = (index: number): string => squad.getSlot(index).item.getStaticData().name;

beforeEach(async () => {
  await page.viewport(1180, 820);
  await openClub();
  document.body.className = 'landscape';
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  split = new Split();
  split.initWithSquad(squad);
  stack = openScreen(split);
  // Cards are measured by their place on the screen, so the dock has to have come to rest first.
  await vi.waitFor(() => expect(document.querySelector('.qv-squad-slot-dock-view.moving')).toBeNull());
});

afterEach(async () => {
  await vi.waitFor(() => expect(squad.isModified()).toBe(false));
  stack.dealloc();
  await page.viewport(390, 844);
});

test('beside the pitch stands what the last move there was about', async () => {
  expect(split.getAside()).toBe('squad');
  // The tap is part of what is retried, until the screen responds to it.
  await vi.waitFor(() => {
    tap(getCard(LEFT_BACK));
    expect([split.getAside(), getSelected()]).toEqual(['details', [String(LEFT_BACK)]]);
  });
  tap(document.querySelector('.qv-squad-pitch-view--canvas')!);
  expect([split.getAside(), getSelected()]).toEqual(['squad', []]);
  tap(getCard(LEFT_BACK));
  // Array elements are evaluated from left to right, so the panel is read before and after going
  // back.
  expect([split.getAside(), stack.goBack(), split.getAside()]).toEqual(['details', true, 'squad']);

  const lost = await carry(GOALKEEPER, LEFT_BACK);
  expect(split.getAside()).toBe('comparison');
  // So far up there is no slot, and lifting drops the card nowhere.
  lost.moveBy(0, -2000);
  lost.lift();
  await vi.waitFor(() => expect(split.getAside()).toBe('details'));

  await vi.waitFor(async () => {
    // Each retry carries the card anew; the comparison has to be still there right after the lift.
    (await carry(GOALKEEPER, LEFT_BACK)).lift();
    expect(split.getAside()).toBe('comparison');
  });
  await vi.waitFor(() => expect(split.getAside()).toBe('squad'));
});

// The carried card decides for both: with a substitute, the left back shows no dots either.
test.each([
  ['a starter, with chemistry', GOALKEEPER, 3],
  ['a substitute, without', SUB, 0],
])('compares who is carried with who is below: %s', async (_, carried, dots) => {
  const finger = await carry(carried, LEFT_BACK);
  await vi.waitFor(() =>
    expect(readComparison()).toEqual([
      [nameOf(carried), dots],
      [nameOf(LEFT_BACK), dots],
    ]),
  );
  // Cancelling drops nothing, so the squad stays as it was.
  finger.cancel();
});
