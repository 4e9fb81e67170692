import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVSarvelDAO } from './QVSarvelDAO.ts';
import type { SarvelHub } from './QVSarvelRepository.ts';

/** The home hub's way to what all game modes have for the user. */
export class QVSarvelService extends KXObject {
  constructor(private readonly sarvelDAO: QVSarvelDAO) {
    super();
  }

  requestSarvelHub(): Load<SarvelHub | undefined> {
    return this.sarvelDAO.getSarvelHub();
  }

  /** The user may have played, or claimed rewards, on a console. */
  setDirty(): void {
    this.sarvelDAO.setDirty();
  }

  reset(): void {
    this.sarvelDAO.reset();
  }
}
