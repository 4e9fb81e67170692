/*
 * Plays through a pack purchase at the weekly limit, from `passSpendingLimit` through the popup to
 * the answer whether the purchase may go on. Each test starts with a club whose pack count equals
 * its limit, and an empty navigation stack on which the limits screen can appear. `buy` starts the
 * purchase, waits for the popup's buttons, makes a choice and hands back the answer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { services } from '../../registries.ts';
import { passSpendingLimit } from '../../store/points/passSpendingLimit.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVPlayerHealthViewController } from './QVPlayerHealthViewController.ts';

const { PACKS_OPENED, POINTS_PURCHASED } = PlayerHealthStatId;

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  services.PlayerHealth.reset();
  // 1000 of 1000 is enough: a limit counts as reached when the count equals it.
  Object.assign(game.club.playStats[PACKS_OPENED]!, { current: 1000, limit: 1000 });
  stack = new QVNavigationController();
  stack.initWithRootController(new KXViewController());
  // Texts become their key followed by their arguments, so that the expectations don't depend on a
  // translation.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => `${key} ${args.join(' ')}`.trim());
});

afterEach(() => stack.dealloc());

/**
 * Hidden buttons are left out, which shifts the positions: an adult gets dismiss, ignore, review;
 * anybody else gets dismiss, review.
 */
const getButtons = (): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>('.qv-player-health-limit-popup-view button')).filter((button) =>
    button.checkVisibility(),
  );

/** Answers whether a pack may be bought, after the choice. */
async function buy(choose: () => void): Promise<boolean> {
  // Not awaited here, since the answer comes only after `choose` has acted on the popup.
  const isPassed = passSpendingLimit(PACKS_OPENED, stack);
  await vi.waitFor(() => expect(getButtons().length).toBeGreaterThan(0));
  choose();
  return isPassed;
}

test('who is an adult may leave it, look at the limits, or go on for an hour', async () => {
  expect(await buy(() => gPopupClickShield.onRequestBack())).toBe(false);
  expect(await buy(() => tap(getButtons()[0]!))).toBe(false);
  expect(stack.getCurrentController() instanceof QVPlayerHealthViewController).toBe(false);
  expect(await buy(() => tap(getButtons()[2]!))).toBe(false);
  expect(stack.getCurrentController() instanceof QVPlayerHealthViewController).toBe(true);
  // Ignoring comes last because it stores a timestamp, after which the next purchase passes with
  // no choice made.
  expect(await buy(() => tap(getButtons()[1]!))).toBe(true);
  expect(await passSpendingLimit(PACKS_OPENED, stack)).toBe(true);
  // Points have a timestamp of their own, so ignoring the pack limit leaves theirs at 0 and long
  // expired.
  expect(services.PlayerHealth.isIgnoreLimitPeriodExpired(POINTS_PURCHASED)).toBe(true);
});

test('nobody else may go on', async () => {
  vi.spyOn(services.PlayerHealth, 'canModifySettings').mockReturnValue(false);
  const passed = await buy(() => {
    expect(getButtons()).toHaveLength(2);
    expect(document.querySelector('.qv-player-health-limit-popup-view p')!.innerHTML).toMatch(
      /^playerHealth.limitPopup.packs.ofAccount <strong .*>1,000<\/strong><br><br>.*parentalControl$/,
    );
    tap(getButtons()[0]!);
  });
  expect(passed).toBe(false);
});
