import { KXObject } from '../../../core/base/KXObject.ts';
import { getCurrentSecond, getNearestSecond } from '../../../core/utils/seconds.ts';
import type { QVRushEligibilityVO } from './QVRushEligibilityVO.ts';

/** Times are whole seconds since the epoch. */
export interface SocialEventRecord {
  readonly eventId: number;
  readonly eventName: string;
  readonly description: string;
  readonly priority: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly hardRequirements?: readonly RequirementEntryRecord[] | null;
}

/** Entries with the same slot make one requirement. */
export interface RequirementEntryRecord {
  readonly eligibilitySlot: number;
  /** A `RushEligibilityType`. */
  readonly type: number;
  readonly eligibilityValue: number;
}

/** An event of the social mode, which is played on a console or a PC. */
export class QVSocialEventEntity extends KXObject {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  readonly priority: number;
  readonly startTime: number;
  readonly endTime: number;

  constructor(
    record: SocialEventRecord,
    readonly requirements: readonly QVRushEligibilityVO[],
  ) {
    super();
    this.id = record.eventId;
    this.name = record.eventName;
    this.description = record.description;
    this.priority = record.priority;
    this.startTime = record.startTime;
    this.endTime = record.endTime;
  }

  hasEnded(): boolean {
    return this.endTime <= getCurrentSecond();
  }

  /** In seconds. */
  getTimeRemaining(): number {
    return Math.max(0, this.endTime - getNearestSecond());
  }
}
