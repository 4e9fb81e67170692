/*
 * Builds the requests for objectives, claims and the premium pass, and turns the answers into
 * entities and rewards. Reads of objectives go through one private helper and most claims through
 * another, so that a public method mostly just picks a path and the list to read. Both factories
 * share the reward creation. Categories receive this object as well, as the means by which their
 * rewards are claimed later.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { ObjectiveRepeatabilityMode } from '../../backend/wire/objectives.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { QVRewardFactory, type ObjectiveRewardRecord } from '../../items/rewards/QVRewardFactory.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { factories } from '../../registries.ts';
import type { ObjectiveGroupStateEnum, ObjectiveGroupType } from './objectiveEnums.ts';
import type {
  ClaimedGroup,
  ClaimedRewards,
  ObjectiveClaims,
  QVCampaignCategoryEntity,
} from './records/QVCampaignCategoryEntity.ts';
import type { QVCampaignObjectiveEntity } from './records/QVCampaignObjectiveEntity.ts';
import { QVObjectivesFactory, type CategoryRecord, type ObjectiveRecord } from './records/QVObjectivesFactory.ts';

/** What waits for the user without being in any list of objectives. */
interface ObjectiveClaimState {
  /** Whether there are rewards of milestones that the app has to claim for the user. */
  readonly needsMilestonesAutoClaim: boolean;
  /** Whether the user earns no more season points until the reset time, in seconds since the epoch. */
  readonly qvSpCapReached: boolean;
  readonly qvSpCapResetTime: number;
}

/**
 * As the back end sends it. The xpCap fields are renamed to qvSpCap on the way in, and a missing
 * one becomes false or 0.
 */
interface ClaimStateAnswer {
  readonly needsMilestonesAutoClaim?: boolean;
  readonly xpCapReached?: boolean;
  readonly xpCapResetTime?: number;
}

/**
 * State, repeatability and completions are told once for the whole group, not for each objective.
 */
interface GroupObjectivesAnswer {
  readonly objectives?: readonly ObjectiveRecord[];
  readonly groupState: ObjectiveGroupStateEnum;
  readonly repeatabilityMode: ObjectiveRepeatabilityMode;
  readonly timesCompleted: number;
}

type Awards = readonly ObjectiveRewardRecord[];

/** The lists in which claims answer what they have granted. */
type AwardsAnswer = Readonly<Partial<Record<'groupRewards' | 'awards' | 'awardsList', Awards>>>;

/**
 * Keeps the group's own rewards apart from those of its objectives, which lets the caller learn
 * what was claimed as well as what was granted.
 */
interface ClaimAllAnswer {
  readonly groupRewards?: Awards;
  readonly objectiveRewards?: readonly { readonly objectiveId: number; readonly awards?: Awards }[];
}

interface Objectives {
  readonly objectives: readonly QVCampaignObjectiveEntity[];
}

const { POST, PUT } = HttpRequestMethod;
/**
 * Named by the requests for the claim state and the categories; the reads of single groups and the
 * claims go out without it.
 */
const feature = QVServerSettingsRepository.KEY.OBJECTIVES_ENABLED;

/** Asks the game-mode back end for its objectives and claims their rewards. */
export class QVObjectivesDAO extends QVGameDAO implements ObjectiveClaims {
  /**
   * Must stay above the objectives factory: fields are initialised in order, and the next one
   * takes this one as its argument.
   */
  private readonly rewardFactory = new QVRewardFactory(factories.Item);
  private readonly factory = new QVObjectivesFactory(this.rewardFactory);

  getObjectiveClaimState(): Load<ObjectiveClaimState> {
    return this._ask<ClaimStateAnswer, ObjectiveClaimState>({ path: '/scmp/data/lite', feature }, (body) => ({
      needsMilestonesAutoClaim: body?.needsMilestonesAutoClaim ?? false,
      qvSpCapReached: body?.xpCapReached ?? false,
      qvSpCapResetTime: body?.xpCapResetTime ?? 0,
    }));
  }

  /**
   * A record from which the factory makes no category is dropped by flatMap, so the list can be
   * shorter than the answer. Passing this gives each category the ObjectiveClaims it claims
   * through.
   */
  getCategories(): Load<{ readonly categories: readonly QVCampaignCategoryEntity[] }> {
    return this._askForList<CategoryRecord, { categories: readonly QVCampaignCategoryEntity[] }>(
      { path: '/scmp/objective/categories/all', feature },
      (records = []) => ({ categories: records.flatMap((record) => this.factory.createCategory(record, this) ?? []) }),
    );
  }

  getGroupObjectives(categoryId: number, groupId: number): Load<Objectives> {
    return this.askForObjectives(`/scmp/campaign/category/${categoryId}/group/${groupId}`);
  }

  getLearningGroupObjectives(categoryId: number, groupId: number): Load<Objectives> {
    return this.askForObjectives(`/scmp/learning/category/${categoryId}/group/${groupId}`);
  }

  claimSeasonalGroupRewards(groupId: number): Load<ClaimedRewards> {
    return this.claim(`/scmp/campaign/group/${groupId}/rewards`, 'groupRewards');
  }

  claimLearningGroupRewards(groupId: number): Load<ClaimedRewards> {
    return this.claim(`/scmp/learning/group/${groupId}/rewards`, 'groupRewards');
  }

  /**
   * Claims the group and its objectives in one request; the type travels in the query, as the path
   * is the same for each type. With one group reward, two awards for objective 7 and none for
   * objective 8, the result holds three rewards, the ids 7 and 8, and groupClaimed true.
   */
  groupClaimAll(groupId: number, groupType: ObjectiveGroupType): Load<ClaimedGroup> {
    const request = { path: `/scmp/campaign/group/${groupId}/rewards/all`, method: PUT, query: { groupType } };
    return this._ask<ClaimAllAnswer, ClaimedGroup>(request, (body) => {
      // Created first because groupClaimed rests on it: when only objectives granted something,
      // this list is empty and the group doesn't count as claimed.
      const groupRewards = this.createRewards(body?.groupRewards);
      const objectiveRewards = readList(body?.objectiveRewards);
      return {
        rewards: [...groupRewards, ...objectiveRewards.flatMap(({ awards }) => this.createRewards(awards))],
        objectiveIds: objectiveRewards.map(({ objectiveId }) => objectiveId),
        groupClaimed: groupRewards.length > 0,
      };
    });
  }

  claimSeasonalObjectiveRewards(groupId: number, objectiveId: number): Load<ClaimedRewards> {
    return this.claim(`/scmp/campaign/group/${groupId}/objective/${objectiveId}/rewards`, 'awards');
  }

  claimLearningObjectiveRewards(groupId: number, objectiveId: number): Load<ClaimedRewards> {
    return this.claim(`/scmp/learning/group/${groupId}/objective/${objectiveId}/rewards`, 'awards');
  }

  /** Everything that was left in groups that are over. */
  claimExpiredLearningObjectiveRewards(): Load<ClaimedRewards> {
    return this.claim('/scmp/learning/campaign/rewards/all', 'awardsList');
  }

  claimExpiredSeasonRewards(): Load<ClaimedRewards> {
    return this.claim('/scmp/campaign/rewards/all', 'awardsList');
  }

  /** Fetches the rewards that the season's back end has granted in the game mode. */
  claimMetaRewards(): Load<ClaimedRewards> {
    // Unlike the other claims this is a POST, and its answer is read as a bare list of awards
    // instead of an object with a named list.
    const request = { path: '/grant/metaRewards', method: POST };
    return this._askForList<ObjectiveRewardRecord, ClaimedRewards>(request, (awards) => ({
      rewards: this.createRewards(awards),
    }));
  }

  /** Pays for the premium pass with coins. The season's back end grants it afterwards. */
  purchasePremiumPass(seasonId: number): Load<object | undefined> {
    // The body is handed on as it came. It carries no pass to the caller, since the grant follows
    // separately.
    return this._ask({ path: `/grant/meta/season/${seasonId}/premiumPass`, method: POST }, (body) => body);
  }

  /**
   * Shared by seasonal and learning groups, whose answers have the same form. Without a body the
   * result is an empty list, and records that yield no objective are left out.
   */
  private askForObjectives(path: string): Load<Objectives> {
    return this._ask<GroupObjectivesAnswer, Objectives>({ path }, (body) => {
      if (!body) return { objectives: [] };
      const { groupState: state, repeatabilityMode, timesCompleted } = body;
      // Each objective is created with the group's values, because its own record is read without
      // them.
      const round = { state, repeatabilityMode, timesCompleted };
      return {
        objectives: readList(body.objectives).flatMap((record) => this.factory.createObjective(record, round) ?? []),
      };
    });
  }

  /**
   * The list name has to fit the path, since the answers differ in where they put the awards; a
   * name that the answer lacks gives no rewards rather than an error.
   */
  private claim(path: string, list: keyof AwardsAnswer): Load<ClaimedRewards> {
    return this._ask<AwardsAnswer, ClaimedRewards>({ path, method: PUT }, (body) => ({
      rewards: this.createRewards(body?.[list]),
    }));
  }

  /**
   * Takes undefined too, which is why callers can pass on optional lists unchecked.
   */
  private createRewards(awards: Awards | undefined): QVRewardVO[] {
    return readList(awards).map((award) => this.rewardFactory.createRewardFromObjectiveData(award));
  }
}
