/*
 * Checks which address an image view ends up showing: for names that are no picture, without the
 * cache, after a failed load, and once the connection returns. Clock, connection state and some
 * events are simulated, while the pictures themselves load for real.
 */
import { expect, test, vi } from 'vitest';
import { KXImageView } from './KXImageView.ts';

const placeholder = `${location.origin}/images/transparent.png`;
const path = (view: KXImageView) => new URL(view.src).pathname;

test('shows only addresses that name a picture', () => {
  const view = new KXImageView();
  expect(new URL(view.src).pathname.endsWith('/images/transparent.png')).toBe(true);
  view.src = '/images/a.PNG';
  expect(path(view)).toBe('/images/a.PNG');
  // The ending has to close the address; with a query behind it, the placeholder shows.
  view.src = '/images/a.png?size=2';
  expect(path(view).endsWith('/images/transparent.png')).toBe(true);
});

test('without the cache every address is a new one', () => {
  vi.useFakeTimers({ now: 1234 });
  const view = new KXImageView();
  view.cache = false;
  view.src = '/images/a.png';
  expect(view.src).toBe(`${location.origin}/images/a.png?1234`);
});

test('an owner falls back to another picture when one fails to load', async () => {
  const view = new KXImageView();
  const replaced = vi.fn();
  view.onerror = replaced;
  await new Promise<void>((resolve) => {
    view.onload = () => resolve();
    view.onerror = () => {
      // Taken off first, so that a failing fallback could not call it again and again.
      view.onerror = null;
      view.src = placeholder;
    };
    view.src = '/images/there-is-none.png';
  });
  expect(view.src).toBe(placeholder);
  expect(replaced).not.toHaveBeenCalled();
});

test('what was lost in a gap of the line replaces what stands for it, unless something else is wanted by then', async () => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const listen = vi.spyOn(window, 'addEventListener');
  const [view, other] = [new KXImageView(), new KXImageView()];
  for (const image of [view, other]) {
    image.onerror = () => (image.src = '/images/coinBoost.png');
    image.src = '/images/IconCoins.png';
    // Sent by hand, so everything happens at once: the view's own handler notes the lost address
    // before the owner's handler puts the fallback in its place.
    image.getRootElement().dispatchEvent(new Event('error'));
    expect(path(image)).toBe('/images/coinBoost.png');
  }
  // Set outside an error handler, this becomes the wanted address, so the lost one must not
  // return.
  other.src = '/images/eventTokenFallbackFlat.png';
  online.mockReturnValue(true);
  for (const [name, hear] of listen.mock.calls) if (name === 'online') (hear as () => void)();
  // The lost picture loads in a separate image first and replaces the fallback only after that.
  await vi.waitFor(() => expect(path(view)).toBe('/images/IconCoins.png'));
  expect(path(other)).toBe('/images/eventTokenFallbackFlat.png');
});
