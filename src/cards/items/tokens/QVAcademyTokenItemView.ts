/*
 * Shows an evolution's token as a stack of layers on a canvas, with an icon and the name as
 * elements above it. A render sets colours, size and name first, then adds a layer for each usable
 * cosmetic and finally the shell of the rarity. Each layer goes through setLayer, which registers
 * its place and starts loading its picture. Subclasses supply the size and may change the icon and
 * the items they accept.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemRarity, ItemRatingTier, ItemViewSize } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { cardSizes } from '../../canvas/cardSizes.ts';
import { getCosmeticSlot, toStillLayer } from '../../canvas/cosmeticSlots.ts';
import { ItemAssetType } from '../../canvas/ItemAssetType.ts';
import { QVItemAnimationCanvasDTO } from '../../canvas/QVItemAnimationCanvasDTO.ts';
import { QVItemCanvasDTO } from '../../canvas/QVItemCanvasDTO.ts';
import { QVAnimatedItemView } from '../../QVAnimatedItemView.ts';
import { countLetters } from '../countLetters.ts';
import { QVAcademyItemCanvasView } from './QVAcademyItemCanvasView.ts';
import './QVAcademyTokenItemView.css';

const { SHELL, ANIMATION_DYNAMIC, VFX_DYNAMIC, ANIMATION_FOIL, STATIC_FOIL } = ItemAssetType;
/**
 * Layers in these slots get an animation's description in getAssetDimensions; their still
 * counterparts get a plain one.
 */
const movingSlots: readonly ItemAssetType[] = [ANIMATION_DYNAMIC, VFX_DYNAMIC];
/** Foils are for cards that someone owns. */
const unusedSlots: readonly ItemAssetType[] = [ANIMATION_FOIL, STATIC_FOIL];

/** The card of a token for an evolution, in the design that the evolution gives. */
export abstract class QVAcademyTokenItemView extends QVAnimatedItemView {
  /**
   * Assigned in _generate, so it can't be used before the elements exist.
   */
  protected override _canvas!: QVAcademyItemCanvasView;
  private __name!: HTMLElement;

  protected abstract get _size(): ItemViewSize;

  protected get _iconClass(): string {
    return 'iconHelix';
  }

  protected override _generate(): HTMLElement {
    const sizeClass = this._size === ItemViewSize.LARGE ? 'large' : 'small';
    return el(
      'div',
      { className: `${sizeClass} token item` },
      (this._canvas = this._own(new QVAcademyItemCanvasView())),
      el('i', { className: this._iconClass }),
      (this.__name = el('div.name')),
    );
  }

  override init(): void {
    super.init();
    this._canvas.init();
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isAcademyCosmeticUnlockToken();
  }

  override resetRender(): void {
    this.clearRenderClasses();
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    const isMannequin = item.rareflag === ItemRarity.MANNEQUIN;
    // A mannequin has no colour map, and the card and its canvas are both told so; otherwise they
    // would keep the colours of the item before.
    const colors = isMannequin ? undefined : rarity.getLargeColorMap(item.getTier());
    if (isMannequin) this.addRenderClass('mannequin');
    this.applyColors(colors);
    this._canvas.setSize(this._size);
    this._canvas.setColorMap(colors);
    const name = services.Localization.localize(item.getStaticData().description);
    this.__name.textContent = name;
    this.__name.style.setProperty('--letters', String(countLetters(name)));
    // The setting is read at each render, so a change of it shows with the next item and needs no
    // new card.
    if (item.hasCosmetics()) this.setCosmeticUpgrades(item, rarity, QVAnimatedItemView.areSpritesEnabled());
    this.setRarity(rarity, item);
  }

  setCosmeticUpgrades(item: QVItemEntity, rarity: QVItemRarityDTO, areSpritesEnabled: boolean): void {
    for (const { type: ownType, guid, assetId } of item.getCombinedCosmetics(rarity).updated) {
      // With sprites off a moving layer is swapped for its still version: animationDynamic becomes
      // animationFallback.
      const type = areSpritesEnabled ? ownType : toStillLayer(ownType);
      const slot = type && getCosmeticSlot(type);
      // A cosmetic is passed over when it has no still version, when its type has no slot, or when
      // its slot is a foil.
      if (!slot || unusedSlots.includes(slot)) continue;
      // The address is built from the swapped type, not from the cosmetic's own, so that picture
      // and slot belong together.
      this.setLayer(slot, AssetLocationUtils.getCosmeticLayerUri({ type, guid, assetId }), item);
    }
  }

  /** Without a rarity of its own the token shows a bare card. */
  setRarity(rarity: QVItemRarityDTO, item: QVItemEntity): void {
    const { GOLD, NONE } = ItemRatingTier;
    // The mannequin's shell is a local one. For the others the tier is GOLD as soon as the rarity
    // has levels, whatever the item's own tier, which counts only for the colours.
    const address =
      item.rareflag === ItemRarity.MANNEQUIN
        ? AssetLocationUtils.getLocalShellUri(false, ItemRarity.MANNEQUIN, NONE)
        : AssetLocationUtils.getShellUri(this._size, 1, rarity.id, rarity.levels ? GOLD : NONE, rarity.getGuid());
    this.setLayer(SHELL, address, item);
  }

  /** Every layer covers the whole card. */
  override getAssetDimensions(type: ItemAssetType, dynamic = false): QVItemCanvasDTO {
    const place = { dynamic, xPos: 0, yPos: 0, ...cardSizes[this._size] };
    return movingSlots.includes(type) ? new QVItemAnimationCanvasDTO(place) : new QVItemCanvasDTO(place);
  }

  private setLayer(slot: ItemAssetType, address: string, item: QVItemEntity): void {
    // The place is registered before loading starts, so the layer is already known when its
    // picture arrives.
    this.assets.set(slot, this.getAssetDimensions(slot));
    this.loadAsset(address, slot, item);
  }
}
