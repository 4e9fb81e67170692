/*
 * Holds two tables of named settings, one for the game's back end and one for the season's, and
 * writes each as a list of rows. Every switch starts at 1, and changes go through one method that
 * picks the table by name. Reading and demanding look only at the game's table, so the season's
 * values leave only as rows.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { DwenServerFeatureSetting } from '../../../src/backend/wire/seasonSettings.ts';
import { Refusal } from '../Refusal.ts';

type Values = Record<string, number | string>;

const switches = [
  'enableAcademy',
  'enableAcademyClubSearchAutoFilter',
  'enableEvoRemoval',
  'enableTradablePlayersInEvo',
  'enableSquadBuildingSetsFeature',
  'allowUntradeableForSquadBuildingSets',
  'enableOneClickSbs',
  'storeEnabled',
  'enablePackPreviews',
  'duplicatesEnabled',
  'enableShowPackOdds',
  'mtxEnabled',
  'enableV4SarvelCommerce',
  'immediateRecoveryAttempt',
  'coinEnabled',
  'mirvPointsEnabled',
  'tradingEnabled',
  'marketAveragePriceEnabled',
  'enableFavoritePlayers',
  'enableMultiplePicksForPlayerPicks',
  'enableStoragePile',
  'enableUndoDiscardFlow',
  'enableSpecialQualityFilter',
  'enablePlayerQualityFilter',
  'enableVanityQualityFilter',
  'enableChemistryProfiles',
  'enableLoyaltyBonusForConceptPlayers',
  'totwHistoryEnabled',
  'enableSeasonalCampaigns',
  'enableObjectiveGroupClaimAll',
  'enableLinearObjectivesRewarding',
  'enableEventTokens',
  'enableMetaSeason',
  'enableVOQChamps2',
  'enableRivals2',
  'enableSocialMode',
  'enableLeaderboards',
  'enableLiveMessaging',
  'enablePlayTimeStats',
  'enablePlayTimeStatsSettingsAndTimeExclusive',
];

/**
 * Texts and numbers may be mixed here; the type of a value decides how its row is written.
 */
const limits: Values = {
  academyActiveTimedSlotLimit: 2,
  squadBuildingSetsGracePeriodMinutes: 5,
  oneClickSbsPlayerSubmitLimit: 30,
  immediateRecoveryAttemptDelay: 5,
  enablePlatformSplitForTransferMarket: 0,
  undoDiscardGDBRetrievalLimit: 20,
  superChemistryRarityIds: '12',
  transferListSize: 100,
  transferTargetListSize: 50,
  maximumStoragePileSize: 100,
  squadSlots: 20,
  maxPTPSOptimization: 5,
  enableFloatPointSquadRating: 0,
  myStadiumSarvelCacheTimeout: 300,
};

/** What both back ends let the app do, as named numbers and texts. */
export class ServerSettings {
  /**
   * Spreading builds a new table for each instance, so a later change leaves the constants above
   * as they are.
   */
  private readonly game: Values = { ...Object.fromEntries(switches.map((name) => [name, 1])), ...limits };
  /**
   * The limit has to come after the spread, which has already set the same key to 1.
   */
  private readonly season: Values = {
    ...Object.fromEntries(Object.values(DwenServerFeatureSetting).map((name) => [name, 1])),
    [DwenServerFeatureSetting.SEASON_TOKEN_LIMIT]: 10,
  };

  /**
   * A name that isn't in the game's table gives 0 and so counts as switched off.
   */
  get(name: string): number {
    return Number(this.game[name] ?? 0);
  }

  /** Refuses while a feature of the game is switched off. */
  demand(name: string): void {
    if (this.get(name) === 0) throw new Refusal(BrixErrorCode.SERVICE_IS_DISABLED, 'The feature is switched off');
  }

  /** Changes one setting of the back end that knows it; an unknown name becomes one of the game's. */
  set(name: string, value: number | string): void {
    // The season's table is asked first, so it wins a name that both tables have.
    const table = name in this.season ? this.season : this.game;
    table[name] = value;
  }

  /**
   * A text goes into valueString beside a value of 0: superChemistryRarityIds becomes value 0 with
   * valueString '12'.
   */
  gameConfigs(): object[] {
    return Object.entries(this.game).map(([type, value]) =>
      typeof value === 'number' ? { type, value } : { type, value: 0, valueString: value },
    );
  }

  seasonConfigs(): object[] {
    return Object.entries(this.season).map(([type, value]) => ({ type, value: Number(value) }));
  }
}
