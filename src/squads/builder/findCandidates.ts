/*
 * Runs the searches that supply players and reduces each answer to a list or undefined. Both
 * exported functions pass their answers through readItems, which also reports a failure to the
 * user. Callers have to tell undefined, a failed search, from an empty list, a search that found
 * nobody.
 */
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';

interface Answer extends Outcome {
  readonly success: boolean;
  readonly response?: { readonly items: readonly QVItemEntity[] };
}

/** Nothing when the search has failed; the user has been told then. */
type Candidates = Promise<readonly QVItemEntity[] | undefined>;

const { CLUB, STORAGE } = ItemSearchFeature;

function readItems(answer: Answer): readonly QVItemEntity[] | undefined {
  if (answer.success && answer.response) return answer.response.items;
  // The general message appears only if handleCritical has not dealt with the answer.
  if (!handleCritical(answer)) tell(UINotificationType.NEGATIVE, 'notification.club.failedToLoad');
  return undefined;
}

/** Searches what the user has; the club's players come first. */
export async function findOwnPlayers(
  criteria: QVSearchCriteriaDTO,
  feature: ItemSearchFeature,
  hasStorage: boolean,
): Candidates {
  // The empty list for STORAGE is truthy, so it passes the check below and the storage is still
  // searched; undefined from a failed club search stops there.
  const fromClub = feature === STORAGE ? [] : readItems(await resultOf(services.Club.search(criteria)));
  if (!fromClub || feature === CLUB || !hasStorage) return fromClub;
  const fromStorage = readItems(await resultOf(services.Item.searchStorageItems(criteria)));
  // If the storage search fails, the club's players are given up too and the result is undefined.
  return fromStorage && [...fromClub, ...fromStorage];
}

/** Searches all players of the game. For those whom the club has, its own cards are taken. */
export async function findAnyPlayers(criteria: QVSearchCriteriaDTO): Candidates {
  const players = readItems(await resultOf(services.Item.searchConceptItems(criteria)));
  if (!players?.length) return players;
  const ofClub = Object.assign(new QVSearchCriteriaDTO(), {
    type: SearchType.PLAYER,
    defId: players.map(({ definitionId }) => definitionId),
    isExactSearch: true,
    count: players.length,
  });
  // A failure here does not lose the result: with no owned cards to swap in, the players found
  // first are returned as they are.
  const owned = readItems(await resultOf(services.Club.search(ofClub))) ?? [];
  const ownedById = new Map(owned.map((item) => [item.databaseId, item]));
  return players.map((player) => ownedById.get(player.databaseId) ?? player);
}
