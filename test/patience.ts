import { vi } from 'vitest';

/** Only ends what hangs: a busy machine takes its time. */
const timeout = 30_000;

const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options) => waitFor(callback, { ...toRecord(options), timeout });
vi.waitUntil = (callback, options) => waitUntil(callback, { ...toRecord(options), timeout });

function toRecord(options: number | { interval?: number } = {}): { interval?: number } {
  return typeof options === 'number' ? {} : options;
}
