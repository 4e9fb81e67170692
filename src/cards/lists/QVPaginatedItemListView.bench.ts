import { afterEach, beforeEach, expect, test } from 'vitest';
import { cdp } from 'vitest/browser';
import { openClub } from '../../../test/openClub.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { accessobjects } from '../../registries.ts';
import '../../ui/style/style.ts';
import { QVPaginatedItemListView } from './QVPaginatedItemListView.ts';

const COUNT = 200;
/** A cheap phone is that much slower than the computer that runs this. */
const SLOWDOWN = 4;
/** What a display frame may take at 60 a second, in ms, with the timer's own inaccuracy. */
const FRAME = 1000 / 60 + 1;
/** In px a frame: a quick flick. */
const SPEED = 40;

let items: readonly QVItemEntity[];
let list: QVPaginatedItemListView;

function setSlowdown(rate: number): Promise<unknown> {
  const session = cdp() as unknown as { send(method: string, options: object): Promise<unknown> };
  return session.send('Emulation.setCPUThrottlingRate', { rate });
}

const nextFrame = (): Promise<number> => new Promise((resolve) => requestAnimationFrame(resolve));

/** Scrolls to the end and answers how long each frame took. */
async function scroll(element: Element): Promise<number[]> {
  const times: number[] = [];
  let last = await nextFrame();
  while (element.scrollTop + element.clientHeight < element.scrollHeight - 1) {
    element.scrollTop += SPEED;
    const now = await nextFrame();
    times.push(now - last);
    last = now;
  }
  return times;
}

beforeEach(async () => {
  await openClub();
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { count: COUNT });
  items = (await resultOf(accessobjects.Item.searchTransferMarket(criteria))).response!.items;
  expect(items).toHaveLength(COUNT);
  list = new QVPaginatedItemListView();
  list.init();
  list.getRootElement().style.height = '820px';
  document.body.append(list.getRootElement());
  await setSlowdown(SLOWDOWN);
});

afterEach(async () => {
  await setSlowdown(1);
  list.dealloc();
});

test(`shows a page of ${COUNT} auctions on a slow phone`, async ({ annotate }) => {
  const out: string[] = [];
  for (let i = 0; i < 6; i++) {
    let start = performance.now();
    list.setPaginationState(true, true);
    list.setItems(items);
    const a = performance.now() - start;
    start = performance.now();
    list.renderItems();
    const b = performance.now() - start;
    out.push(`${a.toFixed(1)}+${b.toFixed(1)}`);
    await new Promise((r) => setTimeout(r, 300));
  }
  await annotate(out.join(' '));
});

test(`frames over 16.7 ms while ${COUNT} auctions scroll by on a slow phone`, async ({ annotate }) => {
  list.render(items, true, true);
  const times = await scroll(list.getRootElement().querySelector('ul')!);
  const late = times.filter((time) => time > FRAME).length;
  await annotate(`${((100 * late) / times.length).toFixed(1)} % ${times.length} ${Math.max(...times)}`);
}, 60_000);
