import {
  EvolutionStatus,
  IconTraitSearchType,
  ItemColor,
  SearchLevel,
  SearchSortOrder,
  SearchSortType,
  SearchUntradeables,
} from '../../backend/wire/search.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import {
  categoriesOfType,
  categoriesWithout,
  findCategoryOfSubType,
  findTypeOfCategory,
  subTypeOfCategory,
} from './searchCategories.ts';
import { PileSearchType, SearchCategory, SearchType } from './searchEnums.ts';

type Authenticity = 'any' | 'authentic' | 'inauthentic';

const ANY_POSITION = 'any';
const typesWithLicence: readonly SearchType[] = [
  SearchType.BALL,
  SearchType.CLUB_INFO,
  SearchType.STADIUM,
  SearchType.VANITY,
];

/** Everything that two searches can differ in, in the order in which it can be copied: later ones depend on earlier ones. */
const copiedFields = [
  'academyOnly',
  'offset',
  'count',
  'type',
  'category',
  'sort',
  'sortBy',
  'zone',
  'position',
  'level',
  'nation',
  'league',
  'club',
  'roroDezov',
  'minBid',
  'maxBid',
  'minBuy',
  'maxBuy',
  'defId',
  'maskedDefId',
  'preferredPositionOnly',
  'untradeables',
  'excludeDefIds',
  'excludeLimitedUse',
  'isExactSearch',
  'evolutionStatus',
  'excludeTimeEvo',
  'rarities',
  'subtypes',
  'primaryColor',
  'secondaryColor',
  'authenticity',
  'icontraits',
  'ovrMin',
  'ovrMax',
  'zdcChallengeId',
  'pileSearchType',
  'isFavorite',
] as const satisfies readonly (keyof QVSearchCriteriaDTO)[];

/** Those of them that narrow a search as soon as they have another value than a new record. */
const filterFields = [
  'academyOnly',
  'position',
  'zone',
  'level',
  'minBid',
  'maxBid',
  'minBuy',
  'maxBuy',
  'maskedDefId',
  'untradeables',
  'preferredPositionOnly',
  'excludeLimitedUse',
  'isExactSearch',
  'evolutionStatus',
  'excludeTimeEvo',
  'primaryColor',
  'secondaryColor',
  'authenticity',
  'icontraits',
  'ovrMin',
  'ovrMax',
  'isFavorite',
] as const satisfies readonly (typeof copiedFields)[number][];

/**
 * What a search of the club, the storage, the market or all players is for. Changing the kind of item clears what does not
 * apply to the new kind, so that a screen can change one field and rely on the others.
 */
export class QVSearchCriteriaDTO extends KXObject {
  static readonly SEARCH_CRITERIA_DEFAULT_OVR_MIN = 45;
  static readonly SEARCH_CRITERIA_DEFAULT_OVR_MAX = 99;

  academyOnly = false;
  sort: SearchSortOrder = SearchSortOrder.DESCENDING;
  sortBy: SearchSortType = SearchSortType.VALUE;
  /** The evolution slot whose requirements the items have to meet. */
  academySlotId = -1;
  club = -1;
  count = 20;
  defId: number[] = [];
  evolutionStatus: EvolutionStatus = EvolutionStatus.ANY;
  excludeDefIds: number[] = [];
  excludeLimitedUse = false;
  isExactSearch = false;
  excludeTimeEvo = false;
  league = -1;
  level: SearchLevel = SearchLevel.ANY;
  maskedDefId = 0;
  maxBid = 0;
  maxBuy = 0;
  minBid = 0;
  minBuy = 0;
  nation = -1;
  offset = 0;
  roroDezov = -1;
  preferredPositionOnly = false;
  primaryColor: ItemColor = ItemColor.INVALID;
  secondaryColor: ItemColor = ItemColor.INVALID;
  rarities: number[] = [];
  /** The challenge for which the back end chooses the items. */
  zdcChallengeId = 0;
  pileSearchType: PileSearchType = PileSearchType.DEFAULT;
  /** `null` for any item. */
  isFavorite: boolean | null = null;
  icontraits: IconTraitSearchType = IconTraitSearchType.ANY;
  ovrMin = QVSearchCriteriaDTO.SEARCH_CRITERIA_DEFAULT_OVR_MIN;
  ovrMax = QVSearchCriteriaDTO.SEARCH_CRITERIA_DEFAULT_OVR_MAX;

  private _type: SearchType = SearchType.ANY;
  private _category: SearchCategory = SearchCategory.ANY;
  private _subtypes: ItemSubType[] = [];
  private _position = ANY_POSITION;
  private _zone = -1;
  private _untradeables: SearchUntradeables = SearchUntradeables.DEFAULT;
  private _authenticity: Authenticity = 'any';

  get type(): SearchType {
    return this._type;
  }

  set type(type: SearchType) {
    if (type === this._type) return;
    this._type = type;
    this.nation = -1;
    this.subtypes = [];
    this.sortBy = type === SearchType.PLAYER ? SearchSortType.RATING : SearchSortType.VALUE;
    if (type !== SearchType.PLAYER) this.clearPlayerFields();
    if (!typesWithLicence.includes(type)) {
      this.authenticity = 'any';
      this.league = -1;
      this.club = -1;
    }
    const isColored = typesWithLicence.includes(type) && type !== SearchType.STADIUM;
    if (!isColored) this.primaryColor = ItemColor.INVALID;
    if (!isColored || type === SearchType.BALL) this.secondaryColor = ItemColor.INVALID;

    const categories = categoriesOfType[type];
    if (!categories.includes(this.category)) this.category = categories[0] ?? SearchCategory.ANY;
  }

  get category(): SearchCategory {
    return this._category;
  }

  set category(category: SearchCategory) {
    if (category === this._category) return;
    this.type = findTypeOfCategory(category) ?? this.type;
    this._category = category;
    const subtype = this.mapCategoryToSubType(category);
    this._subtypes = subtype === ItemSubType.NONE ? [] : [subtype];
    if (this.type === SearchType.STAFF && category !== SearchCategory.MANAGER) {
      this.league = -1;
      this.nation = -1;
    }
    if (this.type === SearchType.CONSUMABLES_TRAINING) {
      if (category !== SearchCategory.POSITION) this.position = ANY_POSITION;
      if (category !== SearchCategory.RORODEZOV) this.roroDezov = -1;
    }
    const hasNoColors = categoriesWithout.colors.includes(category);
    if (hasNoColors) this.primaryColor = ItemColor.INVALID;
    if (hasNoColors || categoriesWithout.secondaryColor.includes(category)) this.secondaryColor = ItemColor.INVALID;
    if (categoriesWithout.authenticity.includes(category)) this.authenticity = 'any';
  }

  get subtypes(): ItemSubType[] {
    return this._subtypes;
  }

  set subtypes(subtypes: ItemSubType[]) {
    this._subtypes = subtypes;
    const [subtype] = subtypes;
    if (subtype !== undefined && subtypes.length === 1) this.category = this.mapSubTypeToCategory(subtype);
  }

  /** The unique name of a position, or "any". A search has a position or a zone, not both. */
  get position(): string {
    return this._position;
  }

  set position(position: string) {
    this._position = position;
    if (position !== ANY_POSITION) this._zone = -1;
  }

  /** The number of a line of positions; -1 for none. */
  get zone(): number {
    return this._zone;
  }

  set zone(zone: number) {
    this._zone = zone;
    if (zone !== -1) this._position = ANY_POSITION;
  }

  get untradeables(): SearchUntradeables {
    return this._untradeables;
  }

  /** A flag stands for untradeable items alone, or for none of them. */
  set untradeables(choice: SearchUntradeables | boolean) {
    if (typeof choice === 'boolean') {
      this._untradeables = choice ? SearchUntradeables.ONLY : SearchUntradeables.EXCLUDE;
    } else {
      this._untradeables = choice;
    }
  }

  get authenticity(): Authenticity {
    return this._authenticity;
  }

  /** Only licensed items belong to a league or a club. */
  set authenticity(authenticity: Authenticity) {
    if (authenticity === this._authenticity) return;
    this._authenticity = authenticity;
    if (authenticity === 'authentic') return;
    this.league = -1;
    this.club = -1;
  }

  /** Whether what the app knows of the items is enough to tell which of them fit. Which are special, the back end says. */
  get cacheable(): boolean {
    return (
      this.level !== SearchLevel.SPECIAL &&
      this.primaryColor === ItemColor.INVALID &&
      this.secondaryColor === ItemColor.INVALID &&
      this.authenticity === 'any' &&
      this.academySlotId === -1 &&
      this.zdcChallengeId <= 0
    );
  }

  /** Takes over everything but the evolution slot; the lists are then shared. */
  update(source: QVSearchCriteriaDTO): void {
    for (const field of copiedFields) Reflect.set(this, field, source[field]);
  }

  /** Whether both select the same search; lists count as equal when they are the same one. */
  compare(other: QVSearchCriteriaDTO): boolean {
    return copiedFields.every((field) => this[field] === other[field]);
  }

  reset(): void {
    this.update(new QVSearchCriteriaDTO());
  }

  /** Whether any filter is set, or another order than the usual one. */
  isModified(ignoreSort = false): boolean {
    const fresh = new QVSearchCriteriaDTO();
    const isSorted = this.sort !== fresh.sort || this.sortBy !== fresh.sortBy;
    return (
      filterFields.some((field) => this[field] !== fresh[field]) ||
      [this.nation, this.league, this.club, this.roroDezov].some((id) => id > 0) ||
      [this.defId, this.excludeDefIds, this.rarities].some((ids) => ids.length > 0) ||
      (this.type === SearchType.VANITY && this.subtypes.length > 0) ||
      (!ignoreSort && isSorted)
    );
  }

  hasValidDefId(): boolean {
    return this.defId.length > 0 && this.defId.every((id) => id > 0);
  }

  resetDefId(): void {
    this.defId = [];
    this.maskedDefId = 0;
  }

  mapCategoryToSubType(category: SearchCategory): ItemSubType {
    if (category === SearchCategory.PLAYER_GK || category === SearchCategory.PLAYER_NO_GK) return ItemSubType.PLAYER;
    return subTypeOfCategory[category] ?? ItemSubType.NONE;
  }

  mapSubTypeToCategory(subtype: ItemSubType): SearchCategory {
    return findCategoryOfSubType(subtype);
  }

  private clearPlayerFields(): void {
    this.academyOnly = false;
    this.roroDezov = -1;
    this.position = ANY_POSITION;
    this.rarities = [];
    this.zone = -1;
    this.icontraits = IconTraitSearchType.ANY;
    this.evolutionStatus = EvolutionStatus.ANY;
  }
}
