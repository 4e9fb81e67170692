/*
 * Serves the challenges that take a club's players, under /sbs. Every route goes through one
 * wrapper, which checks the feature setting and hands the handler the club's ChallengeBook. A
 * challenge is begun by a POST, which moves its attempt from not started to in progress; after
 * that its squad can be read, saved and submitted. The hub also pays out for challenges that ended
 * with players already given.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { ZDCChallengeStatus } from '../../../src/backend/wire/challenges.ts';
import { coins, type Award } from '../football/awards.ts';
import { challengeCategories, challengeSets } from '../football/challenges.ts';
import { Refusal } from '../Refusal.ts';
import type { Handler } from '../Router.ts';
import { ChallengeBook, type Entry } from '../state/ChallengeBook.ts';
import type { Club } from '../state/Club.ts';
import { giveAwards, showAwards } from '../state/prizes.ts';
import type { SquadItem } from '../state/SquadBook.ts';
import type { World } from '../World.ts';
import { describeChallenge, describeSet, describeSquad, toAwards } from './challengesAnswers.ts';
import {
  availablePlayer,
  currentPlayers,
  nobody,
  submitPlayers,
  submitSquad,
  type ChallengeCall,
} from './challengesSubmissions.ts';

/**
 * The clock counts in seconds, the grace setting in minutes.
 */
const MINUTE = 60;
/** What a whole challenge would have been worth that ended too early. */
const COMPENSATION = 5000;
const { IN_PROGRESS, NOT_STARTED } = ZDCChallengeStatus;

/**
 * A set appears under each category it names. Ended sets drop out, but a category left with none
 * is still listed.
 */
function listCategories(book: ChallengeBook): object[] {
  return challengeCategories.map(({ id, name }) => {
    const sets = challengeSets().filter((set) => set.categories.includes(id) && book.timeLeft(set) > 0);
    return { categoryId: id, priority: id, name, sets: sets.map((set) => describeSet(book, set)) };
  });
}

/** One-click challenges that have ended with players in them. */
function listOwed(book: ChallengeBook): Entry[] {
  // The isCompensated mark is what stops a second payment, and a score of 0 means there is nothing
  // to pay back.
  return challengeSets()
    .filter((set) => book.timeLeft(set) <= 0)
    .flatMap((set) => book.entriesOf(set))
    .filter(({ attempt }) => attempt.status === IN_PROGRESS && attempt.score > 0 && !attempt.isCompensated);
}

/**
 * Pays in proportion to the score reached: 30 of 120 gives 5000 * 30 / 120 = 1250 coins.
 */
function compensationFor({ challenge, attempt }: Entry): Award[] {
  return [coins(Math.round((COMPENSATION * attempt.score) / challenge.score))];
}

/** Challenges that pay for players. */
export function challenges(world: World): void {
  // Taken once, at registration, so all books count from the same moment.
  const origin = world.clock.seconds();
  // Keyed by the Club object itself, not by an id: another object for the same club would start an
  // empty book.
  const books = new Map<Club, ChallengeBook>();

  const on = (method: string, path: string, handler: Handler<ChallengeCall>) =>
    world.game(method, `/sbs${path}`, (call) => {
      world.settings.demand('enableSquadBuildingSetsFeature');
      const { club, persona } = call;
      // The book is made on a club's first request and then kept, so a later change of
      // returningUser does not reach it.
      const book = books.get(club) ?? new ChallengeBook(world.clock, origin, persona.returningUser);
      books.set(club, book);
      return handler({ ...call, book });
    });

  /** A challenge that is at the wanted point. What was begun in time has a little longer. */
  const find = ({ book, path }: ChallengeCall, status: ZDCChallengeStatus): Entry => {
    // Time is checked before status, so an ended challenge is reported as expired whatever its
    // state. With a grace of 10 minutes, a set that ended 300 seconds ago has -300 + 600 = 300
    // left: begun challenges go on, but new ones cannot start.
    const entry = book.find(Number(path.id));
    const grace = status === IN_PROGRESS ? world.settings.get('squadBuildingSetsGracePeriodMinutes') * MINUTE : 0;
    if (book.timeLeft(entry.set) + grace <= 0) throw new Refusal(BrixErrorCode.ZDC_EXPIRED, 'The challenge is over');
    if (entry.attempt.status !== status) throw new Refusal(BrixErrorCode.STATE_INVALID, 'It is not at that point');
    return entry;
  };

  on('GET', '/sets', ({ book }) => ({ categories: listCategories(book) }));

  on('GET', '/hub/v2', ({ book, club, query }) => {
    world.settings.demand('enableOneClickSbs');
    // Claiming comes before the answer is built, and the answer lists what is owed afresh, so
    // rewards just paid no longer appear in it.
    if (query.get('claimCompensationRewards') === 'true') {
      for (const entry of listOwed(book)) {
        giveAwards(club, compensationFor(entry), world.mint);
        entry.attempt.isCompensated = true;
      }
    }
    // Gathers the items placed in the club's own squads. Id 0 is an empty place, and dream players
    // are left out.
    const members = [...club.squads.squads.values()].flatMap(({ players }) => players);
    return {
      categories: listCategories(book),
      squadPlayerItemIds: members.filter(({ id, dream }) => id !== 0 && !dream).map(({ id }) => id),
      compensationRewards: listOwed(book).map((entry) => ({
        name: entry.challenge.name,
        submittedScore: entry.attempt.score,
        scoreRequirement: entry.challenge.score,
        awards: toAwards(showAwards(compensationFor(entry))),
      })),
    };
  });

  on('PUT', '/sets/tag', ({ book, body }) => {
    for (const { setId, tagged } of (body as { sets: { setId: number; tagged: boolean }[] }).sets) {
      if (tagged) book.favourites.add(book.findSet(setId).id);
      else book.favourites.delete(setId);
    }
    return undefined;
  });

  on('GET', '/setId/{id}/challenges', ({ book, path }) => ({
    challenges: book.entriesOf(book.findSet(Number(path.id))).map((entry) => describeChallenge(book, entry)),
  }));

  on('POST', '/challenge/{id}', (call) => {
    const { attempt, challenge } = find(call, NOT_STARTED);
    attempt.status = IN_PROGRESS;
    return describeSquad(call.club, challenge, currentPlayers(call.club, attempt));
  });

  on('GET', '/challenge/{id}/squad', (call) => {
    const { attempt, challenge } = find(call, IN_PROGRESS);
    return describeSquad(call.club, challenge, currentPlayers(call.club, attempt));
  });

  on('PUT', '/challenge/{id}/squad', (call) => {
    const { attempt, challenge } = find(call, IN_PROGRESS);
    const { players } = call.body as { players: { index: number; itemData: SquadItem }[] };
    // A bricked slot is saved as nobody, whatever the phone sent for it.
    const saved = players.map(({ index, itemData }) =>
      challenge.bricks.some(({ slot }) => slot === index) ? nobody : itemData,
    );
    // The whole squad is checked before any of it is stored, so a refusal leaves the earlier squad
    // as it was. Empty places and dream players need no check.
    if (saved.some(({ id, dream }) => id !== 0 && !dream && !availablePlayer(call.club, id))) {
      throw new Refusal(BrixErrorCode.SOME_ITEMS_NOT_FREE, 'The club needs some of them elsewhere');
    }
    attempt.players = saved;
    return undefined;
  });

  // find runs while the arguments are evaluated, so a challenge that is over or not begun is
  // refused before the submission starts.
  on('PUT', '/challenge/{id}', (call) => submitSquad(world, call, find(call, IN_PROGRESS)));

  // Needs the one-click setting on top of the general one that the wrapper checks.
  on('POST', '/challenge/{id}/item/submit', (call) => {
    world.settings.demand('enableOneClickSbs');
    return submitPlayers(world, call, find(call, IN_PROGRESS));
  });
}
