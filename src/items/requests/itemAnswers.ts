import type { ObjectivesUpdateRecord } from '../../objectives/data/QVObjectivesUpdateFactory.ts';
import type { QVObjectivesUpdateVO } from '../../objectives/data/QVObjectivesUpdateVO.ts';
import { factories } from '../../registries.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { DuplicateRecord, ItemRecord, StackRecord, TradedItemRecord } from '../records/QVItemEntityFactory.ts';

// What the game-mode back end's answers about items have in common.

export interface Items {
  readonly items: readonly QVItemEntity[];
}

export interface ItemsAnswer {
  readonly itemData?: readonly (ItemRecord | StackRecord)[];
  /** Names the copies that the club has already. */
  readonly duplicateItemIdList?: readonly DuplicateRecord[];
}

export interface AuctionsAnswer {
  readonly auctionInfo?: readonly TradedItemRecord[];
  readonly duplicateItemIdList?: readonly DuplicateRecord[];
}

/** An answer to something that can bring objectives forward. */
export interface ActionAnswer {
  readonly dynamicObjectivesUpdates?: ObjectivesUpdateRecord;
}

/** For whoever hears of the result, to post it as `OBJECTIVE_UPDATE`. */
export interface ObjectiveProgress {
  readonly objectiveUpdates: QVObjectivesUpdateVO | undefined;
}

export function readItems(answer?: ItemsAnswer): QVItemEntity[] {
  return factories.Item.generateItemsFromItemData(answer?.itemData, answer?.duplicateItemIdList);
}

/** Items with their auctions. */
export function readAuctions(answer?: AuctionsAnswer): QVItemEntity[] {
  return factories.Item.generateItemsFromAuctionData(answer?.auctionInfo, answer?.duplicateItemIdList);
}

export function readObjectiveUpdates(answer?: ActionAnswer): QVObjectivesUpdateVO | undefined {
  const updates = answer?.dynamicObjectivesUpdates;
  return updates && factories.ObjectivesUpdate.createObjectivesUpdate(updates);
}
