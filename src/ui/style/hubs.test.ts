/*
 * Lays out a hub in a real browser with various tiles hidden and checks that those left over cover
 * its whole area, once per layout.
 */
import { afterEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { el } from '../base/el.ts';
import { QVTileView } from '../controls/tiles/QVTileView.ts';
import './style.ts';

const HEIGHT = 700;
const WIDTH = 1000;

// The landscape case resizes the viewport, and that outlasts the test.
afterEach(async () => {
  await page.viewport(390, 844);
});

/** Lays out a hub and answers how much of it its tiles and the gaps between them leave empty, in px. */
function measureHole(hidden: readonly string[]): number {
  const create = (name: string, styleClass = ''): HTMLElement => {
    const tile = new QVTileView();
    tile.addClass(styleClass);
    tile.setDisplay(!hidden.includes(name));
    return tile.getRootElement();
  };
  const hub = el(
    'div.k-hub',
    create('strip'),
    create('first', 'k-hub--first'),
    el('div.k-tiles', create('second'), create('third')),
  );
  const screen = el('div', hub);
  screen.style.cssText = `width: ${WIDTH}px; height: ${HEIGHT}px; --gap: 0px`;
  // Set on the hub as well, since a value that a style sheet declares there would beat the
  // inherited one.
  hub.style.setProperty('--gap', '0px');
  document.body.replaceChildren(screen);
  const covered = Array.from(hub.querySelectorAll<HTMLElement>('.tile')).reduce(
    (sum, { offsetWidth, offsetHeight }) => sum + offsetWidth * offsetHeight,
    0,
  );
  // Turns the area into the height of a strip across the full width: 2000 px² uncovered make 2 px.
  // Tiles that cover too much count as well.
  return Math.abs(WIDTH * HEIGHT - covered) / WIDTH;
}

test.each(['phone', 'landscape'])('whatever is hidden, the tiles fill the hub: %s', async (layout) => {
  if (layout === 'landscape') await page.viewport(1180, 820);
  document.body.className = layout;
  for (const hidden of [[], ['strip'], ['strip', 'third'], ['first'], ['strip', 'first']]) {
    expect(measureHole(hidden), hidden.join()).toBeLessThan(3);
  }
});
