/*
 * Tests when a shared picture counts as missing and when it is asked for again. The fake image
 * loads nothing: it records each address it is given, and the test calls its handlers as the
 * host's answer.
 */
import { expect, test, vi } from 'vitest';
import { SharedPicture } from './SharedPicture.ts';

/** A picture whose host answers when the test says so. */
class SlowImage extends EventTarget {
  static made: SlowImage[] = [];
  onload: (() => void) | undefined;
  onerror: (() => void) | undefined;
  complete = false;
  readonly asked: string[] = [];

  constructor() {
    super();
    SlowImage.made.push(this);
  }

  get src(): string {
    return this.asked.at(-1) ?? '';
  }

  set src(address: string) {
    this.asked.push(address);
  }
}

test('a picture that doesn’t come in time counts as missing, and is there once it comes; the next ones get less time', async () => {
  vi.stubGlobal('Image', SlowImage);
  vi.useFakeTimers();
  const isMissing = async (name: string, time: number) => {
    const picture = SharedPicture.get(`https://content.example/${name}.png`);
    picture.start();
    const outcome = vi.fn<() => void>();
    picture.loaded.catch(outcome);
    await vi.advanceTimersByTimeAsync(time);
    return outcome.mock.calls.length > 0;
  };
  // The clock runs on across the three calls. The first picture's 4000 ms end 100 ms into the wait
  // for the second, which isn't due until 7900. A picture started after that has 500 ms, so the
  // third is missing within 600.
  expect([await isMissing('slow', 3900), await isMissing('other', 200), await isMissing('next', 600)]).toEqual([
    false,
    false,
    true,
  ]);

  SlowImage.made[0]!.onload!();
  const picture = SharedPicture.get('https://content.example/slow.png');
  // Waiting for arrival first lets the picture swap its failed loaded promise for a fulfilled one
  // before the next line reads it.
  expect(await picture.arrival).toBe(SlowImage.made[0]);
  expect(await picture.loaded).toBe(SlowImage.made[0]);
});

test('a picture lost in a gap of the line is asked for again when the line is back', () => {
  vi.stubGlobal('Image', SlowImage);
  const picture = SharedPicture.get('https://content.example/lost.png');
  picture.loaded.catch(() => {});
  picture.start();
  const image = SlowImage.made.at(-1)!;
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const listen = vi.spyOn(window, 'addEventListener');
  image.onerror!();
  expect(image.asked).toHaveLength(1);
  const [name, handler] = listen.mock.lastCall!;
  expect(name).toBe('online');
  (handler as () => void)();
  expect(image.asked).toHaveLength(2);
});
