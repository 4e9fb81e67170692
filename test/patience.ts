import { vi } from 'vitest';

const PATIENCE = 5000;
const { waitFor } = vi;

// A second, which is usual, is too short for some of what tests wait for when the machine is busy.
vi.waitFor = (callback, options) =>
  waitFor(callback, { timeout: PATIENCE, ...(typeof options === 'number' ? { timeout: options } : options) });
