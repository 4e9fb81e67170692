/*
 * Keeps a club's squads by id and writes them as the app reads them, either as short list entries
 * or in full. A squad stores only references to items; definitions and item data are looked up in
 * the club, or among all definitions for planned players, each time they are needed. Chemistry is
 * the exception: it is stored with the squad and worked out again when a squad is created or loses
 * an item. Refusals are thrown before anything has changed.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { SquadType } from '../../../src/backend/wire/squads.ts';
import { definitionById, type Definition } from '../football/definitions.ts';
import { Refusal } from '../Refusal.ts';
import { squadChemistry, squadRating } from './chemistry.ts';
import type { Club } from './Club.ts';
import { currentDefinition } from './evolvedItem.ts';
import { makeItem, toItemData } from './Item.ts';

/** An item in a squad: one of the club's, or a planned one that the club doesn't have. */
export interface SquadItem {
  /**
   * For a planned item this is the id of a definition, otherwise the id of an item in the club, so
   * equal numbers can mean different things.
   */
  readonly id: number;
  readonly dream: boolean;
}

/** A tactic as the app sends it, with numbers for its slot and state. */
export interface Tactic {
  readonly squadId: number;
  readonly tacticName: string;
  readonly state: number;
  readonly tactic: number;
  readonly formation: string;
  readonly positions: readonly object[];
  readonly instructions: readonly object[];
  readonly styles: readonly object[];
}

export interface Squad {
  readonly id: number;
  name: string;
  formation: string;
  /** The 23 player slots. */
  players: SquadItem[];
  kitNumbers: number[];
  manager: SquadItem;
  chemistry: number;
  tactics: Tactic[];
}

export const PLAYER_SLOTS = 23;
/**
 * The app's first tactic has the number 6, which is written as TACTICS_SLOT_1; 8 becomes
 * TACTICS_SLOT_3.
 */
const FIRST_TACTIC_SLOT = 6;
const ACTIVE = 1;
/**
 * The index is the number the app sends as state, so the order matters.
 */
const tacticStates = ['INACTIVE', 'ACTIVE', 'DELETED'];
/**
 * One object fills every free slot, and id 0 is what marks a slot as free.
 */
const empty: SquadItem = { id: 0, dream: false };

/** The squads of a club. */
export class SquadBook {
  readonly squads = new Map<number, Squad>();
  activeId = 0;

  constructor(private readonly club: Club) {}

  find(id: number): Squad {
    const squad = this.squads.get(id);
    if (!squad) throw new Refusal(404, 'There is no such squad');
    return squad;
  }

  create(name: string, formation: string, items: readonly SquadItem[] = [], manager = empty): Squad {
    this.checkName(name);
    // One above the highest id in use: 0, 1 and 3 lead to 4, and the gap at 2 stays. The first
    // squad gets 0, which is also what activeId starts with. Without the check for size, Math.max
    // of nothing would give -Infinity.
    const id = this.squads.size === 0 ? 0 : Math.max(...this.squads.keys()) + 1;
    // A short list is filled up with empty slots, and items beyond the 23rd are left out.
    const players = Array.from({ length: PLAYER_SLOTS }, (_, slot) => items[slot] ?? empty);
    const squad: Squad = {
      id,
      name,
      formation,
      players,
      kitNumbers: players.map((_, slot) => slot + 1),
      manager,
      chemistry: 0,
      tactics: [],
    };
    squad.chemistry = this.chemistryOf(squad);
    this.squads.set(id, squad);
    return squad;
  }

  rename(squad: Squad, name: string): void {
    // The squad itself is in the book, so checking an unchanged name would refuse it as taken.
    if (name !== squad.name) this.checkName(name);
    squad.name = name;
  }

  delete(id: number): void {
    // Called only for its refusal: an unknown id is answered with 404 even when a single squad is
    // left.
    this.find(id);
    if (this.squads.size === 1) throw new Refusal(BrixErrorCode.DELETING_LAST_SQUAD, 'One squad has to stay');
    this.squads.delete(id);
    // The deletion comes first so that the deleted id can't be chosen again. A Map keeps the order
    // of insertion, so the squad that was added earliest takes over, and the check above ensures
    // there is one.
    if (this.activeId === id) this.activeId = this.squads.keys().next().value!;
  }

  /** Gives the slots of an item that has gone from the club to the copy that came for it, or leaves them empty. */
  drop(itemId: number, copyId?: number): void {
    const successor = copyId === undefined ? empty : { id: copyId, dream: false };
    for (const squad of this.squads.values()) {
      // Planned items are passed over, because their id belongs to a definition and may equal
      // itemId by chance.
      const isGone = ({ id, dream }: SquadItem) => id === itemId && !dream;
      if (![...squad.players, squad.manager].some(isGone)) continue;
      squad.players = squad.players.map((item) => (isGone(item) ? successor : item));
      if (isGone(squad.manager)) squad.manager = successor;
      // This has to follow both replacements, since chemistry depends on the players and the
      // manager.
      squad.chemistry = this.chemistryOf(squad);
    }
  }

  /** A squad as it stands in a list: without players, manager and tactics. */
  toListEntry({ id, name, formation, players, chemistry }: Squad): object {
    // The rating takes in all 23 slots, but a squad is valid as soon as the first eleven hold
    // items of the club. A single planned player, even on the bench, makes it a concept squad.
    return {
      id,
      squadName: name,
      clubName: name,
      personaId: this.club.personaId,
      captain: players[2]?.id ?? 0,
      chemistry,
      formation,
      rating: squadRating(players.map((item) => this.definitionOf(item))),
      valid: players.slice(0, 11).every((item) => item.id !== 0 && !item.dream),
      squadType: players.some(({ dream }) => dream) ? SquadType.CONCEPT : SquadType.REGULAR,
    };
  }

  toData(squad: Squad): object {
    const { players, kitNumbers, manager, tactics } = squad;
    return {
      ...this.toListEntry(squad),
      tactics: tactics.map((tactic) => ({
        ...tactic,
        tactic: `TACTICS_SLOT_${tactic.tactic - FIRST_TACTIC_SLOT + 1}`,
        state: tacticStates[tactic.state],
      })),
      manager: manager.id === 0 ? [] : [this.itemData(manager)],
      players: players.map((item, index) => ({
        index,
        kitNumber: kitNumbers[index] ?? 0,
        itemData: this.itemData(item),
      })),
    };
  }

  /** Keeps changed tactics; one that becomes active takes that from the others. */
  saveTactics(squad: Squad, changed: readonly Tactic[]): Record<string, string> {
    const names: Record<string, string> = {};
    for (const tactic of changed) {
      const others = squad.tactics.filter((one) => one.tactic !== tactic.tactic);
      // Tactics are replaced by copies, not altered. As they are handled one by one, the last
      // active one in the list wins if several are sent as active.
      const calm = tactic.state === ACTIVE ? others.map((one) => ({ ...one, state: 0 })) : others;
      // A saved tactic moves to the end, which matters to deleteTactic, since that falls back on
      // the first.
      squad.tactics = [...calm, tactic];
      names[`TACTICS_SLOT_${tactic.tactic - FIRST_TACTIC_SLOT + 1}`] = tactic.tacticName;
    }
    return names;
  }

  /** Empties a tactic slot and gives the one that is active afterwards. */
  deleteTactic(squad: Squad, slot: number): number {
    squad.tactics = squad.tactics.filter(({ tactic }) => tactic !== slot);
    // If the active tactic was the one deleted, the first that remains is made active; with none
    // left, the number of the first slot is returned.
    const active = squad.tactics.find(({ state }) => state === ACTIVE) ?? squad.tactics[0];
    if (active) squad.tactics = squad.tactics.map((one) => (one === active ? { ...one, state: ACTIVE } : one));
    return active?.tactic ?? FIRST_TACTIC_SLOT;
  }

  private chemistryOf({ formation, players, manager }: Squad): number {
    const members = players.map((item) => this.definitionOf(item));
    return squadChemistry(formation, members, this.definitionOf(manager));
  }

  private checkName(name: string): void {
    if ([...this.squads.values()].some((squad) => squad.name === name)) {
      throw new Refusal(BrixErrorCode.NAME_EXISTS, 'There is a squad of that name');
    }
  }

  definitionOf({ id, dream }: SquadItem): Definition | undefined {
    const item = this.club.items.get(id);
    // An evolved item counts with its current definition, and a planned one with the plain
    // definition.
    return dream ? definitionById(id) : item && currentDefinition(item);
  }

  itemData({ id, dream }: SquadItem): object {
    const item = this.club.items.get(id);
    if (item && !dream) return toItemData(item);
    // A planned player has no item in the club, so one is made just for this answer and isn't
    // kept. An id that leads to nothing is written as an empty slot.
    const planned = dream ? definitionById(id) : undefined;
    return planned ? { ...toItemData(makeItem(id, planned, 0)), dream: true } : empty;
  }
}
