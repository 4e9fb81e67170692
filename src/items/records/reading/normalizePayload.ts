import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { repositories } from '../../../registries.ts';
import { ItemCardAssetId, ItemType } from '../../enums/itemEnums.ts';
import type { ItemRecord } from '../ItemRecord.ts';

const itemTypes: ReadonlySet<unknown> = new Set(Object.values(ItemType));

/** The kind of a consumable, from its card. */
function convertCardAssetIdToItemType(id: number): ItemType {
  switch (id) {
    case ItemCardAssetId.HEALING:
      return ItemType.HEALTH;
    case ItemCardAssetId.MANAGER_LEAGUE:
    case ItemCardAssetId.POSITION_MODIFIER:
    case ItemCardAssetId.RORODEZOV_PLAYER:
    case ItemCardAssetId.RORODEZOV_GK:
      return ItemType.TRAINING;
    default:
      console.warn(`Unknown cardassetid: ${id}`);
      return ItemType.NONE;
  }
}

/** Finds out the kind of an item that does not name it; a kind that the app doesn't know is none. */
export function inferItemType(record: ItemRecord): void {
  if (!record.itemType) {
    record.itemType = record.cardassetid ? convertCardAssetIdToItemType(record.cardassetid) : ItemType.PLAYER;
  } else if (!itemTypes.has(record.itemType)) {
    record.itemType = ItemType.NONE;
  }
}

/** Settles the spelling of two fields and, unless told not to, finds out a missing league and nation. */
export function normalizePayload(record: ItemRecord, infersOrigin = true): ItemRecord {
  if (ValueUtils.isNumber(record.rareFlag)) {
    record.rareflag = record.rareFlag;
    delete record.rareFlag;
  }
  if (ValueUtils.isNumber(record.teamid)) {
    record.teamId = record.teamid;
    delete record.teamid;
  }
  if (infersOrigin) inferOrigin(record);
  return record;
}

function isKnown(id: unknown): boolean {
  return ValueUtils.isNumber(id) && id > 0;
}

function inferOrigin(record: ItemRecord): void {
  const { TeamConfig } = repositories;
  if (record.teamId && !isKnown(record.leagueId)) record.leagueId = TeamConfig.getTeam(record.teamId)?.league ?? -1;
  if (record.leagueId && !isKnown(record.nation)) record.nation = TeamConfig.getLeague(record.leagueId)?.nation ?? -1;
}
