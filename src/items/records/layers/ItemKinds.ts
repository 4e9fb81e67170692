/*
 * Sorts items into kinds by comparing stored fields with enum values. The broad checks read `type`
 * alone; the narrower ones add the subtype, state, pile or `_assetId`. Group checks, such as those
 * for club items, consumables and unlock tokens, are built from the single ones, so a change to
 * one of those reaches every group that calls it. Nothing is cached: an answer follows the fields
 * as they stand at the call.
 */
import { ItemCardAssetId, ItemPile, ItemState, ItemType } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import { ItemFields } from './ItemFields.ts';

/** What kind of item it is. */
export abstract class ItemKinds extends ItemFields {
  /**
   * An item built without a type passes too, since the constructor falls back to `PLAYER`;
   * `isValid` tells an empty item apart.
   */
  isPlayer(): boolean {
    return this.type === ItemType.PLAYER;
  }

  isManager(): boolean {
    return this.type === ItemType.MANAGER;
  }

  isBadge(): boolean {
    return this.type === ItemType.BADGE;
  }

  isBall(): boolean {
    return this.type === ItemType.BALL;
  }

  isKit(): boolean {
    return this.type === ItemType.KIT;
  }

  isStadium(): boolean {
    return this.type === ItemType.STADIUM;
  }

  isVanityItem(): boolean {
    return this.type === ItemType.VANITY;
  }

  isClubItem(): boolean {
    return this.isBadge() || this.isBall() || this.isKit() || this.isStadium() || this.isVanityItem();
  }

  /**
   * Tests a range, both ends included, so it depends on the numeric order of `ItemSubType`: a
   * sound numbered outside these two would be missed, and any other vanity subtype numbered
   * between them would count as audio.
   */
  isAudioItem(): boolean {
    const { VANITY_AUDIO_ANTHEM_MUSIC, VANITY_AUDIO_CROWD_CHANT } = ItemSubType;
    return this.isVanityItem() && VANITY_AUDIO_ANTHEM_MUSIC <= this.subtype && this.subtype <= VANITY_AUDIO_CROWD_CHANT;
  }

  isActiveBadge(): boolean {
    return this.isBadge() && this.state === ItemState.ACTIVE_BADGE;
  }

  isActiveBall(): boolean {
    return this.isBall() && this.state === ItemState.ACTIVE_BALL;
  }

  isActiveHomeKit(): boolean {
    return this.isKit() && this.state === ItemState.ACTIVE_HOME_KIT;
  }

  isActiveAwayKit(): boolean {
    return this.isKit() && this.state === ItemState.ACTIVE_AWAY_KIT;
  }

  isActiveStadium(): boolean {
    return this.isStadium() && this.state === ItemState.ACTIVE_STADIUM;
  }

  /** Whether the club uses it. */
  isActiveClubItem(): boolean {
    // Each check pairs a type with its own state, so a ball in the state of an active badge does
    // not count. Vanity items have no such check and give false here, though `isClubItem` includes
    // them.
    return (
      this.isActiveBadge() ||
      this.isActiveBall() ||
      this.isActiveHomeKit() ||
      this.isActiveAwayKit() ||
      this.isActiveStadium()
    );
  }

  isTraining(): boolean {
    return this.type === ItemType.TRAINING;
  }

  isHealth(): boolean {
    return this.type === ItemType.HEALTH;
  }

  /**
   * `isDuplicate` rests on this: a consumable is no duplicate even when its `duplicateId` is above
   * 0.
   */
  isConsumable(): boolean {
    return this.isTraining() || this.isHealth();
  }

  /**
   * Reads `pile`, not `brixPile`, so the evolution pile counts as the club here.
   */
  isClubConsumable(): boolean {
    return this.isConsumable() && this.pile === ItemPile.CLUB;
  }

  /** Whether it is a chemistry style. */
  isStyleModifier(): boolean {
    return this.isPlayerStyleModifier() || this.isGKStyleModifier();
  }

  /**
   * For training items `_assetId` names a family, not a picture, so the type has to match before
   * the number means anything.
   */
  isPlayerStyleModifier(): boolean {
    return this.isTraining() && this._assetId === ItemCardAssetId.RORODEZOV_PLAYER;
  }

  isGKStyleModifier(): boolean {
    return this.isTraining() && this._assetId === ItemCardAssetId.RORODEZOV_GK;
  }

  isManagerLeagueModifier(): boolean {
    return this.isTraining() && this._assetId === ItemCardAssetId.MANAGER_LEAGUE;
  }

  isManagerConsumable(): boolean {
    return this.isManagerLeagueModifier();
  }

  isInjuryHealing(): boolean {
    return this.isHealth() && this._assetId === ItemCardAssetId.HEALING;
  }

  isMiscItem(): boolean {
    return this.type === ItemType.MISC;
  }

  isFreeCoins(): boolean {
    return this.isMisc(ItemSubType.FREE_COINS);
  }

  isFreePack(): boolean {
    return this.isMisc(ItemSubType.FREE_PACK);
  }

  isFreeXp(): boolean {
    return this.isMisc(ItemSubType.FREE_XP);
  }

  isDraftToken(): boolean {
    return this.isMisc(ItemSubType.DRAFT_TOKEN);
  }

  isPlayerPickItem(): boolean {
    return this.isMisc(ItemSubType.PLAYER_PICK_ITEM);
  }

  isCoinBoost(): boolean {
    return this.isMisc(ItemSubType.COIN_BOOST);
  }

  isPremiumPassToken(): boolean {
    return this.isMisc(ItemSubType.PREMIUM_PASS_TOKEN);
  }

  isEventTokenConsumable(): boolean {
    return this.isMisc(ItemSubType.EVENT_TOKEN_CURRENCY);
  }

  /** Whether it unlocks an evolution. */
  isAcademySlotUnlockToken(): boolean {
    return this.isMisc(ItemSubType.ACADEMY_UNLOCK_TOKEN);
  }

  /** Whether it makes room for one more evolution at a time. */
  isAcademyActiveSlotsUnlockToken(): boolean {
    return (
      this.isMisc(ItemSubType.ACADEMY_ACTIVE_SLOT_UNLOCK_TOKEN_DEFAULT) ||
      this.isMisc(ItemSubType.ACADEMY_ACTIVE_SLOT_UNLOCK_TOKEN_PREMIUM)
    );
  }

  isAcademyUnlockToken(): boolean {
    return this.isAcademySlotUnlockToken() || this.isAcademyActiveSlotsUnlockToken();
  }

  isAcademySlotRepeatToken(): boolean {
    return this.isMisc(ItemSubType.ACADEMY_SLOT_ADDITIONAL_REPEATS);
  }

  /**
   * Either own layers or a rarity is enough, but only on an unlock token; a repeat token with
   * cosmetics gives false.
   */
  isAcademyCosmeticUnlockToken(): boolean {
    return this.isAcademyUnlockToken() && (this.cosmetics.length > 0 || this.cosmeticRarity !== undefined);
  }

  /**
   * The subtype counts only together with the type `MISC`, so another kind of item with the same
   * subtype number is not taken for a token or a reward.
   */
  private isMisc(subtype: ItemSubType): boolean {
    return this.isMiscItem() && this.subtype === subtype;
  }
}
