/*
 * Turns the raw season records into entities for levels, groups and objectives, and into plain
 * token objects. Groups and objectives are built from the top down: `createGroup` reads the round
 * once and hands it to `createObjective`, so both judge progress by the same round. Levels, groups
 * and objectives all get their rewards through `createRewardSets`, which flattens the award
 * records into sets. Records with nothing to show are left out by returning nothing, and unknown
 * enum names are mapped to a fallback. The factory keeps no state besides the reward factory that
 * it is given.
 */
import {
  type JWGameMode,
  JWObjectiveProgressState,
  JWObjectiveRepeatabilityMode,
  JWRewardGrantType,
  ObjectiveProgressState,
  ObjectiveRepeatabilityMode,
  SeasonTokenType,
} from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { RedirectId } from '../../../core/links/RedirectId.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from '../objectiveEnums.ts';
import type { JWRewardFactory, SeasonAwardRecord } from '../rewards/JWRewardFactory.ts';
import { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import { getCurrentGroupState, getCurrentProgress, readGroupState, type GroupRound } from './currentRound.ts';
import { findMember } from './findMember.ts';
import { JWCampaignEntity, type JWCampaignData } from './JWCampaignEntity.ts';
import { JWCampaignGroupEntity } from './JWCampaignGroupEntity.ts';
import { JWCampaignLevelEntity, type JWCampaignLevelData } from './JWCampaignLevelEntity.ts';
import { JWCampaignObjectiveEntity } from './JWCampaignObjectiveEntity.ts';

interface AwardSetRecord {
  readonly awardSetType: JWRewardGrantType;
  readonly selectedRewardId?: number;
  readonly selectedPremiumRewardId?: number;
  readonly isDisplayAward?: boolean;
  readonly awards?: readonly SeasonAwardRecord[];
}

export interface SeasonLevelRecord extends JWCampaignLevelData {
  readonly rewards?: readonly AwardSetRecord[];
}

interface SeasonObjectiveRecord {
  readonly objectiveId: number;
  readonly name: string;
  readonly description: string;
  readonly status?: string;
  readonly progress?: number;
  readonly progressTotal?: number;
  readonly priority: number;
  readonly lockedByObjectiveIds?: readonly number[];
  readonly awardSetList?: readonly AwardSetRecord[];
}

/** Times are whole seconds since the epoch. */
export interface SeasonGroupRecord {
  readonly groupId: number;
  /** The name of an `ObjectiveGroupType`. */
  readonly contentType: string;
  readonly gameMode: JWGameMode;
  readonly name: string;
  readonly description: string;
  readonly priority: number;
  /** The name of an `ObjectiveGroupStateEnum`. */
  readonly groupStatus?: string;
  readonly timesCompleted?: number;
  readonly repeatableType: ObjectiveRepeatabilityMode | JWObjectiveRepeatabilityMode;
  readonly repeatableCount?: number;
  readonly refreshInterval?: number;
  readonly startDateTime?: number;
  readonly endDateTime?: number;
  readonly visibleDateTime?: number;
  readonly lockedByGroupIds?: readonly number[];
  readonly guidAssetId?: string;
  readonly backgroundAssetExists?: boolean;
  readonly headerAssetExists?: boolean;
  readonly awardSetList?: readonly AwardSetRecord[];
  readonly objectives?: readonly SeasonObjectiveRecord[];
}

/** A token for the premium pass, as often as the user has it. */
export interface SeasonToken {
  readonly itemId: number;
  readonly instanceId: string;
  readonly tokenType: SeasonTokenType;
  readonly effectDuration: number;
  readonly effectValue: number;
  readonly seasonId: number | undefined;
  readonly seasonTitle: string | undefined;
  readonly itemCount: number;
}

export interface TokenInventoryRecord {
  readonly userSeasonTokens?: readonly (Partial<Omit<SeasonToken, 'tokenType'>> & { readonly tokenType?: string })[];
}

/**
 * The sets come from all award records, while the type and the selection come from the last record
 * alone.
 */
interface RewardSets {
  readonly sets: readonly JWRewardSetEntity[];
  readonly type: JWRewardGrantType;
  /** The id of the set that was claimed. */
  readonly selected: number;
}

/**
 * Translates the season's status names to the states that objectives share. It is partial so that
 * a lookup with an unknown name has to be handled, as `normalizeObjectiveProgressState` does.
 */
const progressStates: Readonly<Partial<Record<string, ObjectiveProgressState>>> = {
  [JWObjectiveProgressState.IN_PROGRESS]: ObjectiveProgressState.IN_PROGRESS,
  [JWObjectiveProgressState.COMPLETED]: ObjectiveProgressState.COMPLETED,
  [JWObjectiveProgressState.REWARDED]: ObjectiveProgressState.REDEEMED,
};

/** Makes records of the season from what its back end sends. */
export class JWObjectivesFactory extends KXObject {
  static generateCompositeGroupId(type: string, id: number): string {
    return `${type}-${id}`;
  }

  constructor(private readonly rewardFactory: JWRewardFactory) {
    super();
  }

  createCampaign(record: JWCampaignData): JWCampaignEntity {
    return new JWCampaignEntity(record);
  }

  createLevel(record: SeasonLevelRecord, isPremium: boolean): JWCampaignLevelEntity {
    const { sets, type, selected } = this.createRewardSets(readList(record.rewards), isPremium);
    // The level gets an array of its own because `getSortedRewards` sorts it in place. The record
    // doubles as the level data, since its type extends `JWCampaignLevelData`.
    return new JWCampaignLevelEntity(record, type, [...sets], isPremium, selected);
  }

  /** How the last of the sets is granted counts for all. */
  createRewardSets(records: readonly AwardSetRecord[], isPremium = false): RewardSets {
    // With a BUNDLE record followed by a CHOICE record whose `selectedRewardId` is 7, the result
    // is of type CHOICE with 7 selected. In the opposite order it is of type BUNDLE with 0
    // selected, as a selection has a meaning only for a choice. An empty list gives BUNDLE, 0 and
    // no sets.
    const last = records.at(-1);
    // One record can carry a selection for each track, so the caller has to say which track it is
    // building.
    const selected = isPremium ? last?.selectedPremiumRewardId : last?.selectedRewardId;
    return {
      sets: records.flatMap((record) => this.createRewardSet(record)),
      type: last?.awardSetType ?? JWRewardGrantType.BUNDLE,
      selected: last?.awardSetType === JWRewardGrantType.CHOICE ? (selected ?? 0) : 0,
    };
  }

  /** The same item is listed once. */
  deduplicateAwards(awards: readonly SeasonAwardRecord[]): SeasonAwardRecord[] {
    // Keeps the first award for each item id and the given order. Ids 5, 8, 5 leave the first two
    // awards; the count of the third is not added to the first.
    const itemIds = new Set<number>();
    return awards.filter(({ itemData }) => {
      const id = itemData?.defId;
      // Awards without an item id can't be compared, so each of them stays, even if there are
      // several.
      if (id === undefined) return true;
      const isNew = !itemIds.has(id);
      itemIds.add(id);
      return isNew;
    });
  }

  /** None for a group without objectives or without a reward: there is nothing to show of it. */
  createGroup(record: SeasonGroupRecord): JWCampaignGroupEntity | undefined {
    const awardSets = readList(record.awardSetList);
    const objectives = readList(record.objectives);
    if (awardSets.length === 0 || objectives.length === 0) return undefined;
    // Read once for the group and all its objectives. With separate readings, a group could start
    // over while its objectives still show the previous round.
    const round = this.readRound(record);
    const { sets, type } = this.createRewardSets(awardSets);
    return new JWCampaignGroupEntity({
      compositeId: JWObjectivesFactory.generateCompositeGroupId(record.contentType, record.groupId),
      id: record.groupId,
      type: findMember(ObjectiveGroupType, record.contentType),
      gameMode: record.gameMode,
      title: record.name,
      subtitle: record.description,
      priority: record.priority,
      startTime: record.startDateTime,
      endTime: record.endDateTime,
      visibilityTime: record.visibleDateTime,
      lockedBy: record.lockedByGroupIds,
      guidAssetId: record.guidAssetId,
      hasBackgroundImage: record.backgroundAssetExists,
      hasHeaderImage: record.headerAssetExists,
      repeatabilityMode: round.repeatabilityMode,
      repeats: record.repeatableCount,
      refreshInterval: record.refreshInterval,
      timesCompleted: round.timesCompleted,
      state: getCurrentGroupState(round),
      objectives: objectives.flatMap((objective) => this.createObjective(objective, round) ?? []),
      rewardSet: sets,
      rewardFlow: type,
    });
  }

  /** None without a reward. */
  createObjective(record: SeasonObjectiveRecord, round: GroupRound): JWCampaignObjectiveEntity | undefined {
    const awardSets = readList(record.awardSetList);
    // `createGroup` turns this into an empty list inside its `flatMap`, so such an objective
    // leaves no gap in the group.
    if (awardSets.length === 0) return undefined;
    const { sets, type } = this.createRewardSets(awardSets);
    // `||` is used on purpose instead of `??`: a total of 0 becomes 1 as well, so the goal is
    // never zero.
    const multiplier = record.progressTotal || 1;
    const state = this.normalizeObjectiveProgressState(record.status);
    // The status and the count as sent are not copied directly. They pass through
    // `getCurrentProgress` with the goal and the round, and its result is spread into the data.
    const data = {
      id: record.objectiveId,
      name: record.name,
      description: record.description,
      redirectLink: RedirectId.NONE,
      sarvel: false,
      multiplier,
      ...getCurrentProgress({ state, progress: record.progress ?? 0 }, multiplier, round),
      priority: record.priority,
      prerequisiteObjectives: record.lockedByObjectiveIds ?? [],
    };
    return new JWCampaignObjectiveEntity(data, sets, type);
  }

  normalizeObjectiveProgressState(status: string | undefined): ObjectiveProgressState {
    // A missing status and a name outside the table both end as INVALID, so callers always get a
    // valid enum member.
    return progressStates[status ?? ''] ?? ObjectiveProgressState.INVALID;
  }

  createTokenInventory({ userSeasonTokens }: TokenInventoryRecord): SeasonToken[] {
    return readList(userSeasonTokens).flatMap((token) => {
      const { itemId, instanceId, tokenType, itemCount } = token;
      // The fields are optional in the record, so these checks also narrow their types for the
      // token below. A token that is used up, with a count of 0, is dropped like one without an
      // id.
      if (!ValueUtils.isNumber(itemId) || !ValueUtils.isNumber(itemCount) || itemCount <= 0) return [];
      if (!ValueUtils.isString(instanceId) || !ValueUtils.isString(tokenType)) return [];
      const { GENERIC, SEASON_SPECIFIC } = SeasonTokenType;
      // Any type other than GENERIC counts as bound to a season. Missing effect values become 0,
      // while the season's id and title may stay undefined.
      return {
        itemId,
        instanceId,
        tokenType: tokenType === GENERIC ? GENERIC : SEASON_SPECIFIC,
        effectDuration: token.effectDuration ?? 0,
        effectValue: token.effectValue ?? 0,
        seasonId: token.seasonId,
        seasonTitle: token.seasonTitle,
        itemCount,
      };
    });
  }

  /**
   * Brings the season's terms into those that the round helpers work with. REFRESHED is the one
   * mode that needs renaming; the others pass through as they are. A group without a count is
   * taken as never completed.
   */
  private readRound({ groupStatus, repeatableType, timesCompleted }: SeasonGroupRecord) {
    const isRefreshed = repeatableType === JWObjectiveRepeatabilityMode.REFRESHED;
    return {
      state: readGroupState(findMember(ObjectiveGroupStateEnum, groupStatus)),
      repeatabilityMode: isRefreshed ? ObjectiveRepeatabilityMode.REFRESH : repeatableType,
      timesCompleted: timesCompleted ?? 0,
    };
  }

  /** Where the user has a choice, each reward is a set of its own. */
  private createRewardSet({ awardSetType, isDisplayAward = false, awards }: AwardSetRecord): JWRewardSetEntity[] {
    // Duplicates are removed within one award record only. The same item in two records still
    // appears in both of their sets.
    const distinct = this.deduplicateAwards(readList(awards));
    switch (awardSetType) {
      case JWRewardGrantType.SINGLE:
      case JWRewardGrantType.BUNDLE: {
        const rewards = distinct.map((award) => this.rewardFactory.createRewardFromCampaignLevelData(award));
        // All awards share one set. Its id 0 equals the selection that `createRewardSets` reports
        // when there is no choice, so a claimed level finds this set by that id.
        return [new JWRewardSetEntity({ default: true, id: 0, rewards, priority: 0, isDisplayAward })];
      }
      case JWRewardGrantType.CHOICE:
        return distinct.map((award) => this.rewardFactory.createRewardSetFromCampaignLevelData(award));
      default:
        // An unknown grant type adds no sets, yet `createRewardSets` still reports that type if
        // its record is the last.
        return [];
    }
  }
}
