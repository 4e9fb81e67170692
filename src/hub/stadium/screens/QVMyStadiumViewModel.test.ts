/*
 * Checks the view model on small stadiums built by hand, without the screen: which slots it lists,
 * which one is current, what may be put into it and which picture it gets. `createModel` turns
 * each list of slots into a tier, counted from 1, and opens the CLUB area, to which the slots of
 * `createSlot` belong. A slot counts as chosen once both its tier and its id are set.
 */
import { beforeEach, expect, test } from 'vitest';
import { hearToasts } from '../../../../test/openScreen.ts';
import { startApp } from '../../../../test/startApp.ts';
import { KitType } from '../../../backend/wire/items.ts';
import { MyStadiumSlotCategory } from '../../../backend/wire/stadium.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemType, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../../items/records/QVNullItemEntity.ts';
import { QVMyStadiumEntity } from '../QVMyStadiumEntity.ts';
import { QVMyStadiumSlotEntity } from '../QVMyStadiumSlotEntity.ts';
import { QVMyStadiumTierEntity } from '../QVMyStadiumTierEntity.ts';
import { QVMyStadiumViewModel } from './QVMyStadiumViewModel.ts';

const { BALL, KIT, VANITY_AUDIO_ANTHEM_MUSIC, VANITY_STADIUM_THEME, VANITY_TIFO_BASE } = ItemSubType;

beforeEach(async () => {
  await startApp('regular');
});

/**
 * `id` may repeat from tier to tier, while the tests give each tier's slot its own `globalId`.
 * Without an item the slot is empty.
 */
function createSlot(id: number, globalId: number, sortOrder: number, item: QVItemEntity = new QVNullItemEntity()) {
  const values = { name: '', home: false, emptiable: true, active: true, stadiumArea: MyStadiumSlotCategory.CLUB };
  return new QVMyStadiumSlotEntity({ ...values, id, globalId, sortOrder, validSubTypes: [KIT] }, item, false);
}

/**
 * The options come last, so a test can still set another stack count.
 */
const createItem = (options: QVItemEntityOptions): QVItemEntity => new QVItemEntity({ stackCount: 1, ...options });

function createModel(...tiers: QVMyStadiumSlotEntity[][]): QVMyStadiumViewModel {
  const values = { id: 1, name: '', lastUsedTierLevel: 2 };
  // Fails the test if the model saves, so assigning an item has to leave the stadium unsaved.
  const saver = { saveStadium: () => expect.unreachable() };
  const records = tiers.map((slots, index) => new QVMyStadiumTierEntity(index + 1, slots));
  const model = new QVMyStadiumViewModel(new QVMyStadiumEntity({ ...values, tiers: records }, saver));
  model.currentArea = MyStadiumSlotCategory.CLUB;
  return model;
}

test('lists the slots of all tiers in their order, and tells apart those that share an id', () => {
  // The last used tier is 2, so `beyond` in tier 3 is left out although its sort order is the
  // lowest. Of the rest, 3 comes before 5, and the tie at 5 goes to the lower tier: second, first,
  // third.
  const [first, second, third, beyond] = [
    createSlot(1, 101, 5),
    createSlot(1, 201, 3),
    createSlot(2, 202, 5),
    createSlot(3, 301, 1),
  ];
  const model = createModel([first], [second, third], [beyond]);
  expect(model.getCurrentAreaSlots()).toEqual([second, first, third]);
  // Both have id 1, so the id alone can't tell them apart; the tier taken from the slot has to.
  for (const [slot, tier] of [
    [second, 2],
    [first, 1],
  ] as const) {
    model.currentSlotId = slot.id;
    model.setSlotTierFromData(slot);
    expect([model.currentTierId, model.getCurrentSlot()]).toEqual([tier, slot]);
  }
});

test('an item that the club uses goes nowhere else', () => {
  const toasts = hearToasts();
  const [home, away] = [7, 8].map((id) => createItem({ id, type: ItemType.KIT, subtype: KIT }));
  const model = createModel([createSlot(1, 101, 1, home), createSlot(2, 102, 2, away)]);
  // No slot is chosen yet, so there is no item to report and nothing can be assigned.
  expect([model.getSlotItemId(), model.assignItemToSlot(new QVNullItemEntity())]).toEqual([0, false]);
  Object.assign(model, { currentTierId: 1, currentSlotId: 2 });
  // `home` sits in the first slot already. The call still returns true, but the second slot keeps
  // item 8 and the user gets a toast.
  expect([model.assignItemToSlot(home!), model.getSlotItemId(), toasts.length]).toEqual([true, 8, 1]);
  // Emptying a slot is no conflict, so the count of toasts stays at 1.
  expect([model.assignItemToSlot(new QVNullItemEntity()), model.getSlotItemId(), toasts.length]).toEqual([true, 0, 1]);
  // Once removed, the item is free and can be put back.
  expect([model.assignItemToSlot(away!), model.getSlotItemId()]).toEqual([true, 8]);
});

test('each kind of item has its picture', () => {
  // Taken off their class, these methods lose their `this`, hence the `call` at each use.
  const { getBadgeImageUri, getKitImageUri, getVanityImageUri } = AssetLocationUtils;
  const badge = getBadgeImageUri.call(AssetLocationUtils, 5, UIThemeVariation.DARK);
  const vanity = { id: 9, type: ItemType.VANITY, teamId: 5, authenticity: true };
  // Not authentic, so it is shown by its own picture, under its subtype and asset id.
  const tifo = createItem({ ...vanity, subtype: VANITY_TIFO_BASE, authenticity: false, definitionId: 9 });
  // Authentic like the anthem, but its badge is found by the asset id and not by the team.
  const theme = createItem({ ...vanity, subtype: VANITY_STADIUM_THEME });
  const cases: [QVItemEntity, string][] = [
    [createItem({ id: 9, type: ItemType.BADGE, teamId: 5 }), badge],
    [createItem({ id: 9, type: ItemType.KIT, teamId: 5 }), getKitImageUri.call(AssetLocationUtils, KitType.HOME, 5)],
    [createItem({ id: 9, type: ItemType.BALL, subtype: BALL }), AssetLocationUtils.getBallImageUri(0)],
    [createItem({ ...vanity, subtype: VANITY_AUDIO_ANTHEM_MUSIC }), badge],
    [theme, AssetLocationUtils.getBadgeImageUri(theme.getItemAssetId(), UIThemeVariation.DARK)],
    [tifo, getVanityImageUri.call(AssetLocationUtils, VANITY_TIFO_BASE, tifo.getItemAssetId())],
    [new QVNullItemEntity(), ''],
  ];
  // An empty tier will do, because the picture depends on the slot that is passed in and not on
  // the model's own slots.
  const model = createModel([]);
  const found = cases.map(([item]) => model.getAssetUriForSlot(createSlot(1, 1, 1, item)));
  expect(found).toEqual(cases.map(([, address]) => address));
});
