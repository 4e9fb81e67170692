/*
 * Puts a card together from layers: the cosmetics of the rarity and of the evolution are merged,
 * each is given a slot in `assets`, and the shell is added last. The canvas draws only after every
 * picture has loaded or failed. The same table tells `render` whether the view was torn down while
 * it waited, which is why `dealloc` empties it.
 */
import { QVItemAnimationCanvasDTO } from '../../cards/canvas/QVItemAnimationCanvasDTO.ts';
import { QVItemCanvasDTO } from '../../cards/canvas/QVItemCanvasDTO.ts';
import { cardSizes } from '../../cards/canvas/cardSizes.ts';
import { getCosmeticSlot, toStillLayer } from '../../cards/canvas/cosmeticSlots.ts';
import { ItemAssetType } from '../../cards/canvas/ItemAssetType.ts';
import { SharedPicture } from '../../cards/canvas/SharedPicture.ts';
import { QVAcademyItemCanvasView } from '../../cards/items/tokens/QVAcademyItemCanvasView.ts';
import { QVAnimatedItemView } from '../../cards/QVAnimatedItemView.ts';
import { QVItemView } from '../../cards/QVItemView.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { ItemRarity, ItemRatingTier, ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { QVItemCosmeticLayerVO } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

const { LOADED, LOADING } = QVItemView.CLASS;
/**
 * Layers in these slots are given the animated kind of canvas data; the rest get the still kind.
 */
const movingSlots: readonly ItemAssetType[] = [ItemAssetType.ANIMATION_DYNAMIC, ItemAssetType.VFX_DYNAMIC];

/** A layer takes the place of one of its own kind that the rarity brings. */
function combine(
  own: readonly QVItemCosmeticLayerVO[] = [],
  added: readonly QVItemCosmeticLayerVO[],
): QVItemCosmeticLayerVO[] {
  // A map holds one value for each key: the later layer wins but keeps the place of the earlier
  // one. Own layers A and B with added B2 and C give A, B2, C.
  return [...new Map([...own, ...added].map((layer) => [layer.type, layer])).values()];
}

/** The card that an evolution leads to, without a player on it. Such a view shows one card and no other. */
export abstract class QVAcademyPreviewItemView extends KXView {
  private _canvas!: QVAcademyItemCanvasView;
  /**
   * Handed to the canvas in `init` while still empty, then filled by `setLayer` with at most one
   * layer for each slot.
   */
  private readonly assets = new KXHashTable<QVItemCanvasDTO>();

  protected abstract get _size(): ItemViewSize;

  protected override _generate(): HTMLElement {
    this._canvas = this._own(new QVAcademyItemCanvasView());
    const size = this._size === ItemViewSize.LARGE ? 'large' : 'small';
    return el('div', { className: `${size} item academy-preview` }, this._canvas);
  }

  override init(): void {
    super.init();
    this._canvas.init();
    this._canvas.setSize(this._size);
    this._canvas.setAssets(this.assets);
  }

  /** Without a rarity it shows a bare card, which says whether there is a choice to make. */
  async render(
    cosmetics: readonly QVItemCosmeticLayerVO[],
    rarity: QVItemRarityDTO | undefined,
    isStill = false,
    isMultiChoice = false,
  ): Promise<void> {
    const tier = rarity?.levels ? ItemRatingTier.GOLD : ItemRatingTier.NONE;
    this._canvas.setColorMap(rarity?.getLargeColorMap(tier));
    this._canvas.multiChoice = isMultiChoice;
    this._canvas.hasBust = rarity !== undefined; // the bare card brings its own
    this.addClass(LOADING);
    for (const { type: ownType, guid, assetId } of combine(rarity?.defaultCosmetics, cosmetics)) {
      // A still card, or one on which sprites are disabled, swaps each layer for its still
      // counterpart. A layer that has none, or whose type has no slot, is left out.
      const type = isStill || !QVAnimatedItemView.areSpritesEnabled() ? toStillLayer(ownType) : ownType;
      const slot = type && getCosmeticSlot(type);
      if (slot) this.setLayer(slot, AssetLocationUtils.getCosmeticLayerUri({ type, guid, assetId }));
    }
    const bareCard = isMultiChoice ? ItemRarity.MULTI_MANNEQUIN : ItemRarity.MANNEQUIN;
    // The shell is set whatever the cosmetics are, so the table can't be empty from here on unless
    // `dealloc` has cleared it. Its picture is the large one even on a small card; `setLayer`
    // gives it the size of the view.
    this.setLayer(
      ItemAssetType.SHELL,
      rarity
        ? AssetLocationUtils.getShellUri(ItemViewSize.LARGE, 1, rarity.id, tier, rarity.getGuid())
        : AssetLocationUtils.getLocalShellUri(false, bareCard, tier, ItemViewSize.LARGE),
    );
    await Promise.all(this.assets.map((layer) => this.load(layer)));
    if (this.assets.length === 0) return; // it has been torn down in the meantime
    this._canvas.render();
    this.removeClass(LOADING);
    this.addClass(LOADED);
  }

  override dealloc(): void {
    this.assets.clear();
    super.dealloc();
  }

  /** Every layer covers the whole card. */
  private setLayer(slot: ItemAssetType, address: string): void {
    const place = { xPos: 0, yPos: 0, ...cardSizes[this._size] };
    const layer = movingSlots.includes(slot) ? new QVItemAnimationCanvasDTO(place) : new QVItemCanvasDTO(place);
    layer.picture = SharedPicture.get(address);
    this.assets.set(slot, layer);
  }

  /** The card is drawn without what doesn't load. */
  private async load(layer: QVItemCanvasDTO): Promise<void> {
    // Loading is started here only for a card that is on screen already; otherwise this just
    // waits. A failed picture becomes undefined, so it can't make `Promise.all` reject and stop
    // the other layers from being drawn.
    if (this._canvas.isOnScreen) layer.picture?.start();
    layer.element = await layer.picture?.loaded.catch(() => undefined);
  }
}
