/*
 * Keeps one answer about the champions event and serves lookups from it. The constructor picks the
 * user's progress for the current stage out of the record and copies it into plain fields, so
 * later calls need nothing but this object. Lookups go from the event to a stage and from the
 * stage to its prize tiers, and give undefined where nothing matches.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { QVChampionsEventPrizeTiersEntity } from './QVChampionsEventPrizeTiersEntity.ts';
import type { ChampionsStageRecord, QVChampionsEventStageEntity } from './QVChampionsEventStageEntity.ts';

export interface ChampionsEventRecord {
  /** 0 between the stages. */
  readonly currentStageId: number;
  readonly nextStageId: number;
  readonly previousStageId?: number;
  /** In seconds since the epoch. */
  readonly currentTime: number;
  readonly qualifiedToNextStage: boolean;
  readonly rewardReady: boolean;
  readonly stages?: readonly ChampionsStageRecord[];
  readonly userProgress?: readonly {
    readonly stageEventId: number;
    readonly pointsProgress?: number;
    readonly gamesPlayed?: number;
  }[];
}

/** The champions event, with how far the user is in its current stage. */
export class QVChampionsEventEntity extends KXObject {
  readonly currentStageId: number;
  readonly nextStageId: number;
  /** -1 for none. */
  readonly previousStageId: number;
  readonly currentTime: number;
  readonly qualifiedToNextStage: boolean;
  readonly rewardReady: boolean;
  readonly currentPoints: number;
  readonly gamesPlayed: number;
  /** Whether the user takes part in the current stage. */
  readonly hasProgress: boolean;

  constructor(
    record: ChampionsEventRecord,
    readonly stages: readonly QVChampionsEventStageEntity[],
  ) {
    super();
    // Progress in other stages is dropped: with 2 as the current stage and entries for 1 and 2,
    // the points and games come from the entry for 2.
    const progress = readList(record.userProgress).find(({ stageEventId }) => stageEventId === record.currentStageId);
    this.currentStageId = record.currentStageId;
    this.nextStageId = record.nextStageId;
    // A previous stage of 0 stays 0; only a missing one becomes -1.
    this.previousStageId = record.previousStageId ?? -1;
    this.currentTime = record.currentTime;
    this.qualifiedToNextStage = record.qualifiedToNextStage;
    this.rewardReady = record.rewardReady;
    this.currentPoints = progress?.pointsProgress ?? 0;
    this.gamesPlayed = progress?.gamesPlayed ?? 0;
    // Between the stages the current id is 0, so an entry with stageEventId 0 would match; the
    // check on the id keeps it from counting as taking part.
    this.hasProgress = progress !== undefined && record.currentStageId > 0;
  }

  hasOutStandingRewards(): boolean {
    return this.rewardReady;
  }

  hasProgression(): boolean {
    // Tells whether a stage is running in an event that has stages. Whether the user has progress
    // there is hasProgress.
    return this.stages.length > 0 && this.currentStageId > 0;
  }

  getStageById(id: number): QVChampionsEventStageEntity | undefined {
    return this.stages.find(({ stageEventId }) => stageEventId === id);
  }

  getFirstStage(): QVChampionsEventStageEntity | undefined {
    // Goes by the level and not by the position, so the order of the list doesn't matter.
    return this.stages.find(({ stageLevel }) => stageLevel === 1);
  }

  getCurrentStage(): QVChampionsEventStageEntity | undefined {
    return this.getStageById(this.currentStageId);
  }

  /** Between the stages, a tier of the first one. */
  getPrizeTierByRewardSetId(id: number): QVChampionsEventPrizeTiersEntity | undefined {
    // The first stage also steps in where the current id isn't in the list. Just one stage is
    // searched, so a reward set of another stage gives undefined.
    return (this.getCurrentStage() ?? this.getFirstStage())?.getPrizeTierByRewardSetId(id);
  }
}
