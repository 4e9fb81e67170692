/*
 * Turns a definition, or its id, into an item with a fresh id and the current time, and makes some
 * player cards foils by the id they happen to get.
 */
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import type { Clock } from '../Clock.ts';
import { definitionById, type Definition } from '../football/definitions.ts';
import { FOIL_SUBTYPES } from '../football/rarities.ts';
import { makeItem, type Item } from './Item.ts';

const FIRST_ID = 400000000001;
/** Of so many player cards one shines. */
const FOIL_RARITY = 40;

/** Makes the items of one world: each has an id of its own. */
export class Mint {
  private lastId = FIRST_ID;

  constructor(private readonly clock: Clock) {}

  make(definition: Definition | number, changes: Partial<Item> = {}): Item {
    const known = typeof definition === 'number' ? definitionById(definition) : definition;
    if (!known) throw new Error(`No definition ${String(definition)}`);
    this.lastId += 1;
    // The changes come last, so a foil given there wins.
    return makeItem(this.lastId, known, this.clock.seconds(), { foil: this.foilFor(known), ...changes });
  }

  private foilFor({ type }: Definition): number | undefined {
    // Only ids divisible by 40 qualify: 400000000040 gives 10000000001, while 400000000041 leaves
    // a fraction.
    const turn = this.lastId / FOIL_RARITY;
    return type === ItemType.PLAYER && Number.isInteger(turn) ? FOIL_SUBTYPES[turn % FOIL_SUBTYPES.length] : undefined;
  }
}
