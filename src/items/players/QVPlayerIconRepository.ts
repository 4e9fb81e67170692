import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** The icon that is shown for a legend. */
export interface QVPlayerIconDataDTO {
  /** The player's database id. */
  readonly playerId: number;
  readonly iconId: number;
}

/** The icons of legends. */
export class QVPlayerIconRepository extends KXObject {
  private readonly staticData = new KXHashTable<QVPlayerIconDataDTO>();

  setData(records: readonly QVPlayerIconDataDTO[]): void {
    this.reset();
    for (const record of records) this.staticData.set(record.playerId, record);
  }

  get(playerId: number): QVPlayerIconDataDTO | undefined {
    return this.staticData.get(playerId);
  }

  reset(): void {
    this.staticData.clear();
  }
}
