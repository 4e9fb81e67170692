import { isScreenChanging } from './drawingTurns.ts';

type Step = () => void;

/** A moving card draws on every fourth display frame, and a quarter of the cards on each of the four. */
const FRAME_RATE = 4;

const groups = Array.from({ length: FRAME_RATE }, () => new Set<Step>());
let frame = 0;
let request = 0;

function run(): void {
  frame = (frame + 1) % FRAME_RATE;
  if (!isScreenChanging()) for (const step of groups[frame]!) step();
  request = groups.some(({ size }) => size > 0) ? requestAnimationFrame(run) : 0;
}

/**
 * Calls the step on every fourth display frame until it is taken back, but not while the screen changes. All cards share one
 * loop.
 */
export function startFrames(step: Step): void {
  if (groups.some((group) => group.has(step))) return;
  const smallest = groups.toSorted((one, other) => one.size - other.size)[0]!;
  smallest.add(step);
  request ||= requestAnimationFrame(run);
}

export function stopFrames(step: Step): void {
  for (const group of groups) group.delete(step);
  if (request === 0 || groups.some(({ size }) => size > 0)) return;
  cancelAnimationFrame(request);
  request = 0;
}
