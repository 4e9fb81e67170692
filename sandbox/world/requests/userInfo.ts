/*
 * Answers with a club's balances, and with the collected state an app needs at its start: active
 * items, squad, unassigned items, open picks, settings and more. Both answers let the market catch
 * up before they read the club, so that whatever this changes is already included. The large
 * answer can be held back by a captcha.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { OnboardingState } from '../../../src/backend/wire/onboarding.ts';
import { ItemPile, ItemState } from '../../../src/items/enums/itemEnums.ts';
import { Refusal } from '../Refusal.ts';
import { isTooYoung } from '../state/accounts.ts';
import { toItemData } from '../state/Item.ts';
import type { World } from '../World.ts';

/** Refuses while the back end waits for a captcha. */
export function demandCaptcha(world: World): void {
  if (world.isCaptchaDemanded) throw new Refusal(BrixErrorCode.CAPTCHA_REQUIRED, 'Solve a puzzle first');
}

/** Balances, and the one large answer with which a signed-in app starts. */
export function userInfo(world: World): void {
  world.game('GET', '/user/credits', ({ club }) => {
    world.market.catchUp();
    return { currencies: club.currencies(), unopenedPacks: club.unopenedPacks() };
  });

  world.game('GET', '/usermassinfo', ({ account, club, persona }) => {
    // The check stands first, so a refused start leaves the market untouched.
    demandCaptcha(world);
    world.market.catchUp();
    const unassigned = club.inPile(ItemPile.PURCHASED);
    // Items in use are those of the club pile with a state other than free, such as a badge or kit
    // put into a stadium slot.
    const active = club.inPile(ItemPile.CLUB).filter(({ state }) => state !== ItemState.FREE);
    const squad = club.squads.squads.get(club.squads.activeId);
    // The squad is left undefined if the active id matches none. Picks count as waiting from the
    // moment a pick pack is bought or opened, as that is when club.picks is set.
    return {
      userInfo: {
        actives: active.map(toItemData),
        currencies: club.currencies(),
        eventTokenEarning: club.eventTokenEarning(),
        isLootboxRestricted: isTooYoung(account),
        feature: { trade: club.tradeAccess },
        unopenedPacks: club.unopenedPacks(),
      },
      squad: squad && club.squads.toData(squad),
      academyNotificationsCount: club.evolutions.at(world.clock.seconds()).ended.length,
      onboardingClientData: { entries: [{ key: OnboardingState.IS_ONBOARDING_COMPLETE, value: 1 }] },
      isPlayerPicksTemporaryStorageNotEmpty: club.picks !== undefined,
      hasMetaRewardsToBeGranted: world.progressOf(persona.id).season.catchUp().waiting.length > 0,
      purchasedItems: { itemData: unassigned.map(toItemData), duplicateItemIdList: club.duplicates(unassigned) },
      settings: { configs: world.settings.gameConfigs() },
    };
  });
}
