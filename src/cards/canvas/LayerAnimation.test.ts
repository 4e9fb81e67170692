/*
 * Drives `LayerAnimation` with fake timers and one layer, whose progress is faked by the `draw`
 * mock. The tests count draws to check the pace, the replay and the resuming, and count timers to
 * check that nothing stays scheduled.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LayerAnimation } from './LayerAnimation.ts';
import { QVItemAnimationCanvasDTO } from './QVItemAnimationCanvasDTO.ts';

const FRAMES = 3;
const DISPLAY_FRAME = 16;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.clearAllTimers());

function animate(shouldLoop: boolean): { animation: LayerAnimation; draw: ReturnType<typeof vi.fn> } {
  const layer = new QVItemAnimationCanvasDTO({ xPos: 0, yPos: 0, width: 1, height: 1 });
  layer.shouldLoop = shouldLoop;
  const draw = vi.fn(() => {
    // The counter passes FRAMES on the fourth call, 4 > 3, so one full play takes FRAMES + 1
    // draws.
    layer.currentFrame += 1;
    layer.isAnimationComplete = layer.currentFrame > FRAMES;
  });
  const animation = new LayerAnimation(() => [layer], draw);
  animation.start();
  return { animation, draw };
}

test('draws on every fourth display frame, and rests after the last picture', () => {
  const { draw } = animate(false);
  vi.advanceTimersByTime(8 * DISPLAY_FRAME);
  expect(draw).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(60_000);
  expect(draw).toHaveBeenCalledTimes(FRAMES + 1);
  expect(vi.getTimerCount()).toBe(0);
});

test('plays again after a pause of 2 to 8 seconds', () => {
  const { animation, draw } = animate(true);
  vi.advanceTimersByTime(2000);
  expect(draw).toHaveBeenCalledTimes(FRAMES + 1);
  // One play ends within 300 ms, so even the longest pause of 8000 ms is over before 9000 ms.
  vi.advanceTimersByTime(7000);
  expect(draw.mock.calls.length).toBeGreaterThan(FRAMES + 1);
  animation.stop();
  expect(vi.getTimerCount()).toBe(0);
});

test('goes on where it was stopped', () => {
  const { animation, draw } = animate(false);
  vi.advanceTimersByTime(4 * DISPLAY_FRAME);
  animation.stop();
  vi.advanceTimersByTime(60_000);
  expect(draw).toHaveBeenCalledTimes(1);
  // The layer still holds frame 1, so three more draws complete the four.
  animation.start();
  vi.advanceTimersByTime(60_000);
  expect(draw).toHaveBeenCalledTimes(FRAMES + 1);
});
