import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

// What other features do when the user's items change.

interface SquadOfItems {
  /** The slot that holds the item as one to plan with; -1 without one. */
  containsDreamItem(item: QVItemEntity): number;
  addItemToSlot(index: number, item: QVItemEntity): void;
}

export interface SquadKeeper {
  requestSquadList(): KXObservable<[result: QVServiceResponseDTO<{ readonly squads: readonly SquadOfItems[] }>]>;
  removeItemsFromSquads(items: readonly QVItemEntity[]): void;
  /** Puts a fresher record of an item into the slots that hold it. */
  updateItemInSquads(item: QVItemEntity): void;
  /** Has the squads be loaded anew. */
  resetSquadsCache(): void;
}

export interface EvolutionKeeper {
  /** Has the evolutions be loaded anew. */
  reset(): void;
}
