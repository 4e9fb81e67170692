/*
 * Checks that a tour of the club's screens leaves nothing behind, once in each layout. The tour
 * taps its way through players, consumables and a link to the unassigned items, then takes the
 * stack down and empties the page.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen } from '../../test/openScreen.ts';
import { RedirectId } from '../core/links/RedirectId.ts';
import { gClickShield } from '../ui/layers/shields.ts';
import { QVClubHubViewController } from './hub/QVClubHubViewController.ts';
import { QVGoToLinkController } from './links/QVGoToLinkController.ts';

/**
 * Screens fill in their own time, so the tap is tried again every 5 ms until it goes through
 * without throwing or the wait runs out.
 */
const press = (selector: string): Promise<void> =>
  vi.waitFor(() => tap(document.querySelector(selector)!), { interval: 5 });

test.each(['phone', 'landscape'])('whoever has looked at everything on a %s leaves nothing behind', async (layout) => {
  await openClub();
  document.body.className = layout;
  const look = async (): Promise<void> => {
    const hub = new QVClubHubViewController();
    const stack = openScreen(hub);
    await press('.players-tile');
    await press('.listVOQItem:nth-child(3) .name');
    await press('.detail-card.current');
    stack.popToViewController(hub);
    await press('.consumables-tile');
    await press('.chemistry-tile');
    await press('.listVOQItem .name');
    stack.popToViewController(hub);
    await press('.players-tile');
    await press('.qv-club-item-search-header-view button');
    await press('.qv-club-search-filters-view .primary');
    const links = new QVGoToLinkController();
    links.initWithNavigationController(stack);
    links.attemptNavigation(RedirectId.UNASSIGNED);
    await press('.qv-unassigned-items-view .listVOQItem .name');
    stack.dealloc();
    document.body.replaceChildren();
    // A run ends only when the shield is down, so that pending work doesn't reach into the next
    // one.
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // This run goes uncounted, so that what is made once and then kept doesn't pass for a leftover.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
