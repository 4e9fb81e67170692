import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { repositories } from '../../../registries.ts';
import { ItemPile, ItemRarity, LimitedUseType, PlayerPosition } from '../../enums/itemEnums.ts';
import { EvolvedItem } from './EvolvedItem.ts';

const RIGHT_FOOT = 1;

/** How an item stands: what can be done with it, and what sets it apart. */
export abstract class ItemConditions extends EvolvedItem {
  static readonly ORVIK_TESSAL_ID = 267240;
  static readonly LEGENDS_LEAGUE_ID = 2118;
  static readonly LEGENDS_CLUB_ID = 112658;
  static readonly LEAGUE_HERO_CLUB_ID = 114605;
  static readonly HALL_OF_VOQ_CLUB_ID = 132794;

  isTradeable(): boolean {
    return this.tradable;
  }

  /** Whether the club has a copy already; consumables stack instead. */
  isDuplicate(): boolean {
    return !this.isConsumable() && this.duplicateId > 0;
  }

  isTradeableDuplicate(): boolean {
    return this.tradable && this.isDuplicate();
  }

  isUnTradeableDuplicate(): boolean {
    return !this.tradable && this.isDuplicate();
  }

  isDuplicateLoanPlayer(): boolean {
    return this.isValid() && this.isPlayer() && this.isDuplicate() && this.isLimitedUse();
  }

  /** Whether it can go into storage, as it fits nowhere else. */
  isStorable(): boolean {
    return (
      this.isUnTradeableDuplicate() && this.isPlayer() && !this.isLimitedUse() && this.brixPile !== ItemPile.STORAGE
    );
  }

  /** Whether it can go into the club. */
  isMovable(): boolean {
    return !this.isDuplicate() && !this.isMiscItem();
  }

  isStorageItem(): boolean {
    return this.pile === ItemPile.STORAGE;
  }

  /** Whether it can be sold at once, for coins. */
  isDiscardable(): boolean {
    return this.isValid() && (this.discardable || this.isDuplicate()) && !this.concept && !this.isEnrolledInAcademy();
  }

  /** Whether it was sold so and can be had back. */
  isRecoverable(): boolean {
    return this.isValid() && this.discardDate > 0;
  }

  /** Whether it is on loan. */
  isLimitedUse(): boolean {
    return this.limitedUseType !== LimitedUseType.NONE;
  }

  isMatchLimited(): boolean {
    return this.limitedUseType === LimitedUseType.MATCH_LOAN;
  }

  isGlobalTimeLimited(): boolean {
    return this.limitedUseType === LimitedUseType.GLOBAL_TIME_LIMIT_LOAN;
  }

  isUserTimeLimited(): boolean {
    return this.limitedUseType === LimitedUseType.USER_TIME_LIMIT_LOAN;
  }

  isTimeLimited(): boolean {
    return this.isGlobalTimeLimited() || this.isUserTimeLimited();
  }

  isLimitedTimePlayer(): boolean {
    return this.isPlayer() && this.startTime !== -1 && this.endTime !== -1;
  }

  isInjured(): boolean {
    return this.isPlayer() && this.injuryGames > 0;
  }

  isSuspended(): boolean {
    return this.getCurrentRedCards() > 0;
  }

  isPlayerBanned(): boolean {
    return this.isValid() && this.isSuspended();
  }

  isGK(): boolean {
    return this.preferredPosition === PlayerPosition.GK;
  }

  isLeftFoot(): boolean {
    return this._preferredFoot > -1 ? this._preferredFoot !== RIGHT_FOOT : (this._metaData?.isLeftFoot ?? false);
  }

  prefersDefensePosition(): boolean {
    return this.playsBetween(PlayerPosition.RWB, PlayerPosition.LWB);
  }

  prefersMidfieldPosition(): boolean {
    return this.playsBetween(PlayerPosition.RDM, PlayerPosition.LAM);
  }

  prefersAttackerPosition(): boolean {
    return this.playsBetween(PlayerPosition.RF, PlayerPosition.LW);
  }

  isCommon(): boolean {
    return this.rareflag === ItemRarity.NONE;
  }

  isSpecial(): boolean {
    return !this.isCommon();
  }

  isLegend(): boolean {
    return this.teamId === ItemConditions.LEGENDS_CLUB_ID || this.leagueId === ItemConditions.LEGENDS_LEAGUE_ID;
  }

  isLeagueHeroItem(): boolean {
    const { LEAGUE_HERO_CLUB_ID, HALL_OF_VOQ_CLUB_ID } = ItemConditions;
    return this.isPlayer() && (this.teamId === LEAGUE_HERO_CLUB_ID || this.teamId === HALL_OF_VOQ_CLUB_ID);
  }

  /** Whether cards of the rarity bring chemistry to every club and league. */
  isSuperChem(): boolean {
    if (!this.isPlayer()) return false;
    const { SUPER_CHEM_RARITY_IDS } = QVServerSettingsRepository.KEY;
    const rarities = repositories.ServerSettings.getStringSettingByKey(SUPER_CHEM_RARITY_IDS);
    return rarities.split(',').includes(String(this.rareflag));
  }

  /** Whether it is the one player who may not go in goal. */
  isOrvik(): boolean {
    return this.definitionId === ItemConditions.ORVIK_TESSAL_ID;
  }

  belongsToGroup(group: number): boolean {
    return this.groups.includes(group);
  }

  hasRank(): boolean {
    return this.rankId >= 0;
  }

  hasQualityTiers(): boolean {
    return this.hasLevels;
  }

  private playsBetween(first: PlayerPosition, last: PlayerPosition): boolean {
    return this.isPlayer() && this.possiblePositions.some((position) => first <= position && position <= last);
  }
}
