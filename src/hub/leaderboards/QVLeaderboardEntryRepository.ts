/*
 * Keeps the entries of each leaderboard in memory under a key made from the selection, together
 * with the time until which they hold. Reading checks that time, so the caller gets undefined both
 * for a board never stored and for one that is too old.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { QVLeaderboardEntryDTO } from './QVLeaderboardEntryDTO.ts';
import type { QVLeaderboardPermutationDTO } from './QVLeaderboardPermutationDTO.ts';

interface Leaderboard {
  readonly entries: readonly QVLeaderboardEntryDTO[];
  /** In milliseconds since the epoch. */
  readonly expiry: number;
}

/**
 * 300 seconds, which is five minutes.
 */
const LIFETIME = 300 * MS_PER_SECOND;

/** The leaderboards that the user has looked at, for a while. */
export class QVLeaderboardEntryRepository extends KXObject {
  private readonly leaderboards = new KXHashTable<Leaderboard>();

  /** None when they have to be asked for again. */
  getEntriesByPermutation(selection: QVLeaderboardPermutationDTO): readonly QVLeaderboardEntryDTO[] | undefined {
    const known = this.leaderboards.get(this.generateUniqueIdFromPermutation(selection));
    // The very millisecond of expiry still counts as valid.
    return known && known.expiry >= Date.now() ? known.entries : undefined;
  }

  setEntriesByPermutation(selection: QVLeaderboardPermutationDTO, entries: readonly QVLeaderboardEntryDTO[]): void {
    const expiry = Date.now() + LIFETIME;
    // Storing the same selection again replaces its entries and starts the five minutes anew.
    this.leaderboards.set(this.generateUniqueIdFromPermutation(selection), { entries, expiry });
  }

  private generateUniqueIdFromPermutation({ category, view, period, platform }: QVLeaderboardPermutationDTO): string {
    // Reading and storing both build their key here, so they agree on the parts and their order.
    // Selections that differ in any of the four are kept apart.
    return [category, view, period, platform].join(':');
  }
}
