import { ItemLayerType } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import { ItemAssetType } from './ItemAssetType.ts';

const slots: ReadonlyMap<ItemLayerType, ItemAssetType> = new Map([
  [ItemLayerType.EMBELLISHMENT, ItemAssetType.EMBELLISHMENT],
  [ItemLayerType.BG_FRAME, ItemAssetType.BG_FRAME],
  [ItemLayerType.ANIMATION_DYNAMIC, ItemAssetType.ANIMATION_DYNAMIC],
  [ItemLayerType.ANIMATION_FALLBACK, ItemAssetType.ANIMATION_FALLBACK],
  [ItemLayerType.VFX_DYNAMIC, ItemAssetType.VFX_DYNAMIC],
  [ItemLayerType.VFX_FALLBACK, ItemAssetType.VFX_FALLBACK],
  [ItemLayerType.VFX_STATIC, ItemAssetType.VFX_STATIC],
  [ItemLayerType.SFX, ItemAssetType.SFX],
  [ItemLayerType.FOIL_DYNAMIC, ItemAssetType.ANIMATION_FOIL],
  [ItemLayerType.FOIL_FALLBACK, ItemAssetType.STATIC_FOIL],
]);

const stillLayers: ReadonlyMap<ItemLayerType, ItemLayerType> = new Map([
  [ItemLayerType.ANIMATION_DYNAMIC, ItemLayerType.ANIMATION_FALLBACK],
  [ItemLayerType.VFX_DYNAMIC, ItemLayerType.VFX_FALLBACK],
]);

/** Which layer is drawn in place of a moving one while nothing may move; none for a foil, which has a still one beside it. */
export function toStillLayer(type: ItemLayerType): ItemLayerType | undefined {
  return type === ItemLayerType.FOIL_DYNAMIC ? undefined : (stillLayers.get(type) ?? type);
}

/** Where a layer of a card's own artwork is drawn; none for a kind that cards don't know. */
export function getCosmeticSlot(type: ItemLayerType): ItemAssetType | undefined {
  return slots.get(type);
}
