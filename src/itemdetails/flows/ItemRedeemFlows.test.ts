/*
 * Redeems rewards from the details screen the way a user would, by tapping, and checks the toasts,
 * dialogs, screens and changes that follow. Before each test a fresh club is opened and its
 * purchased pile emptied; showRewards then fills the pile and assigns `shown`, so a test has to
 * call it before it presses anything. Answers of the season are forced by adding faults to the
 * world. The last test swaps the screen for player picks in the registry to follow what the flow
 * asks of it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FIRST_TOKEN_ID } from '../../../sandbox/world/football/definitions.ts';
import { tap, untilNextTap } from '../../../test/Finger.ts';
import { expectTruth, getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { answerDialogs, findButton, press, showDetails, type ShownDetails } from '../../../test/showDetails.ts';
import { DwenErrorCode } from '../../backend/wire/errors.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

let open: OpenClub;
let shown: ShownDetails;

beforeEach(async () => {
  open = await openClub();
  // Leaves the rewards that a test adds as the only ones in the pile.
  for (const item of open.club.inPile(ItemPile.PURCHASED)) open.club.remove(item);
});

afterEach(() => shown.stack.dealloc());

/** Gives the user new rewards of the kinds and shows them. */
async function showRewards(...kinds: readonly ItemSubType[]): Promise<void> {
  // A token's definition id is FIRST_TOKEN_ID plus the number of its subtype.
  for (const kind of kinds) open.club.add(open.world.mint.make(FIRST_TOKEN_ID + kind), ItemPile.PURCHASED);
  await expectTruth(open);
  shown = await showDetails(open, repositories.Item.getUnassignedItems());
  // Forgets what was sent while the screen opened, so that a test starts from its own taps.
  open.sent.length = 0;
}

test('turns a reward into what it stands for, once, and goes on to the next', async () => {
  await showRewards(ItemSubType.FREE_COINS, ItemSubType.FREE_PACK);
  const { coins } = open.club;
  const button = findButton('infopanel.label.collectcoins')!;
  tap(button);
  // Comes while the first redemption is still under way, and must not start another.
  tap(button);
  await vi.waitFor(() => expect(findButton('infopanel.label.claimpack')).toBeDefined());
  await untilNextTap();
  press('infopanel.label.claimpack');
  await vi.waitFor(() => expect(shown.stack.getCurrentController()).toBe(shown.stack.getRootController()));
  // One change for the coins and one for the pack; a second redemption of the coins would make
  // three.
  expect(getChanges(open)).toHaveLength(2);
  expect(open.club.coins).toBeGreaterThan(coins);
});

// 201 is told apart from the other successes, 409 is recognised by its status, and the console
// case by its error code.
test.each([
  [200, 'notification.premiumPass.unlocked.current', POSITIVE],
  [201, 'notification.premiumPass.unlocked.future', POSITIVE],
  [409, 'notification.premiumPass.alreadyActive', NEGATIVE],
  [DwenErrorCode.LOGGED_IN_ON_CONSOLE, 'notification.premiumPass.loggedInOnConsole', NEUTRAL],
])('a premium pass that the season answers with %i, even when the user has left', async (status, toast, type) => {
  open.world.faults.add({ path: '/season/token', status, body: '{}' });
  await showRewards(ItemSubType.PREMIUM_PASS_TOKEN);
  press('infopanel.label.claimpremiumpass');
  // Leaves before the season has answered; the toast must come all the same.
  shown.stack.popToRootViewController();
  await vi.waitFor(() => expect(shown.toasts).toEqual([[toast, type]]));
});

// EVENT_EXPIRED has a popup of its own, while STATE_INVALID has no branch in the flow and ends in
// the general refusal.
test.each([
  [DwenErrorCode.EVENT_EXPIRED, 'popup.premiumPass.seasonExpired.title'],
  [DwenErrorCode.STATE_INVALID, 'popup.error.scmp.passtoken.redeem.title'],
])('a premium pass that the season refuses with %i', async (status, title) => {
  open.world.faults.add({ path: '/season/token', status, body: '{}' });
  await showRewards(ItemSubType.PREMIUM_PASS_TOKEN);
  press('infopanel.label.claimpremiumpass');
  await vi.waitFor(() => expect(document.querySelector('.form-modal h1')?.textContent).toBe(`*${title}`));
  press('common.dialog.ok');
  await vi.waitFor(() => expect(document.querySelector('.form-modal')).toBeNull());
});

test('event tokens wait until the app knows them', async () => {
  await showRewards(ItemSubType.EVENT_TOKEN_CURRENCY);
  // Can be set after the screen is shown, because onRedeem asks only when the button is pressed.
  vi.spyOn(services.EventToken, 'isEventTokenEarningDisabled').mockReturnValue(true);
  const titles = answerDialogs(true);
  press('infopanel.label.redeemeventtoken');
  await vi.waitFor(() => expect(titles).toEqual(['popup.eventToken.unavailable.title']));
  // The flow stops at the alert, so the token isn't used up.
  expect(getChanges(open)).toEqual([]);
});

test('players from an earlier pick are chosen first, then the next are offered', async () => {
  // One entry for each call of initWithPicks, in order, so the length shows how many times players
  // were offered.
  const picks: { isPending: boolean; available: number; screen: KXViewController }[] = [];
  // The flow looks the class up in the registry both to create the screen and for its `instanceof`
  // check, so this one serves for both.
  controllers.QVPlayerPicksViewController = class extends KXViewController {
    private isPending = false;

    initWithPicks(_players: readonly QVItemEntity[], available: number): void {
      picks.push({ isPending: false, available, screen: this });
    }

    setPendingSelectionContext(): void {
      this.isPending = true;
      // Corrects the newest entry, which works because the flow marks a screen right after
      // initWithPicks.
      picks.at(-1)!.isPending = true;
    }

    isPendingSelectionContext(): boolean {
      return this.isPending;
    }
  };
  const { PLAYER_PICK_ITEM } = ItemSubType;
  await showRewards(PLAYER_PICK_ITEM, PLAYER_PICK_ITEM, PLAYER_PICK_ITEM);
  press('infopanel.label.claimdraftitem');
  await vi.waitFor(() => expect(picks).toMatchObject([{ isPending: false, available: 1 }]));
  // Says yes to the dialog that asks the user to settle the earlier pick first.
  answerDialogs(true);
  await untilNextTap();
  press('infopanel.label.claimdraftitem');
  await vi.waitFor(() => expect(picks).toMatchObject([{}, { isPending: true, available: 1 }]));

  // Plays the user's choice. Both sides must be cleared before the screen is dismissed, since
  // didDismiss redeems the item only if the user has no picks pending by then.
  open.club.picks = undefined;
  services.User.getUser()!.hasPlayerPicksPending = false;
  shown.screen.dismissViewController();
  await vi.waitFor(() => expect(picks).toMatchObject([{}, {}, { isPending: false }]));

  open.club.picks = undefined; // chosen elsewhere
  await untilNextTap();
  press('infopanel.label.claimdraftitem');
  // With no players left over from before, the flow redeems the item itself, so the fourth screen
  // isn't marked as pending.
  await vi.waitFor(() => expect(picks).toMatchObject([{}, {}, {}, { isPending: false }]));
});
