/*
 * Keeps the tiers of the club's stadium and the items in their slots, and tracks what is still
 * unsaved. `setSlot` changes a slot at once and brings item states, the club's badge and the
 * listeners in line. `getModifiedData` then gathers the changed slots for `saveStadium`, which
 * settles them when the answer arrives, or for `discardChanges`, which puts the saved items back.
 * Changes within a tier are passed on through `onDataUpdated`.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { answerAtOnce, createAnswer, type Load } from '../../backend/requests/results.ts';
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import type { MyStadiumSlotCategory } from '../../backend/wire/stadium.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { ItemState } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import type { ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import { repositories } from '../../registries.ts';
import type { QVMyStadiumSlotEntity } from './QVMyStadiumSlotEntity.ts';
import type { QVMyStadiumTierEntity, StadiumTierChange } from './QVMyStadiumTierEntity.ts';

/** Slots that hold something unsaved, by their tiers. */
export interface ModifiedTier {
  readonly id: number;
  readonly slots: readonly QVMyStadiumSlotEntity[];
}

/**
 * Holds only what has changed: `setName` sends just the name, a tier just its own change.
 */
export interface StadiumChange {
  readonly tiers?: readonly StadiumTierChange[];
  readonly name?: string;
  readonly lastUsedTierLevel?: number;
}

export type StadiumSave = Load<ObjectiveProgress>;

/**
 * All that the stadium needs of `QVMyStadiumDAO`, which fits by its shape and needs no import
 * here.
 */
interface StadiumSaver {
  saveStadium(tiers: readonly ModifiedTier[]): StadiumSave;
}

export interface StadiumValues {
  readonly id: number | string;
  readonly name: string;
  readonly lastUsedTierLevel: number;
  readonly tiers: readonly QVMyStadiumTierEntity[];
}

/** What the club itself uses, in the order in which it is listed. */
const clubSubtypes = [ItemSubType.BADGE, ItemSubType.BALL, ItemSubType.KIT, ItemSubType.STADIUM];

/** The club's stadium and colours: what it uses of its items, and where. */
export class QVMyStadiumEntity extends KXObject {
  readonly id: number | string;
  name: string;
  /** The stadium's own tier. Those above it are still to be won. */
  lastUsedTierLevel: number;
  readonly tiers = new KXHashTable<QVMyStadiumTierEntity>();
  readonly onDataUpdated = new KXObservable<[change: StadiumChange]>();

  constructor(
    { id, name, lastUsedTierLevel, tiers }: StadiumValues,
    private readonly saver: StadiumSaver,
    private user?: QVUserEntity,
  ) {
    super();
    this.id = id;
    this.name = name;
    this.lastUsedTierLevel = lastUsedTierLevel;
    for (const tier of tiers) {
      this.tiers.set(tier.id, tier);
      // Passes a tier's changes on, so listeners need to observe only the stadium.
      tier.onDataUpdated.observe(this, this.onTierUpdated);
    }
  }

  getTier(id: number): QVMyStadiumTierEntity | undefined {
    return this.tiers.get(id);
  }

  getTierSlotById(tierId: number, slotId: number): QVMyStadiumSlotEntity | undefined {
    return this.getTier(tierId)?.getSlotById(slotId);
  }

  /** 0 without tiers. */
  getStadiumLastTierId(): number {
    // Takes the last tier in the table's order, not the highest id, so tiers are expected in
    // ascending order.
    return this.tiers.values().at(-1)?.id ?? 0;
  }

  /** The first tier with something still to be won. */
  getStadiumInProgressTier(): number {
    // Once everything is won, the last tier is given.
    return this.tiers.find((tier) => tier.isTierInProgress())?.id ?? this.getStadiumLastTierId();
  }

  /** The ids of the items that the club itself uses. */
  getActiveClubItemIds(): QVItemEntity['id'][] {
    // Looks in tier 1 alone, and goes by kind first, so badges come before balls whatever the
    // order of the slots.
    const slots = clubSubtypes.flatMap((subtype) => this.getTier(1)?.getSlotsBySubtype(subtype) ?? []);
    return slots.filter(({ item }) => item.isValid()).map(({ item }) => item.id);
  }

  /**
   * Leaves out tiers that the stadium has not reached: at level 2, a slot in tier 3 is missing
   * here.
   */
  getSlotsBySubtype(subtype: ItemSubType): QVMyStadiumSlotEntity[] {
    return this.getTiersUpTo(this.lastUsedTierLevel).flatMap((tier) => tier.getSlotsBySubtype(subtype));
  }

  /**
   * One unlocked slot in a tier already reached is enough; without such slots the answer is false.
   */
  canUseSubtype(subtype: ItemSubType): boolean {
    return this.getSlotsBySubtype(subtype).some(({ locked }) => !locked);
  }

  canAssignVanityItem(item: QVItemEntity): boolean {
    return this.canUseSubtype(item.subtype);
  }

  /** The tier that brings the first slot for a kind of item; -1 when none does. */
  getTierUnlockForSubType(subtype: ItemSubType): number {
    // Searches all tiers, unlike `getSlotsBySubtype`, since the answer may be a tier still to be
    // won.
    const tiers = this.getTiersUpTo(this.getStadiumLastTierId());
    return tiers.find((tier) => tier.getSlotsBySubtype(subtype).length > 0)?.id ?? -1;
  }

  getAreaSlots(area: MyStadiumSlotCategory, level: number): QVMyStadiumSlotEntity[] {
    return this.getTiersUpTo(level).flatMap((tier) => tier.getSlotsByCategory(area));
  }

  /**
   * Worked out anew from the slots at each call. Tiers without changes drop out, so an empty list
   * means that nothing is unsaved.
   */
  getModifiedData(): { tiers: ModifiedTier[] } {
    const tiers = this.tiers.map((tier) => ({ id: tier.id, slots: tier.getSlotsModifiedData() }));
    return { tiers: tiers.filter(({ slots }) => slots.length > 0) };
  }

  isStadiumModified(): boolean {
    return this.getModifiedData().tiers.length > 0;
  }

  clearModifiedFlag(): void {
    this.tiers.forEach((tier) => tier.clearSlotsModifiedData());
  }

  setName(name: string): void {
    this.name = name;
    this.onDataUpdated.notify({ name });
  }

  setLastUsedTierLevel(lastUsedTierLevel: number): void {
    this.lastUsedTierLevel = lastUsedTierLevel;
    this.onDataUpdated.notify({ lastUsedTierLevel });
  }

  /**
   * A tier that doesn't exist is passed over in silence.
   */
  setSlotLock(slotId: number, tierId: number, locked: boolean): void {
    this.getTier(tierId)?.setSlotLock(slotId, locked);
  }

  /** Puts an item into a slot, or empties it. Answers whether there is such a slot. */
  setSlot(slotId: number, tierId: number, item: QVItemEntity = new QVNullItemEntity()): boolean {
    const slot = this.getTierSlotById(tierId, slotId);
    if (!slot) return false;
    // Has to be read before the slot gets its new item, or the old one could no longer be freed.
    const former = slot.item;
    slot.item = item;
    slot.updateItemState();
    // The club's lists may have another record of the same item.
    const listed = repositories.Item.getClub().getItem(former.type, former.subtype, former.id);
    // The slot's record and the club's may be two objects for one item, and both have to be freed.
    // The new item is spared, so putting the same record back into its slot doesn't free it.
    for (const record of [former, listed]) {
      if (record !== item && record?.isActiveClubItem()) record.state = ItemState.FREE;
    }
    // The club carries its badge as an asset id of its own, which has to follow the slot. Emptying
    // the slot leaves it as it was.
    if (item.isValid() && item.isBadge()) this.user?.getSelectedPersona()?.getCurrentClub()?.setAssetId(item.teamId);
    // Comes last, so that listeners find the slot and the item states already changed.
    getDefaultDispatcher().notify(AppNotification.ITEM_ACTIVATE, this, { itemIds: [Number(item.id)] });
    return true;
  }

  /** Saves the slots that have changed. */
  saveStadium(): StadiumSave {
    const { tiers } = this.getModifiedData();
    if (tiers.length === 0) {
      const nothing: ObjectiveProgress = { objectiveUpdates: undefined };
      // Answered without a request and without `STADIUM_SAVE_FAILED`, so no popup asks about a
      // save that had nothing to do.
      return answerAtOnce(createAnswer(nothing, { status: HttpStatusCode.BAD_REQUEST }));
    }
    // Remembers what is being sent, because the user may change the same slots before the answer
    // arrives.
    const sent = tiers.flatMap(({ slots }) => slots.map((slot) => ({ slot, item: slot.item, locked: slot.locked })));
    return this.saver.saveStadium(tiers).observe(this, (save, { success, response }) => {
      save.unobserve(this);
      if (!success) {
        // The slots keep their `modified` mark, so a retry sends them again and `discardChanges`
        // can still find them.
        getDefaultDispatcher().notify(AppNotification.STADIUM_SAVE_FAILED, this);
        return;
      }
      // Applies to all slots sent, even those changed since. If B was sent and the slot now holds
      // C, B becomes the saved item; the slot stays modified, and discarding brings back B.
      for (const { slot, item } of sent) slot.savedItem = item;
      // What has changed again in the meantime is left for the next time.
      const saved = sent.filter(({ slot, item, locked }) => slot.item === item && slot.locked === locked);
      for (const { slot } of saved) slot.modified = false;
      const updates = response?.objectiveUpdates;
      if (updates) getDefaultDispatcher().notify(AppNotification.OBJECTIVE_UPDATE, this, updates);
    });
  }

  /** Puts back what the slots with unsaved changes held before. */
  discardChanges(): void {
    for (const { id, slots } of this.getModifiedData().tiers) {
      // Goes through `setSlot` so that item states, badge and listeners follow the return as they
      // followed the change.
      for (const slot of slots) this.setSlot(slot.id, id, slot.savedItem);
    }
  }

  override dealloc(): void {
    // The tiers have to be released while the table can still reach them.
    this.tiers.forEach((tier) => tier.dealloc());
    this.tiers.clear();
    this.onDataUpdated.dealloc();
    this.user = undefined;
    super.dealloc();
  }

  /**
   * Both ends are included: level 3 gives tiers 1 to 3. Level 0, which stands for a stadium
   * without tiers, gives none.
   */
  private getTiersUpTo(level: number): QVMyStadiumTierEntity[] {
    return this.tiers.filter(({ id }) => id >= 1 && id <= level);
  }

  private onTierUpdated(_: object, _tier: QVMyStadiumTierEntity, change: StadiumTierChange): void {
    // Wraps the single change in a list, the form in which listeners of the stadium expect it.
    this.onDataUpdated.notify({ tiers: [change] });
  }
}
