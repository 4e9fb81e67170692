/*
 * Loads the stadium and sends the slots that have changed. The factory builds the entity from the
 * answer, and the entity in turn saves through `saveStadium`. Such a save first reduces the slots
 * to plain ids, sends them, and reads the stadium back when the outcome is unknown, so that a save
 * which did arrive isn't reported as failed.
 */
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { readObjectiveUpdates, type ActionAnswer, type ObjectiveProgress } from '../../items/requests/itemAnswers.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { carryOut, createAnswer, done, takeOver, type Load } from '../../backend/requests/results.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ModifiedTier, QVMyStadiumEntity, StadiumSave } from './QVMyStadiumEntity.ts';
import type { QVMyStadiumSlotEntity } from './QVMyStadiumSlotEntity.ts';
import { QVMyStadiumEntityFactory, type StadiumRecord } from './QVMyStadiumEntityFactory.ts';

const path = '/stadium';

/** What a slot is to hold; null empties it. */
interface SentTier {
  readonly tier: number;
  readonly slots: readonly { readonly slotId: number; readonly itemId: QVItemEntity['id'] | null }[];
}

const getItemId = ({ item }: QVMyStadiumSlotEntity) => (item.isValid() ? item.id : null);

/** Reads the club's stadium, and writes what has changed in it. */
export class QVMyStadiumDAO extends QVGameDAO {
  private readonly stadiumFactory = new QVMyStadiumEntityFactory(this);

  getStadium(): Load<{ stadium: QVMyStadiumEntity | undefined }> {
    const { user } = this.authDelegate.getBrixSession();
    return this._ask<StadiumRecord, { stadium: QVMyStadiumEntity | undefined }>({ path }, (body) => ({
      stadium: body && this.stadiumFactory.createStadium(body, user),
    }));
  }

  /** Where the answer got lost, the back end's own record tells whether it has the changes. */
  saveStadium(modified: readonly ModifiedTier[]): StadiumSave {
    // The ids are taken now, so later changes to the slots touch neither the request nor the
    // comparison in `holds`.
    const tiers = modified.map(({ id, slots }) => ({
      tier: id,
      slots: slots.map((slot) => ({ slotId: slot.id, itemId: getItemId(slot) })),
    }));
    return carryOut(createAnswer<ObjectiveProgress>(), async (answer) => {
      // Copied into the `answer` that `carryOut` provided, as that is the one whose status is
      // examined and may still be turned into a success.
      Object.assign(answer, await resultOf(this.send(tiers)));
      // Only an unknown outcome is looked into; a clear refusal stays a failure.
      if (answer.status === HttpStatusCode.UNKNOWN && (await this.holds(tiers))) takeOver(answer, done);
    });
  }

  private send(tiers: readonly SentTier[]): StadiumSave {
    const request = { path, method: HttpRequestMethod.POST, body: { tiers }, turn: 'stadium' };
    return this._ask<ActionAnswer, ObjectiveProgress>(request, (answer) => ({
      objectiveUpdates: readObjectiveUpdates(answer),
    }));
  }

  /**
   * True only if each slot that was sent holds what it should; a failed load or a missing slot
   * means false.
   */
  private async holds(tiers: readonly SentTier[]): Promise<boolean> {
    const { response } = await resultOf(this.getStadium());
    return tiers.every(({ tier, slots }) =>
      slots.every(({ slotId, itemId }) => {
        const slot = response?.stadium?.getTierSlotById(tier, slotId);
        // As text, an id of 12 equals '12', and an emptied slot matches with null on both sides.
        return slot !== undefined && String(getItemId(slot)) === String(itemId);
      }),
    );
  }
}
