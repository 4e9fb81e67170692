import { KXIterator } from '../../../core/base/KXIterator.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_HOUR } from '../../../core/constants/appConstants.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';

const LIFETIME = 10 * SECONDS_PER_HOUR;

/** The teams of the week. They come without their players. */
export class QVTOTWSquadRepository extends KXObject {
  private readonly squads = new KXIterator<QVSquadEntity>();
  private expiration = 0;

  reset(): void {
    this.setSquadList([]);
    this.expiration = 0;
  }

  setSquadList(squads: readonly QVSquadEntity[]): void {
    this.squads.resetCollection([...squads]);
  }

  getSquadList(): QVSquadEntity[] {
    return this.squads.values();
  }

  /** Keeps a squad that has been loaded with its players. */
  keep(squad: QVSquadEntity): void {
    const position = this.squads.indexOf(({ id }) => id === squad.id);
    this.squads.set(squad, position);
  }

  isCacheExpired(): boolean {
    return this.expiration < Date.now();
  }

  /** Makes the list last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, maxAge = LIFETIME): void {
    this.expiration = now + maxAge * MS_PER_SECOND;
  }
}
