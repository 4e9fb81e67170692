import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import {
  changedElsewhere,
  done,
  fromCache,
  takeOver,
  type Load,
  type ServiceResult,
} from '../../backend/requests/results.ts';
import { ZDCChallengeStatus } from '../../backend/wire/challenges.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVItemDomainRepository } from '../../items/piles/QVItemDomainRepository.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import { ItemOperationLine, type Work } from '../../items/services/operations/ItemOperationLine.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { isRefusal } from '../../squads/data/requests/isRefusal.ts';
import { KeptSquads } from '../../squads/data/requests/KeptSquads.ts';
import type { QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import type { ChallengeHub, QVZDCCompensationRewardDTO } from './QVZDCFactory.ts';
import { QVZDCRepository } from './QVZDCRepository.ts';
import type { QVZDCSetEntity } from './QVZDCSetEntity.ts';
import { toSavedPlayers, type FullChallengeHub, type QVZedwickDAO, type SavedPlayer } from './QVZedwickDAO.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';
import { findOut } from '../../ui/popups/messages.ts';

interface SetChallenges {
  readonly challenges: readonly QVZDCChallengeEntity[];
}

interface ChallengeSquad {
  readonly squad: QVSquadEntity | undefined;
}

interface UnsavedSquad {
  readonly challenge: QVZDCChallengeEntity;
  readonly squad: QVSquadEntity;
}

interface FavouriteTag {
  readonly setId: number;
  readonly isFavourite: boolean;
}

const { ZDC_ENABLED, ONE_CLICK_ZDC_ENABLED } = QVServerSettingsRepository.KEY;
const { IN_PROGRESS } = ZDCChallengeStatus;
/** In seconds. */
const LIFETIME = 300;
/** In milliseconds. */
const SECOND_TRY_AFTER = 1000;

/** Whether the back end hasn't refused the squad, but was out of reach or in trouble. */
function mayWorkLater({ status, error }: QVServiceResponseDTO): boolean {
  const isInTrouble = status >= HttpStatusCode.SERVER_ERROR && error?.code !== BrixErrorCode.SERVICE_IS_DISABLED;
  return status === HttpStatusCode.UNKNOWN || isInTrouble;
}

/**
 * Whether it may be done already: the answer got lost, or the back end has the challenge at another point. A browser repeats a
 * request whose connection broke, and the user may have gone on elsewhere.
 */
function mayBeDone({ status, error }: QVServiceResponseDTO): boolean {
  return status === HttpStatusCode.UNKNOWN || error?.code === BrixErrorCode.STATE_INVALID;
}

/** Reads, starts and saves challenges, and keeps what it has read for a few minutes. */
export abstract class ChallengeLoads extends KXObject {
  protected readonly repository = new QVZDCRepository();
  /** What the user has changed and the back end hasn't taken yet, by the challenges' ids. */
  private readonly unsavedSquads = new Map<number, UnsavedSquad>();
  private readonly kept = new KeptSquads<readonly SavedPlayer[]>('kvaro.unsavedChallenges');
  private readonly line = new ItemOperationLine();

  constructor(
    protected readonly zdcDAO: QVZedwickDAO,
    protected readonly itemRepository: QVItemDomainRepository,
  ) {
    super();
  }

  /** Forgets the user's challenges. */
  reset(): void {
    this.unsavedSquads.clear();
    this.repository.reset();
  }

  /** Has the sets and their challenges be loaded anew. */
  setDirty(): void {
    this.repository.setCacheTimestamp(0);
  }

  isCacheExpired(): boolean {
    return this.repository.isCacheExpired();
  }

  /** Whether the item stands in one of the user's squads. */
  isItemInSquad(id: ItemId): boolean {
    return this.repository.isItemInSquad(id);
  }

  getCompensationRewards(): readonly QVZDCCompensationRewardDTO[] {
    return this.repository.getCompensationRewards();
  }

  getCachedZDCSquads(): QVSquadEntity[] {
    return this._getCachedChallenges().flatMap(({ squad }) => squad ?? []);
  }

  /** Answers the sets at hand also when the back end can't be asked. */
  requestSets(): ServiceResult<ChallengeHub> {
    return this._read<ChallengeHub>({ categories: [], sets: [] }, async (result) => {
      if (this.isCacheExpired()) await this.loadSets(result);
      else takeOver(result, fromCache);
      result.data = this.currentSetsData();
    });
  }

  /** Has the back end grant what it owes for challenges that ended too early. */
  claimCompensationRewards(): ServiceResult<ChallengeHub> {
    return this.line.run('claim', [], async (result) => {
      let hub = await this._ask(this.zdcDAO.getHub(true), result);
      await findOut(result, async () => {
        hub = await this._ask(this.zdcDAO.getHub(), new QVServiceResponseDTO());
        return hub && hub.compensationRewards.length === 0;
      });
      if (hub && result.success) this.storeHubResponse({ ...hub, compensationRewards: [] });
      result.data = this.currentSetsData();
    });
  }

  requestChallengesForSet(set: QVZDCSetEntity): ServiceResult<SetChallenges> {
    return this._read<SetChallenges>({ challenges: [] }, async (result) => {
      if (set.getChallenges().length > 0 && !this.isCacheExpired()) {
        takeOver(result, fromCache);
        result.data = { challenges: set.getChallenges() };
        return;
      }
      const answer = await this._ask(this.zdcDAO.getChallengesForSet(set.id), result);
      if (!answer) return;
      set.setChallenges(answer.challenges);
      this._getKnownRecord(set)?.setChallenges(set.getChallenges());
      // The set may have other records of them, with which screens go on.
      result.data = { challenges: answer.challenges.flatMap(({ id }) => set.getChallenge(id) ?? []) };
    });
  }

  /** Starts a challenge that has not been started. What the user has changed and not yet saved goes before what is loaded. */
  loadChallenge(challenge: QVZDCChallengeEntity): ServiceResult<ChallengeSquad> {
    return this._run(`load ${challenge.id}`, async (result) => {
      const { id, squad } = challenge;
      const isRefused = squad?.isModified() && !this.unsavedSquads.has(id);
      if (squad && !isRefused && !this.isCacheExpired()) {
        takeOver(result, done);
        if (this.unsavedSquads.has(id)) this.saveChallenge(challenge);
      } else {
        if (this.unsavedSquads.has(id)) await this._save(challenge, new QVServiceResponseDTO());
        let answer = await this._ask(this.zdcDAO.loadChallenge(id, challenge.isInProgress()), result);
        if (mayBeDone(result) && !challenge.isInProgress())
          answer = await this._ask(this.zdcDAO.loadChallenge(id, true), result);
        if (answer?.squad) this.kept.confirm(answer.squad);
        const latest = this.unsavedSquads.get(id)?.squad ?? answer?.squad;
        if (latest) challenge.change({ status: IN_PROGRESS, squad: latest });
      }
      result.data = { squad: result.success ? challenge.squad : undefined };
    });
  }

  /** Has the squad on screen be as the back end has it now. What is still to be saved stays. */
  refreshSquad({ id, squad }: QVZDCChallengeEntity): ServiceResult<undefined> {
    return this._run(`load ${id}`, async (result) => {
      if (!squad || squad.isModified()) return;
      const answer = await this._ask(this.zdcDAO.loadChallenge(id, true), result);
      if (!answer?.squad || squad.isModified()) return;
      squad.update(answer.squad);
      this.kept.confirm(squad);
    });
  }

  /** Starts a challenge that takes players without a squad. */
  initiateOneClickChallenge(challenge: QVZDCChallengeEntity): ServiceResult<undefined> {
    return this._run(`load ${challenge.id}`, async (result) => {
      await this._ask(this.zdcDAO.initiateOneClickChallenge(challenge.id), result);
      if (mayBeDone(result) && (await this._loadFresh(challenge))?.isInProgress()) takeOver(result, done);
      if (result.success && challenge.hasNotStarted()) challenge.change({ status: IN_PROGRESS });
    });
  }

  /** What can't be saved at all now is kept, and goes out when the connection is back or the challenge is opened again. */
  saveChallenge(challenge: QVZDCChallengeEntity): ServiceResult<object | undefined> {
    return this._read<object | undefined>(undefined, async (result) => {
      result.data = await this._save(challenge, result);
    });
  }

  /** Whether the app keeps what couldn't be saved, and sends it again. */
  isUnsaved({ id }: QVZDCChallengeEntity): boolean {
    return this.unsavedSquads.has(id);
  }

  hasUnsaved(): boolean {
    return this.unsavedSquads.size > 0;
  }

  /** Sends at once what couldn't be saved, and ends when the answers are in. */
  readonly saveAll = async (): Promise<void> => {
    const unsaved = Array.from(this.unsavedSquads.values());
    await Promise.all(unsaved.map(({ challenge }) => resultOf(this.saveChallenge(challenge))));
  };

  /** Sends what an earlier session of the persona has left unsaved, and answers whether any of it is lost. */
  sendKept(): Promise<boolean> {
    return this.kept.sendAll(
      (id) => resultOf(this.zdcDAO.loadChallenge(id, true)),
      (_squad, players, id) => resultOf(this.zdcDAO.savePlayers(id, players)),
    );
  }

  toggleFavouriteTag(set: QVZDCSetEntity): ServiceResult<FavouriteTag> {
    return this.line.run(`tag ${set.id}`, [], async (result) => {
      const tag = () => this._ask(this.zdcDAO.setFavouriteTag(set.id, !set.isFavourite), result);
      await tag();
      if (result.status === HttpStatusCode.UNKNOWN) await tag(); // it may be done already, and twice does no harm
      if (result.success) this.setFavourite(set, !set.isFavourite);
      result.data = { setId: set.id, isFavourite: set.isFavourite };
    });
  }

  protected _getCachedChallenges(): QVZDCChallengeEntity[] {
    return this.repository.getSets().flatMap((set) => set.getChallenges());
  }

  /** For what can be asked at any time. */
  protected _read<Data>(nothing: Data, work: Work<Data>): ServiceResult<Data> {
    return this.line.read((result) => this.workIfEnabled(work, result, nothing));
  }

  /** For what must happen once, however often it is asked for meanwhile. */
  protected _run<Data>(name: string, work: Work<Data>): ServiceResult<Data> {
    return this.line.run(name, [], (result) => this.workIfEnabled(work, result));
  }

  /** Takes over into the result how a request has gone. Answers what it brought, also by a refusal. */
  protected async _answerOf<Content>(
    request: Load<Content>,
    result: QVServiceResponseDTO,
  ): Promise<Content | undefined> {
    const answer = await resultOf(request);
    takeOver(result, answer);
    if (answer.error?.code === BrixErrorCode.SOME_ITEMS_NOT_FREE) this.outdateItems();
    return answer.response;
  }

  /** The same for requests whose refusals bring nothing. */
  protected async _ask<Content>(request: Load<Content>, result: QVServiceResponseDTO): Promise<Content | undefined> {
    const response = await this._answerOf(request, result);
    return result.success ? response : undefined;
  }

  protected async _save(challenge: QVZDCChallengeEntity, result: QVServiceResponseDTO): Promise<object | undefined> {
    const { id } = challenge;
    const squad = challenge.squad ?? this.unsavedSquads.get(id)?.squad;
    if (!squad) {
      result.status = HttpStatusCode.BAD_REQUEST;
      return undefined;
    }
    let body = await this.sendSquad({ challenge, squad }, result);
    if (!result.success && mayWorkLater(result)) {
      await new Promise((resolve) => setTimeout(resolve, SECOND_TRY_AFTER));
      // A later save may have taken the changes along, and the user may have signed out.
      if (this.unsavedSquads.get(id)?.squad === squad) body = await this.sendSquad({ challenge, squad }, result);
      else result.success = !squad.isModified();
    }
    if (result.success) challenge.onSave.notify();
    return body;
  }

  /** The challenge as the back end has it now, beside the app's own record. */
  protected async _loadFresh({ id, setId }: QVZDCChallengeEntity): Promise<QVZDCChallengeEntity | undefined> {
    this.repository.setCacheTimestamp(0);
    const answer = await this._ask(this.zdcDAO.getChallengesForSet(setId), new QVServiceResponseDTO());
    return answer?.challenges.find((challenge) => challenge.id === id);
  }

  /** The cache's own record of a set, when a screen still has an earlier one. */
  protected _getKnownRecord(set: QVZDCSetEntity): QVZDCSetEntity | undefined {
    const known = this.repository.getSetById(set.id);
    return known === set ? undefined : known;
  }

  private async sendSquad(unsaved: UnsavedSquad, result: QVServiceResponseDTO): Promise<object | undefined> {
    const { challenge, squad } = unsaved;
    const changeCount = squad.getChangeCount();
    const players = toSavedPlayers(squad);
    this.unsavedSquads.set(challenge.id, unsaved);
    this.kept.keep(challenge.id, squad, players); // the app may not live to see the answer
    const mayBeSent = await this.checkSquad(unsaved, result);
    const body = mayBeSent ? await this._ask(this.zdcDAO.savePlayers(challenge.id, players), result) : undefined;
    if (result.success) squad.markSaved(changeCount);
    if (result.success ? squad.isModified() : mayWorkLater(result)) this.unsavedSquads.set(challenge.id, unsaved);
    else this.unsavedSquads.delete(challenge.id);
    const isSaved = result.success && !squad.isModified();
    if (isSaved) this.kept.confirm(squad);
    if (isSaved || isRefusal(result)) this.kept.drop(challenge.id);
    return body;
  }

  /**
   * The console plays on: what is about to be overwritten is looked at first. Where the squad has been changed elsewhere, that
   * version shows from now on, and nothing is to be sent.
   */
  private async checkSquad({ challenge, squad }: UnsavedSquad, result: QVServiceResponseDTO): Promise<boolean> {
    if (!this.kept.mayBeOutdated(squad)) return true;
    const answer = await this._ask(this.zdcDAO.loadChallenge(challenge.id, true), result);
    const fresh = answer?.squad;
    if (!fresh) return false;
    if (!this.kept.isOutdated(squad, fresh)) return true;
    squad.forgetChanges();
    squad.update(fresh);
    this.kept.confirm(squad);
    takeOver(result, changedElsewhere);
    return false;
  }

  private async workIfEnabled<Data>(
    work: Work<Data>,
    result: QVServiceResponseDTO<Data>,
    nothing?: Data,
  ): ReturnType<Work<Data>> {
    result.data = nothing;
    if (services.Configuration.checkFeatureEnabled(ZDC_ENABLED)) return work(result);
    result.status = BrixErrorCode.SERVICE_IS_DISABLED;
    return undefined;
  }

  /** Players may have been sold on a console: their squads and lists are loaded anew when they are next opened. */
  private outdateItems(): void {
    this.repository.setCacheTimestamp(0);
    this.itemRepository.setDirty();
    this.itemRepository.getClub().outdate();
  }

  private async loadSets(result: QVServiceResponseDTO): Promise<void> {
    if (services.Configuration.checkFeatureEnabled(ONE_CLICK_ZDC_ENABLED)) {
      const hub = await this._ask(this.zdcDAO.getHub(), result);
      if (hub) this.storeHubResponse(hub);
      // They may have been switched off since the app was started, and all the others not.
      if (result.error?.code !== BrixErrorCode.SERVICE_IS_DISABLED) return;
    }
    const hub = await this._ask(this.zdcDAO.getSets(), result);
    if (hub) this.storeHubResponse({ ...hub, squadPlayerItemIds: [], compensationRewards: [] });
  }

  /** The cache stays stale while the user has something to claim, so that every visit tells of it. */
  private storeHubResponse({ categories, sets, squadPlayerItemIds, compensationRewards }: FullChallengeHub): void {
    this.repository.setCategories(categories);
    this.repository.setZDCSets(sets);
    this.repository.setSquadPlayerIds(squadPlayerItemIds);
    this.repository.setCompensationRewards(compensationRewards);
    if (compensationRewards.length > 0) return;
    this.repository.setCacheTimestamp(getNearestSecond() + LIFETIME);
  }

  private currentSetsData(): ChallengeHub {
    return { categories: this.repository.getCategories(), sets: this.repository.getSets() };
  }

  private setFavourite(set: QVZDCSetEntity, isFavourite: boolean): void {
    set.isFavourite = isFavourite;
    const known = this._getKnownRecord(set);
    if (known) known.isFavourite = isFavourite;
    if (isFavourite) this.repository.addFavouriteSet(set.id);
    else this.repository.removeFavouriteSet(set.id);
  }
}
