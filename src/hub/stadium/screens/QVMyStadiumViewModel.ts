/*
 * Keeps a selection as three plain fields, area, tier and slot id, and looks the slots up in the
 * stadium anew on each question, so no slot object is held here. The fields are set from outside;
 * setSlotTierFromData derives only the tier, so the slot id has to be set as well before
 * getCurrentSlot or assignItemToSlot can find the slot. Pictures are chosen by the item's type and
 * don't depend on the selection.
 */
import { KitType } from '../../../backend/wire/items.ts';
import { MyStadiumSlotCategory } from '../../../backend/wire/stadium.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemType, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVStaticKitItemDataDTO } from '../../../items/records/display/QVStaticKitItemDataDTO.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { QVMyStadiumEntity } from '../QVMyStadiumEntity.ts';
import type { QVMyStadiumSlotEntity } from '../QVMyStadiumSlotEntity.ts';

const NO_SLOT = -1;

/** The part of the stadium that the user looks at, and the slot that he or she is about to fill. */
export class QVMyStadiumViewModel extends QVViewModel {
  currentArea: MyStadiumSlotCategory = MyStadiumSlotCategory.NONE;
  currentSlotId = NO_SLOT;
  currentTierId = NO_SLOT;

  constructor(readonly stadium: QVMyStadiumEntity) {
    super();
  }

  getCurrentSlot(): QVMyStadiumSlotEntity | undefined {
    return this.stadium.getTierSlotById(this.currentTierId, this.currentSlotId);
  }

  getCurrentAreaSlots(): QVMyStadiumSlotEntity[] {
    const { stadium } = this;
    // The tier is the one used last, not currentTierId. toSorted leaves the array from
    // getAreaSlots as it was, and sortSlots goes in without its object, so it must not use `this`.
    return stadium.getAreaSlots(this.currentArea, stadium.lastUsedTierLevel).toSorted(this.sortSlots);
  }

  /** Answers false only when there is no such slot. An invalid item empties it. */
  assignItemToSlot(item: QVItemEntity): boolean {
    // An item in use already is refused with a message, yet the answer is true, as false is kept
    // for a missing slot. True alone doesn't tell that the item was placed.
    if (this.stadium.getActiveClubItemIds().includes(item.id)) {
      tell(UINotificationType.NEGATIVE, 'notification.club.itemAlreadyAssigned');
      return true;
    }
    // Slot before tier, the other way round than in getTierSlotById. Both are numbers, so the
    // compiler wouldn't notice a swap.
    return this.stadium.setSlot(this.currentSlotId, this.currentTierId, item);
  }

  /** 0 when there is none. */
  getSlotItemId(slot = this.getCurrentSlot()): ItemId {
    // An undefined slot that is passed in counts as left out, so the answer is then about the
    // current slot.
    return slot?.item.id ?? 0;
  }

  /** Empty when the slot is. */
  getAssetUriForSlot({ item }: QVMyStadiumSlotEntity): string {
    const data = item.getStaticData();
    switch (item.type) {
      case ItemType.BALL:
        return AssetLocationUtils.getBallImageUri(data.assetId);
      case ItemType.STADIUM:
        return AssetLocationUtils.getStadiumImageUri(data.assetId);
      case ItemType.BADGE:
        return AssetLocationUtils.getBadgeImageUri(item.teamId, UIThemeVariation.DARK);
      case ItemType.KIT: {
        const kitType = data instanceof QVStaticKitItemDataDTO ? data.kitType : KitType.HOME;
        return AssetLocationUtils.getKitImageUri(kitType, item.teamId);
      }
      case ItemType.VANITY:
        return this.getVanityUri(item);
      default:
        return '';
    }
  }

  /** Slots of several tiers can share an id. */
  setSlotTierFromData({ id, globalId }: QVMyStadiumSlotEntity): void {
    // The globalId tells apart the slots that share an id.
    const tiers = this.stadium.tiers.filter((tier) => tier.getSlotById(id)?.globalId === globalId);
    // Matches in tiers 1 and 3 give 3. Without a match the tier stays as it is; Math.max of
    // nothing would be -Infinity.
    if (tiers.length > 0) this.currentTierId = Math.max(...tiers.map((tier) => tier.id));
  }

  sortSlots(a: QVMyStadiumSlotEntity, b: QVMyStadiumSlotEntity): number {
    return Math.sign(a.sortOrder - b.sortOrder);
  }

  /** Themes and sounds of a real club are shown by its badge. */
  private getVanityUri(item: QVItemEntity): string {
    const isOfClub = item.subtype === ItemSubType.VANITY_STADIUM_THEME || item.isAudioItem();
    const assetId = item.getItemAssetId();
    // Here the asset id takes the place that the team id has for a badge item.
    return item.authenticity && isOfClub
      ? AssetLocationUtils.getBadgeImageUri(assetId, UIThemeVariation.DARK)
      : AssetLocationUtils.getVanityImageUri(item.subtype, assetId);
  }
}
