/*
 * Reads and changes a club's squads through its squad book, and builds the squads of the week from
 * card data on each request. Line-ups sent by a client pass through `toSquadItem`, which checks
 * them against the club before they are stored. Weekly squads are not stored in the book; their
 * ids count up from `FIRST_WEEKLY_ID`, so the week can be worked out from the id again.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { playersOfTheWeek, weeklyCard, WEEKS } from '../football/cards.ts';
import { definitionById } from '../football/definitions.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from '../state/Club.ts';
import { squadChemistry, squadRating } from '../state/chemistry.ts';
import { makeItem, toItemData } from '../state/Item.ts';
import type { SquadItem, Tactic } from '../state/SquadBook.ts';
import type { GameCall, World } from '../World.ts';

interface SavedSquad {
  readonly squadName?: string;
  readonly chemistry?: number;
  readonly formation?: string;
  readonly manager?: readonly SquadItem[];
  readonly players?: readonly { readonly kitNumber?: number; readonly itemData: SquadItem }[];
}

const WEEKLY_FORMATION = 'f433a';
const FIRST_WEEKLY_ID = 9001;

/**
 * Fills the manager's place when a save names none; id 0 passes the check in `toSquadItem`.
 */
const nobody: SquadItem = { id: 0, dream: false };

/** Who has left the club in the meantime comes into no squad. */
function toSquadItem(club: Club, { id, dream }: SquadItem): SquadItem {
  // Dream players and empty places need no item. One lying in another pile is refused as well.
  if (!dream && id !== 0 && club.items.get(id)?.pile !== ItemPile.CLUB) {
    throw new Refusal(BrixErrorCode.INVALID_DECK, 'Someone in the squad is not in the club');
  }
  return { id, dream: Boolean(dream) };
}

/** The best of a week, as a squad that nobody owns. Week 0 is the latest. */
function weeklySquad(week: number): object {
  // Weeks count back from the latest, but their names count forward: if `WEEKS` were 10, week 0
  // would be `Week 10` with id 9001, and week 9 `Week 1` with id 9010.
  const cards = playersOfTheWeek(week).map((player) => definitionById(weeklyCard(week, player).definitionId)!);
  return {
    id: FIRST_WEEKLY_ID + week,
    name: `Week ${WEEKS - week}`,
    squadName: `Week ${WEEKS - week}`,
    formation: WEEKLY_FORMATION,
    rating: squadRating(cards),
    chemistry: squadChemistry(WEEKLY_FORMATION, cards),
    valid: true,
    players: cards.map((definition, index) => ({
      index,
      kitNumber: index + 1,
      itemData: toItemData(makeItem(definition.id, definition, 0)),
    })),
  };
}

/** The club's squads with their tactics, and the squads of the week. */
export function squads(world: World): void {
  const checkRoom = ({ club }: GameCall): void => {
    if (club.squads.squads.size >= world.settings.get('squadSlots')) {
      throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'There is no room for another squad');
    }
  };

  world.game('GET', '/squad/list', ({ club: { squads: book } }) => ({
    squad: [...book.squads.values()].map((squad) => book.toListEntry(squad)),
    activeSquadId: book.activeId,
  }));

  world.game('GET', '/squad/active', ({ club: { squads: book } }) => book.toData(book.find(book.activeId)));
  world.game('GET', '/squad/{id}/user/{persona}', ({ club: { squads: book }, path }) =>
    book.toData(book.find(Number(path.id))),
  );

  world.game('GET', '/squad/{id}', ({ club: { squads: book }, path }) => {
    const squad = book.find(Number(path.id));
    // Opening a squad this way also makes it the active one, so this `GET` changes state; the
    // route with a user in its path only reads.
    book.activeId = squad.id;
    return book.toData(squad);
  });

  world.game('POST', '/squad/clone', (call) => {
    checkRoom(call);
    const { squads: book } = call.club;
    const { srcId, dstSquadName } = call.body as { srcId: number; dstSquadName: string };
    const source = book.find(srcId);
    const copy = book.create(dstSquadName, source.formation, source.players, source.manager);
    copy.kitNumbers = [...source.kitNumbers];
    // Each tactic is copied with the new squad's id. Shared objects would carry a change in one
    // squad over to the other.
    copy.tactics = source.tactics.map((tactic) => ({ ...tactic, squadId: copy.id }));
    return book.toData(copy);
  });

  world.game('POST', '/squad', (call) => {
    checkRoom(call);
    const { club, body } = call;
    const { squadName = '', formation = '', players = [] } = body as SavedSquad;
    // Checked before the squad is created, so a refusal leaves no half-made one behind.
    const items = players.map(({ itemData }) => toSquadItem(club, itemData));
    return club.squads.toData(club.squads.create(squadName, formation, items));
  });

  world.game('PUT', '/squad/{id}', ({ club, path, body }) => {
    const { squads: book } = club;
    const squad = book.find(Number(path.id));
    const saved = body as SavedSquad;
    // Runs for both kinds of request; without a name in the body the old one stays.
    book.rename(squad, saved.squadName ?? squad.name);
    // A new name comes alone; anything else is the whole squad.
    if (!saved.players) return {};
    const players = saved.players.map(({ itemData }) => toSquadItem(club, itemData));
    // This check can still refuse, so the new players are assigned only after it and the old
    // line-up survives a refusal.
    squad.manager = toSquadItem(club, saved.manager?.[0] ?? nobody);
    squad.players = players;
    // A missing chemistry is reset to 0, whereas a missing formation keeps its old value.
    squad.chemistry = saved.chemistry ?? 0;
    squad.formation = saved.formation ?? squad.formation;
    squad.kitNumbers = saved.players.map(({ kitNumber = 0 }) => kitNumber);
    return {};
  });

  // `void` drops the result of the deletion, so the handler returns undefined.
  world.game('DELETE', '/squad/{id}', ({ club: { squads: book }, path }) => void book.delete(Number(path.id)));

  world.game('POST', '/tactics', ({ club: { squads: book }, query, body }) =>
    book.saveTactics(book.find(Number(query.get('squadId'))), (body as { tactics: Tactic[] }).tactics),
  );
  world.game('DELETE', '/tactics/{slot}/squad/{id}', ({ club: { squads: book }, path }) =>
    book.deleteTactic(book.find(Number(path.id)), Number(path.slot)),
  );

  world.game('GET', '/featuredsquad/fullhistory', () => ({
    featuredSquads: Array.from({ length: WEEKS }, (_, week) => {
      // The history goes without players and validity; the two underscored names exist only to
      // take them out of `entry`.
      const { players: _players, valid: _valid, ...entry } = weeklySquad(week) as { players: unknown; valid: boolean };
      return entry;
    }),
  }));
  world.game('GET', '/featuredsquad/{id}', ({ path }) => {
    const week = Number(path.id) - FIRST_WEEKLY_ID;
    // Valid ids run from 9001 to 9000 plus `WEEKS`. An id that is no number becomes NaN, fails
    // both comparisons and gives undefined too.
    return week >= 0 && week < WEEKS ? weeklySquad(week) : undefined;
  });
}
