import { parseStored } from '../../core/storage/parseStored.ts';
import { plugins } from '../../platform/plugins.ts';
import type { MTXTransaction } from './MTXTransaction.ts';

/** A purchase in the mobile store, and the persona that gets the points for it. */
export interface OpenReceipt {
  readonly transaction: MTXTransaction;
  /** Nobody as long as the store has handed it over out of the blue and no one has signed in since. */
  readonly persona?: number | undefined;
  /** The back end has turned it down. It may think better of it one day, but nothing waits for that. */
  readonly isRefused?: boolean;
}

interface StoredReceipts {
  readonly receipts: readonly OpenReceipt[];
  readonly buyer?: number;
}

const STORAGE_KEY = 'kvaro.openReceipts';

/**
 * Purchases in the mobile store that the back end hasn't credited. Money was paid for them, so they outlast sign-outs and
 * restarts.
 */
export class OpenReceipts {
  private readonly receipts = new Map<string, OpenReceipt>();
  private buyer: number | undefined;

  constructor() {
    const stored = plugins.protectedStorage?.getItem(STORAGE_KEY);
    const { receipts = [], buyer } = parseStored<StoredReceipts>(stored);
    for (const receipt of receipts) this.receipts.set(receipt.transaction.id, receipt);
    this.buyer = buyer;
  }

  /** Notes who is about to pay. The receipt may come only when the app has been started anew, for nobody or for another. */
  setBuyer(persona: number | undefined): void {
    this.buyer = persona;
    this.store();
  }

  /** Answers whose purchase it is; one that nobody is known to have started belongs to `current`. */
  add(transaction: MTXTransaction, current: number | undefined): number | undefined {
    const known = this.receipts.get(transaction.id);
    const persona = known?.persona ?? this.buyer ?? current;
    if (known?.persona === undefined) this.buyer = undefined;
    this.receipts.set(transaction.id, { ...known, transaction, persona });
    this.store();
    return persona;
  }

  remove({ id }: MTXTransaction): void {
    this.receipts.delete(id);
    this.store();
  }

  refuse({ id }: MTXTransaction): void {
    const receipt = this.receipts.get(id);
    if (receipt) this.receipts.set(id, { ...receipt, isRefused: true });
    this.store();
  }

  /** Those that a persona can hand in. */
  getFor(persona: number | undefined): OpenReceipt[] {
    return Array.from(this.receipts.values()).filter(
      (receipt) => receipt.persona === undefined || receipt.persona === persona,
    );
  }

  private store(): void {
    const { buyer } = this;
    const stored: StoredReceipts = { receipts: Array.from(this.receipts.values()), ...(buyer && { buyer }) };
    plugins.protectedStorage?.setItem(STORAGE_KEY, JSON.stringify(stored));
  }
}
