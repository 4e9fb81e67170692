/*
 * Runs the stadium service against a sandbox world that plays the back end, with the requests
 * noted in `sent`. A test opens the stadium through the service, puts items into slots on the
 * entity itself, and saves through the service. It then compares the items' states, the stadium's
 * unsaved changes and what the world holds. Faults added to the world beforehand make its answers
 * fail, come late or get lost.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ItemState } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { factories, repositories, services } from '../../registries.ts';
import type { World } from '../../../sandbox/world/World.ts';
import { QVMyStadiumDAO } from './QVMyStadiumDAO.ts';
import type { QVMyStadiumEntity } from './QVMyStadiumEntity.ts';
import { QVMyStadiumService } from './QVMyStadiumService.ts';

const READ = 'GET /qv/game/jw27/stadium';
const WRITE = 'POST /qv/game/jw27/stadium';
/**
 * What became of the badge is read from its item's state in the world's club; for the anthem it is
 * the club's `stadium` map, with the slot id as key and the item id as value.
 */
const BADGE_SLOT = 1;
const ANTHEM_SLOT = 8;

let world: World;
let sent: string[];
let service: QVMyStadiumService;

// A new service brings an empty repository, so no stadium held in one test is still there in the
// next.
beforeEach(async () => {
  createReferenceTables();
  ({ world, sent } = await connect());
  service = new QVMyStadiumService(new QVMyStadiumDAO(services.Authentication));
});

const load = () => resultOf(service.getStadium());
const save = () => resultOf(service.saveStadium());
/**
 * Stops the clock at a fixed point plus the given seconds, so `later(0)` and `later(300)` lie 300
 * seconds apart however long the test itself takes.
 */
const later = (seconds: number) => vi.spyOn(Date, 'now').mockReturnValue(performance.timeOrigin + 1e7 + seconds * 1000);

/**
 * While the held stadium lasts, this gives the same object again, so `not.toBe` shows that a new
 * one was read.
 */
async function open(): Promise<QVMyStadiumEntity> {
  return (await load()).data!.stadium!;
}

/** An item of the club, as its lists show it. */
function owned(subtype: number, { isActive = false } = {}) {
  const items = [...world.clubOf(210001).items.values()];
  // Takes the first item of the sub-type that is free or, with `isActive`, in any state but free.
  // If the club has none, reading its `id` below throws and the test fails there.
  const item = items.find(
    ({ definition, state }) => definition.subtype === subtype && (state !== ItemState.FREE) === isActive,
  )!;
  const { id, definition } = item;
  return factories.Item.createVanityItem({
    id,
    resourceId: definition.id,
    itemType: definition.type,
    cardSubTypeId: subtype,
    teamId: definition.teamId,
  });
}

test('puts the club’s items to use and saves only what has changed', async () => {
  const stadium = await open();
  const badge = owned(ItemSubType.BADGE);
  const former = stadium.getTierSlotById(1, BADGE_SLOT)!.item;
  expect(former.state).toBe(ItemState.ACTIVE_BADGE);
  expect(stadium.getActiveClubItemIds()[0]).toBe(former.id);
  // Another object for a badge in use, put among the club's items. The slot does not hold this
  // object, yet it has to become free as well when the new badge goes in.
  const listed = owned(ItemSubType.BADGE, { isActive: true });
  listed.state = ItemState.ACTIVE_BADGE;
  repositories.Item.getClub().addClubItem(listed);

  expect(stadium.setSlot(BADGE_SLOT, 1, badge)).toBe(true);
  // The tiers end at 3, so tier 7 takes nothing and the answer is false.
  expect(stadium.setSlot(BADGE_SLOT, 7, badge)).toBe(false);
  expect([badge, former, listed].map(({ state }) => state)).toEqual([
    ItemState.ACTIVE_BADGE,
    ItemState.FREE,
    ItemState.FREE,
  ]);
  // The club takes over the badge's team as soon as the slot is set, before anything is saved.
  expect(services.Authentication.getBrixSession().user!.getSelectedPersona()!.getCurrentClub()!.assetId).toBe(
    badge.teamId,
  );

  // The spy starts after the stadium was read, so its first call is the save. It still lets
  // requests through.
  const exchange = vi.spyOn(globalThis, 'fetch');
  expect(await save()).toMatchObject({ success: true, status: 200 });
  expect(JSON.parse(exchange.mock.calls[0]![1]!.body as string)).toEqual({
    tiers: [{ tier: 1, slots: [{ slotId: BADGE_SLOT, itemId: badge.id }] }],
  });
  // With nothing left to save, the service answers 304 by itself, and `sent` keeps its single
  // write.
  expect(await save()).toMatchObject({ success: true, status: 304 });
  expect(sent).toEqual([READ, WRITE]);
  expect(world.clubOf(210001).items.get(Number(badge.id))!.state).toBe(ItemState.ACTIVE_BADGE);
});

test('empties a slot, and leaves an item alone that is put where it is', async () => {
  const stadium = await open();
  const slot = stadium.getTierSlotById(1, BADGE_SLOT)!;
  // The old and the new item are one object here. The slot compares by identity and so stays
  // unmodified, and the badge must not end up free.
  stadium.setSlot(BADGE_SLOT, 1, slot.item);
  expect(slot.item.state).toBe(ItemState.ACTIVE_BADGE);
  expect(stadium.isStadiumModified()).toBe(false);

  // The anthem is saved first, so that the empty map at the end proves that the emptying reached
  // the world.
  stadium.setSlot(ANTHEM_SLOT, 1, owned(ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC));
  await save();
  stadium.setSlot(ANTHEM_SLOT, 1);
  await save();
  expect(world.clubOf(210001).stadium.size).toBe(0);
});

test('keeps changes until they are saved, also those made meanwhile', async () => {
  const failures = vi.fn();
  getDefaultDispatcher().addObserver(AppNotification.STADIUM_SAVE_FAILED, {}, failures);
  const stadium = await open();
  const [anthem, none] = [owned(ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC), undefined];
  stadium.setSlot(ANTHEM_SLOT, 1, anthem);
  // The fault holds for one request, so the next save of the same change gets through.
  world.faults.add({ path: '/stadium', status: 500, times: 1 });
  expect(await save()).toMatchObject({ success: false, status: 500 });
  await vi.waitFor(() => expect(failures).toHaveBeenCalledOnce(), { interval: 1 });
  expect(stadium.isStadiumModified()).toBe(true);

  // Not awaited yet, so the slot is emptied while the save is under way. The world ends up with
  // the anthem that was sent, and the later emptying still counts as unsaved.
  const saving = save();
  stadium.setSlot(ANTHEM_SLOT, 1, none);
  expect((await saving).success).toBe(true);
  expect(world.clubOf(210001).stadium.get(ANTHEM_SLOT)).toBe(anthem.id);
  expect(stadium.isStadiumModified()).toBe(true);
});

test('the last choice for a slot wins, however late the answers come', async () => {
  const stadium = await open();
  const [first, second] = [owned(ItemSubType.BADGE), owned(ItemSubType.BADGE, { isActive: true })];
  const saves = [first, second, first].map((badge, index) => {
    // The delays are 60, 40 and 20 ms, so the earliest save has the slowest answer. If the
    // answers' order decided, an older choice could win over the third, which is `first` again.
    world.faults.add({ path: '/stadium', method: 'POST', delay: 60 - 20 * index, times: 1 });
    stadium.setSlot(BADGE_SLOT, 1, badge);
    return save();
  });
  await Promise.all(saves);
  expect(world.clubOf(210001).items.get(Number(first.id))!.state).toBe(ItemState.ACTIVE_BADGE);
  expect(stadium.isStadiumModified()).toBe(false);
});

test('a save whose answer got lost counts if the back end has made it', async () => {
  const stadium = await open();
  world.faults.add({ path: '/stadium', method: 'POST', isLost: true, times: 2 });
  // One round fills the slot and the other empties it, so both kinds of change are covered.
  for (const anthem of [owned(ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC), undefined]) {
    stadium.setSlot(ANTHEM_SLOT, 1, anthem);
    expect((await save()).success).toBe(true);
    expect(stadium.isStadiumModified()).toBe(false);
  }
  stadium.setSlot(ANTHEM_SLOT, 1, owned(ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC));
  // Here the request fails before the world handles it. Nothing was changed there, so the save has
  // to count as failed.
  vi.spyOn(world, 'handle').mockRejectedValueOnce(new TypeError('No connection'));
  expect((await save()).success).toBe(false);
});

test('the club looks as before when changes are given up', async () => {
  const stadium = await open();
  const [badge, other] = [owned(ItemSubType.BADGE), owned(ItemSubType.BADGE, { isActive: true })];
  const club = services.Authentication.getBrixSession().user!.getSelectedPersona()!.getCurrentClub()!;
  stadium.setSlot(BADGE_SLOT, 1, badge);
  expect([club.assetId, badge.state]).toEqual([badge.teamId, ItemState.ACTIVE_BADGE]);
  // Puts back the badge that was in use and drops the held stadium. The next `open` therefore
  // reads a second time, and no write is sent.
  service.discardChanges();
  expect([club.assetId, badge.state]).toEqual([other.teamId, ItemState.FREE]);
  expect(await open()).not.toBe(stadium);
  expect(sent).toEqual([READ, READ]);
});

test('reads the stadium again when it has expired, after saving it', async () => {
  // With this setting off, the test relies on the default lifetime of 300 seconds.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.MYSTADIUM_CACHE_TIMEOUT, false);
  later(0);
  const stadium = await open();
  // The stadium lasts up to and including its last moment: at 300 seconds it is still held, at 301
  // it has expired.
  later(300);
  expect(await load()).toMatchObject({ success: true, status: 304, data: { stadium } });

  later(301);
  stadium.setSlot(ANTHEM_SLOT, 1, owned(ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC));
  // An expired stadium with changes is saved before it is read. The first write fails, so that
  // load stops without reading and the changes stay; the next one writes again and then reads,
  // which gives the four requests below.
  world.faults.add({ path: '/stadium', method: 'POST', status: 503, times: 1 });
  expect(await load()).toMatchObject({ success: false, status: 503, data: { stadium: undefined } });
  expect(await open()).not.toBe(stadium);
  expect(sent).toEqual([READ, WRITE, WRITE, READ]);
});

test('a stadium that arrives after a sign-out is dropped', async () => {
  const loading = load();
  // The load under way keeps the repository it began with, so its stadium lands in the one that
  // `reset` has just replaced.
  service.reset();
  await loading;
  // Emptied in place, since the requests are noted in this same array. If the late stadium had
  // been kept, no read would follow.
  sent.length = 0;
  await open();
  expect(sent).toEqual([READ]);
});

test('knows which tier brings the slots for a kind of item', async () => {
  const stadium = await open();
  expect(stadium.canUseSubtype(ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN)).toBe(true);
  expect(stadium.canUseSubtype(ItemSubType.VANITY_AUDIO_CROWD_CHANT)).toBe(false);
  const kinds = [ItemSubType.BADGE, ItemSubType.VANITY_AUDIO_CROWD_CHANT, ItemSubType.PLAYER];
  // Crowd chants come with tier 3, which is still in progress, so they can't be used yet. No tier
  // has a slot for players, hence -1.
  expect(kinds.map((kind) => stadium.getTierUnlockForSubType(kind))).toEqual([1, 3, -1]);
  expect([stadium.getStadiumInProgressTier(), stadium.getStadiumLastTierId()]).toEqual([3, 3]);
});
