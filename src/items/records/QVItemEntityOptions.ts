import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import type {
  CosmeticType,
  ItemPile,
  ItemState,
  ItemType,
  LimitedUseType,
  PlayerInjury,
  PlayerPosition,
} from '../enums/itemEnums.ts';
import type { ItemSubType } from '../enums/ItemSubType.ts';
import type { QVPlayerMetaDataDTO } from '../players/QVPlayerMetaDataDTO.ts';
import type { QVPlayerSubAttributeVO } from '../players/QVPlayerSubAttributeVO.ts';
import type { QVHyperCosmeticDTO } from '../reference/QVHyperCosmeticDTO.ts';
import type { QVItemCosmeticLayerVO } from '../reference/QVItemCosmeticLayerVO.ts';
import type { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import type { QVAuctionEntity } from './auctions/QVAuctionEntity.ts';
import type { QVStaticItemDataDTO } from './display/QVStaticItemDataDTO.ts';
import type { QVItemAcademyStatEntity } from './upgrades/QVItemAcademyStatEntity.ts';
import type { QVTraitVO } from './values/QVTraitVO.ts';
import type { QVValueBandVO } from './values/QVValueBandVO.ts';

/** A market result without an id of its own goes by its trade. */
export type ItemId = number | `Trade${string}`;

/** A rarity that an item grants a card, or asks of it. */
export interface CosmeticRarity {
  readonly granted?: number;
  readonly eligible?: number;
}

/** What an item record is made from. What is missing takes its default; `ItemFields` says what the values mean. */
export interface QVItemEntityOptions {
  id?: ItemId;
  definitionId?: number;
  iconId?: number;
  type?: ItemType;
  subtype?: ItemSubType;
  assetId?: number;
  gender?: GrammaticalGender;
  state?: ItemState;

  rating?: number;
  rareflag?: number;
  hasLevels?: boolean;
  rankId?: number;
  attributes?: readonly number[];
  keyAttributes?: readonly QVPlayerSubAttributeVO[];
  metaData?: QVPlayerMetaDataDTO;
  roroDezovs?: readonly QVTraitVO[];
  plusRoles?: readonly QVPlayerRoleVO[];
  plusPlusRoles?: readonly QVPlayerRoleVO[];
  skillMoves?: number;
  weakFoot?: number;
  preferredFoot?: number;
  upgrades?: QVItemAcademyStatEntity;

  teamId?: number;
  leagueId?: number;
  nationId?: number;
  preferredPosition?: PlayerPosition;
  possiblePositions?: readonly PlayerPosition[];
  chemStyle?: number;
  loyaltyBonus?: number;
  injuryType?: PlayerInjury;
  injuryGames?: number;
  stats?: readonly number[];
  lifetimeStats?: readonly number[];
  concept?: boolean;
  owners?: number;
  lastSalePrice?: number;
  marketAverage?: number;

  pile?: ItemPile;
  tradable?: boolean;
  tradableBeforeAcademy?: boolean;
  untradeableCount?: number;
  discardable?: boolean;
  discardValue?: number;
  discardDate?: number;
  continuationId?: string;
  timestamp?: number;
  auction?: QVAuctionEntity;
  itemPriceLimits?: QVValueBandVO;
  isFavorite?: boolean;
  sbsScore?: number;
  groups?: readonly number[];
  /** Wins over `loans`. The value is the matches left, or the end of a loan with a time limit. */
  loansInfo?: { readonly type: LimitedUseType; readonly value: number };
  /** The matches left. */
  loans?: number;

  stackCount?: number;
  amount?: number;
  duplicateId?: number;
  duplicateItemLoans?: number;

  cosmetics?: readonly QVItemCosmeticLayerVO[];
  cosmeticRarity?: CosmeticRarity;
  hyperCosmeticDTOs?: ReadonlyMap<CosmeticType, QVHyperCosmeticDTO>;

  staticData?: QVStaticItemDataDTO;
  guidAssetId?: string;
  eventTokenCurrency?: string;
  displayName?: string;
  authenticity?: boolean;
  ballRestricted?: boolean;
  bannerRestricted?: boolean;
  tifoRestricted?: boolean;
}
