import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { ServiceResult } from '../../backend/requests/results.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { LoadedSquads } from '../data/requests/QVSquadDAO.ts';
import type { QVSquadService } from '../data/requests/QVSquadService.ts';

/** The teams of the week, the latest first, and the one that the user looks at. */
export class QVTOTWHistoryViewModel extends QVViewModel {
  private readonly iterator = new KXIterator<QVSquadEntity>();

  constructor(private readonly squadService: QVSquadService) {
    super();
  }

  /** Whoever observes the answer finds the squads here already. */
  requestHistory(): ServiceResult<LoadedSquads> {
    const request = this.squadService.requestTOTWHistory();
    this._trackRequest(request, true, ({ success, status, data }) => {
      const isNew = this.iterator.length === 0 || status !== HttpStatusCode.NOT_MODIFIED;
      if (success && isNew && data?.squads.length) this.iterator.resetCollection(data.squads as QVSquadEntity[]);
    });
    return request;
  }

  getSquads(): QVSquadEntity[] {
    return this.iterator.values();
  }

  getCurrentSquad(): QVSquadEntity | undefined {
    return this.iterator.current();
  }

  getIndex(): number {
    return this.iterator.getIndex();
  }

  getSquadByIndex(position: number): QVSquadEntity | undefined {
    this.iterator.setIndex(position);
    return this.getCurrentSquad();
  }

  setCurrentSquad(squad: QVSquadEntity): void {
    const position = this.iterator.indexOf((one) => one.getId() === squad.getId());
    if (position >= 0) this.iterator.setIndex(position);
  }

  /** Puts a squad with its players in the place of one without. */
  writeSquad(squad: QVSquadEntity, position: number): void {
    this.iterator.set(squad, position);
  }
}
