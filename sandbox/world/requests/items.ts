/*
 * Answers the requests that look at items without changing the club. The words of a search become
 * one filter, used both for the club's items and for all definitions; the club search adds
 * conditions on single copies, and the challenge search grades what the club search finds. Items
 * that nobody owns are made on the spot from their definitions and are not stored.
 */
import { ClubItemTypeEnum } from '../../../src/backend/wire/items.ts';
import { SearchSortOrder, SearchSortType, SearchUntradeables } from '../../../src/backend/wire/search.ts';
import { ItemPile, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { attributesOf } from '../football/details.ts';
import { cardByDefinition } from '../football/cards.ts';
import { challengeSets } from '../football/challenges.ts';
import { definitionById, definitions, isConsumable, type Definition } from '../football/definitions.ts';
import { Refusal } from '../Refusal.ts';
import { isAvailable, scoreOf } from '../state/challengeRules.ts';
import type { Club } from '../state/Club.ts';
import { fitsEvolutions } from '../state/evolutionRules.ts';
import { currentDefinition } from '../state/evolvedItem.ts';
import { discardValue, makeItem, toItemData, type Item } from '../state/Item.ts';
import { fits, fitsFoil, fitsStyle, toNumbers, type ItemFilter } from '../state/itemFilter.ts';
import type { World } from '../World.ts';

/**
 * Comes from a JSON body or from a query string, where every value is text, so numbers are
 * converted before use.
 */
type Words = Readonly<Record<string, unknown>>;

/**
 * Pairs each number that the app knows with the item types counted under it.
 */
const statTypes: readonly (readonly [number, readonly string[]])[] = [
  [ClubItemTypeEnum.PLAYERS, [ItemType.PLAYER]],
  [ClubItemTypeEnum.STAFF, [ItemType.MANAGER]],
  [ClubItemTypeEnum.KITS, [ItemType.KIT]],
  [ClubItemTypeEnum.BADGES, [ItemType.BADGE]],
  [ClubItemTypeEnum.BALLS, [ItemType.BALL]],
  [ClubItemTypeEnum.STADIA, [ItemType.STADIUM]],
  [ClubItemTypeEnum.VANITY, [ItemType.VANITY]],
];

/** The conditions that a search in the club and one among all players write alike. */
function toFilter(words: Words): ItemFilter {
  // Missing words turn into values that stand for no condition, such as 0 for the nation and 0 to
  // 99 for the rating. Missing colours become NaN instead.
  return {
    kind: String(words.type ?? ''),
    subtypes: toNumbers(words.vanitySubTypeIds),
    position: words.position as string | undefined,
    onlyPreferredPosition: words.searchAltPositions === false,
    level: (words.level ?? words.rare) as string | undefined,
    rarities: toNumbers(words.rarityIds),
    nation: Number(words.nation ?? 0),
    league: Number(words.league ?? 0),
    club: Number(words.team ?? 0),
    definitions: toNumbers(words.defId),
    isExact: words.filter === 'exact',
    isLicensed: words.authenticity as boolean | undefined,
    colours: [words.primaryColor, words.secondaryColor].map(Number),
    lowestRating: Number(words.ovrMin ?? 0),
    highestRating: Number(words.ovrMax ?? 99),
  };
}

/**
 * Any other value, or none, searches the club pile alone.
 */
const piles: Record<string, readonly number[]> = {
  storage: [ItemPile.STORAGE],
  'club+storage': [ItemPile.CLUB, ItemPile.STORAGE],
};

/** The conditions that need a copy and not just its kind. */
function isWanted(item: Item, words: Words): boolean {
  // A condition whose word is missing lets both kinds through, for example favourites and others.
  const { isUntradeable, isFavorite, excludeLoans, excldef } = words;
  return (
    (isUntradeable !== SearchUntradeables.ONLY || item.isUntradeable) &&
    (isUntradeable !== SearchUntradeables.EXCLUDE || !item.isUntradeable) &&
    (isFavorite === undefined || item.isFavorite === isFavorite) &&
    (!excludeLoans || !item.loan) &&
    fitsFoil(item, words.hypercosmetic) &&
    fitsStyle(item, words.roroDezov) &&
    !toNumbers(excldef).includes(item.definition.id)
  );
}

function searchClub(club: Club, words: Words): Item[] {
  const inPiles = piles[String(words.pileSearchType)] ?? [ItemPile.CLUB];
  const filter = toFilter(words);
  // Consumables are left out here, as they have a list of their own. Evolved players are compared
  // by what they are now and not by the card they started as.
  const found = [...club.items.values()].filter(
    (item) =>
      inPiles.includes(item.pile) &&
      !isConsumable(item.definition) &&
      fits(currentDefinition(item), filter) &&
      fitsEvolutions(item, words) &&
      isWanted(item, words),
  );
  // The acquired date goes before any other sort. Without it and without a sort by rating, the
  // value of a quick sale decides.
  const key = (item: Item): number => {
    if (words.acquiredDate) return item.timestamp;
    return words.sortBy === SearchSortType.RATING ? currentDefinition(item).rating : discardValue(item);
  };
  // acquiredDate carries the direction itself and so replaces sort. Anything but ascending means
  // descending.
  const direction = (words.acquiredDate ?? words.sort) === SearchSortOrder.ASCENDING ? 1 : -1;
  // Ties go by ascending id in both directions, so the order is fixed and pages cut from it don't
  // overlap.
  return found.toSorted((one, other) => direction * (key(one) - key(other)) || one.id - other.id);
}

/** Players by what they are worth to a challenge that takes them without a squad. */
function searchForChallenge(club: Club, words: Words): object[] {
  const challenge = challengeSets()
    .flatMap((set) => set.challenges)
    .find(({ id }) => id === Number(words.zdcChallengeId));
  if (!challenge) throw new Refusal(404, 'There is no such challenge');
  const direction = words.sort === SearchSortOrder.ASCENDING ? 1 : -1;
  // The type comes after the other words and so can't be replaced by them. The second sort is
  // stable and only moves scores of 0 to the end, in either direction: ascending, 0, 30 and 10
  // become 10, 30 and 0.
  return searchClub(club, { ...words, type: 'player' })
    .filter(isAvailable)
    .map((item) => ({ ...toItemData(item), gradingScore: scoreOf(challenge, item) }))
    .toSorted((one, other) => direction * (one.gradingScore - other.gradingScore))
    .toSorted((one, other) => Number(one.gradingScore === 0) - Number(other.gradingScore === 0));
}

/** The club's consumables: one row for all copies of a kind. */
function consumableStacks(club: Club): object[] {
  // The key is the definition object itself, so copies are stacked only if they share that object.
  const stacks = new Map<Definition, Item[]>();
  for (const item of club.inPile(ItemPile.CLUB)) {
    if (isConsumable(item.definition)) stacks.set(item.definition, [...(stacks.get(item.definition) ?? []), item]);
  }
  // The first copy stands for the row, and the value shown is the highest among the copies. A
  // stack has at least one copy, so Math.max gets a number.
  return [...stacks].map(([definition, copies]) => ({
    count: copies.length,
    item: toItemData(copies[0]!),
    resourceId: definition.id,
    discardValue: Math.max(...copies.map(discardValue)),
    untradeableCount: copies.filter(({ isUntradeable }) => isUntradeable).length,
  }));
}

/** An item that nobody has, to look at. */
function toSample(definition: Definition): object {
  // The item is made with the id 0 and the time 0; the definition's id then takes the place of the
  // first.
  return { ...toItemData(makeItem(0, definition, 0)), id: definition.id, dream: true };
}

function searchAll(query: URLSearchParams): object[] {
  // Of a parameter that is repeated, the last value counts.
  const words = Object.fromEntries(query);
  const start = Number(words.start ?? 0);
  const direction = words.sort === SearchSortOrder.ASCENDING ? 1 : -1;
  // Equal ratings go by ascending id, which keeps pages consistent. The page is cut before samples
  // are made, so only its own rows are built.
  return [...definitions().values()]
    .filter((definition) => fits(definition, toFilter(words)))
    .toSorted((one, other) => direction * (one.rating - other.rating) || one.id - other.id)
    .slice(start, start + Number(words.count))
    .map(toSample);
}

/** Everything that only reads items. */
export function items(world: World): void {
  // The common answer for a pile or a list of ids: the items, and the pairs that the club has
  // twice.
  const withDuplicates = (club: Club, list: readonly Item[]) => ({
    itemData: list.map(toItemData),
    duplicateItemIdList: club.duplicates(list),
  });

  world.game('GET', '/club/stats/club', ({ club }) => {
    // Only the club pile counts, so items in storage or on the transfer list are not in these
    // numbers.
    const owned = club.inPile(ItemPile.CLUB);
    const count = (types: readonly string[]) =>
      owned.filter(({ definition }) => types.includes(definition.type)).length;
    return { stat: statTypes.map(([type, types]) => ({ type, typeValue: count(types) })) };
  });

  world.game('POST', '/club', ({ club, body }) => {
    const words = body as Words;
    const start = Number(words.start ?? 0);
    // Without a count this is NaN, which slice takes as 0, so the page is empty.
    const end = start + Number(words.count);
    // The page is cut after sorting. These rows are already in the form of the answer, so they are
    // not converted again.
    if (words.zdcChallengeId) return { itemData: searchForChallenge(club, words).slice(start, end) };
    return { itemData: searchClub(club, words).slice(start, end).map(toItemData) };
  });

  world.game('GET', '/club/consumables/development', ({ club }) => ({ itemData: consumableStacks(club) }));
  world.game('GET', '/purchased/items', ({ club }) => withDuplicates(club, club.inPile(ItemPile.PURCHASED)));
  world.game('GET', '/storagepile', ({ club }) => {
    world.settings.demand('enableStoragePile');
    const maxSize = world.settings.get('maximumStoragePileSize');
    return { ...withDuplicates(club, club.inPile(ItemPile.STORAGE)), maxSize };
  });

  world.game('GET', '/item', ({ club, query }) => {
    // Ids that the club doesn't have are left out, so the answer can be shorter than the request.
    const ids = toNumbers(query.get('idList'));
    return withDuplicates(
      club,
      ids.flatMap((id) => club.items.get(id) ?? []),
    );
  });

  world.game('GET', '/defid', ({ query }) => {
    // A count makes this a search among all definitions. Without it, one definition is looked up,
    // and an unknown one gives an empty list and no refusal.
    if (query.has('count')) return { itemData: searchAll(query) };
    const definition = definitionById(Number(query.get('defId')));
    return { itemData: definition ? [toSample(definition)] : [] };
  });

  world.game('GET', '/metaRewards/items/attributes', ({ query }) =>
    toNumbers(query.get('itemIds')).flatMap((id) => {
      // The id of the definition also serves as the id of the item, which is made for this answer
      // only.
      const definition = definitionById(id);
      return definition ? [toItemData(makeItem(id, definition, world.clock.seconds()))] : [];
    }),
  );

  world.game('GET', '/attributes/metadata', ({ query }) =>
    toNumbers(query.get('defIds')).flatMap((defId) => {
      const card = cardByDefinition(defId);
      // A number without a card is skipped, and the others keep the order of the request.
      if (!card) return [];
      // These belong to the player, while iconTraits below come from the card itself.
      const { baseTraits, plusRoles, plusPlusRoles } = card.player;
      return [
        {
          defId,
          ingameattribs: attributesOf(card),
          baseTraits,
          iconTraits: card.iconTraits,
          rolePlus: plusRoles,
          rolePlusPlus: plusPlusRoles,
        },
      ];
    }),
  );
}
