import type { SquadType } from '../../backend/wire/squads.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

/** The user's squads, and the selected one. */
export class QVSquadListViewModel extends KXIterator<QVSquadEntity> {
  getSquads(type?: SquadType): QVSquadEntity[] {
    return type === undefined ? this.values() : this.values().filter((squad) => squad.getType() === type);
  }

  /** Selects the squad or, where there is none with the id, the first. */
  setIndexBySquadId(id: number): void {
    this.setIndex(this.indexOf((squad) => squad.getId() === id));
  }
}
