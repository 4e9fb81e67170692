import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { ItemState, ItemType, KitActivationSlot, PlayerAttribute } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import { ItemSubAttribute } from '../players/ItemSubAttribute.ts';
import { QVPlayerMetaDataDTO } from '../players/QVPlayerMetaDataDTO.ts';
import { SearchType } from '../search/searchEnums.ts';
import { createStaticData } from './display/createStaticData.ts';
import type { QVStaticItemDataDTO } from './display/QVStaticItemDataDTO.ts';
import { ItemLooks } from './layers/ItemLooks.ts';

export type { ItemId, QVItemEntityOptions } from './QVItemEntityOptions.ts';

const searchTypes: Readonly<Partial<Record<ItemType, SearchType>>> = {
  [ItemType.PLAYER]: SearchType.PLAYER,
  [ItemType.MANAGER]: SearchType.STAFF,
  [ItemType.BADGE]: SearchType.CLUB_INFO,
  [ItemType.KIT]: SearchType.CLUB_INFO,
  [ItemType.STADIUM]: SearchType.STADIUM,
  [ItemType.BALL]: SearchType.BALL,
  [ItemType.HEALTH]: SearchType.CONSUMABLES_DEVELOPMENT,
  [ItemType.TRAINING]: SearchType.CONSUMABLES_TRAINING,
  [ItemType.VANITY]: SearchType.VANITY,
};

type Parts = Readonly<Record<PlayerAttribute, readonly ItemSubAttribute[]>>;

const Part = ItemSubAttribute;

/** The detailed attributes behind each of an outfield player's six. */
const outfieldParts: Parts = {
  [PlayerAttribute.ONE]: [Part.acceleration, Part.sprintspeed],
  [PlayerAttribute.TWO]: [
    Part.positioning,
    Part.finishing,
    Part.shotpower,
    Part.longshots,
    Part.volleys,
    Part.penalties,
  ],
  [PlayerAttribute.THREE]: [
    Part.vision,
    Part.crossing,
    Part.freekickaccuracy,
    Part.shortpassing,
    Part.longpassing,
    Part.curve,
  ],
  [PlayerAttribute.FOUR]: [
    Part.agility,
    Part.balance,
    Part.reactions,
    Part.ballcontrol,
    Part.dribbling,
    Part.composure,
  ],
  [PlayerAttribute.FIVE]: [
    Part.interceptions,
    Part.headingaccuracy,
    Part.marking,
    Part.standingtackle,
    Part.slidingtackle,
  ],
  [PlayerAttribute.SIX]: [Part.jumping, Part.stamina, Part.strength, Part.aggression],
};

const goalkeeperParts: Parts = {
  [PlayerAttribute.ONE]: [Part.gkdiving],
  [PlayerAttribute.TWO]: [Part.gkhandling],
  [PlayerAttribute.THREE]: [Part.gkkicking],
  [PlayerAttribute.FOUR]: [Part.gkreflexes],
  [PlayerAttribute.FIVE]: [Part.acceleration, Part.sprintspeed],
  [PlayerAttribute.SIX]: [Part.gkpositioning],
};

/**
 * Any item that the user owns or sees. The classes that it stands on hold, from the bottom up, its values, kind,
 * statistics, evolutions, condition and looks; here is how it compares, changes and is used.
 */
export class QVItemEntity extends ItemLooks {
  /** When the record last was as the back end's, in milliseconds; 0 once something may have become of the item elsewhere. */
  asOf = Date.now();

  getItemData(): this {
    return this;
  }

  /** True only for a challenge's requirement that is shown as a card. */
  isCustomBrick(): boolean {
    return false;
  }

  /** Whether it is the same item. */
  compareTo(other: QVItemEntity): boolean {
    const [own, others] = [this._auction, other._auction];
    return own?.isValid() && others?.isValid() ? own.compareTo(others) : this.id === other.id;
  }

  /** Whether it is the same player or thing in any version or, when `exact`, the very same card. */
  compareResourceTo(other: QVItemEntity, exact = false): boolean {
    if (exact) {
      const isEvolved = this.upgrades !== undefined;
      return isEvolved === (other.upgrades !== undefined) && this.definitionId === other.definitionId;
    }
    if (this.isLegend() && other.isLegend() && this.iconId > 0 && other.iconId > 0) return this.iconId === other.iconId;
    return this.databaseId === other.databaseId;
  }

  /** Whether one is the club's own player and the other the same player to plan with. */
  compareDream(other: QVItemEntity): boolean {
    return this.databaseId === other.databaseId && this.concept !== other.concept;
  }

  compareType(other: QVItemEntity): boolean {
    return this.type === other.type;
  }

  /** Has the club use it; the slot is for kits. */
  activate(slot?: KitActivationSlot): void {
    this.clearAuction();
    if (this.isBadge()) this.state = ItemState.ACTIVE_BADGE;
    if (this.isBall()) this.state = ItemState.ACTIVE_BALL;
    if (this.isStadium()) this.state = ItemState.ACTIVE_STADIUM;
    if (this.isKit() && slot === KitActivationSlot.HOME) this.state = ItemState.ACTIVE_HOME_KIT;
    if (this.isKit() && slot === KitActivationSlot.AWAY) this.state = ItemState.ACTIVE_AWAY_KIT;
  }

  /** Takes over what a fresher record of the same item says of its state. */
  update(other: QVItemEntity): void {
    this.asOf = other.asOf;
    this.duplicateId = other.duplicateId;
    this.lastSalePrice = other.lastSalePrice;
    this.owners = other.owners;
    this.pile = other.pile;
    this.stackCount = other.stackCount;
    this.state = other.state;
    this.timestamp = other.timestamp;
    this.untradeableCount = other.untradeableCount;
    this.tradable = other.tradable;
    this.tradableBeforeAcademy ||= other.tradableBeforeAcademy;
    this.isFavorite = other.isFavorite;
    if (this.isPlayer() || this.isManager()) this.updateLoan(other);
    if (this.isPlayer()) this.updatePlayer(other);
    if (this.isManager()) this.leagueId = other.leagueId;
    if (this._auction || other._auction) this.updateAuction(other); // most items have never been for sale
  }

  /** Only stacks in the club grow and shrink. Answers how many there are now. */
  increaseStackCount(count = 1): number {
    if (this.isClubConsumable()) {
      this.stackCount += count;
      this._updateUntradeableState();
    }
    return this.stackCount;
  }

  /** Copies that can be traded go first. Answers how many are left. */
  decreaseStackCount(count = 1): number {
    if (this.isClubConsumable()) {
      this.stackCount = Math.max(0, this.stackCount - count);
      this.untradeableCount = Math.min(this.untradeableCount, this.stackCount);
      this._updateUntradeableState();
      if (!this.tradable) this.discardValue = 0;
    }
    return this.stackCount;
  }

  /** Only players have metadata. */
  setMetaData(metaData: QVPlayerMetaDataDTO): void {
    if (!(metaData instanceof QVPlayerMetaDataDTO)) console.warn('Expected a PlayerMetaData DTO');
    else if (!this.isPlayer()) console.warn('Cannot assign player meta data to non-player items');
    else this._metaData = metaData;
  }

  getSearchType(): SearchType {
    const searchType = searchTypes[this.type];
    if (!searchType) console.warn("Unexpected item type. Defaulting to search type 'Any'.");
    return searchType ?? SearchType.ANY;
  }

  /** The detailed attributes that make up one of the six, in the order in which they are shown. */
  getSubAttributesByParent(attribute: PlayerAttribute): ItemSubAttribute[] {
    return [...((this.isGK() ? goalkeeperParts : outfieldParts)[attribute] ?? [])];
  }

  /** Whether this consumable does something for the item. */
  canApplyTo(target: QVItemEntity): boolean {
    if (!this.isConsumable() || target.isConsumable()) return false;
    const isNewStyle = target.roroDezov !== this.subtype;
    if (this.isPlayerStyleModifier()) return target.isPlayer() && !target.isGK() && isNewStyle;
    if (this.isGKStyleModifier()) return target.isGK() && isNewStyle;
    if (this.isManagerLeagueModifier()) return target.isManager() && target.leagueId !== this.leagueId;
    return this.isInjuryHealing() && target.isInjured() && this._canApplyToInjury();
  }

  protected _canApplyToInjury(): boolean {
    return this.subtype === ItemSubType.HEALING_ALL;
  }

  protected _updateUntradeableState(): void {
    this.tradable = this.stackCount > this.untradeableCount;
  }

  protected _generateStaticData(): QVStaticItemDataDTO {
    return createStaticData(this.type);
  }

  /** An item that the market knew only by its trade gets its id. */
  private updateAuction(other: QVItemEntity): void {
    const auction = other.getAuctionData();
    if (other.id !== 0 && this.getAuctionData().compareTo(auction)) this.id = other.id;
    this.getAuctionData().update(auction);
  }

  private updateLoan({ loans, startTime, endTime }: QVItemEntity): void {
    Object.assign(this, { loans, startTime, endTime });
  }

  private updatePlayer(other: QVItemEntity): void {
    this.upgrades = other.upgrades;
    this.cosmetics = other.cosmetics;
    this.groups = other.groups;
    this.discardValue = other.discardValue;
    this.loyaltyBonus = other.loyaltyBonus;
    this.injuryType = other.injuryType;
    this.injuryGames = other.injuryGames;
    this.preferredPosition = other.preferredPosition;
    this.roroDezov = other.roroDezov;
    this.attributes = other.attributes;
    this.keyAttributes = other.keyAttributes;
    this._marketAverage = other.getMarketAverage();
    if (this.getStaticData().name === BLANK_STR) this.setStaticData(other.getStaticData()); // it may have a name by now
  }
}
