/*
 * Searches for a squad by random trial: a free slot and a player are drawn, and the swap stays if
 * the squad comes no further from what the challenge asks. It ends at distance 0 or when the tries
 * run out.
 */
import type { Challenge } from '../sandbox/world/football/challenges.ts';
import { Random } from '../sandbox/world/Random.ts';
import { distanceFrom, isAvailable } from '../sandbox/world/state/challengeRules.ts';
import type { Club } from '../sandbox/world/state/Club.ts';
import type { Item } from '../sandbox/world/state/Item.ts';
import { ItemPile } from '../src/items/enums/itemEnums.ts';

const STARTERS = 11;
const MOST_TRIES = 60_000;

/** Finds starters in a club whom a challenge takes: one after the other changes places with whoever does better. */
export function solveChallenge(club: Club, challenge: Challenge): (Item | undefined)[] {
  const random = new Random(challenge.id);
  const players = club.inPile(ItemPile.CLUB).filter((item) => isAvailable(item) && !item.loan);
  const closed = challenge.bricks.map(({ slot }) => slot);
  // Bricked slots are never drawn, so they stay undefined in the answer: bricks on 0 and 4 leave
  // nine slots to fill.
  const open = Array.from({ length: STARTERS }, (_, slot) => slot).filter((slot) => !closed.includes(slot));
  let squad: (Item | undefined)[] = Array.from({ length: STARTERS }, () => undefined);
  let distance = distanceFrom(challenge, squad);
  for (let tries = 0; distance > 0 && tries < MOST_TRIES; tries += 1) {
    const slot = random.pick(open);
    const player = random.pick(players);
    // A player can't stand in two slots; the draw still counts as a try.
    if (squad.includes(player)) continue;
    const next = squad.with(slot, player);
    const nextDistance = distanceFrom(challenge, next);
    // Equal distances pass, and now and then a worse one, or the search could stick where no
    // single swap helps.
    if (nextDistance > distance && !random.chance(0.002)) continue;
    squad = next;
    distance = nextDistance;
  }
  if (distance > 0) throw new Error(`No squad for "${challenge.name}" (${distance} short)`);
  return squad;
}
