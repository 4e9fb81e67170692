import { expect, vi } from 'vitest';
import { isConsumable, type Definition } from '../sandbox/world/football/definitions.ts';
import { RIVAL } from '../sandbox/world/state/Auction.ts';
import type { Club } from '../sandbox/world/state/Club.ts';
import type { Item } from '../sandbox/world/state/Item.ts';
import { World } from '../sandbox/world/World.ts';
import { AuctionTradeStateEnum } from '../src/backend/wire/market.ts';
import { getDefaultDispatcher } from '../src/core/appMain.ts';
import { AppNotification } from '../src/core/base/AppNotification.ts';
import { resultOf } from '../src/core/base/resultOf.ts';
import { ItemPile } from '../src/items/enums/itemEnums.ts';
import type { QVItemEntity } from '../src/items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../src/items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../src/items/search/searchEnums.ts';
import { repositories, services } from '../src/registries.ts';
import { QVLoginController } from '../src/signin/login/QVLoginController.ts';
import { dropLateAnswers } from './lateAnswers.ts';
import { startApp, type StartedApp } from './startApp.ts';
import { stopTimers } from './timers.ts';

export interface OpenClub extends StartedApp {
  /** What the back end knows of the club. */
  readonly club: Club;
}

async function enterClub(accountKey: string, world: World): Promise<OpenClub> {
  const started = await startApp(accountKey, world);
  await started.app.getStorage().initialize();
  started.world.settings.set('enableSeasonalCampaigns', 0); // objectives would have a say in whatever is done
  const controller = new QVLoginController();
  started.app.setLoginController(controller);
  controller.login();
  await vi.waitFor(() => expect(services.EventToken.areDefinitionsLoaded()).toBe(true), { interval: 1 });
  started.sent.length = 0;
  return { ...started, club: started.world.clubOf(services.User.getUser()!.selectedPersona) };
}

/** Starts an app and signs it in, up to where the game view would show. Time stands still on the market, and objectives are off. */
export async function openClub(): Promise<OpenClub> {
  const now = Date.now();
  return enterClub('regular', new World({ now: () => now }));
}

/** Ends the app as if its page was gone, and starts it anew on the same device. */
export async function reopenClub({ world }: OpenClub, accountKey = 'regular'): Promise<OpenClub> {
  stopTimers();
  dropLateAnswers();
  world.faults.clear();
  return enterClub(accountKey, world);
}

/** Has a console sell the player of that name while the user is away. */
export function sellOnConsole({ club }: OpenClub, name: string | null | undefined): void {
  const known = repositories.Item.getClub();
  const players = known.search(Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER }));
  club.items.delete(Number(players.find((item) => item.getStaticData().name === name)!.id));
  known.outdate();
}

/** Wins an auction for the club; the item waits on the watch list. */
export function win({ world, club }: OpenClub, definition: Definition): Item {
  const offer = { startingBid: 200, buyNowPrice: 0, duration: 3600 };
  const auction = world.market.offer(world.mint.make(definition), world.clubOf(RIVAL), offer);
  auction.watchers.add(club.personaId);
  Object.assign(auction, { bidder: club.personaId, currentBid: 200, state: AuctionTradeStateEnum.CLOSED, plans: [] });
  return club.add(auction.item, ItemPile.INBOX);
}

function getIds(items: Iterable<{ readonly id: number | string }>): (number | string)[] {
  return Array.from(items, ({ id }) => id).toSorted();
}

async function countConsumables(): Promise<Record<number, number>> {
  const criteria = new QVSearchCriteriaDTO();
  Object.assign(criteria, { type: SearchType.CONSUMABLES_DEVELOPMENT, category: SearchCategory.ANY, count: 999 });
  const { response } = await resultOf(services.Club.search(criteria));
  return Object.fromEntries(response!.items.map(({ definitionId, stackCount }) => [definitionId, stackCount]));
}

/** What a user who looks everywhere finds in the app. */
async function look(): Promise<object> {
  const { Item, Club, User } = services;
  const players = new QVSearchCriteriaDTO();
  Object.assign(players, { type: SearchType.PLAYER, count: 999 });
  const idsOf = async (list: Promise<{ readonly response?: { readonly items: readonly QVItemEntity[] } }>) =>
    getIds((await list).response!.items);
  return {
    unassigned: await idsOf(resultOf(Item.requestUnassignedItems())),
    transferList: await idsOf(resultOf(Item.requestTransferItems())),
    watchList: await idsOf(resultOf(Item.requestWatchedItems())),
    storage: await idsOf(resultOf(Item.searchStorageItems(new QVSearchCriteriaDTO()))),
    players: await idsOf(resultOf(Club.search(players))),
    consumables: await countConsumables(),
    coins: User.getUser()!.coins.amount,
  };
}

/** Compares all that the app shows of the user's items and coins with what the back end has. */
export async function expectTruth({ world, club }: OpenClub): Promise<void> {
  const auctions = world.market.all();
  const offered = auctions.filter(({ seller }) => seller === club.personaId).map(({ item }) => item);
  const watched = auctions.filter(({ watchers }) => watchers.has(club.personaId)).map(({ item }) => item);
  const inPile = (pile: ItemPile, isWanted: (item: Item) => boolean = () => true) =>
    getIds(club.inPile(pile).filter(isWanted));
  const consumables: Record<number, number> = {};
  for (const { definition } of club.inPile(ItemPile.CLUB).filter((item) => isConsumable(item.definition))) {
    consumables[definition.id] = (consumables[definition.id] ?? 0) + 1;
  }
  await vi.waitFor(async () =>
    expect(await look()).toEqual({
      unassigned: inPile(ItemPile.PURCHASED),
      transferList: getIds(new Set([...offered, ...club.inPile(ItemPile.TRANSFER)])),
      watchList: getIds(new Set([...watched, ...club.inPile(ItemPile.INBOX)])),
      storage: inPile(ItemPile.STORAGE),
      players: inPile(ItemPile.CLUB, ({ definition }) => definition.type === 'player'),
      consumables,
      coins: club.coins,
    }),
  );
}

/** The requests that were meant to change something. */
export function getChanges({ sent }: OpenClub): string[] {
  return sent.filter((request) => !request.startsWith('GET'));
}

/** What the app is told from now on, by the names of the notifications, and not of balances that were asked for before. */
export async function listen(): Promise<{ readonly name: AppNotification; readonly payload: unknown }[]> {
  await resultOf(services.User.requestCurrencies());
  const heard: { name: AppNotification; payload: unknown }[] = [];
  for (const name of Object.values(AppNotification)) {
    getDefaultDispatcher().addObserver(name, heard, (_, _sender, payload) => heard.push({ name, payload }));
  }
  return heard;
}
