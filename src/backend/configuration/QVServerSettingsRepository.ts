import { textEnum } from '../../core/base/enums.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXServerSettingsRepository } from './KXServerSettingsRepository.ts';

const KEY = textEnum({
  // Player evolutions
  ACADEMY_ENABLED: 'enableAcademy',
  ACADEMY_FILTER_ENABLED: 'enableAcademyClubSearchAutoFilter',
  EVO_REMOVAL_ENABLED: 'enableEvoRemoval',
  TRADABLE_PLAYERS_IN_EVO_ENABLED: 'enableTradablePlayersInEvo',
  ACADEMY_ACTIVE_TIMED_SLOT_LIMIT: 'academyActiveTimedSlotLimit',

  // Squad challenges
  ZDC_ENABLED: 'enableSquadBuildingSetsFeature',
  ZDC_ALLOW_UNTRADEABLE: 'allowUntradeableForSquadBuildingSets',
  ZDC_GRACE_PERIOD_MINUTES: 'squadBuildingSetsGracePeriodMinutes',
  ONE_CLICK_ZDC_ENABLED: 'enableOneClickSbs',
  ONE_CLICK_ZDC_SUBMIT_LIMIT: 'oneClickSbsPlayerSubmitLimit',

  // Store and purchases
  STORE_ENABLED: 'storeEnabled',
  STORE_PREVIEWS_ENABLED: 'enablePackPreviews',
  STORE_DUPLICATE_CHECKS_ENABLED: 'duplicatesEnabled',
  PACK_ODDS_ENABLED: 'enableShowPackOdds',
  /** Points purchases at all. */
  MTX_ENABLED: 'mtxEnabled',
  /** Points purchases through the mobile store. */
  COMMERCE_ENABLED: 'enableV4SarvelCommerce',
  COMMERCE_RECOVERY_ENABLED: 'immediateRecoveryAttempt',
  /** Seconds. */
  COMMERCE_RECOVERY_DELAY: 'immediateRecoveryAttemptDelay',
  CURRENCY_COINS_ENABLED: 'coinEnabled',
  CURRENCY_POINTS_ENABLED: 'mirvPointsEnabled',

  // Items, club and market
  TRADING_ENABLED: 'tradingEnabled',
  /** While on, the app offers no market. */
  PLATFORM_SPLIT_FOR_TRANSFER_MARKET: 'enablePlatformSplitForTransferMarket',
  MARKET_AVERAGE_ENABLED: 'marketAveragePriceEnabled',
  FAVORITE_PLAYERS_ENABLED: 'enableFavoritePlayers',
  MULTIPLE_PLAYER_PICKS: 'enableMultiplePicksForPlayerPicks',
  STORAGE_PILE_ENABLED: 'enableStoragePile',
  UNDO_DISCARD_ENABLED: 'enableUndoDiscardFlow',
  DISCARD_RETRIEVAL_LIMIT: 'undoDiscardGDBRetrievalLimit',
  RARITY_SEARCH_ENABLED: 'enableSpecialQualityFilter',
  RARITY_PLAYER_SEARCH_ENABLED: 'enablePlayerQualityFilter',
  RARITY_VANITY_SEARCH_ENABLED: 'enableVanityQualityFilter',
  /** A text: rarity ids with commas between them. */
  SUPER_CHEM_RARITY_IDS: 'superChemistryRarityIds',

  // Sizes and limits
  TRANSFER_LIST_SIZE: 'transferListSize',
  TRANSFER_TARGET_SIZE: 'transferTargetListSize',
  STORAGE_PILE_LIMIT: 'maximumStoragePileSize',
  MAX_ALLOWED_SQUADS: 'squadSlots',
  MAX_CONCURRENT_REQUESTS: 'maxPTPSOptimization',

  // Squads and chemistry
  CHEMISTRY_PROFILES_ENABLED: 'enableChemistryProfiles',
  SQUAD_CONCEPT_LOYALTY_BONUS_ENABLED: 'enableLoyaltyBonusForConceptPlayers',
  SQUAD_RATING_FLOAT_CALCULATION_ENABLED: 'enableFloatPointSquadRating',
  TOTW_HISTORY_ENABLED: 'totwHistoryEnabled',

  // Objectives, season and event tokens
  OBJECTIVES_ENABLED: 'enableSeasonalCampaigns',
  OBJECTIVES_CLAIM_ALL: 'enableObjectiveGroupClaimAll',
  LINEAR_OBJECTIVES_REWARDING: 'enableLinearObjectivesRewarding',
  EVENT_TOKENS_ENABLED: 'enableEventTokens',
  /** Everything of the season's back end. The app turns it on and off itself, by how that back end's sign-in went. */
  META_DWEN_ENABLED: 'enableMetaSeason',

  // Game modes and live content
  CHAMPIONS_ENABLED: 'enableVOQChamps2',
  RIVALS_ENABLED: 'enableRivals2',
  SOCIAL_MODE: 'enableSocialMode',
  LEADERBOARDS_ENABLED: 'enableLeaderboards',
  LIVE_MESSAGING_ENABLED: 'enableLiveMessaging',
  /** Seconds. */
  MYSTADIUM_CACHE_TIMEOUT: 'myStadiumSarvelCacheTimeout',

  // Player health: on when both are
  PLAYER_HEALTH_ENABLED: 'enablePlayTimeStats',
  PLAYER_HEALTH_ENABLED_PER_SKU: 'enablePlayTimeStatsSettingsAndTimeExclusive',
});

/** The settings of the game-mode back end. A few of them are texts. */
export class QVServerSettingsRepository extends KXServerSettingsRepository {
  static readonly KEY = KEY;

  private readonly stringSettings = new KXHashTable<string>();

  getStringSettingByKey(name: string): string {
    return this.stringSettings.get(name) ?? '';
  }

  /** Answers the text that the new one replaces. */
  setStringSettingByKey(name: string, text: string): string {
    return this.stringSettings.set(name, text) ?? '';
  }

  getStringSettings(): { key: string; value: string }[] {
    return this.stringSettings.toArray();
  }

  override reset(): void {
    super.reset();
    this.stringSettings.clear();
  }
}
