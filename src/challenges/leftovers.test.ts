/*
 * Walks from the hub through the sort sheet, a set and a challenge to the squad, then closes
 * everything and checks that repeating the walk leaves nothing behind. It does so on a phone and
 * in landscape, whose requirements and details have different selectors.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen } from '../../test/openScreen.ts';
import { gClickShield, gPopupClickShield } from '../ui/layers/shields.ts';
import { QVZDCHubViewController } from './hub/QVZDCHubViewController.ts';

/**
 * The element may not be there yet, so the tap is tried again every 5 milliseconds until it goes
 * through or waitFor gives up.
 */
const press = (selector: string): Promise<void> =>
  vi.waitFor(() => tap(document.querySelector(selector)!), { interval: 5 });

test.each([
  ['phone', '.qv-zdc-requirements-popup', '.squad-edit-icon'],
  ['landscape', '.qv-zdc-requirements-view', '.qv-squad-slot-view[index="9"]'],
])('whoever has looked at a challenge leaves nothing behind: %s', async (layout, requirements, details) => {
  await openClub();
  gPopupClickShield.init();
  document.body.className = layout;
  const look = async (): Promise<void> => {
    const hub = new QVZDCHubViewController();
    hub.init();
    const stack = openScreen(hub);
    stack.setNavigationVisibility(true);
    await press('.filter-btn');
    await press('.qv-sheet-view .exit-btn');
    // The sheet has to be gone before the tap on the tile beneath it.
    await vi.waitFor(() => expect(document.querySelector('.qv-sheet-view')).toBeNull());
    await press('.qv-zdc-set-tile-view');
    await press('.qv-zdc-challenge-table-row-view');
    // On phones a challenge that was begun before opens without a word.
    await vi.waitFor(() => expect(document.querySelector(`${requirements}, .qv-squad-overview`)).not.toBeNull());
    // Where the requirements are shown, their button leads on to the squad; where the squad is
    // open already, there is nothing to press.
    if (document.querySelector(requirements)) await press(`${requirements} footer button`);
    await vi.waitFor(() => expect(document.querySelector('.qv-squad-overview')).not.toBeNull());
    await press('.qv-squad-summary-info--start');
    gPopupClickShield.reset();
    await press(details);
    await new Promise((resolve) => requestAnimationFrame(resolve));
    // Popping back to the hub takes the screens above it off the stack before the stack itself is
    // deallocated.
    stack.popToViewController(hub);
    stack.dealloc();
    document.body.replaceChildren();
    // A shield that is still up would belong to unfinished work and spill over into the next
    // round.
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // The first walk goes uncounted, so that what is set up just once isn't taken for a leftover of
  // the walk.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
