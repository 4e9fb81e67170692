/*
 * Plays through the store over requests to a sandbox world: limited packs, bundles, rewarded
 * packs, player picks and points bought on a console maker's page. Each test gets a new world with
 * a fixed clock and a club with nothing unassigned. Purchases leave items in the purchased pile,
 * and the store sells nothing more until that pile is empty, so the tests call tidyUp between
 * them. Some checks read the club directly, others go by the answers.
 */
import { beforeEach, expect, test } from 'vitest';
import { PurchaseDisplayGroup } from '../../../src/backend/wire/store.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { playerOf, senderTo, type Send } from '../../sender.ts';
import { storeArticles } from '../football/storeArticles.ts';
import type { Club } from '../state/Club.ts';
import { World } from '../World.ts';

const PICK_PACK = 403;
const CUP_FINAL = 304;

let world: World;
let play: Send;
let club: Club;

beforeEach(() => {
  world = new World({ now: () => Date.UTC(2027, 0, 10, 12) });
  play = playerOf(world);
  club = world.clubOf(210001);
  // A new club may already have unassigned items, and one of them would be enough to have the
  // first purchase refused.
  for (const item of club.inPile(ItemPile.PURCHASED)) club.remove(item);
});

/**
 * Moves the items into the club, where they no longer block the next purchase.
 */
const tidyUp = () => club.inPile(ItemPile.PURCHASED).forEach((item) => (item.pile = ItemPile.CLUB));

interface Row {
  readonly id: number;
  readonly quantity?: number;
  readonly displayGroup: { readonly value: string };
}

async function read(): Promise<Row[]> {
  return (await play('/store/purchaseGroup/all')).body.purchase;
}

const buy = (packId: number, currency = 'COINS') =>
  play('/purchased/items', { method: 'POST', body: { packId, currency } });

test('a limited pack counts down, is gone when it is used up, and comes back with the next sale', async () => {
  const find = async () => (await read()).find(({ id }) => id === CUP_FINAL);
  const coins = club.coins;
  expect((await find())?.quantity).toBe(2);
  await buy(CUP_FINAL);
  expect([(await find())?.quantity, club.coins]).toEqual([1, coins - 45000]);
  expect(club.inPile(ItemPile.PURCHASED)).toHaveLength(14);
  // The 14 items of the first purchase still lie unassigned, hence 471. The refusal must not use
  // up the allowance, as the next purchase has to succeed.
  expect((await buy(CUP_FINAL)).status).toBe(471);
  tidyUp();
  await buy(CUP_FINAL);
  tidyUp();
  // After two purchases the allowance is 0, so the pack leaves the catalogue. The status is 403
  // and not 410 because stock for everybody is checked first and is not yet used up.
  expect([await find(), (await buy(CUP_FINAL)).status]).toEqual([undefined, 403]);
  world.clock.advance(86400);
  expect((await find())?.quantity).toBe(2);
});

test('every pack and bundle can be bought, and brings what it says', async () => {
  // The balances are raised so far that no price in the list can be the reason for a refusal.
  Object.assign(club.balances, { COINS: 1e9, POINTS: 1e9 });
  for (const { id, type, coins, items, draws, picks } of storeArticles) {
    const currency = coins ? 'COINS' : 'POINTS';
    if (type === 'POINTSPACK') continue;
    const path = `/purchase/bundle/${id}?currencyName=${currency}`;
    const { body } = type === 'CARDPACK' ? await buy(id, currency) : await play(path, { method: 'POST' });
    // Bundles name their items one by one, while packs have draws with counts: draws of 3 and 2
    // must bring 5 items.
    const count = items.length || draws.reduce((sum, draw) => sum + draw.count, 0);
    // Player picks answer with itemData, other purchases with itemList. The id stands on both
    // sides so that a failure shows which article it was.
    expect([id, (body.itemList ?? body.itemData)?.length]).toEqual([id, count]);
    expect(club.picks?.available ?? 0).toBe(picks);
    // Picks left open would have the next player pick pack refused.
    club.picks = undefined;
    tidyUp();
  }
});

test('rewarded packs wait among the user’s own until they are opened', async () => {
  const countOwn = async () =>
    (await read()).filter(({ displayGroup }) => displayGroup.value === PurchaseDisplayGroup.MYPACKS).length;
  club.store.addPacks(301, 1);
  expect(await countOwn()).toBe(3);
  expect((await play('/user/credits')).body.unopenedPacks.recoveredPacks).toBe(3);
  const body = { packId: 301, untradeable: true, usePreOrder: true };
  expect((await play('/purchased/items', { method: 'POST', body })).body.itemList).toHaveLength(5);
  // Opening one takes the count from 3 to 2, and the items inherit the untradeable mark of the
  // pack.
  expect([await countOwn(), club.inPile(ItemPile.PURCHASED).every(({ isUntradeable }) => isUntradeable)]).toEqual([
    2,
    true,
  ]);
});

test('of a player pick only the chosen ones stay', async () => {
  const { body } = await buy(PICK_PACK);
  // Offered items are not in the purchased pile, so it is the open pick that stops the second
  // purchase, with 462 instead of 471.
  expect((await buy(PICK_PACK)).status).toBe(462);
  const itemIds = [body.itemData[2].resourceId];
  await play('/playerpicks/item/select/v2', { method: 'POST', body: { itemIds } });
  expect(club.inPile(ItemPile.PURCHASED).map(({ definition }) => definition.id)).toEqual(itemIds);

  tidyUp();
  club.store.addPacks(PICK_PACK);
  const owned = { packId: PICK_PACK, untradeable: true, usePreOrder: true };
  const offered = (await play('/purchased/items', { method: 'POST', body: owned })).body.itemData;
  // A pick from an owned pack offers as many items as a bought one, and none of them reaches the
  // pile before the choice.
  expect([offered.length, club.inPile(ItemPile.PURCHASED)]).toEqual([body.itemData.length, []]);
});

test('a console player allows the use of an account, buys points there and claims them', async () => {
  const send = senderTo(world);
  const authorization = '/p/psn/api/authz/v3/oauth/authorize?redirect_uri=http%3A%2F%2F127.0.0.1%3A5173%2Fpsnauth.html';
  const links = async (address: string) => {
    const { body } = await send(address);
    return [...new DOMParser().parseFromString(body, 'text/html').querySelectorAll('a')].map((link) =>
      link.getAttribute('href')!,
    );
  };
  // Claims go through a game session of the regular account's first persona, whichever persona the
  // code was issued for.
  const claim = (authToken: string) =>
    send('/qv/v4/game/jw27/store/transaction', {
      method: 'PUT',
      headers: { 'X-QV-SID': world.gameSessions.open(world.account('regular'), world.account('regular').personas[0]!) },
      body: { authToken },
    });
  // Following a persona's link answers with a redirect, and the code is read from the address it
  // leads to.
  const signIn = async (link: string | undefined) =>
    new URL((await send(link!)).headers.get('Location')!).searchParams.get('code')!;

  const [regular, other, refusal] = await links(authorization);
  expect(refusal).toContain('error=access_denied');
  // A code that was issued for another persona does not fit the session, so the claim fails.
  expect((await claim(await signIn(other))).status).toBe(442);
  const code = await signIn(regular);
  expect((await claim(code)).body).toEqual({ entitlementAwarded: false });

  const points = club.balances.POINTS!;
  const [smallest] = await links('/p/psn/category/kvaro-points-g5');
  await send(`/p/psn/category/kvaro-points-g5${smallest}`);
  // The same code serves before and after the purchase; only the points waiting for the club make
  // the difference.
  expect((await claim(code)).body).toEqual({ entitlementAwarded: true });
  expect(club.balances.POINTS).toBe(points + 500);
});
