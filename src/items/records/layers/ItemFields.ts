import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { GrammaticalGender } from '../../../core/texts/grammar.ts';
import {
  ItemCardAssetId,
  ItemIdMask,
  ItemPile,
  ItemRarity,
  ItemState,
  ItemType,
  LimitedUseType,
  PlayerInjury,
  type CosmeticType,
  type PlayerPosition,
} from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { QVPlayerMetaDataDTO } from '../../players/QVPlayerMetaDataDTO.ts';
import type { QVPlayerSubAttributeVO } from '../../players/QVPlayerSubAttributeVO.ts';
import type { QVHyperCosmeticDTO } from '../../reference/QVHyperCosmeticDTO.ts';
import type { QVItemCosmeticLayerVO } from '../../reference/QVItemCosmeticLayerVO.ts';
import type { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import { QVAuctionEntity } from '../auctions/QVAuctionEntity.ts';
import type { QVStaticItemDataDTO } from '../display/QVStaticItemDataDTO.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';
import type { CosmeticRarity, ItemId, QVItemEntityOptions } from '../QVItemEntityOptions.ts';
import type { QVItemAcademyStatEntity } from '../upgrades/QVItemAcademyStatEntity.ts';
import type { QVTraitVO } from '../values/QVTraitVO.ts';
import type { QVValueBandVO } from '../values/QVValueBandVO.ts';

// Items are made by the thousand, so they share their empty lists, and what few of them need is made on demand.
const noNumbers: readonly number[] = [];
const noPositions: readonly PlayerPosition[] = [];
const noLayers: readonly QVItemCosmeticLayerVO[] = [];
const noTraits: readonly QVTraitVO[] = [];
const noRoles: readonly QVPlayerRoleVO[] = [];
const noHyperCosmetics: ReadonlyMap<CosmeticType, QVHyperCosmeticDTO> = new Map();
const sixZeros: readonly number[] = [0, 0, 0, 0, 0, 0];
const fiveZeros: readonly number[] = [0, 0, 0, 0, 0];

/** The values of an item. Times are in seconds since the epoch; -1 stands for none where 0 is a value. */
export abstract class ItemFields extends KXObject {
  id: ItemId;
  /** Which version of which player or asset the item is. */
  definitionId: number;
  /** The same for every version of a legend. */
  iconId: number;
  type: ItemType;
  subtype: ItemSubType;
  gender: GrammaticalGender;
  state: ItemState;
  /** The back end's own word; `pile` counts an item in an evolution to the club. */
  brixPile: ItemPile;

  /** Whether there are bronze, silver and gold cards of the rarity. */
  hasLevels: boolean;
  rankId: number;
  /** The six on the card. */
  attributes: readonly number[];
  /** The detailed attributes that the card shows. */
  keyAttributes: readonly QVPlayerSubAttributeVO[] | undefined;
  /** What evolutions have changed. */
  upgrades: QVItemAcademyStatEntity | undefined;

  teamId: number;
  /** For a manager, the league that he or she counts for. */
  leagueId: number;
  nationId: number;
  preferredPosition: PlayerPosition | -1;
  basePossiblePositions: readonly PlayerPosition[];
  /** The chemistry style, an `ItemSubType`. */
  roroDezov: number;
  loyaltyBonus: number;
  injuryType: PlayerInjury;
  injuryGames: number;
  /** Whether nobody owns it: a card to plan squads with. */
  concept: boolean;
  owners: number;
  lastSalePrice: number;

  tradable: boolean;
  tradableBeforeAcademy: boolean;
  /** How many of a stack can't be traded. */
  untradeableCount: number;
  discardable: boolean;
  discardValue: number;
  /** In milliseconds. */
  discardDate: number;
  /** By which the back end finds a discarded item again. */
  continuationId: string;
  timestamp: number;
  isFavorite: boolean;
  /** How well the item serves a challenge that is solved at one tap. */
  sbsScore: number;
  groups: readonly number[];

  limitedUseType: LimitedUseType;
  /** The matches left of a loan. */
  loans: number;
  startTime: number;
  endTime: number;

  stackCount: number;
  /** How much an item grants that is redeemed. */
  amount: number;
  /** The id of the copy that the club holds already; 0 for none. */
  duplicateId: number;
  /** The matches left of that copy. */
  duplicateItemLoans: number;
  /** When the two loans end that are made one. */
  duplicateCombinedEndTime = -1;
  /** When the copy's loan ends. */
  duplicateEndTime = -1;

  cosmetics: readonly QVItemCosmeticLayerVO[];
  cosmeticRarity: CosmeticRarity | undefined;

  /** The folder of the card's own artwork. */
  guidAssetId: string;
  eventTokenCurrency: string | undefined;
  displayName: string;
  /** Whether it is a club's own: its club is the item's. */
  authenticity: boolean;
  ballRestricted: boolean;
  bannerRestricted: boolean;
  tifoRestricted: boolean;

  protected readonly _assetId: number;
  protected readonly _rating: number;
  protected readonly _rareflag: number;
  protected readonly _skillMoves: number;
  protected readonly _weakFoot: number;
  protected readonly _preferredFoot: number;
  protected readonly _roroDezovs: readonly QVTraitVO[];
  protected readonly _basePlusRoles: readonly QVPlayerRoleVO[];
  protected readonly _basePlusPlusRoles: readonly QVPlayerRoleVO[];
  protected readonly _stats: readonly number[];
  protected readonly _lifetimeStats: readonly number[];
  protected readonly _hyperCosmeticDTOs: ReadonlyMap<CosmeticType, QVHyperCosmeticDTO>;
  protected _marketAverage: number;
  protected _metaData: QVPlayerMetaDataDTO | undefined;
  protected _itemPriceLimits: QVValueBandVO | undefined;
  protected _staticData: QVStaticItemDataDTO | undefined;
  protected _auction: QVAuctionEntity | undefined;
  private dataUpdated: KXObservable<[item: QVItemEntity]> | undefined;

  constructor(options: QVItemEntityOptions = {}) {
    super();
    this.id = options.id ?? 0;
    this.definitionId = options.definitionId ?? 0;
    this.iconId = options.iconId ?? 0;
    this.type = options.type ?? ItemType.PLAYER;
    this.subtype = options.subtype ?? ItemSubType.NONE;
    this.gender = options.gender ?? GrammaticalGender.NEUTER;
    this.state = options.state ?? ItemState.FREE;
    this.brixPile = options.pile ?? ItemPile.ANY;

    this.hasLevels = options.hasLevels ?? false;
    this.rankId = options.rankId ?? -1;
    this.attributes = options.attributes ?? sixZeros;
    this.keyAttributes = options.keyAttributes;
    this.upgrades = options.upgrades;

    this.teamId = options.teamId ?? -1;
    this.leagueId = options.leagueId ?? -1;
    this.nationId = options.nationId ?? -1;
    this.preferredPosition = options.preferredPosition ?? -1;
    this.basePossiblePositions = options.possiblePositions ?? noPositions;
    this.roroDezov = options.chemStyle ?? 0;
    this.loyaltyBonus = options.loyaltyBonus ?? 0;
    this.injuryType = options.injuryType ?? PlayerInjury.NONE;
    this.injuryGames = options.injuryGames ?? 0;
    this.concept = options.concept ?? false;
    this.owners = options.owners ?? 0;
    this.lastSalePrice = options.lastSalePrice ?? 0;

    this.tradable = options.tradable ?? false;
    this.tradableBeforeAcademy = options.tradableBeforeAcademy ?? this.tradable;
    this.untradeableCount = options.untradeableCount ?? 0;
    this.discardable = options.discardable ?? true;
    this.discardValue = options.discardValue ?? 0;
    this.discardDate = options.discardDate ?? 0;
    this.continuationId = options.continuationId ?? '';
    this.timestamp = options.timestamp ?? 0;
    this.isFavorite = options.isFavorite ?? false;
    this.sbsScore = options.sbsScore ?? 0;
    this.groups = options.groups ?? noNumbers;

    const { type, value } = options.loansInfo ?? {
      type: options.loans === undefined ? LimitedUseType.NONE : LimitedUseType.MATCH_LOAN,
      value: options.loans ?? -1,
    };
    const isMatchLoan = type === LimitedUseType.MATCH_LOAN;
    this.limitedUseType = type;
    this.loans = isMatchLoan ? value : -1;
    this.endTime = isMatchLoan ? -1 : value;
    this.startTime = type > LimitedUseType.MATCH_LOAN ? this.timestamp : -1;

    this.stackCount = options.stackCount ?? 0;
    this.amount = options.amount ?? 0;
    this.duplicateId = options.duplicateId ?? 0;
    this.duplicateItemLoans = options.duplicateItemLoans ?? -1;

    this.cosmetics = options.cosmetics ?? noLayers;
    this.cosmeticRarity = options.cosmeticRarity;

    this.guidAssetId = options.guidAssetId ?? '';
    this.eventTokenCurrency = options.eventTokenCurrency;
    this.displayName = options.displayName ?? '';
    this.authenticity = options.authenticity ?? false;
    this.ballRestricted = options.ballRestricted ?? false;
    this.bannerRestricted = options.bannerRestricted ?? true;
    this.tifoRestricted = options.tifoRestricted ?? true;

    this._assetId = options.assetId ?? ItemCardAssetId.NONE;
    this._rating = options.rating ?? 0;
    this._rareflag = options.rareflag ?? ItemRarity.NONE;
    this._skillMoves = options.skillMoves ?? 0;
    this._weakFoot = options.weakFoot ?? 0;
    this._preferredFoot = options.preferredFoot ?? -1;
    this._roroDezovs = options.roroDezovs ?? noTraits;
    this._basePlusRoles = options.plusRoles ?? noRoles;
    this._basePlusPlusRoles = options.plusPlusRoles ?? noRoles;
    this._stats = options.stats ?? fiveZeros;
    this._lifetimeStats = options.lifetimeStats ?? fiveZeros;
    this._hyperCosmeticDTOs = options.hyperCosmeticDTOs ?? noHyperCosmetics;
    this._marketAverage = options.marketAverage ?? -1;
    this._metaData = options.metaData;
    this._itemPriceLimits = options.itemPriceLimits;
    this._staticData = options.staticData;
    this._auction = options.auction;
  }

  /** Whoever changes an item that a squad may show tells it here. */
  get onDataUpdated(): KXObservable<[item: QVItemEntity]> {
    return (this.dataUpdated ??= new KXObservable());
  }

  isValid(): boolean {
    return (this.id !== 0 || this.definitionId !== 0) && this.stackCount > 0;
  }

  isStack(): boolean {
    return this.stackCount > 1;
  }

  get pile(): ItemPile {
    return this.brixPile === ItemPile.EVOLUTION ? ItemPile.CLUB : this.brixPile;
  }

  set pile(pile: ItemPile) {
    this.brixPile = pile;
  }

  /** What all versions of a player or asset share. */
  get databaseId(): number {
    return this.definitionId & ItemIdMask.DATABASE;
  }

  /** The version, in the high bits of its number. */
  get revisionId(): number {
    return (this.definitionId & ItemIdMask.REVISION) >>> 0;
  }

  /** For a consumable, the family that it belongs to. */
  getAssetId(): number {
    return this._assetId;
  }

  getBaseRating(): number {
    return this._rating;
  }

  getBaseRarity(): number {
    return this._rareflag;
  }

  getBasePossiblePositions(): readonly PlayerPosition[] {
    return this.basePossiblePositions;
  }

  getMarketAverage(): number {
    return this._marketAverage;
  }

  getMetaData(): QVPlayerMetaDataDTO | undefined {
    return this._metaData;
  }

  hasPriceLimits(): boolean {
    return this._itemPriceLimits !== undefined;
  }

  /** The lowest and highest price that the market allows. */
  getPriceLimits(): QVValueBandVO | undefined {
    return this._itemPriceLimits;
  }

  setItemPriceLimits(limits: QVValueBandVO | undefined): void {
    this._itemPriceLimits = limits;
  }

  getAuctionData(): QVAuctionEntity {
    return (this._auction ??= new QVAuctionEntity());
  }

  /** Whether it is for sale. Long lists ask this first: most items have no auction, and this makes none. */
  hasActiveTrade(): boolean {
    return this._auction?.isActiveTrade() ?? false;
  }

  setAuctionData(auction: QVAuctionEntity): void {
    this._auction = auction;
  }

  clearAuction(): void {
    this._auction = undefined;
  }

  getStaticData(): QVStaticItemDataDTO {
    return (this._staticData ??= this._generateStaticData());
  }

  setStaticData(staticData: QVStaticItemDataDTO): void {
    this._staticData = staticData;
  }

  protected abstract _generateStaticData(): QVStaticItemDataDTO;
}
