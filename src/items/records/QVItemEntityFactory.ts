import { KXObject } from '../../core/base/KXObject.ts';
import { DEFAULT_FORMATION, MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { factories, repositories } from '../../registries.ts';
import { ItemIdMask, ItemType } from '../enums/itemEnums.ts';
import type { ItemSubType } from '../enums/ItemSubType.ts';
import { findName } from '../reference/nameless.ts';
import { QVAuctionEntityFactory, type AuctionRecord } from './auctions/QVAuctionEntityFactory.ts';
import type { ItemRecord } from './ItemRecord.ts';
import { QVCustomBrickItemEntity } from './QVCustomBrickItemEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from './QVItemEntity.ts';
import { QVNullItemEntity } from './QVNullItemEntity.ts';
import { addVanityOptions, generateItemConstructorOptions } from './reading/generateItemConstructorOptions.ts';
import { inferItemType, normalizePayload } from './reading/normalizePayload.ts';
import { isRecord, readFlag, readList, readNumber, readText } from './reading/readValues.ts';

export type { ItemRecord } from './ItemRecord.ts';

/** A stack of consumables, with one of its copies. */
export interface StackRecord {
  readonly count: number;
  readonly item: ItemRecord;
  readonly resourceId: number;
  readonly discardValue?: number;
  readonly untradeableCount?: number;
}

/** Names the club's copy of an item, and what becomes of their loans. */
export interface DuplicateRecord {
  readonly itemId: number;
  readonly duplicateItemId: number;
  readonly duplicateItemLoans?: number;
  readonly combinedEndTime?: number;
  readonly duplicateEndTime?: number;
}

/** An item on the market. */
export interface TradedItemRecord extends AuctionRecord {
  readonly itemData?: ItemRecord;
}

/** An item that was sold for coins and can be had back. */
export interface DiscardedItemRecord {
  readonly itemData: ItemRecord;
  readonly discardedDate: number;
  readonly key: string;
}

/** An item of a stadium or a bundle, whose data spells one field in its own way. */
export interface VanityItemRecord extends ItemRecord {
  readonly cardSubTypeId?: number;
}

/** A date below this is in seconds: in milliseconds it would lie in 1973 at the latest. */
const FIRST_DATE_IN_MS = 100_000_000_000;

/** By the item's id; of two entries for one item the first counts. */
function indexDuplicates(list: readonly DuplicateRecord[] | undefined): ReadonlyMap<unknown, DuplicateRecord> {
  const records = readList(list).filter(isRecord);
  return new Map(records.toReversed().map((record) => [record.itemId, record]));
}

/** The names of the players file count for more than those of the back end. */
function addPlayerNames(record: ItemRecord): void {
  const names = repositories.Item.getStaticDataByDefId((readNumber(record.resourceId) ?? 0) & ItemIdMask.DATABASE);
  if (!names) return;
  record.firstName = names.firstName;
  record.lastName = names.lastName;
  record.knownAs = names.commonName;
}

/** A manager brings tactics along. */
function keepTacticPreset({ id, presets, formation }: ItemRecord): void {
  const [preset] = readList(presets);
  if (!isRecord(preset) || !id) return;
  const wanted = preset.formation === 'any' ? (formation ?? DEFAULT_FORMATION) : preset.formation;
  const profile = factories.Squad?.createTacticPreset(id, { ...preset, formation: wanted });
  if (profile) repositories.Squad.setTacticsManagerProfile(id, profile);
}

/** Adds what is only known of a finished item. */
function complete(item: QVItemEntity, record: ItemRecord): QVItemEntity {
  item.getStaticData().parseDynamicItemData(item, record);
  item.hasLevels = repositories.Rarity.get(item.rareflag)?.levels ?? false;
  if (item.isPlayer()) findName(item);
  return item;
}

/**
 * Makes items from what the back end sends. It never fails: a field that is missing or odd leaves the item's default, and
 * where nothing fits there is a null item.
 */
export class QVItemEntityFactory extends KXObject {
  private readonly auctionFactory = new QVAuctionEntityFactory();

  createItem(record?: ItemRecord | null): QVItemEntity {
    if (!isRecord(record)) return new QVNullItemEntity();
    inferItemType(record);
    if (record.itemType === ItemType.MANAGER) keepTacticPreset(record);
    normalizePayload(record);
    if (record.itemType === ItemType.PLAYER) addPlayerNames(record);
    return complete(new QVItemEntity(generateItemConstructorOptions(record)), record);
  }

  createConsumable(stack?: StackRecord | null): QVItemEntity {
    if (!isRecord(stack)) return new QVNullItemEntity();
    const { item: record } = stack;
    if (!isRecord(record)) {
      console.warn('Expected item data to exist in consumable item data payload.');
      return new QVNullItemEntity();
    }
    inferItemType(record);
    normalizePayload(record);
    const stackCount = readNumber(stack.count) ?? 0;
    const untradeableCount = readNumber(stack.untradeableCount) ?? 0;
    const options = {
      ...generateItemConstructorOptions(record),
      definitionId: readNumber(stack.resourceId),
      discardValue: readNumber(stack.discardValue),
      stackCount,
      untradeableCount,
      tradable: untradeableCount < stackCount,
    };
    return complete(new QVItemEntity(options), record);
  }

  /** For the items of a stadium or a bundle. */
  createVanityItem(record?: VanityItemRecord | null): QVItemEntity {
    if (!isRecord(record)) return new QVNullItemEntity();
    record.itemType ||= ItemType.VANITY;
    inferItemType(record);
    const options: QVItemEntityOptions = {
      id: readNumber(record.id),
      definitionId: readNumber(record.resourceId),
      type: record.itemType,
      subtype: readNumber(record.cardSubTypeId) as ItemSubType | undefined,
      assetId: readNumber(record.assetId),
      rareflag: readNumber(record.rareflag),
      rating: readNumber(record.rating),
      teamId: readNumber(record.teamId) ?? 0,
      authenticity: readFlag(record.authenticity),
      stackCount: 1,
    };
    if (record.itemType === ItemType.VANITY) addVanityOptions(options, record);
    return complete(new QVItemEntity(options), record);
  }

  /** For what a challenge asks of a slot. */
  createCustomBrickItem(record?: ItemRecord | null): QVItemEntity {
    if (!isRecord(record)) return new QVNullItemEntity();
    return new QVCustomBrickItemEntity(generateItemConstructorOptions(normalizePayload(record, false)));
  }

  generateItemsFromItemData(
    records?: readonly (ItemRecord | StackRecord)[],
    duplicates?: readonly DuplicateRecord[],
  ): QVItemEntity[] {
    const copies = indexDuplicates(duplicates);
    return readList(records).map((record) => {
      const item = this.createItemOrStack(record);
      const copy = copies.get(item.id);
      if (copy) {
        item.duplicateId = readNumber(copy.duplicateItemId) ?? 0;
        item.duplicateItemLoans = readNumber(copy.duplicateItemLoans) || -1;
        item.duplicateCombinedEndTime = readNumber(copy.combinedEndTime) ?? -1;
        item.duplicateEndTime = readNumber(copy.duplicateEndTime) ?? -1;
      }
      return item;
    });
  }

  generateItemsFromAuctionData(
    records?: readonly TradedItemRecord[],
    duplicates?: readonly DuplicateRecord[],
  ): QVItemEntity[] {
    const copies = indexDuplicates(duplicates);
    return readList(records).map((record) => {
      const item = this.createItem(record?.itemData);
      const auction = this.auctionFactory.createFromBrixObject(record ?? {});
      item.setAuctionData(auction);
      if (item.id === 0 && item.isValid()) item.id = `Trade${auction.tradeId}`;
      if (!item.isConsumable()) item.duplicateId = readNumber(copies.get(item.id)?.duplicateItemId) ?? 0;
      return item;
    });
  }

  generateItemsFromDiscardData(records?: readonly DiscardedItemRecord[]): QVItemEntity[] {
    return readList(records).map((record) => {
      const item = this.createItemOrStack(record?.itemData);
      const date = readNumber(record?.discardedDate) ?? 0;
      item.discardDate = date < FIRST_DATE_IN_MS ? date * MS_PER_SECOND : date;
      item.continuationId = readText(record?.key) ?? '';
      return item;
    });
  }

  private createItemOrStack(record: ItemRecord | StackRecord): QVItemEntity {
    const isStack = isRecord(record) && 'count' in record && record.count !== null;
    return isStack ? this.createConsumable(record) : this.createItem(record as ItemRecord);
  }
}
