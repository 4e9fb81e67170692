import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { JWSessionEntity } from '../../../backend/session/JWSessionEntity.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { services } from '../../../registries.ts';
import type { ItemId, QVItemEntity } from '../../records/QVItemEntity.ts';

export type ItemResult<Data> = KXObservable<[result: QVServiceResponseDTO<Data>]>;

/** Tells the app what has happened, once the caller knows it. */
export type Announcement = () => void;

/** Carries an operation out and writes into the result what has become of it. */
export type Work<Data> = (result: QVServiceResponseDTO<Data>) => Promise<Announcement | void>;

interface Operation {
  /** What belongs to a session that is over never ends, and holds nothing up. */
  readonly session: JWSessionEntity;
  readonly name: string;
  readonly itemIds: readonly ItemId[];
  /** The observable that the callers have. */
  readonly outcome: unknown;
  readonly end: Promise<void>;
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
  run<Data>(name: string, items: readonly QVItemEntity[], work: Work<Data>): ItemResult<Data> {
    const itemIds = getIds(items);
    const isSame = (other: Operation) => other.name === name && other.itemIds.join() === itemIds.join();
    const session = services.Authentication.getBrixSession();
    this.operations = this.operations.filter((other) => other.session === session);
    const earlier = this.operations.filter(
      (other) => isSame(other) || other.itemIds.some((itemId) => itemIds.includes(itemId)),
    );
    const last = earlier.at(-1);
    if (last && isSame(last)) return last.outcome as ItemResult<Data>;
    return this.start(name, itemIds, earlier, work);
  }

  /** For what changes nothing: it waits for nothing, and nothing waits for it. */
  read<Data>(work: Work<Data>): ItemResult<Data> {
    return this.start('', [], [], work);
  }

  private start<Data>(
    name: string,
    itemIds: readonly ItemId[],
    earlier: readonly Operation[],
    work: Work<Data>,
  ): ItemResult<Data> {
    const outcome: ItemResult<Data> = new KXObservable();
    const end = this.carryOut(work, outcome, earlier);
    const session = services.Authentication.getBrixSession();
    const operation: Operation = { session, name, itemIds, outcome, end };
    this.operations = [...this.operations, operation];
    void end.then(() => (this.operations = this.operations.filter((other) => other !== operation)));
    return outcome;
  }

  private async carryOut<Data>(
    work: Work<Data>,
    outcome: ItemResult<Data>,
    earlier: readonly Operation[],
  ): Promise<void> {
    if (earlier.length > 0) await Promise.all(earlier.map(({ end }) => end));
    const result = new QVServiceResponseDTO<Data>();
    let announce: Announcement | void = undefined;
    try {
      announce = await work(result);
    } catch (error) {
      reportError(error);
      result.success = false; // whatever goes wrong, the caller must not wait for ever
    }
    outcome.notify(result);
    announce?.();
  }
}
