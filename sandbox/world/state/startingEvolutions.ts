import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import type { Club } from './Club.ts';
import { accepts } from './evolutionRules.ts';
import type { Run } from './EvolutionBook.ts';

const DAY = 86400;
const HOUR = 3600;

/** The evolutions of a club that has played for months: one in every state. Time is in seconds since the epoch. */
export function beginEvolutions(club: Club, now: number): void {
  const begin = (name: string, ago: number, matches = 0): Run | undefined => {
    const book = club.evolutions.at(now - ago);
    const run = book.all().find(({ evolution }) => evolution.name === name)!;
    const isFree = (id: number) =>
      ![...club.squads.squads.values()].some(({ players }) => players.some((one) => one.id === id));
    const player = club
      .inPile(ItemPile.CLUB)
      .findLast(
        (item) => item.isUntradeable && !item.loan && !item.evolved && isFree(item.id) && accepts(run.evolution, item),
      );
    if (!player) return undefined;
    book.enter(run, player);
    book.count('match', matches);
    return run;
  };
  const claim = (run: Run | undefined) => run && club.evolutions.claim(run, run.level + 1, 1);

  begin('Trial run', 4 * DAY, 1); // has ended before it was done
  begin('Last minute', 4 * DAY, 1); // has ended, with something to claim
  const feet = begin('Both feet', 2 * DAY, 2);
  claim(feet);
  club.evolutions.count('match', 2);
  claim(feet);
  claim(begin('One more lap', DAY, 1)); // can be done again tomorrow
  begin('Lantern light', DAY, 2); // is ready
  begin('School of the north', DAY, 1); // has to wait
  const wind = begin('Second wind', DAY, 2);
  claim(wind);
  club.evolutions.count('match', 1);
  begin('Sprint week', 3 * HOUR);
  club.evolutions.at(now);
}
