/*
 * Sends each action on a whole squad to the squad service and hands the resulting request through
 * one private helper, which has the base class track it and returns it. The caller gets the very
 * observable that is tracked, so it learns the outcome from there; no message or error is handled
 * here.
 */
import type { ServiceResult } from '../../backend/requests/results.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { LoadedSquad } from '../data/requests/QVSquadDAO.ts';

/** What can be done with whole squads. The user waits for each answer. */
export class QVSquadActionsViewModel extends QVViewModel {
  saveSquad(squad: QVSquadEntity): ServiceResult<undefined> {
    return this.block(services.Squad.save(squad));
  }

  setActiveSquad(id: number): ServiceResult<undefined> {
    return this.block(services.Squad.setActiveSquad(id));
  }

  renameSquad(id: number, name: string): ServiceResult<LoadedSquad> {
    return this.block(services.Squad.rename(id, name));
  }

  copySquad(id: number, name: string): ServiceResult<LoadedSquad> {
    return this.block(services.Squad.copy(id, name));
  }

  deleteSquad(id: number): ServiceResult<{ readonly id: number }> {
    return this.block(services.Squad.remove(id));
  }

  createSquad(name: string, formationName: string): ServiceResult<LoadedSquad> {
    return this.block(services.Squad.create(name, formationName));
  }

  /**
   * `Values` is inferred from the request, so each action keeps its own type of answer.
   */
  private block<Values extends unknown[]>(request: KXObservable<Values>): KXObservable<Values> {
    this._trackRequest(request, true);
    return request;
  }
}
