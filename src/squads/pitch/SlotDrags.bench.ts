import type {} from '@vitest/browser-playwright'; // types `cdp`
import { afterEach, expect, test, vi } from 'vitest';
import { cdp, page } from 'vitest/browser';
import { Finger } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { createSquadScreen } from '../overview/createSquadScreen.ts';

/** How often the finger goes round. */
const ROUNDS = 4;
/** Frames in a round. */
const STEPS = 60;
/** The time between two frames at 60 a second, with room for the rounding of the clock. */
const FRAME = 16.7 + 0.1;

const slowDown = (rate: number): Promise<unknown> => cdp().send('Emulation.setCPUThrottlingRate', { rate });
const nextFrame = (): Promise<number> => new Promise((resolve) => requestAnimationFrame(resolve));

afterEach(() => slowDown(1));

test.for([
  ['phone', 390, 844],
  ['landscape', 1180, 820],
] as const)(
  'frames over 16.7 ms while a card is dragged round the pitch, %s, processor slowed four times',
  async ([layout, width, height], { annotate }) => {
    await page.viewport(width, height);
    await openClub();
    document.body.className = layout;
    const { data } = await resultOf(services.Squad.requestSquadByType('active'));
    const stack = openScreen(createSquadScreen(data!.squad!));
    const isLoading = (): boolean =>
      document.querySelector('.qv-squad-slot-view > .item:not(.empty, .qv-item-loaded)') !== null;
    await vi.waitFor(() => expect([isLoading(), document.querySelector('.moving')]).toEqual([false, null]), {
      timeout: 10_000,
    });
    const finger = new Finger(document.querySelector('.qv-squad-slot-view[index="5"] > .item')!);
    const radius = 110;
    await slowDown(4);
    const metrics = async (): Promise<Record<string, number>> => {
    const { metrics: list } = (await cdp().send('Performance.getMetrics')) as { metrics: { name: string; value: number }[] };
    return Object.fromEntries(list.map(({ name, value }) => [name, value]));
  };
  await cdp().send('Performance.enable');
  const out: string[] = [];
  for (const mode of ['idle', 'drag']) {
    if (mode === 'drag') { finger.press(); finger.moveBy(0, -radius); }
    const times: number[] = [];
    const before = await metrics();
    let last = await nextFrame();
    for (let step = 0; step < ROUNDS * STEPS; step += 1) {
      const [angle, next] = [step, step + 1].map((one) => (one / STEPS) * 2 * Math.PI) as [number, number];
      if (mode === 'drag') finger.moveBy(radius * (Math.sin(next) - Math.sin(angle)), radius * (Math.cos(angle) - Math.cos(next)));
      const now = await nextFrame();
      times.push(now - last);
      last = now;
    }
    const after = await metrics();
    out.push(mode + ' late ' + times.filter((time) => time > FRAME).length + ' max ' + Math.round(Math.max(...times)) + ' ' + ['TaskDuration', 'ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration', 'LayoutCount', 'RecalcStyleCount'].map((n) => n + ' ' + ((after[n]! - before[n]!) * (n.endsWith('Count') ? 1 : 1000) / (ROUNDS * STEPS)).toFixed(2)).join(' '));
  }
  await annotate(out.join('\n'));
  finger.cancel();
  stack.dealloc();
}, 60_000);
