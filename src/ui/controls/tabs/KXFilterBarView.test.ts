import { beforeEach, expect, test } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../base/EventType.ts';
import { KXFilterBarView, type FilterBarSelection } from './KXFilterBarView.ts';

let bar: KXFilterBarView;
let picks: FilterBarSelection[];

beforeEach(() => {
  useLocale();
  bar = new KXFilterBarView();
  document.body.append(bar.getRootElement());
  bar.init();
  picks = [];
  const listener = { hear: (_: unknown, _event: string, data: unknown) => void picks.push(data as FilterBarSelection) };
  bar.addTarget(listener, listener.hear, EventType.TAP);
  fill('daily', 'weekly', 'season');
});

function fill(...ids: string[]): void {
  for (const id of ids) bar.addTab(id, `The ${id} tab`);
  bar.layoutSubviews();
}

const tabs = () => Array.from(bar.getRootElement().querySelectorAll('button'));
const selected = () => tabs().map((tab) => tab.classList.contains('selected'));

test('the first tab is selected until the user picks another', () => {
  expect([bar.getActiveTab(), selected(), picks]).toEqual(['daily', [true, false, false], []]);
  tap(tabs()[0]!);
  tap(tabs()[2]!);
  tap(tabs()[2]!);
  expect(picks.map(({ tab, id, index }) => [tab.id, id, index])).toEqual([['season', 'season', 2]]);
  expect(selected()).toEqual([false, false, true]);
  bar.setActiveTab('none');
  expect([bar.getActiveTab(), selected(), picks.length]).toEqual(['none', [false, false, false], 1]);
});

test('filled again, it selects the first tab whatever its id', () => {
  for (const first of ['daily', 'meta']) {
    bar.clearTabs();
    expect(tabs()).toEqual([]);
    fill(first, 'weekly');
    expect([bar.getActiveTab(), selected()]).toEqual([first, [true, false]]);
  }
});

test('a disabled tab cannot be picked, and the selected one cannot be disabled', () => {
  bar.setTabInteractionState('daily', false);
  bar.setTabInteractionState('weekly', false);
  expect(tabs().map((tab) => tab.matches('.disabled'))).toEqual([false, true, false]);
  tap(tabs()[1]!);
  bar.setInteractionState(false);
  tap(tabs()[2]!);
  expect(picks).toEqual([]);
});

test('shows counts and bubbles beside the text', () => {
  const text = (index: number) => tabs()[index]?.textContent;
  bar.setTabCount('weekly', 1234);
  bar.toggleItemNotification(1, 5);
  expect(text(1)).toBe('The weekly tab1,2345');
  bar.toggleItemNotification(1, 100);
  expect(text(1)).toBe('The weekly tab1,234*tab.red-dot.max');
  bar.setTabCount('weekly', 0);
  bar.toggleItemNotification(1, 0);
  bar.toggleItemNotification(7, 1);
  expect(text(1)).toBe('The weekly tab');
});

test.each(['ltr', 'rtl'])('scrolls the selected tab into view (%s)', async (direction) => {
  const strip = bar.getRootElement();
  strip.dir = direction;
  strip.style.cssText = 'width: 120px; overflow: auto; white-space: nowrap; scroll-behavior: auto';
  const isInView = (index: number) => {
    const [visible, area] = [strip.getBoundingClientRect(), tabs()[index]!.getBoundingClientRect()];
    return area.left >= visible.left - 1 && area.right <= visible.right + 1;
  };
  expect(isInView(2)).toBe(false);
  bar.setActiveTab('season');
  expect(isInView(2)).toBe(true);
  bar.setActiveTab('daily');
  expect(isInView(0)).toBe(true);
});
