/*
 * Answers requests for squads from memory while the copy there is fresh, and otherwise asks the
 * DAO, stores what comes and passes on the status. The public request methods wrap private async
 * loaders with `deliver`; each loader checks for a persona where it needs one, then expiry, then
 * goes to the back end. The user's squads live in the shared `repositories.Squad` under a persona
 * id, while the teams of the week have a repository of their own here. The active squad is held as
 * an id, from which the flags on the cached squads are set again after each store.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { createResult, deliver, fromCache, type ServiceResult } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories, services } from '../../../registries.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import type { LoadedSquad, LoadedSquads, QVSquadDAO, SquadList } from './QVSquadDAO.ts';
import { QVTOTWSquadRepository } from './QVTOTWSquadRepository.ts';

/** The squads of the persona that plays. */
export interface ClubSquads extends SquadList {
  /** Whether there is no room for another one. */
  readonly listFull: boolean;
  /** Whether the list has ever come. Before, the app knows only some of the squads. */
  readonly isWhole: boolean;
}

export const ACTIVE = 'active';

/**
 * Stand in for an answer where no request goes out; `createResult` takes them like a real one.
 */
const noPersona = { status: HttpStatusCode.UNAUTHORIZED };
const notSupported = { status: HttpStatusCode.BAD_REQUEST };

/** Hands out the user's squads and the teams of the week, and asks for them only when those at hand are stale. */
export abstract class SquadLoads extends KXObject {
  private readonly teamsOfTheWeek = new QVTOTWSquadRepository();
  private activeSquadId = 0;
  /**
   * Becomes true with the first list stored and false only on `reset`. `resetSquadsCache` leaves
   * it, since the squads at hand are then stale but still the whole list.
   */
  private hasList = false;

  constructor(protected readonly squadDao: QVSquadDAO) {
    super();
  }

  /** Forgets the user, and all that squads are made of. */
  reset(): void {
    this.activeSquadId = 0;
    this.hasList = false;
    repositories.Squad.reset();
    this.teamsOfTheWeek.reset();
  }

  /** Has the squads be loaded anew. */
  resetSquadsCache(): void {
    repositories.Squad.setDirty();
  }

  getMaxSquads(): number {
    return services.Configuration.maxAllowedSquads;
  }

  setMaxSquads(count: number): void {
    services.Configuration.maxAllowedSquads = count;
  }

  getActiveSquadId(): number {
    return this.activeSquadId;
  }

  setActiveSquadId(id: number): void {
    this.activeSquadId = id;
    // Reads the id set just before, so the order matters.
    this.markActiveSquad();
  }

  requestSquadList(): ServiceResult<ClubSquads> {
    return deliver(this.loadSquadList());
  }

  /** One of the user's own squads, when no persona is named. */
  requestSquadById(squadId: number, personaId = this._getPersonaId()): ServiceResult<LoadedSquad> {
    // Without a persona the default is undefined too, and `_loadSquad` turns that into an
    // unauthorized result.
    return deliver(this._loadSquad(squadId, personaId));
  }

  /** There is one type: the "active" squad. */
  requestSquadByType(type: string): ServiceResult<LoadedSquad> {
    return deliver(this.loadSquadByType(type));
  }

  requestTOTWHistory(): ServiceResult<LoadedSquads> {
    return deliver(this.loadTeamsOfTheWeek());
  }

  /** A team of the week with its players. */
  requestTOTWSquad(id: number): ServiceResult<LoadedSquad> {
    const load = async () => {
      // Asks each time, whatever is at hand. The answer then takes the place of the entry without
      // players in the list.
      const answer = await resultOf(this.squadDao.getTOTWSquad(id));
      if (answer.response?.squad) this.teamsOfTheWeek.keep(answer.response.squad);
      return createResult(answer.response, answer);
    };
    return deliver(load());
  }

  protected _getPersonaId(): number | undefined {
    return services.User.getPersona()?.id;
  }

  protected _getCachedSquads(): QVSquadEntity[] {
    const personaId = this._getPersonaId();
    return personaId === undefined ? [] : repositories.Squad.getSquads(personaId);
  }

  /** Answers the record that the app keeps of the squad, which is now as the back end's. */
  protected _storeSquad(personaId: number, loaded: QVSquadEntity): QVSquadEntity {
    repositories.Squad.set(personaId, loaded);
    // The repository may keep a record other than the one passed in, so it is read back, and
    // callers should go on with the returned squad. `SquadSaves` extends this step, so each load
    // here also passes through its bookkeeping of unsaved changes.
    const squad = repositories.Squad.getSquadById(personaId, loaded.getId()) ?? loaded;
    squad.setCacheTimestamp(Date.now());
    this.markActiveSquad();
    return squad;
  }

  private markActiveSquad(): void {
    // Clears the flag on the others as well as setting it on the one that matches.
    for (const squad of this._getCachedSquads()) squad.setActive(squad.getId() === this.activeSquadId);
  }

  private async loadSquadList(): Promise<QVServiceResponseDTO<ClubSquads>> {
    const personaId = this._getPersonaId();
    if (personaId === undefined) return createResult<ClubSquads>(undefined, noPersona);
    if (!repositories.Squad.isSquadListCacheExpired()) return createResult(this.describeSquads(personaId), fromCache);
    const answer = await resultOf(this.squadDao.getSquadList());
    if (answer.success && answer.response) this.storeSquadList(personaId, answer.response, answer.maxAge);
    // Even after a failure the data holds the squads already known, so callers must look at the
    // status to tell whether they are current.
    return createResult(this.describeSquads(personaId), answer);
  }

  private storeSquadList(personaId: number, { squads, activeSquadId }: SquadList, maxAge: number): void {
    const ids = squads.map((squad) => squad.getId());
    for (const squad of repositories.Squad.getSquads(personaId)) {
      // The user can delete squads elsewhere.
      if (!ids.includes(squad.getId())) repositories.Squad.removeSquad(personaId, squad.getId());
    }
    for (const squad of squads) repositories.Squad.set(personaId, squad);
    this.hasList = true;
    // A max age of 0 is passed as undefined, not as a lifetime of no seconds.
    repositories.Squad.setSquadListCacheTimestamp(Date.now(), maxAge || undefined);
    // Comes last, because the flags have to reach the squads that were just stored.
    this.setActiveSquadId(activeSquadId);
  }

  private describeSquads(personaId: number): ClubSquads {
    const squads = repositories.Squad.getSquads(personaId);
    // With room for 30, the list is full at 30 squads and not at 29.
    const listFull = squads.length >= this.getMaxSquads();
    return { activeSquadId: this.activeSquadId, listFull, isWhole: this.hasList, squads };
  }

  protected async _loadSquad(squadId: number, personaId?: number): Promise<QVServiceResponseDTO<LoadedSquad>> {
    if (personaId === undefined) return createResult<LoadedSquad>(undefined, noPersona);
    const cached = repositories.Squad.getSquadById(personaId, squadId);
    if (cached && !cached.isCacheExpired()) return createResult({ squad: cached }, fromCache);
    const answer = await resultOf(this.squadDao.getSquadById(squadId, personaId));
    const loaded = answer.response?.squad;
    const squad = loaded && this._storeSquad(personaId, loaded);
    // A persona id of zero or below makes the loaded squad the active one. An answer from the
    // cache returns earlier and leaves the active id alone.
    if (squad && personaId <= 0) this.setActiveSquadId(squad.getId());
    // Unlike the list, a failed load gives no squad, even if a stale one is cached.
    return createResult({ squad }, answer);
  }

  private async loadSquadByType(type: string): Promise<QVServiceResponseDTO<LoadedSquad>> {
    const personaId = this._getPersonaId();
    // Checked before the type, so an unknown type without a persona is answered as unauthorized.
    if (personaId === undefined) return createResult({ squad: undefined }, noPersona);
    if (type !== ACTIVE) return createResult<LoadedSquad>(undefined, notSupported);
    const cached = repositories.Squad.getSquadById(personaId, this.activeSquadId);
    if (cached && !cached.isCacheExpired()) return createResult({ squad: cached }, fromCache);
    const answer = await resultOf(this.squadDao.getSquadByType(ACTIVE));
    const loaded = answer.response?.squad;
    return createResult({ squad: loaded && this._storeSquad(personaId, loaded) }, answer);
  }

  private async loadTeamsOfTheWeek(): Promise<QVServiceResponseDTO<LoadedSquads>> {
    // The expiration starts at 0, so the first call always goes to the back end.
    if (!this.teamsOfTheWeek.isCacheExpired()) {
      return createResult({ squads: this.teamsOfTheWeek.getSquadList() }, fromCache);
    }
    const answer = await resultOf(this.squadDao.getTOTWHistory());
    // Leaves the old list and its expiration as they were, so the next call asks again.
    if (!answer.success || !answer.response) return createResult<LoadedSquads>(undefined, answer);
    services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.TOTW_HISTORY_ENABLED, true);
    this.teamsOfTheWeek.setSquadList(answer.response.squads);
    // A max age of 0 becomes undefined, which lets the repository's default of ten hours apply; 0
    // itself would make the list stale almost at once.
    this.teamsOfTheWeek.setCacheTimestamp(Date.now(), answer.maxAge || undefined);
    return createResult(answer.response, answer);
  }
}
