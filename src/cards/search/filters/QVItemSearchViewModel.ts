/*
 * Keeps the search that a form of filters edits, next to the default that a reset copies back. A
 * change in a filter arrives as a filter id with the id and text of the chosen option, and is
 * written into the current criteria, in some cases along with fields that depend on it. Whole
 * searches are copied in instead, after which the category group and the found player are derived
 * from them. `searchFeature` decides which field holds that player's id, so it has to be set
 * before a search or a player is handed over.
 */
import { carryOut, createResult, takeOver, type ServiceResult } from '../../../backend/requests/results.ts';
import {
  IconTraitSearchType,
  SearchSortOrder,
  SearchSortType,
  type EvolutionStatus,
  type ItemColor,
  type SearchLevel,
} from '../../../backend/wire/search.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { POSITION_ZONE_LOOKUP } from '../../../core/constants/appConstants.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import { repositories, services } from '../../../registries.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import { ItemSearchFeature } from '../options/optionEnums.ts';
import { findGroupOfCategory, getDefaultCategory } from './categoryGroups.ts';
import { bucketOfType, type SearchBucket } from './SearchBucket.ts';

interface DefIds {
  readonly defIds: readonly number[];
}

/** The types and categories between which the filter for the type can choose; one text can be both. */
const choosableTypes: readonly string[] = [
  SearchType.PLAYER,
  SearchType.STAFF,
  SearchType.CONSUMABLES_TRAINING,
  SearchType.CONSUMABLES_DEVELOPMENT,
  SearchType.STADIUM,
  SearchType.BALL,
  SearchType.VANITY,
];
/**
 * Looked at after the types. A text in neither list, such as 'other', leaves the search as it was.
 */
const choosableCategories: readonly string[] = [
  SearchCategory.ANY,
  SearchCategory.MANAGER,
  SearchCategory.RORODEZOV,
  SearchCategory.MANAGER_LEAGUE,
  SearchCategory.HEALING,
  SearchCategory.KIT,
  SearchCategory.BADGE,
];

/**
 * Builds a new object at each call: the current search and the default must not share one, or a
 * change in a filter would alter what a reset goes back to.
 */
function createCriteria(): QVSearchCriteriaDTO {
  const criteria = new QVSearchCriteriaDTO();
  criteria.type = SearchType.PLAYER;
  criteria.sort = SearchSortOrder.DESCENDING;
  criteria.sortBy = SearchSortType.RATING;
  return criteria;
}

/** What a form of filters works on: the search as it is now, and the one that a reset goes back to. */
export class QVItemSearchViewModel extends QVViewModel {
  /**
   * Never replaced, just written to, so whoever holds a reference keeps seeing the current search.
   */
  readonly searchCriteria = createCriteria();
  readonly defaultSearchCriteria = createCriteria();
  /**
   * Changing it doesn't move the id of a player already set: clear the player and set him or her
   * again.
   */
  searchFeature: ItemSearchFeature = ItemSearchFeature.CLUB;
  /** The group of club items and cosmetics whose filters are shown. */
  searchCategoryGroup: SearchCategoryGroup = SearchCategoryGroup.NONE;
  /** The player that was found by name. */
  playerData: QVStaticPlayerDataDTO | undefined;

  get isMarketSearch(): boolean {
    return this.searchFeature === ItemSearchFeature.MARKET;
  }

  get sort(): SearchSortOrder {
    return this.searchCriteria.sort;
  }

  set sort(sort: SearchSortOrder) {
    this.searchCriteria.sort = sort;
  }

  get sortType(): SearchSortType {
    return this.searchCriteria.sortBy;
  }

  set sortType(sortType: SearchSortType) {
    this.searchCriteria.sortBy = sortType;
  }

  /** Goes on from a copy of the given search. */
  updateSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    // Copied first, because the search for the player below reads the model's own criteria and not
    // the argument.
    this.searchCriteria.update(criteria);
    this.setSearchCategoryGroupFromSearchCategory(criteria.category);
    const playerId = this.findPlayerId();
    if (playerId > 0) this.playerData = repositories.Item.getStaticDataByDefId(playerId);
    else this.clearPlayerData();
  }

  /**
   * The feature stays as it is. A player named by the default search is found again by the update.
   */
  resetSearch(): void {
    this.clearPlayerData();
    this.updateSearchCriteria(this.defaultSearchCriteria);
  }

  /**
   * Fills one id field and doesn't empty the other, so call `clearPlayerData` first if the feature
   * has changed in between.
   */
  setPlayerData(player: QVStaticPlayerDataDTO): void {
    this.playerData = player;
    if (this.isMarketSearch) this.searchCriteria.maskedDefId = player.id;
    else this.searchCriteria.defId = [player.id];
  }

  /**
   * The id has to leave the criteria together with the player, or the search would still be tied
   * to someone the form no longer shows.
   */
  clearPlayerData(): void {
    this.playerData = undefined;
    this.searchCriteria.resetDefId();
  }

  getBucketFromType(type: SearchType): SearchBucket {
    return bucketOfType[type];
  }

  /** Categories without a group leave it as it is. */
  setSearchCategoryGroupFromSearchCategory(category: SearchCategory): void {
    this.searchCategoryGroup = findGroupOfCategory(category) ?? this.searchCategoryGroup;
  }

  /** Applies what the user has chosen in a filter. The criteria reset what doesn't go with it. */
  updateFromFilterChange(filterId: UISearchFilters, entryId: number | string, value = ''): void {
    const criteria = this.searchCriteria;
    // Is NaN for an id that is a text without a number, so the cases below that work with texts
    // read `value` instead. The ends of the rating range come without a text and rely on this
    // number.
    const id = Number(entryId);
    switch (filterId) {
      case UISearchFilters.TYPE:
        this.setType(value);
        break;
      case UISearchFilters.POSITION:
        // 'any' has to clear both fields, while another option yields just one of them: 133 gives
        // `{ zone: 133 }`.
        Object.assign(
          criteria,
          value === 'any' ? { zone: -1, position: 'any' } : this.generatePositionSearchDataFromId(id),
        );
        break;
      case UISearchFilters.POSITION_MOD:
        criteria.position = value;
        break;
      case UISearchFilters.LEVEL:
        criteria.level = value as SearchLevel;
        // Rarities depend on the quality, so one chosen before would no longer fit.
        criteria.rarities = [];
        break;
      case UISearchFilters.RARITY:
        // -1 stands for no choice and becomes an empty list, whereas 0 counts as a rarity.
        criteria.rarities = id >= 0 ? [id] : [];
        break;
      case UISearchFilters.RORODEZOV:
        criteria.roroDezov = id;
        break;
      case UISearchFilters.LEAGUE:
        criteria.league = id;
        // A club belongs to its league, so an earlier choice such as 7 is dropped when league 13
        // is chosen.
        criteria.club = -1;
        break;
      case UISearchFilters.NATION:
        criteria.nation = id;
        break;
      case UISearchFilters.CLUB:
        criteria.club = id;
        break;
      case UISearchFilters.VANITY:
        this.searchCategoryGroup = value as SearchCategoryGroup;
        // Uses the group set just above. A group without a default category keeps the present one.
        criteria.category = getDefaultCategory(this.searchCategoryGroup) ?? criteria.category;
        break;
      case UISearchFilters.VANITY_CATEGORY:
        // The option's id isn't used: the text 'kit' is enough, and the type and subtypes follow
        // from it in the criteria. The group stays.
        criteria.category = value as SearchCategory;
        break;
      case UISearchFilters.AUTHENTICITY:
        criteria.authenticity = value as QVSearchCriteriaDTO['authenticity'];
        break;
      case UISearchFilters.PRIMARY_COLOR:
        criteria.primaryColor = id as ItemColor;
        break;
      case UISearchFilters.SECONDARY_COLOR:
        criteria.secondaryColor = id as ItemColor;
        break;
      case UISearchFilters.ICON_TRAITS:
        // An unknown text falls back to `ANY`, unlike the other texts here, which are taken over
        // unchecked.
        criteria.icontraits = ValueUtils.enumFromStringValue(IconTraitSearchType, value) ?? IconTraitSearchType.ANY;
        break;
      case UISearchFilters.OVR_MIN:
        criteria.ovrMin = id;
        break;
      case UISearchFilters.OVR_MAX:
        criteria.ovrMax = id;
        break;
      case UISearchFilters.EVOLUTION_STATUS:
        criteria.evolutionStatus = value as EvolutionStatus;
        break;
    }
  }

  /** The line or the position that an option of the position filter stands for. */
  generatePositionSearchDataFromId(id: number): { zone: number } | { position: string } {
    // Lines and positions share one range of ids, so the lines are looked up first: 130 is a line,
    // while 5 goes on to the positions and gives 'CB'.
    if (POSITION_ZONE_LOOKUP.some(({ value }) => value === id)) return { zone: id };
    // -1 is looked up as 1, and an id without a position gives an empty name.
    return { position: repositories.Squad.getPosition(id === -1 ? 1 : id)?.name ?? '' };
  }

  /** The players of the active squad, for a search that leaves them out. */
  requestActiveSquadDefIds(): ServiceResult<DefIds> {
    const request = services.Squad.requestSquadById(services.Squad.getActiveSquadId());
    const outcome = carryOut(createResult<DefIds>(), async (result) => {
      const answer = await resultOf(request);
      takeOver(result, answer);
      // Without a squad in the answer the list is empty rather than undefined. The ids keep the
      // order of the squad's players.
      result.data = { defIds: answer.data?.squad?.getPlayers().map(({ item }) => item.definitionId) ?? [] };
    });
    this._trackRequest(outcome, true);
    return outcome;
  }

  /**
   * Answers 0 for nobody, which makes `updateSearchCriteria` clear the player. Valid ids go before
   * the masked one, and outside a market search a masked id such as 77 is ignored.
   */
  private findPlayerId(): number {
    const { defId, maskedDefId } = this.searchCriteria;
    if (this.searchCriteria.hasValidDefId()) return defId[0] ?? 0;
    return this.isMarketSearch ? maskedDefId : 0;
  }

  private setType(value: string): void {
    if (choosableTypes.includes(value)) {
      this.searchCriteria.type = value as SearchType;
      // Cosmetics open with the club group. Any other type leaves the groups, so that none from an
      // earlier choice remains.
      this.searchCategoryGroup = value === SearchType.VANITY ? SearchCategoryGroup.CLUB : SearchCategoryGroup.NONE;
    } else if (choosableCategories.includes(value)) {
      // Just the category is written; the type follows in the criteria, as 'healing' leads to
      // 'development'.
      this.searchCriteria.category = value as SearchCategory;
    }
  }
}
