/*
 * Walks through the squad screens as a user would, closes everything, and checks that a repetition
 * of the walk leaves nothing behind. It runs once per layout, because the hub opens different
 * screens on a phone.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { Finger, tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen } from '../../test/openScreen.ts';
import { gClickShield, gPopupClickShield } from '../ui/layers/shields.ts';
import { QVSquadsHubViewController } from './hub/QVSquadsHubViewController.ts';

/**
 * Tries again every 5 ms until the attempt no longer throws, so a step can name an element that is
 * still to come.
 */
const press = (selector: string): Promise<void> =>
  vi.waitFor(() => tap(document.querySelector(selector)!), { interval: 5 });

test.each(['phone', 'landscape'])('whoever has looked at the squads leaves nothing behind: %s', async (layout) => {
  await openClub();
  gPopupClickShield.init();
  document.body.className = layout;
  const look = async (): Promise<void> => {
    const hub = new QVSquadsHubViewController();
    hub.init();
    const stack = openScreen(hub);
    await press('.tile.col-1-1');
    await press('.qv-squad-summary-info.chemistry button');
    await press('.qv-toggle-cell-view');
    await press('.exit-btn');
    const finger = new Finger(document.querySelector('.qv-squad-slot-view[index="9"] .item')!);
    finger.press();
    finger.moveBy(0, 20); // and the screen closes under it
    stack.popToViewController(hub);
    await press('.tile.col-1-2');
    await press('.qv-squad-table-cell-view');
    stack.popToViewController(hub);
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // A first walk outside the count, so that things created once and then kept are not taken for
  // leftovers.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
