import type {} from '@vitest/browser-playwright'; // types `cdp`
import { cdp } from 'vitest/browser';

/** Has the page's processor run so many times slower than it could; 1 is its own pace. */
export async function slowDown(rate: number): Promise<void> {
  await cdp().send('Emulation.setCPUThrottlingRate', { rate });
}

/** Has the browser clear away what the set-up has left behind: it would hold up a frame of what is measured. */
export async function clearAway(): Promise<void> {
  await cdp().send('HeapProfiler.collectGarbage');
}

/** Waits for the next frame and answers its time, in ms. */
export function nextFrame(): Promise<number> {
  return new Promise((resolve) => requestAnimationFrame(resolve));
}

/** The frames a second in the time to come, in ms, and the longest wait between two. */
export async function watchFrames(duration: number): Promise<string> {
  const times: number[] = [];
  const start = performance.now();
  while (performance.now() - start < duration) {
    times.push(await nextFrame());
  }
  const gaps = times.slice(1).map((time, index) => time - times[index]!);
  const rate = (1000 * gaps.length) / (times.at(-1)! - times[0]!);
  return `${rate.toFixed(1)} fps, ${Math.max(...gaps).toFixed(0)} ms`;
}

/** The share of frames that took longer than 60 a second allow. The clock rounds by a tenth of a millisecond. */
export function toLateShare(times: readonly number[]): string {
  const late = times.filter((time) => time > 1000 / 60 + 0.3);
  return `${((100 * late.length) / times.length).toFixed(1)} %`;
}

/** Does a step in each frame, and answers the share of late frames. */
export async function watchSteps(count: number, step: (index: number) => void): Promise<string> {
  const times: number[] = [];
  let last = await nextFrame();
  for (let index = 0; index < count; index += 1) {
    step(index);
    const now = await nextFrame();
    times.push(now - last);
    last = now;
  }
  return toLateShare(times);
}
