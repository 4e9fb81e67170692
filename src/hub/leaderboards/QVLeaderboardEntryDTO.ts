/*
 * Turns one row of a leaderboard as it is received into a flat, read-only object. The row doesn't
 * say which board it belongs to, so the category and view are taken from the permutation that was
 * asked for.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { GameSku, type GamePlatform } from '../../core/constants/GameSku.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import type { QVLeaderboardPermutationDTO } from './QVLeaderboardPermutationDTO.ts';

export interface LeaderboardEntryRecord {
  readonly badge: number | string;
  readonly clubName: string;
  readonly est: number | string;
  readonly persona: string;
  /**
   * May be missing; the constructor then falls back to GameSku.UNKNOWN.
   */
  readonly sku?: string;
  readonly rank: number;
  readonly score: { readonly value: number };
  readonly teamId: number;
}

/** A club's place on a leaderboard. */
export class QVLeaderboardEntryDTO extends KXObject {
  readonly badge: number | string;
  readonly category: string;
  readonly clubName: string;
  readonly est: number | string;
  readonly persona: string;
  readonly platform: GamePlatform;
  readonly rank: number;
  readonly score: number;
  /** The club whose badge it uses. */
  readonly teamId: number;
  readonly view: string;

  constructor(record: LeaderboardEntryRecord, { category, view }: QVLeaderboardPermutationDTO) {
    super();
    this.badge = record.badge;
    this.category = category;
    this.clubName = record.clubName;
    this.est = record.est;
    this.persona = record.persona;
    // With || an empty sku counts as unknown too, not just a missing one.
    this.platform = VOQDataUtils.mapSkuToPlatform(record.sku || GameSku.UNKNOWN);
    this.rank = record.rank;
    // The record wraps the score in an object; only its number is kept.
    this.score = record.score.value;
    this.teamId = record.teamId;
    this.view = view;
  }
}
