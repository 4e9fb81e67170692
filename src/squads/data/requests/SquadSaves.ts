import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import {
  answerAtOnce,
  changedElsewhere,
  createResult,
  deliver,
  done,
  fromCache,
  type Outcome,
  type ServiceResult,
} from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories } from '../../../registries.ts';
import { saveQuietly } from '../../saveSquad.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import type { QVSquadTacticsEntity } from '../tactics/QVSquadTacticsEntity.ts';
import { TacticsProfileSlot } from '../tactics/tacticEnums.ts';
import { isRefusal } from './isRefusal.ts';
import { KeptSquads } from './KeptSquads.ts';
import type { SquadChanges } from './QVSquadDAO.ts';
import { SquadLoads } from './SquadLoads.ts';

/** How long squads that couldn't be saved wait for another try, unless a lost connection is back before. In milliseconds. */
const RETRY_DELAY = 10_000;

/** Lets the squad hear of what has just changed in its tactics. */
function hearChanges(): Promise<void> {
  return resultOf(new KXObservable<[void]>().notify(undefined));
}

/**
 * Saves squads with their tactics. What doesn't get through is sent again until it does; what the back end refuses is
 * undone: the squad is loaded anew.
 */
export abstract class SquadSaves extends SquadLoads {
  private readonly running = new Map<QVSquadEntity, Promise<Outcome>>();
  /** The saves that wait for a running one. Each takes along all that changes until it begins. */
  private readonly waiting = new Map<QVSquadEntity, Promise<Outcome>>();
  protected readonly _kept = new KeptSquads<SquadChanges>('kvaro.unsavedSquads');
  private retry: number | undefined;

  override reset(): void {
    this.stopWaiting();
    this.running.clear();
    this.waiting.clear();
    super.reset();
  }

  /** Saves whatever has changed in one of the club's squads: who plays where, the formation, the name, the tactics. */
  save(squad: QVSquadEntity): ServiceResult<undefined> {
    if (squad.isZDC() || squad.isTOTW())
      return answerAtOnce(createResult<undefined>(undefined, { status: HttpStatusCode.BAD_REQUEST }));
    return deliver(this.saveInTurn(squad).then((outcome) => createResult<undefined>(undefined, outcome)));
  }

  hasUnsaved(): boolean {
    return this.getUnsaved().length > 0;
  }

  /** Sends at once what is changed and unsaved, and ends when the answers are in. */
  async saveAll(): Promise<void> {
    await Promise.all(this.getUnsaved().map((squad) => resultOf(this.save(squad))));
  }

  /**
   * Sends what an earlier session of the persona has left unsaved, and answers whether any of it is lost. Squads that were loaded
   * before don't show it.
   */
  sendKept(): Promise<boolean> {
    const load = (id: number) => resultOf(this.squadDao.getSquadById(id, this._getPersonaId() ?? 0));
    return this._kept.sendAll(load, async (squad, { lineup, tactics }) => {
      const answer = await resultOf(this.squadDao.saveTactics(squad.getId(), tactics));
      if (!answer.success || !lineup) return answer;
      return resultOf(this.squadDao.saveLineup({ ...lineup, squadName: squad.getName() }));
    });
  }

  protected override _storeSquad(personaId: number, loaded: QVSquadEntity): QVSquadEntity {
    const squad = super._storeSquad(personaId, loaded);
    if (!squad.hasUnsavedChanges()) this._kept.confirm(squad, 'loaded');
    return squad;
  }

  /** Keeps what is unsaved on the device: the app may not live to see the answer. */
  private keepChanges(squad: QVSquadEntity): void {
    if (!squad.isSquadLoaded()) return;
    if (squad.hasUnsavedChanges()) {
      this._kept.keep(squad.getId(), squad, this.squadDao.getChanges(squad));
    } else {
      this._kept.confirm(squad);
      this._kept.drop(squad.getId());
    }
  }

  protected abstract _forgetSquad(squadId: number): void;

  private getUnsaved(): QVSquadEntity[] {
    return this._getCachedSquads().filter((squad) => squad.hasUnsavedChanges());
  }

  private async saveInTurn(squad: QVSquadEntity): Promise<Outcome> {
    await hearChanges();
    if (squad.owner !== this._getPersonaId()) return fromCache; // the user goes on with another club
    if (!squad.hasUnsavedChanges()) return fromCache;
    this.keepChanges(squad);
    const running = this.running.get(squad);
    if (!running) return this.start(squad);
    const waiting = this.waiting.get(squad) ?? running.then(() => this.start(squad));
    this.waiting.set(squad, waiting);
    return waiting;
  }

  private start(squad: QVSquadEntity): Promise<Outcome> {
    this.waiting.delete(squad);
    const save = this.send(squad).finally(() => {
      this.running.delete(squad);
      this.keepChanges(squad);
    });
    this.running.set(squad, save);
    return save;
  }

  private async send(squad: QVSquadEntity): Promise<Outcome> {
    const obstacle = await this.findObstacle(squad);
    if (obstacle) return obstacle;
    const tactics = squad.hasModifiedTactics() ? await this.sendTactics(squad) : fromCache;
    const isUndone = isRefusal(tactics) && squad.followsTactics();
    // A squad in a list has no players yet: saved like that, it would lose those that it has.
    const isSent = !isUndone && squad.isModified() && squad.isSquadLoaded();
    const players = isSent ? await resultOf(squad.save()) : fromCache;
    if (isRefusal(tactics) || isRefusal(players)) await this.undo(squad);
    else if (!tactics.success || !players.success) this.retryLater();
    return players.success ? tactics : players;
  }

  /**
   * The console plays on: what is about to be overwritten is looked at first. Answers why nothing may be sent, if so. Where the
   * squad has been changed elsewhere, that version shows from now on.
   */
  private async findObstacle(squad: QVSquadEntity): Promise<Outcome | undefined> {
    const personaId = this._getPersonaId();
    if (personaId === undefined || !squad.isSquadLoaded() || !this._kept.mayBeOutdated(squad)) return undefined;
    const answer = await resultOf(this.squadDao.getSquadById(squad.getId(), personaId));
    const fresh = answer.response?.squad;
    if (answer.status === HttpStatusCode.NOT_FOUND) {
      squad.forgetChanges();
      this._forgetSquad(squad.getId());
      getDefaultDispatcher().notify(AppNotification.SQUAD_DELETE, this, createResult({ id: squad.getId() }, done));
    } else if (!answer.success || !fresh) {
      this.retryLater();
    } else if (this._kept.isOutdated(squad, fresh)) {
      squad.forgetChanges();
      this._storeSquad(personaId, fresh);
      return changedElsewhere;
    } else {
      if (this._kept.hasKnownName(squad)) squad.name = fresh.name; // only the user's own new name goes out
      return undefined;
    }
    return answer;
  }

  /**
   * The back end may put other names in place of those that it doesn't allow. Tactics whose answer got lost go out once more:
   * the back end may have them already, and whoever undoes a failed change would never hear of it.
   */
  private async sendTactics(squad: QVSquadEntity, isRepeat = false): Promise<Outcome> {
    const describe = (profile: QVSquadTacticsEntity) => JSON.stringify(profile.toBrixObject());
    squad.getActiveTactic()?.setModified(true); // the back end may have none of them yet, and the squad plays this one
    const sent = squad.getTacticMentalities().filter((profile) => profile.isModified());
    const records = sent.map(describe);
    const answer = await resultOf(this.squadDao.saveTacticMentalities(squad.getId(), sent));
    if (answer.status === HttpStatusCode.UNKNOWN && !isRepeat) return this.sendTactics(squad, true);
    const names = answer.response?.tactics;
    const settled = sent.filter((profile, index) => answer.success && describe(profile) === records[index]);
    for (const profile of settled) {
      const name = names?.[TacticsProfileSlot[profile.id] ?? ''];
      if (name !== undefined && name !== profile.name) profile.setCustomName(name);
      profile.setModified(false);
      profile.setCustomized(true);
    }
    return answer;
  }

  /**
   * What the user has changed since then builds on what was refused, and goes with it. Until the squad can be loaded they are
   * all on screen and count as unsaved. Someone in it may have left the club: searches ask the back end again.
   */
  private async undo(squad: QVSquadEntity): Promise<void> {
    repositories.Item.getClub().outdate();
    const personaId = this._getPersonaId();
    if (personaId === undefined) return;
    const answer = await resultOf(this.squadDao.getSquadById(squad.getId(), personaId));
    if (!answer.success && !isRefusal(answer)) {
      this.retryLater();
      return;
    }
    squad.forgetChanges();
    if (answer.response?.squad) this._storeSquad(personaId, answer.response.squad);
  }

  private retryLater(): void {
    this.retry ??= window.setTimeout(this.tryAgain, RETRY_DELAY);
    window.addEventListener('online', this.tryAgain);
  }

  /** Whoever has changed the squads has gone on since, and hears here of what is refused now. */
  private readonly tryAgain = (): void => {
    this.stopWaiting();
    for (const squad of this.getUnsaved()) void saveQuietly(squad);
  };

  private stopWaiting(): void {
    window.clearTimeout(this.retry);
    this.retry = undefined;
    window.removeEventListener('online', this.tryAgain);
  }
}
