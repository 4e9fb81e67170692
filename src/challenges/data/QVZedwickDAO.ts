import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVItemEntityFactory } from '../../items/records/QVItemEntityFactory.ts';
import { readObjectiveUpdates, type ActionAnswer, type ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import { QVGameDAO, type GameRequest } from '../../backend/requests/QVGameDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { QVRewardFactory, type ChallengeRewardRecord } from '../../items/rewards/QVRewardFactory.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { factories } from '../../registries.ts';
import type { SlotRequirementRecord } from '../../squads/data/records/QVZDCPlayerRequirementDTO.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { SquadRecord } from '../../squads/data/QVSquadEntityFactory.ts';
import type { QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import {
  QVZDCFactory,
  type CategoryRecord,
  type ChallengeHub,
  type ChallengeRecord,
  type CompensationRecord,
  type QVZDCCompensationRewardDTO,
} from './QVZDCFactory.ts';

export interface FullChallengeHub extends ChallengeHub {
  /** The items that stand in one of the user's squads. */
  readonly squadPlayerItemIds: readonly number[];
  readonly compensationRewards: readonly QVZDCCompensationRewardDTO[];
}

/** One of the user's squads that has handed-in items. */
interface ZDCItemViolation {
  /** The squad's. */
  readonly name: string;
  readonly itemIds: readonly number[];
}

/** Nothing was handed in, as the user's squads would lose players. */
export interface ZDCSquadConflict {
  readonly itemViolations: readonly ZDCItemViolation[];
}

export function isConflict(submission: object | undefined): submission is ZDCSquadConflict {
  return submission !== undefined && 'itemViolations' in submission;
}

/** What came of a squad. */
export interface SquadSubmission extends ObjectiveProgress {
  readonly challengeId: number;
  readonly setId: number;
  readonly credits: number;
  readonly grantedChallengeAwards: readonly ChallengeRewardRecord[];
  readonly preOrderPacks: number;
  readonly recoveredPacks: number;
}

/** What came of players for a challenge that takes them one by one. */
export interface PlayersSubmission extends ObjectiveProgress {
  readonly challengeId: number;
  readonly setId: number;
  readonly grantedChallengeAwards: readonly ChallengeRewardRecord[];
  readonly grantedSetAwards: readonly ChallengeRewardRecord[];
  /** The challenge's score by now. */
  readonly submittedScore: number | undefined;
}

/** Who stands in a slot of a challenge's squad, as the back end takes it. */
export interface SavedPlayer {
  readonly index: number;
  readonly itemData: { readonly id: ItemId; readonly dream: boolean };
}

interface HubAnswer {
  readonly categories?: readonly CategoryRecord[];
  readonly squadPlayerItemIds?: readonly number[];
  readonly compensationRewards?: readonly CompensationRecord[];
}

interface SquadAnswer {
  readonly squad: SquadRecord;
  readonly playerRequirements?: readonly SlotRequirementRecord[];
}

interface SubmissionAnswer extends ActionAnswer {
  readonly challengeId: number;
  readonly setId: number;
  /** There when the user's squads would lose players; it has a place for each of a squad's slots, 0 for who may go. */
  readonly squads?: readonly { readonly squad: string; readonly playerList?: readonly number[] }[];
  readonly grantedChallengeAwards?: readonly ChallengeRewardRecord[];
  readonly grantedSetAwards?: readonly ChallengeRewardRecord[];
  readonly submittedScore?: number;
  readonly credits?: number;
  readonly preOrderPacks?: number;
  readonly recoveredPacks?: number;
}

const { GET, POST, PUT } = HttpRequestMethod;
const { ZDC_ENABLED, ONE_CLICK_ZDC_ENABLED } = QVServerSettingsRepository.KEY;

function readConflict(squads: SubmissionAnswer['squads']): ZDCSquadConflict {
  const violations = readList(squads).map(({ squad, playerList }) => ({
    name: squad,
    itemIds: readList(playerList).filter((id) => id > 0),
  }));
  return { itemViolations: violations.filter(({ itemIds }) => itemIds.length > 0) };
}

export function toSavedPlayers(squad: QVSquadEntity): SavedPlayer[] {
  return squad.getPlayers().map(({ index, item }) => ({ index, itemData: { id: item.id, dream: item.concept } }));
}

/** Saves, loads and hand-ins of one challenge go out in this order. */
function turnOf(challengeId: number): string {
  return `challenge ${challengeId}`;
}

/** Reads, starts and hands in squad challenges on the game-mode back end. */
export class QVZedwickDAO extends QVGameDAO {
  private readonly rewardFactory = new QVRewardFactory(new QVItemEntityFactory());
  private readonly factory = new QVZDCFactory(this.rewardFactory);

  getSets(): Load<ChallengeHub> {
    return this._ask<HubAnswer, ChallengeHub>({ path: '/sbs/sets', feature: ZDC_ENABLED }, (body) =>
      this.factory.createSetsFromCategories(body?.categories),
    );
  }

  /** Reads the sets with what only one-click challenges need. A claim has the compensation rewards be granted first. */
  getHub(claimCompensationRewards = false): Load<FullChallengeHub> {
    const request = claimCompensationRewards
      ? { path: '/sbs/hub/v2', query: { claimCompensationRewards } }
      : { path: '/sbs/hub/v2', feature: ONE_CLICK_ZDC_ENABLED };
    return this._ask<HubAnswer, FullChallengeHub>(request, (body) => ({
      ...this.factory.createSetsFromCategories(body?.categories),
      squadPlayerItemIds: readList(body?.squadPlayerItemIds),
      compensationRewards: this.factory.createCompensationRewards(body?.compensationRewards),
    }));
  }

  getChallengesForSet(setId: number): Load<{ readonly challenges: readonly QVZDCChallengeEntity[] }> {
    const request = { path: `/sbs/setId/${setId}/challenges`, feature: ZDC_ENABLED };
    return this._ask<{ challenges?: readonly ChallengeRecord[] }, { challenges: readonly QVZDCChallengeEntity[] }>(
      request,
      (body) => ({ challenges: this.factory.createSetChallenges(body?.challenges) }),
    );
  }

  /** A challenge that is not in progress is started by this. */
  loadChallenge(id: number, isInProgress: boolean): Load<{ readonly squad: QVSquadEntity | undefined }> {
    const path = isInProgress ? `/sbs/challenge/${id}/squad` : `/sbs/challenge/${id}`;
    const request = { path, method: isInProgress ? GET : POST, turn: turnOf(id), feature: ZDC_ENABLED };
    return this._ask<SquadAnswer, { squad: QVSquadEntity | undefined }>(request, (body) => ({
      squad: body && factories.Squad.createZDCSquad(body.squad, this.factory, readList(body.playerRequirements)),
    }));
  }

  initiateOneClickChallenge(id: number): Load<object | undefined> {
    const request = { path: `/sbs/challenge/${id}`, method: POST, turn: turnOf(id), feature: ZDC_ENABLED };
    return this._ask(request, (body) => body);
  }

  savePlayers(id: number, players: readonly SavedPlayer[]): Load<object | undefined> {
    const path = `/sbs/challenge/${id}/squad`;
    const request = { path, method: PUT, body: { players }, turn: turnOf(id), feature: ZDC_ENABLED };
    return this._ask(request, (body) => body);
  }

  /**
   * Hands the saved squad in. It fails with a conflict when other squads have its players, unless that is not to matter.
   * With a version the back end makes sure that the app knows its rules of chemistry.
   */
  submitChallenge(
    id: number,
    skipUserSquadValidation: boolean,
    chemistryProfilesVersion?: number,
  ): Load<SquadSubmission | ZDCSquadConflict | undefined> {
    const query = { skipUserSquadValidation, chemistryProfilesVersion: chemistryProfilesVersion || undefined };
    return this.submit({ path: `/sbs/challenge/${id}`, method: PUT, query, turn: turnOf(id) }, (body) => ({
      challengeId: body.challengeId,
      setId: body.setId,
      credits: body.credits ?? 0,
      grantedChallengeAwards: readList(body.grantedChallengeAwards),
      objectiveUpdates: readObjectiveUpdates(body),
      preOrderPacks: body.preOrderPacks ?? 0,
      recoveredPacks: body.recoveredPacks ?? 0,
    }));
  }

  /** Hands players in for a challenge that takes them without a squad. */
  submitPlayers(id: number, playerItemIds: readonly number[]): Load<PlayersSubmission | ZDCSquadConflict | undefined> {
    const body = { playerItemIds, skipUserSquadValidation: true };
    const request = { path: `/sbs/challenge/${id}/item/submit`, method: POST, body, turn: turnOf(id) };
    return this.submit(request, (answer) => ({
      challengeId: answer.challengeId,
      setId: answer.setId,
      grantedChallengeAwards: readList(answer.grantedChallengeAwards),
      grantedSetAwards: readList(answer.grantedSetAwards),
      objectiveUpdates: readObjectiveUpdates(answer),
      submittedScore: answer.submittedScore,
    }));
  }

  setFavouriteTag(setId: number, tagged: boolean): Load<object | undefined> {
    const body = { sets: [{ setId, tagged }] };
    return this._ask({ path: '/sbs/sets/tag', method: PUT, body, feature: ZDC_ENABLED }, (answer) => answer);
  }

  createRewards(records: readonly ChallengeRewardRecord[]): QVRewardVO[] {
    return records.map((record) => this.rewardFactory.createRewardFromZdcData(record));
  }

  /** The back end calls a conflict a success; for the app it is none. */
  private submit<Submission extends object>(
    request: GameRequest,
    read: (body: SubmissionAnswer) => Submission,
  ): Load<Submission | ZDCSquadConflict | undefined> {
    const load = this._ask<SubmissionAnswer, Submission | ZDCSquadConflict | undefined>(
      { ...request, feature: ZDC_ENABLED },
      (body) => body && (body.squads ? readConflict(body.squads) : read(body)),
    );
    return load.observe(this, (_, answer) => {
      load.unobserve(this);
      if (!isConflict(answer.response)) return;
      answer.success = false;
      answer.status = HttpStatusCode.CONFLICT;
    });
  }
}
