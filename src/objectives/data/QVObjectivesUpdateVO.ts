import { KXObject } from '../../core/base/KXObject.ts';
import type { QVObjectiveUpdateEntryVO } from './QVObjectiveUpdateEntryVO.ts';

/** What an action did to the user's objectives. */
export class QVObjectivesUpdateVO extends KXObject {
  /** Season points that were granted right away. */
  experienceGained = 0;
  /** Whether the groups have to be loaded again. */
  refreshGroups = false;
  /** Whether rewards of milestones wait to be claimed for the user. */
  unclaimedRewards: boolean | undefined = undefined;
  updates: readonly QVObjectiveUpdateEntryVO[] = [];
  qvSpCapReached = false;
  /** In seconds since the epoch. */
  qvSpCapResetTime = 0;

  value(): string {
    return JSON.stringify(this);
  }

  /** Whether both bring the same progress, in any order. The cap is no part of it. */
  equals(other: unknown): boolean {
    return (
      other instanceof QVObjectivesUpdateVO &&
      other.updates.length === this.updates.length &&
      other.updates.every((entry) => this.updates.some((own) => own.equals(entry))) &&
      other.experienceGained === this.experienceGained &&
      other.refreshGroups === this.refreshGroups &&
      other.unclaimedRewards === this.unclaimedRewards
    );
  }
}
