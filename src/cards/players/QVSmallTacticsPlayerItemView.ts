/*
 * Shows a player on the tactics board with portrait, rating, position, name, role and variation.
 * The data comes in two ways: renderItem fills in what belongs to the player and the slot, while
 * the caller sets role, variation and the warning through separate methods. The elements are made
 * once in _generate and later just get new contents. Rendering another player takes back the
 * warning but leaves the role and the variation as they were, so the caller has to set these anew
 * when they change.
 */
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { ItemViewSize, type TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import type { ItemAssetType } from '../canvas/ItemAssetType.ts';
import { QVItemCanvasDTO } from '../canvas/QVItemCanvasDTO.ts';
import type { CardSlot } from '../CardSlot.ts';
import { showPicture } from '../items/things/showPicture.ts';
import { QVItemView } from '../QVItemView.ts';
import { getDefaultPortrait } from './playerLayers.ts';
import './QVSmallTacticsPlayerItemView.css';

/** The card of a player on the board where tactics are set: it tells what the player is to do in the place. */
export class QVSmallTacticsPlayerItemView extends QVItemView {
  /**
   * _generate fills these fields, so no method that writes to them may run before it.
   */
  private photo!: KXImageView;
  private __rating!: HTMLElement;
  private __position!: HTMLElement;
  private __name!: HTMLElement;
  private __roleText!: HTMLElement;
  private __roleType!: HTMLElement;
  private __variation!: HTMLElement;
  private __oopIcon!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.photo = this._own(new KXImageView());
    this.photo.addClass('photo');
    return el(
      'div.tactics.small.item',
      this.photo,
      (this.__rating = el('div.rating')),
      (this.__position = el('div.position.item-tactics-row')),
      (this.__name = el('div.name.item-tactics-row')),
      el(
        'div.role.item-tactics-row',
        (this.__roleText = el('span.role-label')),
        (this.__roleType = el('span.role-type')),
      ),
      (this.__variation = el('div.variation.item-tactics-row')),
      (this.__oopIcon = el('i.icon-oop')),
    );
  }

  /**
   * An item that isn't a player is refused here; the empty place still gets to renderItem, which
   * handles items that aren't valid.
   */
  canRender(item: QVItemEntity): boolean {
    return item.isPlayer();
  }

  /**
   * The slot is required, even for an empty place, because its position is read without a check.
   */
  renderItem(item: QVItemEntity, rarity: QVItemRarityDTO, slot: CardSlot): void {
    const { Localization: texts } = services;
    // Clears the warning of the player before. A caller who wants one for this player must set it
    // after rendering.
    this.setOutOfPosition(false);
    this.__name.textContent = item.getStaticData().name;
    // The position is that of the place and not the player's own, so it also stands on an empty
    // place.
    this.__position.textContent = QVLocalizationUtil.positionIdToName(slot.generalPosition, texts);
    this.__rating.textContent = item.isValid() ? String(item.rating) : '';
    this.photo.setDisplay(item.isValid());
    // An empty place has no rarity to show, so undefined goes in instead of a colour map.
    this.applyColors(item.isValid() ? rarity.getLargeColorMap(item.getTier()) : undefined);
    // What follows needs a real player. The portrait is already hidden and the rating blank, so
    // nothing of the last player shows.
    if (!item.isValid()) return;
    this.setShell(item, ItemViewSize.SMALL, rarity.getGuid());
    // Both ids go through the same lookup: first the player's own portrait, then the default one
    // that showPicture gets beside it.
    const [own, common] = [item.databaseId, getDefaultPortrait(item)].map((id) =>
      AssetLocationUtils.getPortraitImageUri(id),
    );
    showPicture(this.photo, own!, common);
  }

  protected override _describe(): readonly string[] {
    return [];
  }

  /**
   * Texts and portrait stay until the next renderItem writes over them.
   */
  resetRender(): void {
    this._clearBackground();
  }

  /** Whether the player is suited to the role more than others, and whether more than nearly all others. */
  setRole(
    role: TacticPlayerRole,
    hasPlus: boolean,
    hasPlusPlus: boolean,
    gender: GrammaticalGender = GrammaticalGender.NEUTER,
  ): void {
    // The number of the role is part of the key: role 7 reads 'tactics.roles.role7'. The gender
    // picks the form of the word.
    this.__roleText.textContent = services.Localization.localize(`tactics.roles.role${role}`, [], { gender });
    // The stronger mark is tested first, so hasPlusPlus wins whatever hasPlus says.
    this.__roleType.textContent = hasPlusPlus ? '++' : hasPlus ? '+' : '';
  }

  setVariation(variation: TacticPlayerVariation, gender: GrammaticalGender = GrammaticalGender.NEUTER): void {
    const text = services.Localization.localize(`tactics.roles.variation${variation}`, [], { gender });
    this.__variation.textContent = text;
  }

  /**
   * Also called by renderItem with false, so the warning lasts until the next render at most.
   */
  setOutOfPosition(isOut: boolean): void {
    DOMKit.toggleDisroroDezov(this.__oopIcon, isOut);
  }

  /** A tactics card shows neither what the item is nor how it sells. */
  override renderShell(): void {}

  override renderAuctionState(): void {}

  /** There are no layers to place. */
  getAssetDimensions(_type: ItemAssetType, dynamic = false): QVItemCanvasDTO {
    return new QVItemCanvasDTO({ dynamic, xPos: 0, yPos: 0, width: 0, height: 0 });
  }
}
