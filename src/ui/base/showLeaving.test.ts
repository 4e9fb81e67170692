/*
 * Runs `showLeaving` on a small list of real rows and compares the rows with what is seen of them.
 * Rendering replaces each row's element, so old and new rows are matched by name alone.
 */
import { expect, test, vi } from 'vitest';
import { el } from './el.ts';
import { showLeaving } from './showLeaving.ts';

function openList(...names: string[]) {
  const page = el('div');
  // The pictures are placed absolutely, so the page has to be their containing block.
  page.style.cssText = 'position: relative; height: 300px; overflow: auto';
  document.body.append(page);
  const rows = new Map<unknown, HTMLElement>();
  const render = (...shown: string[]) => {
    page.replaceChildren();
    rows.clear();
    for (const name of shown) {
      const row = el('p.row', name);
      row.style.cssText = 'height: 50px; margin: 0';
      rows.set(name, row);
      page.append(row);
    }
  };
  render(...names);
  const getTexts = (selector: string) => Array.from(page.querySelectorAll(selector), ({ textContent }) => textContent);
  return { page, rows, render, getTexts };
}

test('the list is as changed at once; what has left is a picture that goes, and the rest comes from where it stood', async () => {
  const { page, rows, render, getTexts } = openList('a', 'b', 'c');
  showLeaving(
    page,
    () => rows,
    () => render('a', 'c'),
  );
  // A picture keeps its original's class, so `inert` is what tells it from a row.
  expect([getTexts('.row:not([inert])'), getTexts('[inert]')]).toEqual([['a', 'c'], ['b']]);
  const getTops = () => [...rows.values()].map((row) => Math.round(row.getBoundingClientRect().top));
  const [first] = getTops() as [number];
  // Rows are 50 px high: c now lies at first + 50, but its animation holds it 50 px lower during
  // the delay, where it stood before.
  expect(getTops()).toEqual([first, first + 100]);
  showLeaving(
    page,
    () => rows,
    () => render('c'),
  ); // while the first change still shows
  await vi.waitFor(() => expect([getTexts('.row'), getTops()]).toEqual([['c'], [first]]));
});

test('nothing moves for who wants no motion', () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  const { page, rows, render, getTexts } = openList('a', 'b');
  showLeaving(
    page,
    () => rows,
    () => render('b'),
  );
  expect([getTexts('.row'), page.getAnimations({ subtree: true })]).toEqual([['b'], []]);
});
