/*
 * Checks that an action which changes something is done exactly once, or not at all, when the
 * connection fails around its request. The actions stand in one table: prepare sets up the sandbox
 * world and the app, and returns the function that sends the request under test. Each suite awaits
 * prepare first, replaces fetch after that, and only then acts, so that the requests of the
 * preparation go through undisturbed. The suites differ in the fault: sent twice, lost until the
 * user tries again, or lost once. Each test ends with expectTruth, which compares the app with the
 * sandbox.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { challengeSets } from '../../sandbox/world/football/challenges.ts';
import { FIRST_TOKEN_ID, HEALING_ID } from '../../sandbox/world/football/definitions.ts';
import { NOBODY, RIVAL } from '../../sandbox/world/state/Auction.ts';
import type { Item } from '../../sandbox/world/state/Item.ts';
import { toItemData } from '../../sandbox/world/state/Item.ts';
import { openEvolution, tryPlayer } from '../../test/openEvolution.ts';
import { expectTruth, openClub, type OpenClub } from '../../test/openClub.ts';
import { hearToasts, untilGivenUp } from '../../test/openScreen.ts';
import { solveChallenge } from '../../test/solveChallenge.ts';
import { AuctionTradeStateEnum } from '../backend/wire/market.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { ItemPile } from '../items/enums/itemEnums.ts';
import { ItemSubType } from '../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../items/search/searchEnums.ts';
import { factories, repositories, services } from '../registries.ts';

/**
 * In seconds, as the duration of a listing.
 */
const HOUR = 3600;
const { CLUB, PURCHASED } = ItemPile;

interface Outcome {
  readonly success: boolean;
}

/** What spends, sells, claims or hands in something. */
interface Deed {
  readonly name: string;
  /** Of the request whose answer gets lost. */
  readonly path: string;
  /** Brings the user as far as that, and answers what does it. */
  readonly prepare: () => Promise<() => Promise<Outcome>>;
}

/**
 * Replaced before each test. The table of deeds is built when the module loads, before there is a
 * club, so its functions must read this variable when they run and not keep a copy of it.
 */
let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
  // Changes the sandbox directly, without a request. The deeds that need an unassigned item add
  // their own and look it up by its id.
  for (const item of open.club.inPile(PURCHASED)) open.club.remove(item);
});

/**
 * Goes from the sandbox's item to the app's record of it. The lookup is synchronous and waits for
 * no request, so the club has to be loaded already: each caller awaits expectTruth before,
 * directly or through findPlayer. If the item isn't there, the result is undefined in spite of the
 * type.
 */
function findInClub({ id, definition }: Item): QVItemEntity {
  return repositories.Item.getClub().getItem(definition.type, definition.subtype, id)!;
}

/**
 * Chooses by what the sandbox knows, then returns the app's record of the same item. Players who
 * are untradeable or on loan are passed over, whatever isWanted says; without isWanted the first
 * of the others is taken.
 */
async function findPlayer(isWanted: (item: Item) => unknown = () => true): Promise<QVItemEntity> {
  await expectTruth(open);
  const isFree = ({ isUntradeable, loan, definition }: Item) => definition.type === 'player' && !isUntradeable && !loan;
  return findInClub(open.club.inPile(CLUB).find((item) => isFree(item) && isWanted(item))!);
}

async function findStack(): Promise<QVItemEntity> {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT, count: 999 });
  const { response } = await resultOf(services.Club.search(criteria));
  return response!.items.find(({ definitionId }) => definitionId === HEALING_ID)!;
}

/**
 * Looks for a player whom the rival sells and nobody has bid on, and gives the auction fixed
 * prices before the app searches for it, so that the answer already carries them. A bid of 500
 * then meets the starting bid, and one of 5000 the buy now price: the first two deeds differ in
 * nothing else.
 */
async function findOnMarket(): Promise<QVItemEntity> {
  const auction = open.world.market
    .all()
    .find(({ item, seller, bidder }) => item.definition.type === 'player' && seller === RIVAL && bidder === NOBODY)!;
  Object.assign(auction, { startingBid: 500, buyNowPrice: 5000, plans: [] });
  const criteria = Object.assign(new QVSearchCriteriaDTO(), {
    type: SearchType.PLAYER,
    defId: [auction.item.definition.id],
  });
  const { data } = await resultOf(services.Item.searchTransferMarket(criteria, 1));
  // Several auctions can offer the same player, so the search by definition isn't enough. The app
  // holds trade ids as strings and the sandbox as numbers, hence the conversion.
  return data!.items.find((item) => item.getAuctionData().tradeId === String(auction.id))!;
}

/**
 * Only loads the set and its challenges; nothing is begun yet. The index counts from 0, so 1 is
 * the second challenge of the set.
 */
async function startChallenge(setName: string, index: number) {
  const { sets } = (await resultOf(services.ZDC.requestSets())).data!;
  const set = sets.find(({ name }) => name === setName)!;
  const { challenges } = (await resultOf(services.ZDC.requestChallengesForSet(set))).data!;
  return { set, challenge: challenges[index]! };
}

const deeds: readonly Deed[] = [
  {
    name: 'a bid',
    path: '/bid',
    prepare: async () => {
      const item = await findOnMarket();
      return () => resultOf(services.Item.bid(item, 500));
    },
  },
  {
    name: 'a purchase on the market',
    path: '/bid',
    prepare: async () => {
      const item = await findOnMarket();
      return () => resultOf(services.Item.bid(item, 5000));
    },
  },
  {
    name: 'a quick sale',
    path: '/item/',
    prepare: async () => {
      const item = await findPlayer();
      return () => resultOf(services.Item.discard(item));
    },
  },
  {
    name: 'a quick sale taken back',
    path: '/undiscard',
    prepare: async () => {
      const { id } = await findPlayer();
      // The sandbox keeps its items under numbers, while the app's ids are strings.
      await resultOf(services.Item.discard(findInClub(open.club.items.get(Number(id))!)));
      const { response } = await resultOf(services.Item.getDiscardedItems(Date.now()));
      // Taking a sale back needs the date and the continuation id that come with the list of
      // discarded items, so the sale has to be done and the list read before the request under
      // test.
      const { discardDate, continuationId } = response!.items.find((item) => item.id === id)!;
      return () => resultOf(services.Item.restoreDiscardedItem(id, discardDate, continuationId));
    },
  },
  {
    name: 'a quick sale out of a stack',
    path: '/item/resource/',
    prepare: async () => {
      const stack = await findStack();
      return () => resultOf(services.Item.discard(stack, stack.stackCount - 1)); // some of them for nothing
    },
  },
  {
    name: 'a consumable sent to the transfer list',
    path: '/item/resource',
    prepare: async () => {
      await expectTruth(open);
      const stack = await findStack();
      return () => resultOf(services.Item.move(stack, ItemPile.TRANSFER));
    },
  },
  {
    name: 'a player sent to the transfer list',
    path: '/item',
    prepare: async () => {
      const item = await findPlayer();
      return () => resultOf(services.Item.move(item, ItemPile.TRANSFER));
    },
  },
  {
    name: 'a new player who takes the place of the club’s copy',
    path: '/item',
    prepare: async () => {
      // Makes a second copy of a player whom the club has already. findPlayer has let the app
      // compare its data before the copy exists, so the repository must be marked as outdated, or
      // the new item could be missing from the unassigned ones.
      const { definition } = open.club.items.get(Number((await findPlayer()).id))!;
      const { id } = open.club.add(open.world.mint.make(definition), PURCHASED);
      repositories.Item.setDirty();
      await expectTruth(open);
      const item = repositories.Item.getUnassignedItems().find((one) => one.id === id)!;
      return () => resultOf(services.Item.move(item, CLUB));
    },
  },
  {
    name: 'a listing',
    path: '/auctionhouse',
    prepare: async () => {
      const item = await findPlayer();
      const price = open.club.items.get(Number(item.id))!.definition.price;
      return () => resultOf(services.Item.list(item, price, price * 2, HOUR));
    },
  },
  {
    name: 'what is listed again',
    path: '/relist',
    prepare: async () => {
      const own = open.world.market.all().filter(({ seller }) => seller === open.club.personaId);
      // Relisting needs something that has expired, so the first of the user's own auctions is set
      // to that state in the sandbox. The starting world must hold at least one.
      own[0]!.state = AuctionTradeStateEnum.EXPIRED;
      return () => resultOf(services.Item.relistExpiredAuctions());
    },
  },
  {
    name: 'a sale taken off the transfer list',
    path: '/trade/',
    prepare: async () => {
      const { response } = await resultOf(services.Item.requestTransferItems());
      const sold = response!.items.find((item) => item.getAuctionData().isSold())!;
      return () => resultOf(services.Item.clearSoldItems(sold));
    },
  },
  {
    name: 'a reward turned into coins',
    path: '/item/',
    prepare: async () => {
      const { id } = open.club.add(open.world.mint.make(FIRST_TOKEN_ID + ItemSubType.FREE_COINS), PURCHASED);
      await expectTruth(open);
      const item = repositories.Item.getUnassignedItems().find((one) => one.id === id)!;
      return () => resultOf(services.Item.redeem(item));
    },
  },
  {
    name: 'a favourite',
    path: '/favorites',
    prepare: async () => {
      const player = await findPlayer();
      return () => resultOf(services.Item.toggleFavorite(player));
    },
  },
  {
    name: 'a consumable',
    path: '/item/resource/',
    prepare: async () => {
      await expectTruth(open);
      const target = findInClub(open.club.inPile(CLUB).find(({ injury }) => injury)!);
      const stack = await findStack();
      return () => resultOf(services.Item.applyTo(stack, target));
    },
  },
  {
    name: 'a squad for a challenge',
    path: '/sbs/challenge/22',
    prepare: async () => {
      const { set, challenge } = await startChallenge('Foundations', 1);
      const { squad } = (await resultOf(services.ZDC.loadChallenge(challenge))).data!;
      const asked = challengeSets().flatMap(({ challenges }) => challenges);
      solveChallenge(
        open.club,
        asked.find(({ id }) => id === challenge.id)!,
      ).forEach((item, slot) => {
        // The position in the solution is the slot in the squad, so empty positions are skipped
        // and not closed up. The sandbox's item is turned into wire data first, as the factory
        // makes the app's records from that.
        if (item) squad!.addItemToSlot(slot, factories.Item.createItem(toItemData(item)));
      });
      // Saved during the preparation, so that this request isn't the one that gets lost or
      // doubled.
      await resultOf(services.ZDC.saveChallenge(challenge));
      return () => resultOf(services.ZDC.submitChallenge(challenge, set, true, false));
    },
  },
  {
    name: 'players for a challenge without a squad',
    path: '/item/submit',
    prepare: async () => {
      const { set, challenge } = await startChallenge('Clear the attic', 0);
      await resultOf(services.ZDC.initiateOneClickChallenge(challenge));
      const item = await findPlayer(({ definition }) => definition.rating >= 75);
      return () => resultOf(services.ZDC.submitOneClickChallenge(challenge, set, [Number(item.id)]));
    },
  },
  {
    name: 'the entry into an evolution',
    path: '/academy/slots',
    prepare: async () => {
      await expectTruth(open);
      const evolution = await openEvolution('Any way you like');
      await tryPlayer(evolution);
      const { slot, viewModel } = evolution;
      // One choice for each level, with the base level first and the others in the order of the
      // slot.
      const choices = [slot.baseLevel!, ...slot.levels].map((level) => level.getAwardSelection());
      return () => resultOf(viewModel.addItemToSlot(slot.id, slot.getPlayerItemId(), undefined, choices));
    },
  },
  {
    name: 'an evolution that goes on',
    path: '/academy/resume',
    prepare: async () => {
      await expectTruth(open);
      const { slot, viewModel } = await openEvolution('School of the north');
      return () => resultOf(viewModel.resumeSlot(slot.id));
    },
  },
  {
    name: 'an evolution that ends early',
    path: '/academy/cancel',
    prepare: async () => {
      await expectTruth(open);
      const { slot, viewModel } = await openEvolution('Sprint week');
      return () => resultOf(viewModel.requestCancelTimedEvolution(slot.id));
    },
  },
  {
    name: 'an evolution that is taken back',
    path: '/academy/remove',
    prepare: async () => {
      await expectTruth(open);
      const { slot } = await openEvolution('Second wind');
      return () => resultOf(services.Academy.removeEvoUpgrade(slot.getPlayerItemId()));
    },
  },
];

/** One copy of a stack is like the other: of those more can go. */
const unique = deeds.filter(({ path }) => !path.startsWith('/item/resource'));

/**
 * Has the next request that changes something there get no answer, whether or not it arrives. With `cutsOff` the connection is
 * lost for good.
 */
function lose(path: string, arrives: boolean, cutsOff = false): void {
  const send = globalThis.fetch;
  // Turns true at the first request that matches and stays so: later ones go through again, unless
  // cutsOff is set.
  let isLost = false;
  vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) => {
    const { method, url } = new Request(input, init);
    // Reads don't count, nor does the saving of a squad, whose address can contain the path of a
    // challenge. The path may match anywhere in the address, so a short one such as /item also
    // fits /item/resource.
    const isMeant = !isLost && method !== 'GET' && url.includes(path) && !url.endsWith('/squad');
    if (!isMeant && !(isLost && cutsOff)) return send(input, init);
    isLost = true;
    // When it arrives, the sandbox has finished the work before the error is thrown, and only its
    // answer is dropped. Requests that fail later because of cutsOff aren't meant, so they never
    // arrive.
    if (isMeant && arrives) await send(input, init);
    // A TypeError is what fetch rejects with when the network fails; an answer with an error
    // status would be a different case for the app.
    throw new TypeError('Failed to fetch');
  });
}

describe('what the browser sends twice, as the connection broke, has been done once:', () => {
  test.each(unique)('$name', async ({ path, prepare }) => {
    const act = await prepare();
    const send = globalThis.fetch;
    vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) => {
      const { method, url } = new Request(input, init);
      // The first answer is awaited and dropped, so the app sees only the second. The repeated
      // request must therefore succeed too, and must not spend or move anything again.
      if (method !== 'GET' && url.includes(path)) await send(input, init);
      return send(input, init);
    });
    expect(await act()).toMatchObject({ success: true });
    await expectTruth(open);
  });
});

describe('what nobody could say of the first time has been done once the user tries again:', () => {
  test.each(deeds)('$name', async ({ path, prepare }) => {
    const act = await prepare();
    const send = globalThis.fetch;
    // The request arrives, but everything after it fails, so the app can't ask what became of it
    // and has to give up. The same function is then called again over the old fetch: it must
    // report success although the work was done the first time.
    lose(path, true, true);
    expect(await untilGivenUp(act)).toMatchObject({ success: false, isExplained: true });
    vi.stubGlobal('fetch', send);
    expect(await act()).toMatchObject({ success: true });
    await expectTruth(open);
  });
});

describe.each([
  ['whose answer gets lost has been done', true],
  ['that gets lost on its way has not', false],
])('what %s, and nobody is left in doubt:', (_, arrives) => {
  test.each(deeds)('$name', async ({ path, prepare }) => {
    const act = await prepare();
    const toasts = hearToasts();
    lose(path, arrives);
    // The connection is back after one failure, so the app can find out what happened. The flag
    // that steers the fault is also the expected result: success if the request arrived, failure
    // if it didn't.
    const { success } = await act();
    expect(success).toBe(arrives);
    expect(toasts).not.toContain('*notification.answerLost');
    await expectTruth(open);
  });
});
