/*
 * Walks through the evolution screens by tapping what a user would tap, once for each layout, and
 * checks that nothing remains after everything has been closed. The steps depend on each other:
 * each `press` waits for an element that the one before it has brought up.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen, untilIdle } from '../../test/openScreen.ts';
import { gClickShield } from '../ui/layers/shields.ts';
import { QVAcademyHubViewController } from './hub/QVAcademyHubViewController.ts';

/**
 * Takes the first match that is visible, since hidden elements can match the same selector.
 */
const find = (selector: string): Element | undefined =>
  Array.from(document.querySelectorAll(selector)).find((element) => element.checkVisibility());

const press = async (selector: string): Promise<void> => {
  await untilIdle();
  tap(await vi.waitUntil(() => find(selector), { interval: 5 }));
};

test.each(['phone', 'landscape'])('whoever has looked at everything on a %s leaves nothing behind', async (layout) => {
  await openClub();
  document.body.className = layout;
  const look = async (): Promise<void> => {
    const hub = new QVAcademyHubViewController();
    const stack = openScreen(hub);
    await press('.qv-academy-slot-tile-view--button');
    await press('.skip-button');
    await vi.waitUntil(() => !find('.skip-button'));
    await press('.slotted');
    await press('.qv-academy-slot-item-details-view .tapLeft');
    stack.popToViewController(hub);
    await press('.k-tab:nth-child(2)');
    await press('.unslotted');
    if (layout === 'phone') await press('.preview-player');
    await press('.qv-academy-club-search-view .primary');
    await press('.btnAction.add:not([disabled])');
    await press('.buy-coins');
    await press('.btn-standard.text');
    stack.popToViewController(hub);
    await untilIdle();
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // The first round isn't counted. Whatever is made once and then kept exists after it, so it
  // can't pass for a leftover of the round that is measured.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
