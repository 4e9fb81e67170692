import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import type { LayerPlace } from '../canvas/QVItemCanvasDTO.ts';
import { cardSizes } from '../canvas/cardSizes.ts';

type Places = Readonly<Partial<Record<ItemAssetType, LayerPlace>>>;

const place = (xPos: number, yPos: number, width: number, height = width): LayerPlace => ({
  xPos,
  yPos,
  width,
  height,
});

/** Where the layers of a player's card lie that don't cover the whole card. */
const places: Readonly<Record<ItemViewSize, Places>> = {
  [ItemViewSize.LARGE]: {
    [ItemAssetType.MAIN]: place(16, -6, 140),
    [ItemAssetType.RANK]: place(45, 14, 11),
    [ItemAssetType.FLAG]: place(15, 71, 20.8, 15.6),
    [ItemAssetType.BADGE]: place(14, 93, 23),
    [ItemAssetType.LEAGUE]: place(123, 139, 15),
    [ItemAssetType.ICON_TRAIT]: place(1.8, 120.8, 11),
  },
  [ItemViewSize.SMALL]: {
    [ItemAssetType.MAIN]: place(12, -1, 80),
    [ItemAssetType.RANK]: place(33, 8, 8),
    [ItemAssetType.FLAG]: place(13, 83.4, 14, 10.5),
    [ItemAssetType.LEAGUE]: place(34, 81.6, 14),
    [ItemAssetType.BADGE]: place(55, 81.6, 14),
    [ItemAssetType.ICON_TRAIT]: place(2, 61, 14),
    [ItemAssetType.ICON_TRAIT_EXTENDED]: place(2, 56, 14),
  },
};

/** Legends have no league: on a small card the others close ranks. */
const legendPlaces: Readonly<Record<ItemViewSize, Places>> = {
  [ItemViewSize.LARGE]: {},
  [ItemViewSize.SMALL]: {
    [ItemAssetType.FLAG]: place(23, 83.4, 14, 10.5),
    [ItemAssetType.BADGE]: place(45, 81.6, 14),
  },
};

export function placeOnCard(type: ItemAssetType, size: ItemViewSize, isLegend: boolean): LayerPlace {
  const own = isLegend ? legendPlaces[size][type] : undefined;
  return own ?? places[size][type] ?? { xPos: 0, yPos: 0, ...cardSizes[size] };
}

/** A picture that covers the whole card; on a small one the person stands a little lower. */
export function placeActionShot(size: ItemViewSize): LayerPlace {
  const offset = size === ItemViewSize.SMALL ? { xPos: 3, yPos: 2 } : { xPos: 0, yPos: 0 };
  return { ...offset, ...cardSizes[size] };
}
