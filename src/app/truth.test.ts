/*
 * Checks that the app's data agrees with the sandbox back end after overlapping, late and refused
 * requests. The first test has old answers arrive after a newer change. The second plays random
 * rounds: each may set up faults, starts up to three pieces of work together, waits for them,
 * clears the faults and compares both sides. Now and then a round begins by ending the app with an
 * unsaved squad and opening it again, after which the new club replaces the old one. The helpers
 * read through the app's services and check against the sandbox's state.
 */
import { expect, test, vi } from 'vitest';
import { Random } from '../../sandbox/world/Random.ts';
import { currentDefinition } from '../../sandbox/world/state/evolvedItem.ts';
import { tap } from '../../test/Finger.ts';
import { expectTruth, openClub, reopenClub, win, type OpenClub } from '../../test/openClub.ts';
import type { KXObservable } from '../core/base/KXObservable.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { AcademyStatEnum as Stat } from '../items/enums/AcademyStatEnum.ts';
import { ItemPile } from '../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../items/search/searchEnums.ts';
import { controllers, repositories, services, utils } from '../registries.ts';
import { QVAppSettingsViewController } from '../signin/settings/QVAppSettingsViewController.ts';
import { outdateData } from './outdateData.ts';

const ROUNDS = 150;
const HOUR = 3600;
const { CLUB, STORAGE, TRANSFER } = ItemPile;

const criteria = (type: SearchType, category: SearchCategory = SearchCategory.ANY) =>
  Object.assign(new QVSearchCriteriaDTO(), { type, category, count: 999 });

/**
 * Each call makes a new criteria object, so that no search shares one with another.
 */
const searchClub = async (...kind: Parameters<typeof criteria>) =>
  (await resultOf(services.Club.search(criteria(...kind)))).response!.items;
const getConsumables = async () => [
  ...(await searchClub(SearchType.CONSUMABLES_DEVELOPMENT)),
  ...(await searchClub(SearchType.CONSUMABLES_TRAINING)),
  ...(await searchClub(SearchType.CONSUMABLES_TRAINING, SearchCategory.MANAGER_LEAGUE)),
];
const getMarket = async () =>
  (await resultOf(services.Item.searchTransferMarket(criteria(SearchType.PLAYER), 1))).data!.items;

/** Where a user may come upon an item. */
const places: readonly (() => Promise<readonly QVItemEntity[]>)[] = [
  () => searchClub(SearchType.PLAYER),
  getConsumables,
  async () => (await resultOf(services.Item.requestUnassignedItems())).response!.items,
  async () => (await resultOf(services.Item.requestTransferItems())).response!.items,
  async () => (await resultOf(services.Item.searchStorageItems(new QVSearchCriteriaDTO()))).response!.items,
  async () => (await resultOf(services.Item.requestWatchedItems())).response!.items,
  getMarket,
];

/**
 * The services answer with different types, and the tests don't look at these results. The casts
 * to never below let all of them stand in one table.
 */
type Deed = (item: QVItemEntity) => KXObservable<never[]>;

/** Where moves lead. */
const moves: Readonly<Record<string, ItemPile>> = {
  'to the club': CLUB,
  'to the transfer list': TRANSFER,
  'to the storage': STORAGE,
};

/** What can be done with one: not all of it is allowed with every item, as when two screens know different things of it. */
const deeds: Readonly<Record<string, Deed>> = {
  'quick sell': (item) => services.Item.discard(item) as never,
  list: (item) => services.Item.list(item, 5000, 9000, HOUR) as never,
  watch: (item) => services.Item.target(item) as never,
  'stop watching': (item) => services.Item.untarget(item) as never,
  buy: (item) => services.Item.bid(item, item.getAuctionData().buyNowPrice) as never,
  // This one and the next ignore the item: they concern all expired or sold auctions at once,
  // whichever item was picked.
  relist: () => services.Item.relistExpiredAuctions() as never,
  'clear sold': () => services.Item.clearSoldItems() as never,
};

/**
 * The two indexes may be the same, which changes nothing. The result of the save isn't checked:
 * after a refusal the app keeps its unsaved changes, and compareSquads allows for that.
 */
async function changeSquad(random: Random): Promise<void> {
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  squad.swapPlayersByIndex(random.whole(0, 10), random.whole(0, 22));
  await resultOf(services.Squad.save(squad));
}

/** What ends the app while a squad has changes that couldn't be saved. */
const departures: Readonly<Record<string, (open: OpenClub) => void>> = {
  'the line goes': ({ world }) => {
    world.faults.offline = true;
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    utils.PopupManager.showNoInternetConnectionPopup();
  },
  'another language': ({ app, shown }) => {
    // Stands in for the real restart and notes it in the list that leaveAndReturn watches.
    vi.spyOn(app, 'restart').mockImplementation(() => void shown.push('restart'));
    const chooser = vi.spyOn(controllers.QVLanguageSelectViewController.prototype, 'setLanguageSelectCallback');
    const settings = new QVAppSettingsViewController();
    settings.init();
    const button = settings.getView().getLanguageButton().getRootElement();
    document.body.append(button);
    tap(button);
    button.remove();
    settings.dealloc();
    // No language is picked on a screen: the callback that the settings handed to the chooser is
    // taken from the spy and called directly. The settings are gone by then, so it has to work
    // without them.
    (chooser.mock.lastCall as [() => void])[0]();
  },
};

/** Whoever comes back finds the squad as he or she has left it. */
async function leaveAndReturn(open: OpenClub, random: Random, name: string): Promise<OpenClub> {
  // Clears away older changes first. The one refusal set up next then meets the save of the swap
  // that follows, which leaves exactly that swap unsaved when the app ends.
  await services.Squad.saveAll();
  open.world.faults.add({ path: '/squad/', method: 'PUT', status: 500, times: 1 });
  await changeSquad(random);
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  // Read from the app before it ends, as the sandbox doesn't have the swap yet. After the return
  // the sandbox must have these ids in the same order.
  const players = squad.getPlayers().map(({ item }) => item.id);
  departures[name]!(open);
  await vi.waitFor(() => expect(['showLoginView', 'restart']).toContain(open.shown.at(-1)), { interval: 1 });
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  const next = await reopenClub(open);
  expect(next.club.squads.find(squad.getId()).players.map(({ id }) => id)).toEqual(players);
  return next;
}

/** Has players of the club go through two evolutions each, of which the second makes them better than the first. */
function evolvePlayers({ club }: OpenClub): void {
  const players = club.inPile(CLUB).filter(({ definition, loan }) => definition.type === 'player' && !loan);
  // Takes the players at positions 0, 4, 8 and so on, unless they have evolved already. With a
  // rating of 80 the history holds 81 after the first evolution and 82 after the second, so taking
  // one back shows in the rating.
  for (const player of players.filter(({ evolved }, index) => !evolved && index % 4 === 0)) {
    const history = [1, 2].map((id) => ({ id, stats: [{ id: Stat.OVR, totalBonus: player.definition.rating + id }] }));
    // Must come before the next line, or the flag would always be remembered as true.
    player.evolved = { history, flags: [], wasUntradeable: player.isUntradeable };
    player.isUntradeable = true;
  }
}

/** Takes an evolution back from a player whom a screen shows. */
async function takeBack({ club }: OpenClub, random: Random): Promise<void> {
  const player = random.pick((await searchClub(SearchType.PLAYER)).filter((item) => item.canRemoveEvolution()));
  await resultOf(services.Academy.removeEvoUpgrade(player.id));
  // Other work runs at the same time, so the player may have left the club by now. The record read
  // before the request is the one checked: it must have changed in place.
  const held = club.items.get(Number(player.id));
  if (held) expect(player.rating).toBe(currentDefinition(held).rating);
}

/** Sends a player into the club who was won, though the club has one already. */
async function swapWon(open: OpenClub, random: Random): Promise<void> {
  const owned = open.club.inPile(CLUB).filter(({ isUntradeable, loan }) => !isUntradeable && !loan);
  const { id } = win(open, random.pick(owned.filter(({ definition }) => definition.type === 'player')).definition);
  // The win happened in the sandbox alone, so the app has to be told that its list is outdated
  // before it asks for it.
  repositories.Item.setDirty(ItemPile.INBOX);
  const { response } = await resultOf(services.Item.requestWatchedItems());
  const item = response!.items.find((one) => one.id === id);
  if (item) await resultOf(services.Item.move(item, CLUB));
}

/** The app's squad beside the back end's. What couldn't be sent yet may differ. */
async function compareSquads({ club }: OpenClub): Promise<void> {
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  if (squad.hasUnsavedChanges()) return;
  const { players } = club.squads.find(squad.getId());
  expect(squad.getPlayers().map(({ item }) => item.id)).toEqual(players.map(({ id }) => id));
}

test.each<[string, string, (open: OpenClub) => Promise<unknown>]>([
  ['a claimed reward', '/purchased/items', () => resultOf(services.Champions.claimRewards())],
  [
    'a player sent to the transfer list',
    '/club',
    async ({ club }) => {
      const player = club
        .inPile(CLUB)
        .find(({ definition, isUntradeable }) => definition.type === 'player' && !isUntradeable)!;
      // Searches what the app has at hand, without a request, so that the move goes out while the
      // delayed reads are still on their way.
      const item = repositories.Item.getClub()
        .search(criteria(SearchType.PLAYER))
        .find(({ id }) => id === player.id)!;
      await resultOf(services.Item.move(item, TRANSFER));
    },
  ],
])('after a return, what was read before %s and arrives after it brings nothing back', async (_, path, act) => {
  const open = await openClub();
  await searchClub(SearchType.PLAYER);
  outdateData();
  for (const late of [path, '/user/credits']) open.world.faults.add({ path: late, lag: 200, times: 1 });
  // Started but not awaited: act has to run between these requests and their late answers.
  // Awaiting them here would leave nothing outdated to arrive.
  const reads = [
    resultOf(services.Item.requestUnassignedItems()),
    searchClub(SearchType.PLAYER),
    resultOf(services.User.requestCurrencies()),
  ];
  await act(open);
  await Promise.all(reads);
  await expectTruth(open);
});

test('whatever is done, at the same time, late or refused: the app holds what the back end holds', async () => {
  let open = await openClub();
  evolvePlayers(open);
  // A fixed seed gives the same series of draws in each run.
  const random = new Random(4);
  const history: string[] = [];
  const endings = Object.keys(departures);
  for (let round = 0; round < ROUNDS; round += 1) {
    // True in rounds 24, 49, 74, 99, 124 and 149. Dividing by 25 and rounding down gives 0 to 5,
    // so with two endings they take turns.
    if (round % 25 === 24) {
      const ending = endings[Math.floor(round / 25) % endings.length]!;
      history.push(`${round}: ${ending}`);
      open = await leaveAndReturn(open, random, ending);
    }
    if (random.chance(0.4)) {
      const lateness = random.pick(['delay', 'lag']);
      open.world.faults.add({ path: '/game/', [lateness]: random.whole(1, 15), times: 1 });
    }
    if (random.chance(0.2)) {
      const status = random.pick([403, 409, 461, 471, 500]);
      open.world.faults.add({ path: random.pick(['/item', '/trade', '/auctionhouse', '/club']), status, times: 1 });
      history.push(`next refused with ${status}`);
    }
    const work = Array.from({ length: random.whole(1, 3) }, async () => {
      // The chances apply one after the other: 20% change the squad, 5% of the remaining 80% (4%)
      // take an evolution back, 5% of the remaining 76% (3.8%) swap a player who was won, and
      // 72.2% go on to a random action.
      if (random.chance(0.2)) return changeSquad(random);
      if (random.chance(0.05)) return takeBack(open, random);
      if (random.chance(0.05)) return swapWon(open, random);
      const [name, place] = [random.pick(Object.keys({ ...moves, ...deeds })), random.whole(0, places.length - 1)];
      const items = await places[place]!();
      if (items.length === 0) return undefined;
      const item = random.pick(items);
      const isOnMarket = item.getAuctionData().isValid() && !item.getAuctionData().tradeOwner;
      const isForMarket = ['watch', 'stop watching', 'buy'].includes(name);
      // Left out are moves to the pile where the item is already, and anything but watching, no
      // longer watching and buying for an item that someone else sells.
      if (moves[name] === item.pile || (isOnMarket && !isForMarket)) return undefined; // no screen offers it
      history.push(`${round}: ${name}, ${item.id} (${item.type} ${item.definitionId}) from place ${place}`);
      const pile = moves[name];
      return resultOf<never>((pile === undefined ? deeds[name]!(item) : services.Item.move(item, pile)) as never);
    });
    await Promise.all(work);
    // A fault whose path wasn't asked for is still waiting, and would otherwise hit the requests
    // of the comparison.
    open.world.faults.clear();
    try {
      await expectTruth(open);
      await compareSquads(open);
    } catch (error) {
      // Adds the last twelve entries of the history to the message and keeps the failed comparison
      // as the cause, since the difference alone doesn't tell which actions led to it.
      throw new Error(`After: ${history.slice(-12).join('; ')}`, { cause: error });
    }
  }
});
