import { test } from 'vitest';

const WARM_UP = 100;
const MEASURED = 400;

/** Repeats the operation for the given time and answers how long one run took on average. */
function time(operation: () => void, milliseconds: number): number {
  const start = performance.now();
  let runs = 0;
  let now = start;
  while (now - start < milliseconds) {
    operation();
    runs += 1;
    now = performance.now();
  }
  return (now - start) / runs;
}

/** For files named `*.bench.ts`: `npm run bench` prints what one run of the operation takes. */
export function measure(name: string, operation: () => void): void {
  test(name, async ({ annotate }) => {
    time(operation, WARM_UP);
    await annotate(`${time(operation, MEASURED).toFixed(3)} ms`);
  });
}
