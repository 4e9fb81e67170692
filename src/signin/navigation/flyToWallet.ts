import { prefersStillness } from '../../ui/base/prefersStillness.ts';

const FLIGHT_TIME = 280;

let landingTime = 0;

/** The tabs that are out of sight have bars, too. */
function findWallet(): Element | undefined {
  return [...document.querySelectorAll('.view-navbar-currency-coins')].find((coins) => coins.checkVisibility());
}

/** How long what flies to the wallet is still on its way, in milliseconds. */
export function getTimeToLanding(): number {
  return Math.max(0, landingTime - performance.now());
}

/** Has a picture of coins or the like fly to the balances in the bar. The picture itself may go at once. */
export function flyToWallet(picture: HTMLElement): void {
  const wallet = findWallet();
  if (!wallet || prefersStillness()) return;
  const from = picture.getBoundingClientRect();
  const to = wallet.getBoundingClientRect();
  const flyer = picture.cloneNode(true) as HTMLElement;
  flyer.ariaHidden = 'true';
  Object.assign(flyer.style, {
    position: 'fixed',
    inset: `${from.top}px auto auto ${from.left}px`,
    zIndex: 'var(--z-toast)',
    width: `${from.width}px`,
    height: `${from.height}px`,
    margin: '0',
    pointerEvents: 'none',
  });
  document.body.append(flyer);
  const x = (to.left + to.right - from.left - from.right) / 2;
  const y = (to.top + to.bottom - from.top - from.bottom) / 2;
  const scale = to.height / from.height;
  const flight = flyer.animate(
    { transform: ['none', `translate(${x}px, ${y}px) scale(${scale})`], opacity: [1, 1, 0.4] },
    { duration: FLIGHT_TIME, easing: 'cubic-bezier(0.5, 0, 0.6, 1)' },
  );
  landingTime = performance.now() + FLIGHT_TIME;
  // A hidden page doesn't report the end of an animation, but its timers go on.
  window.setTimeout(() => {
    flight.cancel();
    flyer.remove();
  }, FLIGHT_TIME);
}
