/*
 * Checks in a real layout how the container shares its height between the screen and the bars, how
 * large titles are, and what happens when a bar or a screen changes quickly. Each test starts with
 * a container of 320 by 600 px in the page, with both bars appended but no room given to them yet.
 * Timers are fake, so a test runs them itself to bring a fade to its end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { KXView } from '../base/KXView.ts';
import '../style/style.ts';
import { QVNavigationBarView } from './QVNavigationBarView.ts';
import { QVNavigationContainerView } from './QVNavigationContainerView.ts';
import { QVToolbarView } from './QVToolbarView.ts';

let container: QVNavigationContainerView;
let bar: QVNavigationBarView;
let toolbar: QVToolbarView;

beforeEach(() => {
  vi.useFakeTimers();
  showApp();
  container = new QVNavigationContainerView();
  Object.assign(container.getRootElement().style, { width: '320px', height: '600px' });
  document.body.append(container.getRootElement());
  [bar, toolbar] = [new QVNavigationBarView(), new QVToolbarView()];
  const button = new KXView();
  // Gives the toolbar something with a height, so that there is room to measure.
  button.getRootElement().style.height = '44px';
  toolbar.setButtons([button]);
  container.appendNavigationBar(bar);
  container.appendToolbar(toolbar);
  container.setNavigationContext(new KXView());
});

/** What the screen has to itself, measured from the container's top. */
function getRoom(): [top: number, bottom: number] {
  // Rectangles count from the viewport, so the container's own top is taken off.
  const { top: offset } = container.getBoundingClientRect();
  const { top, bottom } = container.getContentContainer().getBoundingClientRect();
  return [top - offset, bottom - offset];
}

test.each([true, false])('the bars take their room when they are shown and give it back (animated: %s)', (animated) => {
  expect(getRoom()).toEqual([0, 600]);
  container.showNavigationBar(animated);
  container.showToolbar(animated);
  // Fake timers do not drive this slide, and its transform would shift the measured top. Without
  // animation there is no slide, hence the `?.`.
  container.getContentContainer().getAnimations().at(0)?.finish();
  vi.runAllTimers();
  expect(getRoom()).toEqual([bar.getBoundingClientRect().height, 600 - toolbar.getBoundingClientRect().height]);
  container.hideNavigationBar(animated);
  container.hideToolbar(animated);
  container.getContentContainer().getAnimations().at(0)?.finish();
  vi.runAllTimers();
  expect(getRoom()).toEqual([0, 600]);
  expect([bar, toolbar].map((view) => view.getRootElement().checkVisibility({ visibilityProperty: true }))).toEqual([
    false,
    false,
  ]);
});

test('titles have two sizes; a long one takes the smaller and a second line rather than be cut', async () => {
  await document.fonts.load(getComputedStyle(document.documentElement).getPropertyValue('--t1'));
  const item = new KXView();
  // Half of the container's width, which leaves a title 160 px at most.
  item.getRootElement().style.width = '160px';
  bar.setButtons(undefined, item);
  container.showNavigationBar();
  const letters = (title: string): number => {
    bar.setHeader(title);
    const text = bar.getRootElement().querySelector<HTMLElement>('.title > span')!;
    // Text that does not fit would be taller than its box.
    expect(text.scrollHeight).toBeLessThanOrEqual(text.clientHeight);
    return parseFloat(getComputedStyle(text).fontSize);
  };
  const titles = ['Home', 'Objectives', 'Season objectives', 'Play time and limits'];
  expect(titles.map((title) => Math.round(letters(title)))).toEqual([26, 26, 20, 20]);
});

// The bar counts as visible from the start, so the first call does begin a fade. The end of that
// fade finds the bar wanted again and leaves it shown, yet still calls back.
test('a bar that is wanted again while it fades out stays', () => {
  const hidden = vi.fn<() => void>();
  bar.setVisible(false, true, hidden);
  bar.setVisible(true, true);
  vi.runAllTimers();
  expect(bar.getRootElement().checkVisibility({ visibilityProperty: true })).toBe(true);
  expect(hidden).toHaveBeenCalledOnce();
});

test('a screen begins at its start, however far the one before was scrolled', () => {
  const content = container.getContentContainer();
  const tall = new KXView();
  tall.getRootElement().style.height = '900px';
  container.setNavigationContext(tall);
  content.scrollTop = 100;
  // The browser sends its own scroll event later; this one reaches listeners before the next
  // screen comes.
  content.dispatchEvent(new Event('scroll'));
  container.setNavigationContext(new KXView());
  expect(content.scrollTop).toBe(0);
});
