import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import type { Announcement, ServiceResult } from '../../backend/requests/results.ts';
import { ZDCChallengeStatus } from '../../backend/wire/challenges.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type ItemMovement, type PayloadOf } from '../../core/base/AppNotification.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { ChallengeLoads } from './ChallengeLoads.ts';
import type { QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from './QVZDCSetEntity.ts';
import { isConflict, type PlayersSubmission, type SquadSubmission, type ZDCSquadConflict } from './QVZedwickDAO.ts';
import { findOut } from '../../ui/popups/messages.ts';

/** What came of a squad. */
interface ZDCSubmitResult extends SquadSubmission {
  /** Whether it was the last challenge of its set. */
  readonly setCompleted: boolean;
}

/** What came of players for a challenge that takes them without a squad. */
export interface OneClickZDCSubmitResult extends Omit<
  PlayersSubmission,
  'grantedChallengeAwards' | 'grantedSetAwards' | 'submittedScore'
> {
  readonly grantedChallengeAwards: readonly QVRewardVO[];
  readonly grantedSetAwards: readonly QVRewardVO[];
  /** The challenge's score with them. */
  readonly submittedScore: number;
  readonly challengeCompleted: boolean;
  readonly setCompleted: boolean;
}

type PlayersOutcome = Omit<OneClickZDCSubmitResult, 'challengeCompleted' | 'setCompleted'>;

/** Where the answer got lost, the challenge's own record tells what it pays. */
const unknownSubmission = {
  credits: 0,
  grantedChallengeAwards: [],
  objectiveUpdates: undefined,
  preOrderPacks: 0,
  recoveredPacks: 0,
};

function isDoneAgain(fresh: QVZDCChallengeEntity, known: QVZDCChallengeEntity): boolean {
  return fresh.timesCompleted > known.timesCompleted;
}

/** Tells by a fresh record of the challenge what has come of players whose answer got lost. */
function deduceOutcome(
  challenge: QVZDCChallengeEntity,
  set: QVZDCSetEntity,
  fresh: QVZDCChallengeEntity = challenge,
): PlayersOutcome {
  const isDone = isDoneAgain(fresh, challenge);
  return {
    challengeId: challenge.id,
    setId: set.id,
    grantedChallengeAwards: isDone ? challenge.awards : [],
    grantedSetAwards: isDone && set.isAtLastChallenge() ? set.awards : [],
    objectiveUpdates: undefined,
    submittedScore: isDone ? challenge.scoreRequirement : fresh.submittedScore,
  };
}

const { ITEM_DISCARD, ITEM_MOVE, OBJECTIVE_UPDATE, SQUAD_DELETE, SQUAD_SAVE } = AppNotification;
const { SOME_ITEMS_NOT_FREE, STATE_INVALID } = BrixErrorCode;
const { ONE_CLICK_ZDC_ENABLED } = QVServerSettingsRepository.KEY;

/**
 * The screens' way to squad challenges. It hands in what players have done for them, and has the squads of challenges
 * follow what becomes of the club's items.
 */
export class QVZDCService extends ChallengeLoads {
  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(ITEM_MOVE, this, this.nItemMoved);
    getDefaultDispatcher().addObserver(ITEM_DISCARD, this, this.nItemDiscarded);
    getDefaultDispatcher().addObserver(SQUAD_SAVE, this, this.nSquadChanged);
    getDefaultDispatcher().addObserver(SQUAD_DELETE, this, this.nSquadChanged);
    window.addEventListener('online', this.saveAll);
  }

  override dealloc(): void {
    for (const name of [ITEM_MOVE, ITEM_DISCARD, SQUAD_SAVE, SQUAD_DELETE]) {
      getDefaultDispatcher().removeObserver(name, this);
    }
    window.removeEventListener('online', this.saveAll);
    super.dealloc();
  }

  /**
   * Saves a challenge's squad and hands it in. With the chemistry version the back end refuses a squad that the app has
   * judged by old rules.
   */
  submitChallenge(
    challenge: QVZDCChallengeEntity,
    set: QVZDCSetEntity,
    skipUserSquadValidation: boolean,
    sendsChemistryVersion: boolean,
  ): ServiceResult<ZDCSubmitResult | ZDCSquadConflict> {
    return this._run(`submit ${challenge.id}`, async (result) => {
      await this._save(challenge, result);
      const { squad } = challenge;
      if (!squad || (!result.success && result.error?.code !== STATE_INVALID)) return undefined;
      const version = sendsChemistryVersion ? repositories.Chemistry.version : undefined;
      const submit = () => this.zdcDAO.submitChallenge(challenge.id, skipUserSquadValidation, version);
      const answer = result.success ? await this._answerOf(submit(), result) : undefined;
      const items = squad.getFieldPlayers().map(({ item }) => item);
      const look = () => this.hasTaken(items, challenge, (fresh) => isDoneAgain(fresh, challenge));
      const isTaken = await findOut(result, look, [STATE_INVALID]);
      if (!isTaken || isConflict(answer)) {
        result.data = isConflict(answer) ? answer : undefined;
        return undefined;
      }
      const submission = answer ?? { ...unknownSubmission, challengeId: challenge.id, setId: set.id };
      this.evictSubmittedItems(items);
      this.removeItemsById(
        items.map(({ id }) => id),
        squad,
      );
      result.data = { ...submission, setCompleted: this.completeChallenge(challenge, set) };
      this.outdate(set);
      return this.announce(submission);
    });
  }

  /** Hands players in for a challenge that takes them without a squad. */
  submitOneClickChallenge(
    challenge: QVZDCChallengeEntity,
    set: QVZDCSetEntity,
    itemIds: readonly number[],
  ): ServiceResult<OneClickZDCSubmitResult | ZDCSquadConflict> {
    return this._run(`submit ${challenge.id}`, async (result) => {
      const answer = await this._answerOf(this.zdcDAO.submitPlayers(challenge.id, itemIds), result);
      let fresh: QVZDCChallengeEntity | undefined;
      const items = itemIds.flatMap((id) => this.findPlayer(id) ?? []);
      const look = () =>
        this.hasTaken(items, challenge, (record) => {
          fresh = record;
          return isDoneAgain(record, challenge) || record.submittedScore > challenge.submittedScore;
        });
      const isTaken = await findOut(result, look, [STATE_INVALID, SOME_ITEMS_NOT_FREE]);
      if (!isTaken || isConflict(answer)) {
        result.data = isConflict(answer) ? answer : undefined;
        return undefined;
      }
      const submission = answer ? this.readOutcome(challenge, answer) : deduceOutcome(challenge, set, fresh);
      this.evictSubmittedItems(items);
      this.removeItemsById(itemIds);
      result.data = this.applyOneClickSubmission(challenge, set, submission);
      this.outdate(set);
      return this.announce(submission);
    });
  }

  /**
   * Whether the players were handed in, where the answer got lost or the back end has the challenge at another point. The user
   * may have gone on with it elsewhere, with others: what is so then shows.
   */
  private async hasTaken(
    items: readonly QVItemEntity[],
    challenge: QVZDCChallengeEntity,
    hasGoneOn: (fresh: QVZDCChallengeEntity) => boolean,
  ): Promise<boolean | undefined> {
    const fresh = await this._loadFresh(challenge);
    if (!fresh || !hasGoneOn(fresh)) return fresh && false;
    const areGone = await services.Item.areGone(items.filter((item) => item.isValid()).map(({ id }) => id));
    const { status, timesCompleted, submittedScore } = fresh;
    if (areGone === false) challenge.change({ status, timesCompleted, submittedScore });
    return areGone;
  }

  nItemMoved(_: object, _sender: object, { itemIds, destinationPile, clubDuplicates }: ItemMovement): void {
    this.removeItemsById(clubDuplicates.map(({ id }) => id));
    if (destinationPile === ItemPile.CLUB) {
      this.replaceItemsInSquads(itemIds.flatMap((id) => this.findPlayer(id) ?? []));
    } else {
      this.removeItemsById(itemIds);
    }
  }

  nItemDiscarded(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_DISCARD>): void {
    this.removeItemsById(itemIds);
  }

  /** One-click challenges show which players stand in a squad, and only the back end tells. */
  nSquadChanged(): void {
    if (services.Configuration.checkFeatureEnabled(ONE_CLICK_ZDC_ENABLED)) this.repository.setCacheTimestamp(0);
  }

  /** Takes players out of all squads but the one that they were handed in with. */
  removeItemsById(ids: readonly ItemId[], handedIn?: QVSquadEntity): void {
    this.changeSquads((squad) => {
      if (squad !== handedIn) for (const id of ids) squad.removePlayerById(id);
    });
  }

  private readOutcome(challenge: QVZDCChallengeEntity, submission: PlayersSubmission): PlayersOutcome {
    return {
      ...submission,
      grantedChallengeAwards: this.zdcDAO.createRewards(submission.grantedChallengeAwards),
      grantedSetAwards: this.zdcDAO.createRewards(submission.grantedSetAwards),
      submittedScore: submission.submittedScore ?? challenge.submittedScore,
    };
  }

  private applyOneClickSubmission(
    challenge: QVZDCChallengeEntity,
    set: QVZDCSetEntity,
    outcome: PlayersOutcome,
  ): OneClickZDCSubmitResult {
    const { grantedChallengeAwards, grantedSetAwards, submittedScore } = outcome;
    set.totalSubmittedScore += submittedScore - challenge.submittedScore;
    challenge.change({ submittedScore });
    // The back end says that a challenge is done by paying for it.
    const challengeCompleted = grantedChallengeAwards.length + grantedSetAwards.length > 0;
    const setCompleted = challengeCompleted && this.completeChallenge(challenge, set);
    return { ...outcome, challengeCompleted, setCompleted };
  }

  /** Answers whether that has completed the set. */
  private completeChallenge(challenge: QVZDCChallengeEntity, set: QVZDCSetEntity): boolean {
    challenge.change({ status: ZDCChallengeStatus.COMPLETED, timesCompleted: challenge.timesCompleted + 1 });
    set.challengesCompletedCount += 1;
    const setCompleted = set.challengesComplete();
    if (setCompleted) this.completeSet(set);
    return setCompleted;
  }

  private completeSet(set: QVZDCSetEntity): void {
    set.timesCompleted += 1;
    if (set.isRepeatable && !set.isComplete()) {
      set.challengesCompletedCount = 0;
      set.totalSubmittedScore = 0;
      for (const challenge of set.getChallenges()) challenge.reset();
    } else if (!set.isRepeatable && set.isFavourite) {
      this.toggleFavouriteTag(set);
    }
  }

  /** Has the sets be loaded anew where the app can't know how this one stands. */
  private outdate(set: QVZDCSetEntity): void {
    const isRunAgain = set.isRepeatable && set.timesCompleted === 1; // when that ends is up to the back end
    if (isRunAgain || this._getKnownRecord(set)) this.repository.setCacheTimestamp(0);
  }

  /** Has the app forget items that have left the club. */
  private evictSubmittedItems(items: readonly QVItemEntity[]): void {
    this.itemRepository.remove(items);
    this.itemRepository.getClub().resetStatsCacheTimestamp();
    this.itemRepository.setDirty(); // elsewhere there can be copies of them, which now are none
    services.Squad.resetSquadsCache();
  }

  /** Puts players into the places that squads to plan with keep for them. */
  private replaceItemsInSquads(items: readonly QVItemEntity[]): void {
    this.changeSquads((squad) => {
      for (const item of items) {
        const slot = squad.containsDreamItem(item);
        if (slot >= 0) squad.addItemToSlot(slot, item);
      }
    });
  }

  /** Saves then and there what has changed: the user may never come back to it. */
  private changeSquads(change: (squad: QVSquadEntity) => void): void {
    for (const challenge of this._getCachedChallenges()) {
      const { squad } = challenge;
      if (!squad) continue;
      const changeCount = squad.getChangeCount();
      change(squad);
      if (squad.getChangeCount() > changeCount && challenge.isInProgress()) this.saveChallenge(challenge);
    }
  }

  private findPlayer(id: ItemId): QVItemEntity | undefined {
    const item =
      this.itemRepository.getStorage().get(id) ??
      this.itemRepository.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, id);
    return item?.isPlayer() ? item : undefined;
  }

  private announce({ objectiveUpdates }: ObjectiveProgress): Announcement | undefined {
    return objectiveUpdates && (() => getDefaultDispatcher().notify(OBJECTIVE_UPDATE, this, objectiveUpdates));
  }
}
