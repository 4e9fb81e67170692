import { HttpRequestMethod } from '../backend/requests/HttpRequestMethod.ts';
import { QVGameDAO } from '../backend/requests/QVGameDAO.ts';
import type { Load } from '../backend/requests/results.ts';
import type { QVPlayerHealthEntity } from './QVPlayerHealthEntity.ts';
import { QVPlayerHealthEntityFactory, type PlayStatsAnswer } from './QVPlayerHealthEntityFactory.ts';

const path = '/playStats';

/** Reads and writes the weekly counts of play and spending. */
export class QVPlayerHealthDAO extends QVGameDAO {
  private readonly entityFactory = new QVPlayerHealthEntityFactory();

  read(): Load<{ playerHealth: QVPlayerHealthEntity | undefined }> {
    return this._ask<PlayStatsAnswer, { playerHealth: QVPlayerHealthEntity | undefined }>({ path }, (body) => ({
      playerHealth: body && this.entityFactory.createPlayTimeEntity(body),
    }));
  }

  /**
   * Adds the seconds to a play time, sets the limit of any other count, or, with the id "userOptIn", tells whether play
   * time may be counted. What was chosen last is what the back end hears last.
   */
  write(id: string, value: number): Load {
    return this._askForAny(
      { path, method: HttpRequestMethod.PUT, body: [{ id, value }], turn: 'playStats' },
      (body) => body,
    );
  }
}
