import { el } from './el.ts';

/** Longer than it takes the loader to end, whose words would stand in the way, in ms. */
const PAUSE = 150;

/** What screen readers say without being asked. It lies on the click shield, which is on the page from the start. */
export const statusLine = el('p.k-unseen', { role: 'status' });

let timer = 0;

/** Has screen readers say what has changed elsewhere than where they are. The latest sentence counts. */
export function announce(sentence: string): void {
  window.clearTimeout(timer);
  statusLine.textContent = ''; // so that the same sentence is said again
  timer = window.setTimeout(() => (statusLine.textContent = sentence), PAUSE);
}
