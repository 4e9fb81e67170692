import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { PlayerMetas, QVPlayerMetaDataDAO } from '../requests/QVPlayerMetaDataDAO.ts';

/** Completes players with their metadata. */
export class QVPlayerMetaDataService extends KXObject {
  constructor(private readonly metaDAO: QVPlayerMetaDataDAO) {
    super();
  }

  /** The items have their metadata when the answer arrives. */
  updateItemPlayerMeta(items: readonly QVItemEntity[]): Load<PlayerMetas> {
    return this.metaDAO.getAttributesMetaData(items);
  }
}
