import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import { controllers } from '../registries.ts';
import type { QVSquadEntity } from '../squads/data/records/QVSquadEntity.ts';
import type { KXViewController } from '../ui/base/KXViewController.ts';

type New<Operations> = new () => KXViewController & Operations;

interface ForItem {
  initWithItem(item: QVItemEntity): void;
}

interface ForItems {
  initWithItems(items: readonly QVItemEntity[]): void;
}

/** Where an item's details lead. */
export interface LinkedScreens {
  QVPlayerBioViewController: New<ForItem>;
  QVManagerBioViewController: New<ForItem>;
  QVConsumableCategoriesViewController: New<ForItem>;
  QVClubSearchFiltersViewController: New<ForItem & { displayAsDetails: boolean }>;
  QVSendToSquadViewController: New<
    ForItem & { setSquad(squad: QVSquadEntity): void; setSelectedSlotIndex(index: number): void }
  >;
  QVMarketSearchResultsViewController: New<{
    initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void;
    setPinnedItem(item: QVItemEntity): void;
  }>;
  QVUnassignedItemsViewController: New<ForItems>;
  QVUnassignedItemsSplitViewController: New<ForItems>;
  QVPlayerPicksViewController: New<{
    initWithPicks(picks: readonly QVItemEntity[], availablePicks: number): void;
    setPendingSelectionContext(): void;
    isPendingSelectionContext(): boolean;
  }>;
  /** Offers a manager's tactics for a squad. Where nobody has asked for it, the user can switch the offer off. */
  openManagerPreset: (manager: QVItemEntity, squad: QVSquadEntity | undefined, isUnasked?: boolean) => void;
}

/** The screen with the biography of a player or manager. */
export function findBioScreen(item: QVItemEntity): New<ForItem> | undefined {
  if (item.isPlayer()) return controllers.QVPlayerBioViewController;
  return item.isManager() ? controllers.QVManagerBioViewController : undefined;
}

/** Where a consumable finds something to be applied to, or anything else a consumable. */
export function findApplyScreen(item: QVItemEntity): New<ForItem> {
  const { QVClubSearchFiltersViewController, QVConsumableCategoriesViewController } = controllers;
  return item.isConsumable() ? QVClubSearchFiltersViewController : QVConsumableCategoriesViewController;
}
