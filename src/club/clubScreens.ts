/*
 * Describes the screen classes that the club opens, as types alone: the imports vanish at runtime,
 * so depending on this interface loads none of the screens.
 */
import type { ChallengeHub } from '../challenges/data/QVZDCFactory.ts';
import type { QVItemDetailsNavigationController } from '../itemdetails/QVItemDetailsNavigationController.ts';
import type { QVItemDetailsViewController } from '../itemdetails/QVItemDetailsViewController.ts';
import type { QVMarketSearchFiltersViewController } from '../market/filters/QVMarketSearchFiltersViewController.ts';
import type { KXViewController } from '../ui/base/KXViewController.ts';

/**
 * A class whose constructor takes no arguments. Without a type argument Operations is unknown,
 * which adds nothing to KXViewController.
 */
type New<Operations = unknown> = new () => KXViewController & Operations;

/**
 * The hub is created empty and gets its sets and categories through this call afterwards.
 */
export type ChallengeHubClass = New<{
  initWithZDCSetCategories(sets: ChallengeHub['sets'], categories: ChallengeHub['categories']): void;
}>;

/** Where the club and links into the app lead. */
export interface ClubScreens {
  /**
   * With typeof, the constructor's parameters and the static members stay known to the caller; New
   * would hide both.
   */
  QVItemDetailsViewController: typeof QVItemDetailsViewController;
  QVItemDetailsNavigationController: typeof QVItemDetailsNavigationController;
  QVUndoDiscardViewController: New;
  QVUndoDiscardSplitViewController: New;
  QVCustomizeHubViewController: New;
  QVLeaderboardsHubViewController: New;
  QVMarketSearchFiltersViewController: typeof QVMarketSearchFiltersViewController;
  QVTransferListViewController: New;
  QVTransferListSplitViewController: New;
  QVWatchListViewController: New;
  QVWatchListSplitViewController: New;
  QVObjectivesHubViewController: New;
  /** The objectives, on the tab of a category. */
  createObjectivesHub: (categoryId: number) => KXViewController;
  /**
   * The store screens need their category at construction, so New doesn't fit them.
   */
  QVStorePackViewController: new (category: number) => KXViewController;
  QVStoreItemViewController: new (category: number) => KXViewController;
}
