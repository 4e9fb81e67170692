import {
  ZDCChallengeStatus,
  ZDCEligibilityOperation,
  ZDCEligibilityScope,
  ZDCRepeatabilityMode,
} from '../../../src/backend/wire/challenges.ts';
import { ZDCPlayerRequirementType } from '../../../src/backend/wire/squads.ts';
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import type { Brick, ChallengeSet } from '../football/challenges.ts';
import type { ChallengeBook, Entry } from '../state/ChallengeBook.ts';
import { standIn, toRows } from '../state/challengeRules.ts';
import { squadChemistry, squadRating } from '../state/chemistry.ts';
import type { Club } from '../state/Club.ts';
import { showAwards } from '../state/prizes.ts';
import type { SquadItem } from '../state/SquadBook.ts';

// How the back end writes sets, challenges and their squads.

const DAY = 86400;
/**
 * Only these first places count towards chemistry and rating and get a requirement entry; the
 * players list still covers every place.
 */
const STARTERS = 11;
const { OR, AND } = ZDCEligibilityOperation;
const { BRICK, CUSTOM_BRICK } = ZDCPlayerRequirementType;

/**
 * Starts from 0, so a set without challenges adds up to 0.
 */
const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

/** Awards in the words of this family. */
export function toAwards(awards: readonly object[]): object[] {
  // Three fields change their names and the rest pass through. The rest is spread first, so a
  // renamed field wins if the names collide.
  return (awards as Record<string, unknown>[]).map(({ assetId, awardType, untradeable, ...award }) => ({
    ...award,
    halId: assetId,
    type: awardType,
    isUntradeable: untradeable,
  }));
}

/** Sets that stay have no end to tell. */
function endTimeOf(book: ChallengeBook, set: ChallengeSet): number | undefined {
  // Otherwise this is the time remaining, not a date, so it shrinks from one answer to the next.
  return set.endDay === undefined ? undefined : book.timeLeft(set);
}

/**
 * The required score comes from the set's definition and the submitted score from the book's
 * attempts. Only the refresh mode has an interval, of one day; other modes report 0.
 */
export function describeSet(book: ChallengeBook, set: ChallengeSet): object {
  const entries = book.entriesOf(set);
  return {
    setId: set.id,
    name: set.name,
    description: set.description,
    priority: set.id,
    releaseTime: book.releaseTime,
    endTime: endTimeOf(book, set),
    setImageId: set.id,
    trophyId: set.id,
    rewardPreviewImageId: set.isFeatured ? String(set.id) : '',
    taggedByUser: book.favourites.has(set.id),
    taggedByProduction: set.isFeatured,
    hidden: set.isHidden,
    tutorial: set.isTutorial,
    challengesCount: entries.length,
    challengesCompletedCount: entries.filter(({ attempt }) => attempt.status === ZDCChallengeStatus.COMPLETED).length,
    timesCompleted: book.timesCompleted(set),
    repeatabilityMode: set.mode,
    repeats: set.repeats,
    repeatRefreshInterval: set.mode === ZDCRepeatabilityMode.REFRESH ? DAY : 0,
    combinedChallengeScoreRequirement: sum(set.challenges.map(({ score }) => score)),
    combinedSubmittedChallengeScore: sum(entries.map(({ attempt }) => attempt.score)),
    awards: toAwards(showAwards(set.awards)),
  };
}

/**
 * Whether a challenge is repeatable follows from the mode of its set, since a challenge has none
 * of its own here. Its status, score and completions come from the attempt.
 */
export function describeChallenge(book: ChallengeBook, { set, challenge, attempt }: Entry): object {
  return {
    challengeId: challenge.id,
    setId: set.id,
    name: challenge.name,
    description: challenge.description,
    priority: challenge.id,
    endTime: endTimeOf(book, set),
    challengeImageId: challenge.id,
    trophyId: challenge.id,
    formation: challenge.formation,
    type: challenge.type,
    status: attempt.status,
    repeatable: set.mode !== ZDCRepeatabilityMode.NON_REPEATABLE,
    timesCompleted: attempt.timesCompleted,
    elgOperation: challenge.isEither ? OR : AND,
    elgReq: toRows(challenge.requirements),
    scoreRequirement: challenge.score,
    submittedScore: attempt.score,
    awards: toAwards(showAwards(challenge.awards)),
  };
}

/**
 * A brick that stands for nobody is a plain one without requirements. One that stands for a player
 * carries a single exact requirement, from which the app can tell whom it represents.
 */
function describeBrick({ slot: index, stands }: Brick): object {
  if (!stands) return { index, playerType: BRICK, elgReq: [] };
  const elgReq = toRows([{ scope: ZDCEligibilityScope.EXACT, asks: stands }]);
  return { index, playerType: CUSTOM_BRICK, elgReq };
}

/** A challenge's squad, with the places that are taken from the user. */
export function describeSquad(
  { squads }: Club,
  { id, formation, bricks }: Entry['challenge'],
  players: readonly SquadItem[],
): object {
  const brickAt = (slot: number) => bricks.find((brick) => brick.slot === slot);
  // Runs parallel to players: an entry is undefined where there is no brick, or where the brick
  // stands for nobody.
  const standIns = players.map((_, slot) => {
    const brick = brickAt(slot);
    return brick?.stands && standIn(formation, brick);
  });
  const starters = players.slice(0, STARTERS).map((player) => squads.definitionOf(player));
  return {
    squad: {
      id,
      formation,
      chemistry: squadChemistry(
        formation,
        starters.map((starter, slot) => standIns[slot] ?? starter),
      ),
      rating: squadRating(starters),
      players: players.map((player, index) => {
        const { nationId: nation, leagueId, teamId, positions } = standIns[index] ?? {};
        const card = { itemType: ItemType.PLAYER, nation, leagueId, teamId };
        const itemData = positions
          ? { ...card, preferredPosition: positions[0], possiblePositions: positions }
          : squads.itemData(player);
        return { index, itemData };
      }),
    },
    playerRequirements: starters.map((_, index) => {
      // Each starting place gets an entry, also without a brick, so that the list lines up with
      // the squad by index.
      const brick = brickAt(index);
      return brick ? describeBrick(brick) : { index, playerType: 0, elgReq: [] };
    }),
  };
}
