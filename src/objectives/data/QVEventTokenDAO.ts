/*
 * Asks for the list of event token definitions and wraps each record in an entity; an answer
 * without a list gives empty definitions, so callers needn't test for undefined.
 */
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { QVEventTokenEntity, type EventTokenRecord } from './QVEventTokenEntity.ts';

/** Reads which event tokens there are. */
export class QVEventTokenDAO extends QVGameDAO {
  getDefinitions(): Load<{ definitions: QVEventTokenEntity[] }> {
    return this._askForList<EventTokenRecord, { definitions: QVEventTokenEntity[] }>(
      { path: '/eventtoken/definitions' },
      (records = []) => ({ definitions: records.map((record) => new QVEventTokenEntity(record)) }),
    );
  }
}
