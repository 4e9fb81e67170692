/*
 * Uses up items through services.Item in a sandbox club: redeeming tokens, choosing players,
 * applying consumables, marking favourites and filling in season rewards. Tests that need a new
 * item mint it in the sandbox and have the app load its own record, then compare what the app
 * shows with what the club holds. Double taps, lost answers and switched-off features are played
 * through as well, so a change to how requests are joined or checked afterwards shows up here.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { definitions, FIRST_TOKEN_ID, HEALING_ID } from '../../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { expectTruth, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile, ItemType, LimitedUseType } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../search/searchEnums.ts';

const { CLUB, PURCHASED } = ItemPile;

let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
  // The new items start out empty, so that later checks of this pile, such as the one for the
  // chosen player, find just what the test has brought in.
  for (const item of open.club.inPile(PURCHASED)) open.club.remove(item);
});

/** Gives the club a new item, and answers the app's record of it. */
async function grant(definitionId: number): Promise<QVItemEntity> {
  // The item is added behind the app's back. The repository has to be marked dirty and brought up
  // to date before the record can be found by its id.
  const { id } = open.club.add(open.world.mint.make(definitionId), PURCHASED);
  repositories.Item.setDirty();
  await expectTruth(open);
  return repositories.Item.getUnassignedItems().find((item) => item.id === id)!;
}

/**
 * Works only once the app's club holds the item; the `!` merely quiets the type check.
 */
function findInClub({ id, definition }: Item): QVItemEntity {
  return repositories.Item.getClub().getItem(definition.type, definition.subtype, id)!;
}

describe('redeems', () => {
  const { FREE_COINS, FREE_PACK, DRAFT_TOKEN, EVENT_TOKEN_CURRENCY } = ItemSubType;
  const getUser = () => services.User.getUser()!;

  // `read` gives the app's figure and `expected` the sandbox's. Both are functions because the
  // table is built before `beforeEach` has opened a club, and because `read` is needed before and
  // after redeeming.
  test.each<[name: string, subtype: ItemSubType, data: object, read: () => unknown, expected: () => unknown]>([
    ['coins', FREE_COINS, { isCoins: true }, () => getUser().coins.amount, () => open.club.coins],
    ['a pack', FREE_PACK, { isPack: true }, () => getUser().unopenedPacks, () => open.club.recoveredPacks],
    [
      'a draft token',
      DRAFT_TOKEN,
      { isDraftToken: true },
      () => getUser().draftTokens.amount,
      () => open.club.balances[GameCurrency.DRAFT_TOKEN],
    ],
    [
      'event tokens',
      EVENT_TOKEN_CURRENCY,
      { isEventTokenConsumable: true, eventTokenCurrency: 'EVENT_TOKEN_1' },
      () => services.EventToken.getBalance('EVENT_TOKEN_1'),
      () => open.club.balances.EVENT_TOKEN_1,
    ],
  ])('%s', async (_, subtype, data, read, expected) => {
    const item = await grant(FIRST_TOKEN_ID + subtype);
    const before = read();
    const heard = await listen();
    const taps = [services.Item.redeem(item), services.Item.redeem(item)];
    const [result] = await Promise.all(taps.map(resultOf));
    expect(result).toMatchObject({ success: true, data: { itemIds: [item.id], availablePicks: 0, ...data } });
    // Currencies are requested by `redeem` without waiting for them, so the balance may arrive
    // after the answer.
    await vi.waitFor(() => expect(read()).toEqual(expected()));
    // Guards against a pass where neither side has changed at all.
    expect(read()).not.toEqual(before);
    await expectTruth(open);
    expect(heard.filter(({ name }) => name === 'notification.ItemRedeem')).toHaveLength(1);
  });

  test('what other features take up', async () => {
    const told: unknown[] = [];
    // The spies replace the real methods and note their calls in one array, which also fixes the
    // order: first the unlock token, then the experience item with its amount of 500.
    vi.spyOn(services.Academy, 'setDirty').mockImplementation(() => void told.push('evolutions'));
    vi.spyOn(services.Objectives, 'addCampaignXp').mockImplementation((points) => void told.push(points));
    for (const subtype of [ItemSubType.ACADEMY_UNLOCK_TOKEN, ItemSubType.FREE_XP]) {
      await resultOf(services.Item.redeem(await grant(FIRST_TOKEN_ID + subtype)));
    }
    expect(told).toEqual(['evolutions', 500]);
    const pass = await resultOf(services.Item.redeem(await grant(FIRST_TOKEN_ID + ItemSubType.PREMIUM_PASS_TOKEN)));
    expect(pass.data).toMatchObject({ isPremiumPassToken: true, premiumPassTokenUnlock: 1 });
  });

  test.each([
    ['a choice of players', 1, false],
    ['a choice of players, of whom the user keeps one', 0, false],
    ['a choice of players whose answer gets lost', 1, true],
  ])('%s', async (_, canKeepSeveral, isLost) => {
    const { club, world } = open;
    // With the answer lost, `redeem` has to learn from the pending selection which players are on
    // offer. The expectations stay the same as for an answer that arrives.
    if (isLost) world.faults.add({ path: '/playerpicks/open', isLost, times: 1 });
    // The sandbox and the app each keep their own switch. They must agree, or the app would send
    // the kind of request that the back end isn't set for.
    world.settings.set('enableMultiplePicksForPlayerPicks', canKeepSeveral);
    services.Configuration.setFeatureEnabled('enableMultiplePicksForPlayerPicks', canKeepSeveral === 1);
    const item = await grant(FIRST_TOKEN_ID + ItemSubType.PLAYER_PICK_ITEM);
    const { data } = await resultOf(services.Item.redeem(item));
    expect(data).toMatchObject({ isPlayerPickItem: true, availablePicks: 1 });
    expect(getUser().hasPlayerPicksPending).toBe(true);

    const [chosen] = data!.playerPicks as [QVItemEntity];
    const selection = await resultOf(services.Item.confirmPlayerPickItemSelection([chosen]));
    expect(selection.data!.rewards!.map((reward) => reward.item!.id)).toEqual([chosen.id]);
    expect(getUser().hasPlayerPicksPending).toBe(false);
    expect(club.inPile(PURCHASED).map(({ id }) => id)).toEqual([chosen.id]);
    await expectTruth(open);

    // The offer is used up by now. A second confirmation is refused and leaves `rewards`
    // undefined, so the caller can't take it for a new gain.
    const again = await resultOf(services.Item.confirmPlayerPickItemSelection([chosen]));
    expect(again).toMatchObject({ success: false, status: 403, data: { rewards: undefined } });
  });

  test('nothing that the back end doesn’t', async () => {
    const item = await grant(FIRST_TOKEN_ID + ItemSubType.FREE_COINS);
    const heard = await listen();
    open.world.faults.add({ path: '/item/', status: 475 });
    const result = await resultOf(services.Item.redeem(item));
    // The data is the all-false default that `redeem` sets before it asks for anything.
    expect(result).toMatchObject({ success: false, status: 404, data: { isCoins: false, itemIds: [] } });
    const [player] = open.club.inPile(CLUB) as [Item];
    // A player is no item to redeem, so this is turned down with 400 by the app's own check.
    expect(await resultOf(services.Item.redeem(findInClub(player)))).toMatchObject({ success: false, status: 400 });
    expect(heard).toEqual([]);
    await expectTruth(open);
  });
});

describe('applies a consumable', () => {
  let injured: Item;

  beforeEach(async () => {
    injured = open.club.inPile(CLUB).find(({ injury }) => injury)!;
    await expectTruth(open);
  });

  async function findStack(): Promise<QVItemEntity> {
    const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT, count: 999 });
    const { response } = await resultOf(services.Club.search(criteria));
    return response!.items.find(({ definitionId }) => definitionId === HEALING_ID)!;
  }

  test('so that the squads show it', async () => {
    const { data } = await resultOf(services.Squad.requestSquadByType('active'));
    // Reads the squad anew at each call, so the last line sees the squad's present record, whereas
    // `target` is the record from the club.
    const getShown = () => data!.squad!.getPlayers()[5]!.item;
    const target = repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, getShown().id)!;
    const subtype = ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_2;
    const style = [...definitions().values()].find((one) => one.subtype === subtype)!;
    expect(await resultOf(services.Item.applyTo(await grant(style.id), target))).toMatchObject({ success: true });
    expect(getShown()).toMatchObject({ id: target.id, roroDezov: subtype });
  });

  test('once, out of the stack', async () => {
    const [stack, target] = [await findStack(), findInClub(injured)];
    // Listening starts before the consumable is applied, or the update could be over before anyone
    // waits for it.
    const updates = resultOf(target.onDataUpdated);
    const heard = await listen();
    const taps = [services.Item.applyTo(stack, target), services.Item.applyTo(stack, target)];
    const [result] = await Promise.all(taps.map(resultOf));
    expect(result).toMatchObject({ success: true, data: { itemIds: [injured.id] } });
    // The stack goes from 6 to 5, though there were two taps: one copy is used, and the injury is
    // gone in both the app and the sandbox.
    expect([target.isInjured(), stack.stackCount, injured.injury]).toEqual([false, 5, undefined]);
    expect(await updates).toBe(target);
    expect(heard).toEqual([{ name: 'notification.ItemApply', payload: result!.data }]);

    // The player is healthy now, so the consumable no longer fits and the call ends with 400,
    // leaving the stack alone.
    const again = await resultOf(services.Item.applyTo(stack, target));
    expect(again).toMatchObject({ success: false, status: 400, data: { itemIds: [] } });
  });

  test('that is new, by way of the club', async () => {
    const consumable = await grant(HEALING_ID);
    const target = findInClub(injured);
    const toasts = vi.spyOn(services.Notification, 'queue');
    // The single fault hits the move into the club, which comes before applying. The player stays
    // injured, one message is shown, and the same call can be repeated with success.
    open.world.faults.add({ path: '/item', method: 'PUT', status: 503, times: 1 });
    expect(await resultOf(services.Item.applyTo(consumable, target))).toMatchObject({ success: false, status: 503 });
    expect(toasts).toHaveBeenCalledOnce();
    expect(target.isInjured()).toBe(true);
    await expectTruth(open);

    expect(await resultOf(services.Item.applyTo(consumable, target))).toMatchObject({ success: true });
    expect(target.isInjured()).toBe(false);
    // The new copy joins the 6 in the club and one is used: 6 + 1 - 1 = 6.
    expect((await findStack()).stackCount).toBe(6);
    await expectTruth(open);
  });
});

test('marks a favourite and takes the mark back', async () => {
  await expectTruth(open);
  const player = open.club.inPile(CLUB).find((one) => one.definition.type === ItemType.PLAYER && !one.isFavorite)!;
  const item = findInClub(player);
  const toggle = () => services.Item.toggleFavorite(item);
  // Two calls at once count as one. Were they to run one after the other, the second would take
  // the mark back and the flags would be false.
  await Promise.all([toggle(), toggle()].map(resultOf)); // a double tap
  expect([item.isFavorite, player.isFavorite]).toEqual([true, true]);
  await resultOf(toggle());
  expect([item.isFavorite, player.isFavorite]).toEqual([false, false]);

  // Only the sandbox's setting is changed. The app still believes in the feature, sends the
  // request and is refused; after that refusal the next call stops in the app, as the empty `sent`
  // shows.
  open.world.settings.set('enableFavoritePlayers', 0);
  expect(await resultOf(toggle())).toMatchObject({
    success: false,
    error: { code: BrixErrorCode.SERVICE_IS_DISABLED },
  });
  open.sent.length = 0;
  expect(await resultOf(toggle())).toMatchObject({ success: false, status: BrixErrorCode.SERVICE_IS_DISABLED });
  expect(open.sent).toEqual([]);
  expect(item.isFavorite).toBe(false);
});

test('gives rewards of the season their items', async () => {
  // `qvItem` starts as null, so the item found there afterwards must have come from the call.
  const reward = { value: HEALING_ID, loan: -1, loanType: LimitedUseType.NONE, qvItem: null };
  const { success, data } = await resultOf(services.Item.populateMetaRewards([reward]));
  expect(success).toBe(true);
  expect(data!.rewards[0]!.qvItem).toMatchObject({ definitionId: HEALING_ID });
});
