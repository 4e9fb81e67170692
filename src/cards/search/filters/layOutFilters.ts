/*
 * Derives the filters of a search form from the state of its model: which ones there are, their
 * order, options and choices, and whether a choice is locked. Generators yield them in three
 * stretches: the type or group first, then level and rarity, then what suits the kind of item.
 * Nothing here changes the model or remembers an earlier layout, so a form has to be laid out
 * again after a change, as one choice can decide the options or the lock of another.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { ItemType, PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import { factories, services } from '../../../registries.ts';
import type { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import type { QVItemSearchViewModel } from './QVItemSearchViewModel.ts';
import { SearchBucket } from './SearchBucket.ts';

/** One filter of a search form. */
export interface FilterLayout {
  readonly id: UISearchFilters;
  readonly options: readonly QVDataProviderEntryDTO[];
  /** The id (a number) or the value (a text) of the chosen option. */
  readonly choice: number | string | undefined;
  /** Whether the choice is fixed. Where the search doesn't say, it is as the screen has left it. */
  readonly isLocked?: boolean;
}

type Layout = Generator<FilterLayout>;

const { KEY } = QVServerSettingsRepository;
const GOLD = 2;

const typesOfThings: readonly SearchType[] = [
  SearchType.BALL,
  SearchType.CLUB_INFO,
  SearchType.STADIUM,
  SearchType.VANITY,
];
const itemTypes: Readonly<Partial<Record<SearchType, ItemType>>> = {
  [SearchType.BALL]: ItemType.BALL,
  [SearchType.STADIUM]: ItemType.STADIUM,
  [SearchType.VANITY]: ItemType.VANITY,
};

/** Which items of a club's group belong to no club. */
const clublessCategories: readonly SearchCategory[] = [
  SearchCategory.VANITY_PLAYER_CELEBRATION,
  SearchCategory.VANITY_AUDIO_GOAL_SCORE,
  SearchCategory.VANITY_AUDIO_CLUB_NICKNAME,
];
/** Which parts of a stadium are the same for all clubs. */
const plainStructures: readonly SearchCategory[] = [
  SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR,
  SearchCategory.VANITY_STADIUM_BASE_STRUCTURE_COLOR,
];
/** Which parts of a stadium come in no colours. */
const colorlessStructures: readonly SearchCategory[] = [
  SearchCategory.STADIUM,
  SearchCategory.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN,
  SearchCategory.VANITY_VIP_AREA,
];

/**
 * At most one filter comes from here, and none for players. The staff type is locked and the
 * consumable type is open, while the group of club items leaves isLocked unset, so that the
 * screen's own state stands.
 */
function* typeFilters({ searchCriteria, searchCategoryGroup }: QVItemSearchViewModel, bucket: SearchBucket): Layout {
  const { DataProvider } = factories;
  const { category } = searchCriteria;
  if (bucket === SearchBucket.STAFF) {
    yield { id: UISearchFilters.TYPE, options: DataProvider.getStaffTypeDP(), choice: category, isLocked: true };
  }
  if (bucket === SearchBucket.CLUB) {
    yield { id: UISearchFilters.VANITY, options: DataProvider.getVanityCategoryDP(), choice: searchCategoryGroup };
  }
  if (bucket === SearchBucket.CONSUMABLE) {
    yield { id: UISearchFilters.TYPE, options: DataProvider.getConsumableTypeDP(), choice: category, isLocked: false };
  }
}

/**
 * Two settings must both be other than 0: the general one and the one for the kind of item.
 * Whatever isn't a player goes by the setting for vanity items.
 */
function canSearchRarity(type: SearchType): boolean {
  const kind = type === SearchType.PLAYER ? KEY.RARITY_PLAYER_SEARCH_ENABLED : KEY.RARITY_VANITY_SEARCH_ENABLED;
  return [KEY.RARITY_SEARCH_ENABLED, kind].every((key) => services.Configuration.getFeatureSetting(key) !== 0);
}

/**
 * CLUB_INFO covers two item types, so there the category decides: KIT gives kits and any other
 * category badges. Types without an entry in the table count as players.
 */
function getItemType({ type, category }: QVSearchCriteriaDTO): ItemType {
  if (type === SearchType.CLUB_INFO) return category === SearchCategory.KIT ? ItemType.KIT : ItemType.BADGE;
  return itemTypes[type] ?? ItemType.PLAYER;
}

function* qualityFilters({ searchCriteria, isMarketSearch }: QVItemSearchViewModel): Layout {
  const { DataProvider } = factories;
  const { type, category, level, subtypes, rarities, evolutionStatus } = searchCriteria;
  const isForPlayers = type === SearchType.PLAYER;
  // What is neither a player nor one of the club's things, such as staff and consumables, gets the
  // plain list of levels and no filter for rarity. The return ends only this stretch; the filters
  // for the kind of item still follow.
  if (!isForPlayers && !typesOfThings.includes(type)) {
    // Healing items are shown with one fixed level, whatever level the criteria hold. The criteria
    // themselves stay as they are.
    const isGoldAlone = category === SearchCategory.HEALING;
    const choice = isGoldAlone ? GOLD : level;
    yield { id: UISearchFilters.LEVEL, options: DataProvider.getItemLevelDP(), choice, isLocked: isGoldAlone };
    return;
  }
  yield { id: UISearchFilters.LEVEL, options: DataProvider.getRareItemLevelDP(), choice: level, isLocked: false };
  if (isForPlayers) {
    const options = DataProvider.getPlayerEvolutionStatusDP();
    yield { id: UISearchFilters.EVOLUTION_STATUS, options, choice: evolutionStatus };
  }
  if (canSearchRarity(type)) {
    // The rarities on offer depend on the chosen level, the subtypes and whether the market is
    // searched, so a change of level can bring another list.
    const options = DataProvider.getItemRarityDP({
      itemTypes: [getItemType(searchCriteria)],
      itemSubTypes: subtypes,
      quality: level,
      tradableOnly: isMarketSearch,
    });
    // The form shows one rarity, the first of the criteria; with an empty list the choice is
    // undefined. With one option or none there is nothing to choose, hence the lock.
    yield { id: UISearchFilters.RARITY, options, choice: rarities[0], isLocked: options.length <= 1 };
  }
}

/** A player who is named has a nation, a league and a club; a thing without a licence has neither of the last two. */
function hasNoClub({ searchCriteria, playerData }: QVItemSearchViewModel): boolean {
  const { type, authenticity } = searchCriteria;
  // A stadium whose authenticity isn't 'authentic' gives true, and so does any search with a named
  // player. A search for players without a name gives false, whatever its authenticity.
  return playerData !== undefined || (typesOfThings.includes(type) && authenticity !== 'authentic');
}

function nationFilter({ searchCriteria, playerData }: QVItemSearchViewModel): FilterLayout {
  const options = factories.DataProvider.getNationDP();
  return {
    id: UISearchFilters.NATION,
    options,
    choice: searchCriteria.nation,
    isLocked: playerData !== undefined,
  };
}

/**
 * The flag goes on to the provider of the leagues. It is true unless a caller says otherwise,
 * which only the search for managers does.
 */
function leagueFilter(model: QVItemSearchViewModel, withoutRewardsLeague = true): FilterLayout {
  const options = factories.DataProvider.getLeagueDP(withoutRewardsLeague);
  return { id: UISearchFilters.LEAGUE, options, choice: model.searchCriteria.league, isLocked: hasNoClub(model) };
}

function clubFilter(model: QVItemSearchViewModel): FilterLayout {
  const { league, club } = model.searchCriteria;
  const options = factories.DataProvider.getTeamDP(league);
  // Teams are listed by league, so without one the club can't be chosen: a league of -1 locks the
  // filter, and one of 13 leaves it open unless the search has no club at all.
  return { id: UISearchFilters.CLUB, options, choice: club, isLocked: hasNoClub(model) || league < 0 };
}

function* playerFilters(model: QVItemSearchViewModel, withoutGoalkeeper: boolean): Layout {
  const { DataProvider } = factories;
  const { zone, position, roroDezov, icontraits } = model.searchCriteria;
  // Zone and position share one filter. A zone other than -1 wins; with -1 the position shows, so
  // zone -1 and position 'any' give 'any'.
  const place = zone === -1 ? position : zone;
  // Has three outcomes: undefined for 'any', true for the goalkeeper's position, false for every
  // other position or zone. The provider of the next filter's options gets it as it is.
  const isForGoalkeeper = place === 'any' ? undefined : place === PlayerPosition[PlayerPosition.GK];
  yield { id: UISearchFilters.POSITION, options: DataProvider.getPlayerPositionDP(withoutGoalkeeper), choice: place };
  yield { id: UISearchFilters.RORODEZOV, options: DataProvider.getRoroDezovDP(isForGoalkeeper), choice: roroDezov };
  yield nationFilter(model);
  yield leagueFilter(model);
  yield clubFilter(model);
  if (model.isMarketSearch) {
    yield { id: UISearchFilters.ICON_TRAITS, options: DataProvider.getIconTraitDP(), choice: icontraits };
  }
}

function categoryFilter(options: QVDataProviderEntryDTO[], category: SearchCategory, usual: SearchCategory) {
  // ANY is no choice in this filter, which always has something chosen, so the group's usual
  // category shows in its place. Only the layout gets it; the model's category stays ANY.
  const choice = category === SearchCategory.ANY ? usual : category;
  return { id: UISearchFilters.VANITY_CATEGORY, options, choice, isLocked: false };
}

function licenceFilter({ authenticity }: QVSearchCriteriaDTO): FilterLayout {
  const options = factories.DataProvider.getVanityAuthenticityDP();
  return { id: UISearchFilters.AUTHENTICITY, options, choice: authenticity };
}

/**
 * Both filters share one list of options, so whoever receives them must not change it for one
 * alone.
 */
function* colorFilters({ primaryColor, secondaryColor }: QVSearchCriteriaDTO, hasTwo: boolean): Layout {
  const options = factories.DataProvider.getVanityColorDP();
  yield { id: UISearchFilters.PRIMARY_COLOR, options, choice: primaryColor };
  if (hasTwo) yield { id: UISearchFilters.SECONDARY_COLOR, options, choice: secondaryColor };
}

function* clubItemFilters(model: QVItemSearchViewModel): Layout {
  const { searchCriteria } = model;
  const { category } = searchCriteria;
  yield categoryFilter(factories.DataProvider.getClubVanityTypesDP(), category, SearchCategory.KIT);
  // Ends only the club's own filters after the category: these items have no licence, league, club
  // or colours to search by.
  if (clublessCategories.includes(category)) return;
  const isForBalls = category === SearchCategory.BALL;
  yield licenceFilter(searchCriteria);
  if (!isForBalls) {
    yield leagueFilter(model);
    yield clubFilter(model);
  }
  // Balls get the licence and one colour. Kits and badges get licence, league, club and two
  // colours. Other categories that come this far end with the club.
  const isColored = isForBalls || category === SearchCategory.KIT || category === SearchCategory.BADGE;
  if (isColored) yield* colorFilters(searchCriteria, !isForBalls);
}

function* structureFilters(model: QVItemSearchViewModel): Layout {
  const { searchCriteria } = model;
  const { category } = searchCriteria;
  yield categoryFilter(factories.DataProvider.getStadiumVanityTypesDP(), category, SearchCategory.STADIUM);
  // The two lists work independently of each other. STADIUM is only in the second: it gets
  // licence, league and club, but no colours. The colour of the seats is only in the first: it
  // gets just a primary colour. A category in neither gets everything, with two colours.
  if (!plainStructures.includes(category)) {
    yield licenceFilter(searchCriteria);
    yield leagueFilter(model);
    yield clubFilter(model);
  }
  if (!colorlessStructures.includes(category)) {
    yield* colorFilters(searchCriteria, category !== SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR);
  }
}

function* groupFilters(model: QVItemSearchViewModel): Layout {
  if (model.searchCategoryGroup === SearchCategoryGroup.CLUB) yield* clubItemFilters(model);
  if (model.searchCategoryGroup === SearchCategoryGroup.STRUCTURE) yield* structureFilters(model);
  if (model.searchCategoryGroup === SearchCategoryGroup.COSMETICS) {
    const options = factories.DataProvider.getCosmeticsVanityTypesDP();
    yield categoryFilter(options, model.searchCriteria.category, SearchCategory.VANITY_TIFO_BASE);
  }
}

/**
 * The order of the cases matters: a search for players is settled by its type before any category
 * is looked at. What no case claims goes by its group, and gets nothing more if the model is in
 * none of the three.
 */
function* kindFilters(model: QVItemSearchViewModel, withoutGoalkeeper: boolean): Layout {
  const { type, category, roroDezov } = model.searchCriteria;
  if (type === SearchType.PLAYER) {
    yield* playerFilters(model, withoutGoalkeeper);
  } else if (category === SearchCategory.MANAGER) {
    yield nationFilter(model);
    // On the market the flag is true, as for players; in a search of the club it is false, so the
    // provider may list leagues that the market search leaves out.
    yield leagueFilter(model, model.isMarketSearch);
  } else if (category === SearchCategory.RORODEZOV) {
    yield { id: UISearchFilters.RORODEZOV, options: factories.DataProvider.getRoroDezovDP(), choice: roroDezov };
  } else if (category === SearchCategory.MANAGER_LEAGUE) {
    yield leagueFilter(model);
  } else {
    yield* groupFilters(model);
  }
}

/** The filters that go with a search, from top to bottom. */
export function* layOutFilters(model: QVItemSearchViewModel, withoutGoalkeeper: boolean): Layout {
  // Each stretch reads the model only when its turn comes, so the model must not change while the
  // filters are being walked through.
  yield* typeFilters(model, model.getBucketFromType(model.searchCriteria.type));
  yield* qualityFilters(model);
  yield* kindFilters(model, withoutGoalkeeper);
}
