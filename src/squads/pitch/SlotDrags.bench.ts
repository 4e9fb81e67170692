/*
 * Measures how smoothly a card can be dragged in a circle over the other slots, in a phone and a
 * landscape layout. The share of late frames is attached to the result as a note and not checked
 * against a limit.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Finger } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen } from '../../../test/openScreen.ts';
import { nextFrame, slowDown, watchSteps } from '../../../test/watchFrames.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { createSquadScreen } from '../overview/createSquadScreen.ts';

/** How often the finger goes round, and how many frames it takes. */
const [ROUNDS, STEPS] = [4, 60];

afterEach(() => slowDown(1));

test.for([
  ['phone', 390, 844, 110],
  ['landscape', 1180, 820, 190],
] as const)(
  'frames over 16.7 ms while a card is dragged over others, %s, processor slowed four times',
  { timeout: 60_000 },
  async ([layout, width, height, radius], { annotate }) => {
    await page.viewport(width, height);
    await openClub();
    document.body.className = layout;
    const { data } = await resultOf(services.Squad.requestSquadByType('active'));
    const stack = openScreen(createSquadScreen(data!.squad!));
    const unrest = '.moving, .qv-squad-slot-view > .item:not(.empty, .qv-item-loaded)';
    // Waits until nothing matches `unrest`, so that loading cards don't count as late frames.
    await vi.waitFor(() => expect(document.querySelector(unrest)).toBeNull());
    const finger = new Finger(document.querySelector('.qv-squad-slot-view[index="5"] > .item')!);
    await slowDown(4);
    finger.press();
    finger.moveBy(0, -radius);
    await nextFrame();
    const lateShare = await watchSteps(ROUNDS * STEPS, (step) => {
      // Moves are relative, so each is the difference between two points on the circle. At step 0
      // with a radius of 110, that is about 11.5 to the right and 0.6 down; 60 steps add up to
      // nothing.
      const [from, to] = [step, step + 1].map((one) => (one / STEPS) * 2 * Math.PI) as [number, number];
      finger.moveBy(radius * (Math.sin(to) - Math.sin(from)), radius * (Math.cos(from) - Math.cos(to)));
    });
    finger.cancel();
    stack.dealloc();
    await annotate(lateShare);
  },
);
