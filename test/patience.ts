import { inject, vi } from 'vitest';

declare module 'vitest' {
  export interface ProvidedContext {
    isOnlyFile: boolean;
  }
}

/** The one patience of all tests. It only ends what hangs: many files at once keep a machine busy, one alone doesn't. */
const timeout = inject('isOnlyFile') ? 5_000 : 30_000;

const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options) => waitFor(callback, { ...toRecord(options), timeout });
vi.waitUntil = (callback, options) => waitUntil(callback, { ...toRecord(options), timeout });

function toRecord(options: number | { interval?: number } = {}): { interval?: number } {
  return typeof options === 'number' ? {} : options;
}
