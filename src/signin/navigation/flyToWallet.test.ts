/*
 * Checks flights to the balance on a faked clock, first with the balance hidden, then visible.
 */
import { expect, test, vi } from 'vitest';
import { el } from '../../ui/base/el.ts';
import { flyToWallet, getTimeToLanding } from './flyToWallet.ts';

test('coins fly to the balance that is on screen, and are gone when they land', () => {
  vi.useFakeTimers();
  const coin = el('div.coin', 'coin');
  const bar = el('div', { hidden: true }, el('span.view-navbar-currency-coins', '700'));
  document.body.append(bar, coin);
  const countCoins = (): number => document.querySelectorAll('.coin').length;
  flyToWallet(coin);
  // The one coin is the picture itself: with no visible balance, no copy is made.
  expect([countCoins(), getTimeToLanding()]).toEqual([1, 0]);
  bar.hidden = false;
  flyToWallet(coin);
  coin.remove();
  // The original is gone, so the coin counted here is the flying copy.
  expect([countCoins(), getTimeToLanding()]).toEqual([1, 280]);
  vi.advanceTimersByTime(280);
  expect([countCoins(), getTimeToLanding()]).toEqual([0, 0]);
});
