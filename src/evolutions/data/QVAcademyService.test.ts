/*
 * Drives the academy service through the app's own services against a sandbox club, whose clock,
 * settings, faults and items the tests can change behind the app's back. Before each test a club
 * is opened, its players are loaded and the evolutions are read, so that later lookups find
 * records in the shared repositories. A test then acts through the service and looks at those same
 * records. Many end by resetting the academy's records and comparing what the app showed with what
 * it shows after reading everything again.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { isEvolving } from '../../../sandbox/world/state/evolvedItem.ts';
import { listen, openClub, type OpenClub } from '../../../test/openClub.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { repositories, services } from '../../registries.ts';
import { QVAcademySlotSearchCriteriaDTO } from './QVAcademySlotSearchCriteriaDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';

const HOUR = 3600;
const { ACTIVE, INACTIVE, NOT_STARTED, STARTED } = AcademySlotState;

let open: OpenClub;

beforeEach(async () => {
  // The order matters: the club has to be open before anything is asked, and getPlayer finds only
  // players that the app has already loaded.
  open = await openClub();
  const players = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, count: 999 });
  await resultOf(services.Club.search(players));
  await findSlots();
});

/**
 * Asks for begun evolutions unless told otherwise; the details are spread last, so a slotStatus
 * among them wins.
 */
function search(details: Partial<QVAcademySlotSearchCriteriaDTO> = {}): QVAcademySlotSearchCriteriaDTO {
  return Object.assign(new QVAcademySlotSearchCriteriaDTO(), { slotStatus: STARTED, ...details });
}

/** Goes through all evolutions as the screens do, which ask for the whole hub only when it is needed. */
async function findSlots(): Promise<QVAcademySlotEntity[]> {
  const { Academy } = services;
  // The categories are read after this answer has come. Following a reset the repository holds
  // none, and the loop below would pass over nothing if it ran first.
  const own = await (Academy.requiresHubCall()
    ? resultOf(Academy.requestAcademyHub(search()))
    : resultOf(Academy.getSlottedSlots(search())));
  const slots = [...own.data!.slots];
  for (const { id: categoryId } of Academy.getCategories()) {
    const others = await resultOf(Academy.requestSlotsByCategory(search({ categoryId, slotStatus: NOT_STARTED })));
    slots.push(...others.data!.slots);
  }
  return slots;
}

/**
 * Reads the evolutions again on each call, so it also brings the app up to date. The result can be
 * undefined in spite of its type, which one test uses to show that an evolution is gone.
 */
async function findSlot(name: string): Promise<QVAcademySlotEntity> {
  return (await findSlots()).find(({ slotName }) => slotName === name)!;
}

/**
 * Looks only in the app's record of the club, not in the sandbox. A player who has left the club
 * gives undefined here, whatever the type says.
 */
function getPlayer(id: ItemId): QVItemEntity {
  return repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, id)!;
}

/** What evolutions can change about a player. */
function describePlayer(item: QVItemEntity | undefined): object | undefined {
  // Lists whose order has no meaning are sorted, so that two descriptions differ only when the
  // players do. A missing player stays undefined and doesn't throw.
  return (
    item && {
      rating: item.rating,
      rarity: item.rareflag,
      figures: item.getAttributes(),
      details: (item.upgrades?.subattributes ?? []).map(({ type, rating }) => `${type}: ${rating}`).toSorted(),
      stars: [item.getWeakFoot(), item.getSkillMoves()],
      positions: item.possiblePositions.toSorted(),
      traits: item
        .getRoroDezovs()
        .map((trait) => [trait.traitId, trait.isIcon].join())
        .toSorted(),
      roles: [...item.getPlusRoles(), ...item.getPlusPlusRoles()].map(({ uniqueKey }) => uniqueKey).toSorted(),
      looks: item.cosmetics.map(({ assetId }) => assetId),
    }
  );
}

function describeSlot(slot: QVAcademySlotEntity): object {
  return {
    name: slot.slotName,
    status: slot.status,
    player: slot.realPlayerId,
    levels: slot.levels.map(({ status, selectedAwardIndex, objectives }) => [
      status,
      selectedAwardIndex,
      ...objectives.map(({ progress }) => progress),
    ]),
  };
}

/** Compares all that the app shows of evolutions and evolved players with what a new start would show. */
async function expectTruth(): Promise<void> {
  // The slots are awaited first, because the ids and isFull are read from the repository that this
  // search brings up to date.
  const look = async () => ({
    slots: (await findSlots()).toSorted((one, other) => one.id - other.id).map(describeSlot),
    ids: [services.Academy.getActiveSlotIds(), services.Academy.getInactiveSlotIds()],
    isFull: services.Academy.isFull(),
  });
  // What the app holds has to be captured before the reset. The second look then starts from an
  // empty repository, so a change that the app failed to make in its own records shows up as a
  // difference.
  const seen = await look();
  services.Academy.reset();
  expect(seen).toEqual(await look());

  // The sandbox says which players are evolved, so one that the app has overlooked is still
  // compared.
  const evolved = [...open.club.items.values()].filter((item) => item.evolved && item.pile === ItemPile.CLUB);
  const describeAll = (items: readonly QVItemEntity[]) =>
    items.map((item) => ({
      ...describePlayer(item),
      id: item.id,
      state: [item.isEnrolledInAcademy(), item.isActiveInAcademy(), item.isActiveInTimedEvolution()],
      trade: [item.tradable, item.tradableBeforeAcademy],
    }));
  // Both lists are compared by position, so the answer has to keep the order in which the ids were
  // asked for.
  const { response } = await resultOf(services.Item.requestItemsById(evolved.map(({ id }) => id)));
  expect(describeAll(evolved.map(({ id }) => getPlayer(id)))).toEqual(describeAll(response!.items));
}

/** A player of the club for whom the back end has a place in the evolution. */
async function findCandidate(
  { id }: QVAcademySlotEntity,
  isWanted: (item: Item) => boolean = () => true,
): Promise<ItemId> {
  // The back end filters by the evolution here. Loaned players and those already evolving are then
  // passed over by their sandbox records, which are also what isWanted gets to see. With nobody
  // left, reading the id throws and the test fails at once.
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, academySlotId: id, count: 999 });
  const { items } = (await resultOf(services.Club.search(criteria))).response!;
  const found = items.find((item) => {
    const held = open.club.items.get(Number(item.id))!;
    return !held.loan && !isEvolving(held) && isWanted(held);
  });
  return found!.id;
}

/**
 * Puts the base level before the others, so an evolution without one would throw here.
 */
function getChoices({ baseLevel, levels }: QVAcademySlotEntity) {
  return [baseLevel!, ...levels].map((level) => level.getAwardSelection());
}

/** Does what the current level of the active evolution asks for, on a console. */
function finishLevel(): void {
  // Counts nine of both kinds of deed, so callers needn't know which of the two a level asks for.
  // The app isn't told; it learns of the progress with a later request.
  for (const deed of ['match', 'challenge'] as const) open.club.evolutions.count(deed, 9);
}

test('takes the same players as the back end', async () => {
  const { items } = open.club;
  // The empty list makes flatMap drop ids for which the app has no player in the club.
  await resultOf(services.PlayerMetaData.updateItemPlayerMeta([...items.keys()].flatMap((id) => getPlayer(id) ?? [])));
  const slots = await findSlots();
  // Keeps the loop from passing merely because few evolutions were found.
  expect(slots.length).toBeGreaterThan(16);
  for (const slot of slots) {
    const criteria = Object.assign(new QVSearchCriteriaDTO(), {
      type: SearchType.PLAYER,
      academySlotId: slot.id,
      count: 999,
    });
    const { response } = await resultOf(services.Club.search(criteria));
    // This is the app's own judgement, made without the back end. Being a goalkeeper is checked
    // apart from the requirements, so both conditions are needed to match the search.
    const accepted = [...items.keys()].filter((id) => {
      const player = getPlayer(id);
      return player && (!slot.isGkExclusive() || player.isGK()) && slot.meetsRequirements(player);
    });
    // The name is part of the compared pair, so a failure tells which evolution the two sides
    // disagree on. Both id lists go through the same sort, so order plays no part.
    expect([slot.slotName, response!.items.map(({ id }) => id).toSorted()]).toEqual([
      slot.slotName,
      accepted.toSorted(),
    ]);
    // Two empty lists would agree as well and prove nothing.
    expect(accepted).not.toEqual([]);
  }
});

test('makes of players what the previews have shown', async () => {
  const { Academy } = services;
  const names = (await findSlots()).filter((slot) => slot.status === NOT_STARTED).map(({ slotName }) => slotName);
  // Names are kept and not records, since each round reads its slot again after the rounds before
  // have changed the club. 'Long weekend' is left out because the back end refuses entry to it, as
  // a later test shows.
  for (const name of names.filter((one) => one !== 'Long weekend')) {
    const slot = await findSlot(name);
    const playerId = await findCandidate(slot);
    const preview = (await resultOf(Academy.getSlotPreview(slot.id, playerId))).data!.updatedSlot!;
    const promised = preview.levels.map(({ boostedPlayer }) => describePlayer(boostedPlayer));
    // Starts as the player on the base level and moves on to each promise once it is kept. When
    // the second level is claimed, the original player therefore has to match the promise of the
    // first.
    let before = describePlayer(preview.baseLevel!.boostedPlayer);
    // Coins are taken where there is a price in coins, otherwise points. A free evolution has
    // neither, so the currency stays undefined.
    const currency = [GameCurrency.COINS, GameCurrency.POINTS].find((one) => slot.getPrice(one) > 0);
    const entry = await resultOf(Academy.addItemToSlot(slot.id, playerId, currency, getChoices(slot)));
    expect([name, entry.success]).toEqual([name, true]);
    for (const promise of promised) {
      finishLevel();
      // A timed level needs time to pass as well as deeds; for other evolutions the clock stands
      // still.
      open.world.clock.advance(slot.timed ? 24 * HOUR : 0);
      await findSlots();
      const { data } = await resultOf(Academy.claimSlot(slot.id));
      expect([name, describePlayer(getPlayer(playerId))]).toEqual([name, promise]);
      // Checks identity, not just equal values: the player in the answer must be the very record
      // that the repository holds, or screens sharing that record would miss the upgrade.
      expect(data!.upgradedPlayer).toBe(getPlayer(playerId));
      expect(describePlayer(data!.originalPlayer)).toEqual(before);
      before = promise;
    }
    // Once the last level has been claimed, the player has to be free again.
    expect(getPlayer(playerId).isEvolutionInProgress()).toBe(false);
  }
  await expectTruth();
});

test('grants a level once, however often it is claimed', async () => {
  const { world, sent } = open;
  world.settings.set('enableSeasonalCampaigns', 1);
  const heard = await listen();
  const slot = await findSlot('Lantern light');
  const { rating } = getPlayer(slot.realPlayerId);
  // Forgets the requests made while setting up, so that the count below covers the claims alone.
  sent.length = 0;

  // Both claims are begun before either is answered, as with a double tap. Both callers hear of
  // success, yet one request goes out, one notification is heard and the rating rises by one.
  const taps = [services.Academy.claimSlot(slot.id), services.Academy.claimSlot(slot.id)];
  const results = await Promise.all(taps.map(resultOf));
  expect(results.map(({ success }) => success)).toEqual([true, true]);
  expect(sent).toHaveLength(1);
  expect(heard.filter(({ name }) => name === AppNotification.OBJECTIVE_UPDATE)).toHaveLength(1);
  expect(getPlayer(slot.realPlayerId).rating).toBe(rating + 1);

  // Names level 1, which has just been granted. The back end refuses with 462, and the rating must
  // stay at one above the start, not two.
  const again = await resultOf(services.Academy.claimSlot(slot.id, 1));
  expect(again).toMatchObject({ success: false, error: { code: 462 }, data: { rewardedSlot: undefined } });
  expect(getPlayer(slot.realPlayerId).rating).toBe(rating + 1);
  await expectTruth();
});

test('grants what the user has chosen', async () => {
  const { Academy } = services;
  const slot = await findSlot('Any way you like');
  const playerId = await findCandidate(slot, ({ definition }) => definition.rating < 75);
  await resultOf(Academy.addItemToSlot(slot.id, playerId, undefined, getChoices(slot)));
  await findSlots();
  // The last argument asks for a preview of choice 2 on level 1. The answer holds a player for
  // each of the three choices, numbered from one; the next call then settles on choice 3.
  const preview = (await resultOf(Academy.selectLevelAward(slot.id, 1, 2, true))).data!;
  expect(Object.keys(preview.recalculatedChoices)).toEqual(['1', '2', '3']);
  const choice = (await resultOf(Academy.selectLevelAward(slot.id, 1, 3))).data!;
  // The player shown for level 1 after choosing has to be the one that the preview had already
  // shown for choice 3.
  expect(describePlayer(choice.bonusesPerLevel[1])).toEqual(describePlayer(preview.recalculatedChoices[3]));
  await expectTruth();

  finishLevel();
  await findSlots();
  await resultOf(Academy.claimSlot(slot.id));
  // Attributes are told apart by position: pace is at index 0 and physicality at index 5, so the
  // empty places skip those between.
  const [pace, , , , , physicality] = getPlayer(playerId).getAttributes();
  const [, , , , , expected] = choice.recalculatedChoices[3]!.getAttributes();
  expect([pace, physicality]).toEqual([preview.previewedPlayer.getAttribute(0), expected]);
});

test('lets one evolution wait for another', async () => {
  const [waiting, running] = [await findSlot('School of the north'), await findSlot('Second wind')];
  const { data } = await resultOf(services.Academy.resumeSlot(waiting.id));
  expect(data).toEqual({ activatedSlotId: waiting.id, pausedSlotId: running.id });
  // The statuses are read from records found before the call, so resuming has to change those very
  // records, and the two players with them.
  expect([waiting.status, running.status]).toEqual([ACTIVE, INACTIVE]);
  expect([waiting, running].map((slot) => getPlayer(slot.realPlayerId).isActiveInAcademy())).toEqual([true, false]);
  await expectTruth();

  const slot = await findSlot('New leaf');
  // Entering a new evolution pauses the one that was resumed above, so the answer has to list that
  // one as inactive, together with its player.
  const entry = await resultOf(services.Academy.addItemToSlot(slot.id, await findCandidate(slot), undefined, []));
  expect(entry.data).toMatchObject({ activeSlots: [{ id: slot.id }], inactiveSlots: [{ id: waiting.id }] });
  expect(entry.data!.inactiveSlots[0]!.player.id).toBe(waiting.realPlayerId);
  await expectTruth();
});

describe('time', () => {
  test('finishes a level, of which only the back end knows', async () => {
    const slot = await findSlot('Sprint week');
    const { rating } = getPlayer(slot.realPlayerId);
    expect([services.Academy.requiresHubCall(), slot.isClaimable()]).toEqual([false, false]);
    open.world.clock.advance(6 * HOUR);
    // The app's own check for finished levels goes by Date.now, so it is made to give the
    // sandbox's time. The check then asks for the hub, and the next findSlot learns that the level
    // can be claimed.
    vi.spyOn(Date, 'now').mockReturnValue(open.world.clock.now());
    expect(services.Academy.requiresHubCall()).toBe(true);
    expect((await findSlot('Sprint week')).isClaimable()).toBe(true);

    await resultOf(services.Academy.claimSlot(slot.id));
    // This level leaves the rating as it was, and the player stays in the evolution because there
    // is more of it to come.
    expect(getPlayer(slot.realPlayerId)).toMatchObject({ rating });
    expect(getPlayer(slot.realPlayerId).isActiveInTimedEvolution()).toBe(true);
    await expectTruth();
  });

  test('can be too short for the next level', async () => {
    const slot = await findSlot('Sprint week');
    // That is 420 hours: enough to finish the level, too many to leave time for another. The claim
    // therefore rewards the level and cancels the evolution in one answer.
    open.world.clock.advance(17 * 24 * HOUR + 12 * HOUR);
    await findSlots();
    const { data } = await resultOf(services.Academy.claimSlot(slot.id));
    expect(data).toMatchObject({ isCancelled: true, rewardedSlot: { id: slot.id } });
    expect(getPlayer(slot.realPlayerId).isActiveInTimedEvolution()).toBe(false);
    expect(await findSlot('Sprint week')).toBeUndefined();
  });

  test('need not be waited for', async () => {
    const slot = await findSlot('Sprint week');
    const heard = await listen();
    // The fault strikes once, so the first attempt to cancel is refused and the second gets
    // through. After the refusal the repository must still have its slots.
    open.world.faults.add({ path: '/academy/cancel', status: 462, times: 1 });
    expect(await resultOf(services.Academy.cancelTimedEvolution(slot.id))).toMatchObject({ success: false });
    expect(repositories.Academy.getSlots()).not.toEqual([]);

    // Cancelling has to work even while the feature is switched off. It is switched on again
    // before the evolutions are read below.
    services.Configuration.setFeatureEnabled('enableAcademy', false);
    expect(await resultOf(services.Academy.cancelTimedEvolution(slot.id))).toMatchObject({ success: true });
    services.Configuration.setFeatureEnabled('enableAcademy', true);
    // The player's record may be brought up to date after the cancelling has been answered, hence
    // the waiting.
    await vi.waitFor(() => expect(getPlayer(slot.realPlayerId).isEvolutionInProgress()).toBe(false));
    expect(heard).toContainEqual({
      name: AppNotification.ACADEMY_TIMED_EVO_CANCELLED,
      payload: { itemId: slot.realPlayerId },
    });
    expect((await findSlot('Sprint week')).status).toBe(NOT_STARTED);
    await expectTruth();
  });

  test('count as cancelled when that was done on a console', async () => {
    const { id } = await findSlot('Sprint week');
    // Cancels in the sandbox's own book, so the app doesn't hear of it. setDirty then makes the
    // app distrust its lists while the old record can still be found by id, and cancelling what is
    // already cancelled counts as success.
    const book = open.club.evolutions.at(open.world.clock.seconds());
    book.cancel(book.find(id));
    services.Academy.setDirty();
    expect(await resultOf(services.Academy.cancelTimedEvolution(id))).toMatchObject({ success: true });
  });
});

describe('takes evolutions back', () => {
  test('one after another, and with the last one the player leaves the club', async () => {
    const { Academy, Item } = services;
    // The annotation means the sandbox's type, although the line above uses the same name for a
    // service. The player must be tradeable at first, or the end of the test couldn't show that
    // this comes back.
    const isTradeable = ({ isUntradeable, definition }: Item) => !isUntradeable && definition.rating < 80;
    const slot = await findSlot('New leaf');
    const playerId = await findCandidate(slot, isTradeable);
    const before = describePlayer(getPlayer(playerId));
    await resultOf(Academy.addItemToSlot(slot.id, playerId, undefined, getChoices(slot)));
    await findSlots();
    await resultOf(Academy.claimSlot(slot.id));
    const once = describePlayer(getPlayer(playerId));
    const second = await findSlot('In a frame');
    await resultOf(Academy.addItemToSlot(second.id, playerId, GameCurrency.COINS, getChoices(second)));

    // With both flags set the answer shows the player as before the two evolutions, but nothing is
    // taken back: the player is still enrolled afterwards.
    const preview = await resultOf(Academy.removeEvoUpgrade(playerId, true, true));
    expect(describePlayer(preview.response!.item)).toEqual(before);
    expect(getPlayer(playerId).isEnrolledInAcademy()).toBe(true);

    // Listening starts after the preview, so the two notifications counted below belong to the two
    // removals.
    const heard = await listen();
    const shown = getPlayer(playerId);
    const first = await resultOf(Academy.removeEvoUpgrade(playerId));
    // The first removal has to change the existing record, not replace it. The player is back to
    // the state after 'New leaf', still in the club and not yet tradable.
    expect(getPlayer(playerId)).toBe(shown);
    expect(first.response).toMatchObject({ lastEvoRemoved: false, item: { pile: ItemPile.CLUB, tradable: false } });
    expect(describePlayer(getPlayer(playerId))).toEqual(once);
    await expectTruth();

    const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
    // Puts the player into a squad first, so that leaving the club can be seen there too: the
    // place has to become empty.
    squad.addItemToSlot(20, getPlayer(playerId));
    const last = await resultOf(Academy.removeEvoUpgrade(playerId));
    expect(last.response).toMatchObject({ lastEvoRemoved: true, item: { pile: ItemPile.PURCHASED, tradable: true } });
    expect(heard.filter(({ name }) => name === AppNotification.ACADEMY_EVO_UPGRADE_REMOVED)).toHaveLength(2);
    expect(getPlayer(playerId)).toBeUndefined();
    await vi.waitFor(() => expect(squad.getPlayer(20).isValid()).toBe(false));
    // The player is now among the unassigned items, with the figures from before the first
    // evolution.
    const { items } = (await resultOf(Item.requestUnassignedItems())).response!;
    expect(describePlayer(items.find(({ id }) => id === playerId))).toEqual(before);
  });

  test('also when the answer gets lost and the app has not met the player before', async () => {
    const { realPlayerId } = await findSlot('Second wind');
    // Without a record in the app, the player can't be taken from memory. Although one answer gets
    // lost, the result has to be a success that contains the player.
    repositories.Item.remove(getPlayer(realPlayerId));
    open.world.faults.add({ path: '/academy/remove', isLost: true, times: 1 });
    const answer = await resultOf(services.Academy.removeEvoUpgrade(realPlayerId));
    expect(answer).toMatchObject({ success: true, response: { lastEvoRemoved: true, item: { id: realPlayerId } } });
    await expectTruth();
  });
});

describe('tells screens why not', () => {
  const isWeak = ({ definition }: Item) => definition.rating < 80;
  const playerFor = async (name: string) => {
    const slot = await findSlot(name);
    return [slot, await findCandidate(slot, isWeak)] as const;
  };

  // Each row has a title, a request, and the status and error code it must end in. The requests
  // are functions because the club they work on is opened anew before each test.
  test.each<[string, () => Promise<unknown>, number, number]>([
    [
      'when too many wait for time to pass',
      async () => {
        const [{ id }, playerId] = await playerFor('Strength room');
        // The club starts with a timed evolution under way, so a limit of one leaves no place for
        // a second.
        open.world.settings.set('academyActiveTimedSlotLimit', 1);
        return resultOf(services.Academy.getSlotPreview(id, playerId));
      },
      400,
      460,
    ],
    [
      'when the player has it all',
      async () => {
        const [{ id }, playerId] = await playerFor('In a frame');
        await resultOf(services.Academy.addItemToSlot(id, playerId, GameCurrency.COINS, []));
        // Goes through both levels, claiming each by its number. The same player is then refused a
        // day later, so the refusal isn't about an evolution still running.
        for (let level = 1; level <= 2; level += 1) {
          finishLevel();
          await resultOf(services.Academy.claimSlot(id, level));
        }
        open.world.clock.advance(24 * HOUR);
        return resultOf(services.Academy.getSlotPreview(id, playerId));
      },
      403,
      496,
    ],
    [
      'when the evolution has a player',
      async () => {
        const [{ id }, playerId] = await playerFor('Second wind');
        return resultOf(services.Academy.addItemToSlot(id, playerId, undefined, []));
      },
      409,
      409,
    ],
    [
      'when it would not be over in time',
      async () => {
        const [{ id }, playerId] = await playerFor('Long weekend');
        return resultOf(services.Academy.addItemToSlot(id, playerId, undefined, []));
      },
      403,
      461,
    ],
    [
      'when it costs more than there is',
      async () => {
        const [{ id }, playerId] = await playerFor('In a frame');
        // Set after the candidate has been found, and too little for the price in coins.
        open.club.coins = 2499;
        return resultOf(services.Academy.addItemToSlot(id, playerId, GameCurrency.COINS, []));
      },
      403,
      470,
    ],
  ])('%s', async (_, ask, status, code) => {
    // A refusal must leave nothing half done, so the app's records are compared with a new reading
    // as well.
    expect(await ask()).toMatchObject({ success: false, status, error: { code } });
    await expectTruth();
  });

  test('when a category has closed, which the user hears of as well', async () => {
    const toasts: unknown[] = [];
    // Collects the messages meant for the user. They may come after the answer, which is why the
    // check below waits.
    services.Notification.display.observe(toasts, (__, { message }) => toasts.push(message));
    const result = await resultOf(services.Academy.requestSlotsByCategory(search({ categoryId: 99 })));
    expect(result).toMatchObject({ success: false, status: 403, error: { code: 462 }, data: undefined });
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.academy.category.failedToLoad']));
  });

  // The last column names the one setting that a refusal has to switch off. Three rows share a
  // path and differ in currency: entry without one switches off the academy, coins and points just
  // their own way of paying.
  test.each<[string, () => Promise<unknown>, string]>([
    ['/academy/hub', () => resultOf(services.Academy.requestAcademyHub(search({ offset: 5 }))), 'enableAcademy'],
    ['/academy/slots', () => resultOf(services.Academy.addItemToSlot(1, 2, undefined, [])), 'enableAcademy'],
    ['/academy/slots', () => resultOf(services.Academy.addItemToSlot(1, 2, GameCurrency.COINS, [])), 'coinEnabled'],
    [
      '/academy/slots',
      () => resultOf(services.Academy.addItemToSlot(1, 2, GameCurrency.POINTS, [])),
      'mirvPointsEnabled',
    ],
    ['/academy/remove', () => resultOf(services.Academy.removeEvoUpgrade(1)), 'enableEvoRemoval'],
  ])('when %s is switched off, and asks no more', async (path, ask, setting) => {
    // Marks the stored evolutions as insufficient, so that the hub row really asks the back end.
    // The fault has no limit of times and stays in force.
    repositories.Academy.requiresHubCall = true;
    open.world.faults.add({ path, status: 480 });
    const isOn = (name: string) => services.Configuration.checkFeatureEnabled(name);
    expect(await ask()).toMatchObject({ success: false, status: 503, error: { code: 480 } });
    const names = ['enableAcademy', 'coinEnabled', 'mirvPointsEnabled', 'enableEvoRemoval'];
    expect(names.filter((name) => !isOn(name))).toEqual([setting]);

    services.Configuration.setFeatureEnabled('enableAcademy', false);
    open.sent.length = 0;
    // A missing error tells this refusal from the one above: the app itself turns the request
    // down, and nothing is sent.
    expect(await ask()).toMatchObject({ success: false, status: 503, error: undefined });
    expect(open.sent).toEqual([]);
  });
});

test('tells of evolutions that have ended, and frees their players', async () => {
  // Starts with empty records, so the app first hears of these evolutions when they have already
  // ended.
  services.Academy.reset();
  open.world.clock.advance(28 * 24 * HOUR); // the active evolution ends before it is done
  const { data } = await resultOf(services.Academy.requestAcademyHub(search()));
  const names = data!.temporarySlots.map(({ slotName }) => slotName);
  expect(names).toContain('Second wind');
  // The ids have to match the slots in order too. The players are freed separately, so that is
  // waited for.
  expect(data!.expiredSlotIds).toEqual(data!.temporarySlots.map(({ id }) => id));
  const { realPlayerId } = data!.temporarySlots.find(({ slotName }) => slotName === 'Second wind')!;
  await vi.waitFor(() => expect(getPlayer(realPlayerId).isEvolutionInProgress()).toBe(false));
  await expectTruth();
});

test('knows what can be paid for, how many may run, and what is unread', async () => {
  const { Academy, Configuration } = services;
  const [free, dear] = [await findSlot('New leaf'), await findSlot('Late arrival')];
  // With coins off, the dear evolution can still be paid for with points; with both off it can't,
  // while the free one stays available.
  const canPurchase = () => [free, dear].map((slot) => Academy.canPurchaseSlot(slot));
  Configuration.setFeatureEnabled('coinEnabled', false);
  expect(canPurchase()).toEqual([true, true]);
  Configuration.setFeatureEnabled('mirvPointsEnabled', false);
  expect(canPurchase()).toEqual([true, false]);

  expect(Academy.isTimedSlotsReachedLimit()).toBe(false);
  // One timed evolution is running, so lowering the limit to one in the app's settings is enough
  // to reach it.
  repositories.ServerSettings.setSettingByKey('academyActiveTimedSlotLimit', 1);
  expect(Academy.isTimedSlotsReachedLimit()).toBe(true);

  // Sends the notification through the app's dispatcher. The count is taken over a little later,
  // so both checks wait, and zero has to clear the mark again.
  const tell = (unread: number) => getDefaultDispatcher().notify(AppNotification.ACADEMY_UPDATE, open, { unread });
  tell(3);
  await vi.waitFor(() => expect(Academy.getUnreadNotifications()).toBe(3));
  tell(0);
  await vi.waitFor(() => expect(Academy.hasUnreadNotifications()).toBe(false));
});
