import { beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../../test/Finger.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXView } from '../../base/KXView.ts';
import { TileDimOverlayType } from './QVTileDimOverlayView.ts';
import { QVTileView } from './QVTileView.ts';

class SquadTile extends QVTileView {
  readonly made: KXView[] = [];

  protected override _getContentViewInstance(): KXView {
    const view = new KXView();
    this.made.push(view);
    return view;
  }
}

let tile: SquadTile;
let root: HTMLElement;
const onTap = vi.fn();

beforeEach(() => {
  onTap.mockClear();
  tile = new SquadTile();
  root = tile.getRootElement();
  document.body.append(root);
  tile.init();
  tile.addTarget(tile, onTap, EventType.TAP);
});

test('lights up under the finger and shortly after each tap', () => {
  vi.useFakeTimers();
  const finger = new Finger(root);
  const isLit = () => tile.hasClass('active');
  finger.press();
  expect(isLit()).toBe(true);
  finger.lift();
  expect([isLit(), onTap.mock.calls]).toEqual([true, [[tile, EventType.TAP, undefined]]]);
  vi.advanceTimersByTime(60);
  tap(root);
  vi.advanceTimersByTime(60);
  expect([isLit(), onTap.mock.calls.length]).toEqual([true, 2]);
  vi.advanceTimersByTime(40);
  expect(isLit()).toBe(false);
});

test('takes no taps while it is disabled or loading', () => {
  tile.disable();
  tap(root);
  expect(onTap).not.toHaveBeenCalled();
  tile.showLoadingState();
  expect([root.className, tile.made.map((view) => view.getRootElement().style.visibility)]).toEqual([
    'tile disabled loading',
    ['hidden'],
  ]);
  tile.hideLoadingState();
  tap(root);
  expect([onTap.mock.calls.length, tile.made[0]?.getRootElement().style.visibility]).toEqual([1, '']);
});

test('makes its content view once, when it is first needed', () => {
  expect(tile.made).toEqual([]);
  const view = tile.getContentView();
  expect(tile.loadContentView()).toBe(view);
  expect(tile.made).toEqual([view]);
  expect(view?.getRootElement().parentElement).toBe(tile.getTileContent());
});

test('shows elements, views and texts as its content', () => {
  const content = tile.getTileContent();
  const parts = [el('b'), new KXView(), el('i')];
  tile.setContent(parts);
  expect(Array.from(content.children, ({ tagName }) => tagName)).toEqual(['B', 'DIV', 'I']);
  tile.setContent(7);
  expect(content.innerHTML).toBe('7');
  tile.setContent(0);
  expect(content.innerHTML).toBe('');
});

test('the overlay covers the tile while it is dimmed, and goes with it', () => {
  tile.setDimOverlayText('Win a match first');
  tile.setDimOverlayType(TileDimOverlayType.MAINTENANCE);
  tile.setDimOverlayType(TileDimOverlayType.LOCKED);
  tile.setDimmed(true);
  tile.setDimmed(true);
  const overlay = tile.getDimOverlay().getRootElement();
  expect([overlay.parentElement, overlay.textContent]).toEqual([root, 'Win a match first']);
  expect(overlay.className).toBe('qv-tile-dim-overlay-view locked');
  expect(tile.isInteractionEnabled()).toBe(true);
  tile.setDimmed(false);
  expect(overlay.isConnected).toBe(false);
  tile.setDimmed(true);
  tile.dealloc();
  expect(document.body.childElementCount).toBe(0);
});
