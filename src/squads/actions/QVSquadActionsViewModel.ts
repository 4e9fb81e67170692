import type { KXObservable } from '../../core/base/KXObservable.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { LoadedSquad } from '../data/requests/QVSquadDAO.ts';
import type { Result } from '../data/requests/serviceResults.ts';

/** What can be done with whole squads. The user waits for each answer. */
export class QVSquadActionsViewModel extends QVViewModel {
  saveSquad(squad: QVSquadEntity): Result<undefined> {
    return this.block(services.Squad.save(squad));
  }

  setActiveSquad(id: number): Result<undefined> {
    return this.block(services.Squad.setActiveSquad(id));
  }

  renameSquad(id: number, name: string): Result<LoadedSquad> {
    return this.block(services.Squad.rename(id, name));
  }

  copySquad(id: number, name: string): Result<LoadedSquad> {
    return this.block(services.Squad.copy(id, name));
  }

  deleteSquad(id: number): Result<{ readonly id: number }> {
    return this.block(services.Squad.remove(id));
  }

  createSquad(name: string, formationName: string): Result<LoadedSquad> {
    return this.block(services.Squad.create(name, formationName));
  }

  private block<Values extends unknown[]>(request: KXObservable<Values>): KXObservable<Values> {
    this._trackRequest(request, true);
    return request;
  }
}
