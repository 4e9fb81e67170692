import type { TifoSupportType } from '../../backend/wire/items.ts';
import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import type { ItemPile, ItemState, ItemType, PlayerInjury } from '../enums/itemEnums.ts';

/** One stat that evolutions have changed. */
export interface EvolutionStatRecord {
  /** An `AcademyStatEnum`. */
  readonly id: number;
  /** The value that the stat has now. */
  readonly totalBonus?: number;
  /** Layers of artwork, for a change of looks. */
  readonly stringValue?: string;
}

/** A manager's tactics. */
export interface TacticPresetRecord {
  readonly formation: string;
  readonly name: string;
  readonly styles: readonly { readonly index: number; readonly value: number }[];
  readonly instructions: readonly { readonly index: number; readonly value: number }[];
}

/** An item as the back end sends it. Every field may be missing; the factory adds what it can find out itself. */
export interface ItemRecord {
  readonly id?: number;
  readonly resourceId?: number;
  itemType?: ItemType;
  readonly cardassetid?: number;
  readonly cardsubtypeid?: number;
  readonly itemState?: ItemState;
  readonly pile?: ItemPile;
  /** In seconds, as all times here. */
  readonly timestamp?: number;
  readonly groups?: readonly number[];
  readonly owners?: number;
  readonly amount?: number;

  readonly untradeable?: boolean;
  readonly tradableBeforeAcademy?: boolean;
  readonly lastSalePrice?: number;
  readonly discardValue?: number;
  readonly undiscardable?: boolean;
  readonly marketAverage?: number;
  readonly marketDataMinPrice?: number;
  readonly marketDataMaxPrice?: number;
  readonly favorite?: boolean;
  readonly gradingScore?: number;

  readonly rating?: number | string;
  rareflag?: number;
  rareFlag?: number;
  teamId?: number;
  teamid?: number;
  leagueId?: number;
  nation?: number;
  readonly rankId?: number;
  readonly guidAssetId?: string;
  readonly eventTokenCurrency?: string;

  readonly baseTraits?: readonly number[];
  readonly iconTraits?: readonly number[];
  /** By trait. */
  readonly iconTraitsPriorities?: Readonly<Record<string, number | string>>;

  // Players and managers
  firstName?: string;
  lastName?: string;
  knownAs?: string;
  readonly dream?: boolean;
  readonly gender?: GrammaticalGender;
  readonly statsArray?: readonly number[];
  readonly lifetimeStatsArray?: readonly number[];
  readonly loansInfo?: { readonly loanType?: string | number; readonly loanValue?: number };
  readonly contract?: number;
  readonly loans?: number;

  // Players
  readonly loyaltyBonus?: number;
  readonly injuryType?: PlayerInjury;
  readonly injuryGames?: number;
  /** Positions by name, as in `PlayerPosition`. */
  readonly preferredPosition?: string;
  readonly possiblePositions?: readonly string[];
  /** A `BrixTacticPlayerRole` each. */
  readonly plusRoles?: readonly number[];
  readonly plusPlusRoles?: readonly number[];
  readonly roroDezov?: number;
  readonly attributeArray?: readonly number[];
  /** One less than the stars. */
  readonly skillmoves?: number;
  readonly weakfootabilitytypecode?: number;
  readonly preferredfoot?: number;
  readonly academyAttributes?: readonly EvolutionStatRecord[];
  readonly cosmetics?: string;
  /** The sub-type by the number of the `CosmeticType`. */
  readonly hyperCosmetics?: Readonly<Record<string, number>>;

  // Managers
  readonly commonname?: string;
  readonly negotiation?: number;
  readonly presets?: readonly TacticPresetRecord[];
  readonly formation?: string;

  // Things
  readonly name?: string;
  readonly description?: string;
  readonly category?: number;
  readonly year?: number;
  readonly assetId?: number;
  readonly stadiumid?: number;
  readonly cardAssetId?: number;
  readonly authenticity?: boolean;
  readonly ballRestricted?: boolean;
  readonly bannerRestricted?: boolean;
  readonly tifoRestricted?: boolean;
  readonly tifoSupportType?: TifoSupportType;
}
