import { ItemType } from '../../enums/itemEnums.ts';
import { ItemKinds } from './ItemKinds.ts';

/** The places of the counts, which players and managers share. */
const GAMES = 0;
const GOALS = 1;
const WINS = 1;
const YELLOW_CARDS = 2;
const DRAWS = 2;
const RED_CARDS = 3;
const LOSSES = 3;
const CURRENT_RED_CARDS = 4;
const CLEAN_SHEETS = 4;

/** How a player or manager has done. What the other of the two counts, and any other item, reads 0. */
export abstract class ItemStatistics extends ItemKinds {
  /** The counts at the current club. */
  getStats(): number[] {
    return this.hasStatistics() ? [...this._stats] : [];
  }

  /** The counts at all clubs. */
  getLifetimeStats(): number[] {
    return this.hasStatistics() ? [...this._lifetimeStats] : [];
  }

  getGamesPlayed(): number {
    return this.getStats()[GAMES] ?? 0;
  }

  getTotalGamesPlayed(): number {
    return this.getLifetimeStats()[GAMES] ?? 0;
  }

  getGoals(): number {
    return this.count(ItemType.PLAYER, this._stats, GOALS);
  }

  getTotalGoals(): number {
    return this.count(ItemType.PLAYER, this._lifetimeStats, GOALS);
  }

  getYellowCards(): number {
    return this.count(ItemType.PLAYER, this._stats, YELLOW_CARDS);
  }

  getTotalYellowCards(): number {
    return this.count(ItemType.PLAYER, this._lifetimeStats, YELLOW_CARDS);
  }

  getRedCards(): number {
    return this.count(ItemType.PLAYER, this._stats, RED_CARDS);
  }

  getTotalRedCards(): number {
    return this.count(ItemType.PLAYER, this._lifetimeStats, RED_CARDS);
  }

  /** Those for which the player is still to sit out. */
  getCurrentRedCards(): number {
    return this.count(ItemType.PLAYER, this._stats, CURRENT_RED_CARDS);
  }

  getWinAtCurrentClub(): number {
    return this.count(ItemType.MANAGER, this._stats, WINS);
  }

  getTotalWins(): number {
    return this.count(ItemType.MANAGER, this._lifetimeStats, WINS);
  }

  getDrawsAtCurrentClub(): number {
    return this.count(ItemType.MANAGER, this._stats, DRAWS);
  }

  getTotalDraws(): number {
    return this.count(ItemType.MANAGER, this._lifetimeStats, DRAWS);
  }

  getLossesAtCurrentClub(): number {
    return this.count(ItemType.MANAGER, this._stats, LOSSES);
  }

  getTotalLosses(): number {
    return this.count(ItemType.MANAGER, this._lifetimeStats, LOSSES);
  }

  getCleanSheetsAtCurrentClub(): number {
    return this.count(ItemType.MANAGER, this._stats, CLEAN_SHEETS);
  }

  getTotalCleanSheets(): number {
    return this.count(ItemType.MANAGER, this._lifetimeStats, CLEAN_SHEETS);
  }

  /** The games for a club after which a player is loyal to it. */
  getLoyaltyRequiredGames(): number {
    return 10;
  }

  private hasStatistics(): boolean {
    return this.isPlayer() || this.isManager();
  }

  private count(type: ItemType, counts: readonly number[], place: number): number {
    return this.type === type ? (counts[place] ?? 0) : 0;
  }
}
