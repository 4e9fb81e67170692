import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { readObjectiveUpdates, type ActionAnswer, type ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import type { ModifiedTier, QVMyStadiumEntity, StadiumSave } from './QVMyStadiumEntity.ts';
import { QVMyStadiumEntityFactory, type StadiumRecord } from './QVMyStadiumEntityFactory.ts';

const path = '/stadium';

/** Reads the club's stadium, and writes what has changed in it. */
export class QVMyStadiumDAO extends QVGameDAO {
  private readonly stadiumFactory = new QVMyStadiumEntityFactory(this);

  getStadium(): Load<{ stadium: QVMyStadiumEntity | undefined }> {
    const { user } = this.authDelegate.getBrixSession();
    return this._ask<StadiumRecord, { stadium: QVMyStadiumEntity | undefined }>({ path }, (body) => ({
      stadium: body && this.stadiumFactory.createStadium(body, user),
    }));
  }

  saveStadium(modified: readonly ModifiedTier[]): StadiumSave {
    const tiers = modified.map(({ id, slots }) => ({
      tier: id,
      slots: slots.map(({ id: slotId, item }) => ({ slotId, itemId: item.isValid() ? item.id : null })),
    }));
    const request = { path, method: HttpRequestMethod.POST, body: { tiers } };
    return this._ask<ActionAnswer, ObjectiveProgress>(request, (answer) => ({
      objectiveUpdates: readObjectiveUpdates(answer),
    }));
  }
}
