import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { carryOut, createResult, type Announcement, type ServiceResult } from '../../../backend/requests/results.ts';
import type { JWSessionEntity } from '../../../backend/session/JWSessionEntity.ts';
import { services } from '../../../registries.ts';
import type { ItemId, QVItemEntity } from '../../records/QVItemEntity.ts';

/** Carries an operation out and writes into the result what has become of it. */
export type Work<Data> = (result: QVServiceResponseDTO<Data>) => Promise<Announcement | void>;

interface Operation {
  /** What belongs to a session that is over never ends, and holds nothing up. */
  readonly session: JWSessionEntity;
  readonly name: string;
  readonly itemIds: readonly ItemId[];
  /** The observable that the callers have. */
  readonly outcome: unknown;
  readonly end: Promise<unknown>;
}

/** The copy in the club can be part of what happens to an item. */
function getIds(items: readonly QVItemEntity[]): ItemId[] {
  return items.flatMap(({ id, duplicateId }) => (duplicateId ? [id, duplicateId] : id));
}

/**
 * What is under way with the user's items. Operations on the same item take turns, so that each finds it as the one
 * before has left it. One that is asked for again while it runs, as by a double tap, runs once and answers both.
 */
export class ItemOperationLine {
  private operations: readonly Operation[] = [];

  /** The name tells operations on the same items apart, with whatever else they are given. */
  run<Data>(name: string, items: readonly QVItemEntity[], work: Work<Data>): ServiceResult<Data> {
    const itemIds = getIds(items);
    const isSame = (other: Operation) => other.name === name && other.itemIds.join() === itemIds.join();
    const session = services.Authentication.getBrixSession();
    this.operations = this.operations.filter((other) => other.session === session);
    const earlier = this.operations.filter(
      (other) => isSame(other) || other.itemIds.some((itemId) => itemIds.includes(itemId)),
    );
    const last = earlier.at(-1);
    if (last && isSame(last)) return last.outcome as ServiceResult<Data>;
    return this.start(name, itemIds, earlier, work);
  }

  /** For what changes nothing: it waits for nothing, and nothing waits for it. */
  read<Data>(work: Work<Data>): ServiceResult<Data> {
    return this.start('', [], [], work);
  }

  private start<Data>(
    name: string,
    itemIds: readonly ItemId[],
    earlier: readonly Operation[],
    work: Work<Data>,
  ): ServiceResult<Data> {
    let end: Promise<unknown> = Promise.resolve();
    const outcome = carryOut(createResult<Data>(), (result) => {
      const steps = this.takeTurn(work, result, earlier);
      end = steps.catch(() => {}); // who hears of the result hears of the fault
      return steps;
    });
    const session = services.Authentication.getBrixSession();
    const operation: Operation = { session, name, itemIds, outcome, end };
    this.operations = [...this.operations, operation];
    void end.then(() => (this.operations = this.operations.filter((other) => other !== operation)));
    return outcome;
  }

  private async takeTurn<Data>(
    work: Work<Data>,
    result: QVServiceResponseDTO<Data>,
    earlier: readonly Operation[],
  ): Promise<Announcement | void> {
    if (earlier.length > 0) await Promise.all(earlier.map(({ end }) => end));
    return work(result);
  }
}
