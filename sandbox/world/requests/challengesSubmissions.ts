/*
 * Exchanges a club's players for challenge awards, either from the squad saved with the attempt or
 * from a plain list of item ids. Both ways turn ids into available items first and throw a Refusal
 * before anything has changed. If the user's other squads would lose players, the answer lists
 * those squads and nothing is taken, unless the request asks to skip that step. Only then do the
 * items leave the club, after which the challenge is recorded as complete and paid for. The list
 * of ids may fall short of the wanted score; it then adds to the attempt and brings no awards yet.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import type { Award } from '../football/awards.ts';
import { Refusal } from '../Refusal.ts';
import type { Attempt, ChallengeBook, Entry } from '../state/ChallengeBook.ts';
import { distanceFrom, isAvailable, scoreOf } from '../state/challengeRules.ts';
import type { Club } from '../state/Club.ts';
import type { Item } from '../state/Item.ts';
import { giveAwards } from '../state/prizes.ts';
import { PLAYER_SLOTS, type SquadItem } from '../state/SquadBook.ts';
import type { GameCall, World } from '../World.ts';
import { toAwards } from './challengesAnswers.ts';

export interface ChallengeCall extends GameCall {
  readonly book: ChallengeBook;
}

/**
 * Slots from the twelfth on are neither judged nor taken when a squad is submitted.
 */
const STARTERS = 11;
/**
 * Fills an empty slot. One object serves all empty slots, so a change to it would show in each of
 * them.
 */
export const nobody: SquadItem = { id: 0, dream: false };

/**
 * An unknown id and an unavailable item both give undefined, so callers can't tell the two apart.
 */
export function availablePlayer(club: Club, id: number): Item | undefined {
  const item = club.items.get(id);
  return item && isAvailable(item) ? item : undefined;
}

/** Who has left the club since the squad was saved is in it no longer. */
export function currentPlayers(club: Club, { players }: Attempt): SquadItem[] {
  // The list has one entry per slot, gaps included, because a player's index is the slot. Leaving
  // out the missing ones would move the others.
  return Array.from({ length: PLAYER_SLOTS }, (_, slot) => {
    const player = players[slot] ?? nobody;
    return player.dream || availablePlayer(club, player.id) ? player : nobody;
  });
}

/** The user's squads that would lose players. */
function findConflicts(club: Club, items: readonly Item[]): object[] {
  // Dream players are not items of the club, so an equal id on one is no conflict.
  const isTaken = ({ id, dream }: SquadItem) => !dream && items.some((item) => item.id === id);
  // Players who stay are sent as 0 to keep the positions: a squad of 7, 8 and 9 that would lose 8
  // gives 0, 8, 0.
  return [...club.squads.squads.values()]
    .filter(({ players }) => players.some(isTaken))
    .map(({ name, players }) => ({
      squad: name,
      playerList: players.map((player) => (isTaken(player) ? player.id : 0)),
    }));
}

/** Takes the players from the club. */
function collect(club: Club, items: readonly Item[]): void {
  for (const item of items) club.remove(item);
}

/** Pays for the challenge and, after the last one, for the set. */
function complete({ mint }: World, { book, club }: ChallengeCall, entry: Entry): object {
  const give = (awards: readonly Award[]) => toAwards(giveAwards(club, awards, mint));
  // Recording the entry tells whether the set is complete, so it comes before the awards are put
  // together.
  const isSetComplete = book.complete(entry);
  return {
    grantedChallengeAwards: give(entry.challenge.awards),
    grantedSetAwards: isSetComplete ? give(entry.set.awards) : [],
  };
}

/** Judges the saved squad and takes it. */
export function submitSquad(world: World, call: ChallengeCall, entry: Entry): object {
  const { club, query } = call;
  // A request without a version skips this comparison.
  const version = query.get('chemistryProfilesVersion');
  if (version && Number(version) !== world.chemistryVersion) {
    throw new Refusal(BrixErrorCode.CHEMISTRY_VERSION_MISMATCH, 'The rules of chemistry have changed');
  }
  // A dream player becomes undefined but keeps the slot, since the distance is judged on the list
  // with its gaps. The items to take are filtered from it afterwards.
  const starters = currentPlayers(club, entry.attempt)
    .slice(0, STARTERS)
    .map(({ id, dream }) => (dream ? undefined : availablePlayer(club, id)));
  const items = starters.filter((item) => item !== undefined);
  const takesAll = world.settings.get('allowUntradeableForSquadBuildingSets') > 0;
  // A loan player is refused whatever the setting says; the setting only decides about untradeable
  // ones.
  const isAllowed = items.every(({ loan, isUntradeable }) => !loan && (takesAll || !isUntradeable));
  if (!isAllowed || distanceFrom(entry.challenge, starters) > 0) {
    throw new Refusal(BrixErrorCode.INVALID_DECK, 'The squad is not what was asked for');
  }
  const squads = query.get('skipUserSquadValidation') === 'true' ? [] : findConflicts(club, items);
  if (squads.length > 0) return { squads };
  collect(club, items);
  const awards = complete(world, call, entry);
  return {
    challengeId: entry.challenge.id,
    setId: entry.set.id,
    credits: club.coins,
    ...club.unopenedPacks(),
    ...awards,
  };
}

/** Takes players without a squad, and adds up what they are worth. */
export function submitPlayers(world: World, call: ChallengeCall, entry: Entry): object {
  const { attempt, challenge, set } = entry;
  const { club } = call;
  const { playerItemIds, skipUserSquadValidation } = call.body as {
    playerItemIds: number[];
    skipUserSquadValidation: boolean;
  };
  if (playerItemIds.length > world.settings.get('oneClickSbsPlayerSubmitLimit')) {
    throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'Too many at once');
  }
  // Ids without an available item drop out, so a list shorter than the request shows that some
  // could not be had.
  const items = playerItemIds.flatMap((id) => availablePlayer(club, id) ?? []);
  // A score of 0 means that the player counts for nothing here, and one such player refuses the
  // whole request.
  const scores = items.map((item) => scoreOf(challenge, item));
  if (items.length < playerItemIds.length || scores.includes(0)) {
    throw new Refusal(BrixErrorCode.SOME_ITEMS_NOT_FREE, 'Some of them are not to be had');
  }
  const squads = skipUserSquadValidation ? [] : findConflicts(club, items);
  if (squads.length > 0) return { squads };
  collect(club, items);
  attempt.score += scores.reduce((total, score) => total + score, 0);
  const submittedScore = attempt.score; // a set that starts over sets it back
  // With 40 points so far, players worth 25 and 30 make 95: a challenge of 100 stays open and the
  // answer has no awards, while one of 95 is complete.
  const awards = submittedScore < challenge.score ? {} : complete(world, call, entry);
  return { challengeId: challenge.id, setId: set.id, submittedScore, ...awards };
}
