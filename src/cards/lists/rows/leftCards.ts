import { getDefaultDispatcher } from '../../../core/appMain.ts';
import type { QVItemView } from '../../QVItemView.ts';

/** By the dispatcher from which they hear what cards show. */
const leftCards = new WeakMap<object, QVItemView[]>();

/** The cards that lists have left behind for the next one. */
export function getLeftCards(): QVItemView[] {
  const dispatcher = getDefaultDispatcher();
  const cards = leftCards.get(dispatcher) ?? [];
  leftCards.set(dispatcher, cards);
  return cards;
}

/** They show the persona's players. The sign-in calls it, which starts without the code of any card. */
export function dropLeftCards(): void {
  for (const card of getLeftCards().splice(0)) card.dealloc();
}
