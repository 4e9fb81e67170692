import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { ItemViewSize, UIThemeVariation } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { ItemLayerType } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import { getCosmeticSlot, toStillLayer } from '../canvas/cosmeticSlots.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import type { LayerPlace } from '../canvas/QVItemCanvasDTO.ts';
import { placeActionShot, placeOnCard } from './playerLayouts.ts';
import { getTraitIconUri } from './traitIcons.ts';

/** A picture on a player's card. */
export interface PlayerLayer {
  /** Its key in the card's table: an `ItemAssetType`, or the key of a play style's sign. */
  readonly key: string;
  readonly place: LayerPlace;
  readonly address: string;
  /** What to show when the picture doesn't load. */
  readonly substitute?: PlayerLayer;
  readonly cosmetic?: ItemLayerType;
}

export interface PlayerLayerOptions {
  readonly rarity: QVItemRarityDTO;
  readonly size: ItemViewSize;
  /** Whether badges stand on a light ground. */
  readonly isLight: boolean;
  readonly areSpritesEnabled: boolean;
  readonly isSfxShown: boolean;
}

const MAX_TRAITS = 5;
/** The beginning of the keys for the signs of play styles. */
const TRAIT = 'trait';

/** The portrait for players of whom there is none. */
export function getDefaultPortrait(item: QVItemEntity): number {
  if (item.isBronzeRating()) return QVItemEntity.DEFAULT_BRONZE_ASSET_ID;
  return item.isSilverRating() ? QVItemEntity.DEFAULT_SILVER_ASSET_ID : QVItemEntity.DEFAULT_GOLD_ASSET_ID;
}

/** A special card may have a picture of its own, which covers the whole card. */
function getPortrait(item: QVItemEntity, size: ItemViewSize): PlayerLayer {
  const key = ItemAssetType.MAIN;
  const place = placeOnCard(key, size, false);
  const toAddress = (id: number): string => AssetLocationUtils.getPortraitImageUri(id);
  const common = { key, place, address: toAddress(getDefaultPortrait(item)) };
  const plain = { key, place, address: toAddress(item.databaseId), substitute: common };
  if (item.guidAssetId === '' || !item.isSpecial()) return plain;
  const address = AssetLocationUtils.getPortraitImageUri(item.definitionId, item.guidAssetId);
  return { key, place: placeActionShot(size), address, substitute: plain };
}

/** The flag, the badge and the league. A hero's league takes the place of the badge, and legends have no league. */
function getOrigins(item: QVItemEntity, { size, isLight }: PlayerLayerOptions): PlayerLayer[] {
  const theme = isLight ? UIThemeVariation.LIGHT : UIThemeVariation.DARK;
  const none = QVItemEntity.DEFAULT_ASSET_ID;
  const toLayer = (key: ItemAssetType, address: string, substitute: string): PlayerLayer => {
    const place = placeOnCard(key, size, item.isLegend());
    return { key, place, address, substitute: { key, place, address: substitute } };
  };
  const toLeague = (key: ItemAssetType): PlayerLayer =>
    toLayer(
      key,
      AssetLocationUtils.getLeagueImageUri(item.leagueId, theme),
      AssetLocationUtils.getLeagueImageUri(none),
    );
  const flag = toLayer(
    ItemAssetType.FLAG,
    AssetLocationUtils.getFlagImageUri(item.nationId, UIThemeVariation.DARK),
    AssetLocationUtils.getFlagImageUri(none),
  );
  if (item.isLeagueHeroItem()) return [flag, toLeague(ItemAssetType.BADGE)];
  const badge = toLayer(
    ItemAssetType.BADGE,
    AssetLocationUtils.getBadgeImageUri(item.teamId, theme),
    AssetLocationUtils.getBadgeImageUri(none),
  );
  return item.isLegend() ? [flag, badge] : [flag, badge, toLeague(ItemAssetType.LEAGUE)];
}

/** The card's own artwork. What nobody knows how to draw is left out. */
function getCosmetics(item: QVItemEntity, options: PlayerLayerOptions): PlayerLayer[] {
  const { rarity, size, areSpritesEnabled, isSfxShown } = options;
  return item.getCombinedCosmetics(rarity).updated.flatMap(({ type: ownType, guid, assetId }) => {
    const type = areSpritesEnabled ? ownType : toStillLayer(ownType);
    const key = type && getCosmeticSlot(type);
    if (!key || (type === ItemLayerType.SFX && !isSfxShown)) return [];
    const address = AssetLocationUtils.getCosmeticLayerUri({ type, guid, assetId });
    return [{ key, place: placeOnCard(key, size, false), address, cosmetic: type }];
  });
}

export function isTraitKey(key: string): boolean {
  return key === ItemAssetType.ICON_TRAIT_EXTENDED || key.startsWith(TRAIT);
}

/**
 * The signs of the strongest play styles: on a large card one above the other at the edge, where nobody's shirt reaches, on
 * a small one in a pile with the first on top.
 */
function getTraits(item: QVItemEntity, size: ItemViewSize): PlayerLayer[] {
  const ids = [...new Set(item.getPlusRoroDezovs().map(({ traitId }) => traitId))];
  if (size === ItemViewSize.SMALL && ids.length > 1) {
    const key = ItemAssetType.ICON_TRAIT_EXTENDED;
    return [{ key, place: placeOnCard(key, size, false), address: getTraitIconUri(ids[0]!) }];
  }
  const first = placeOnCard(ItemAssetType.ICON_TRAIT, size, false);
  return ids.slice(0, MAX_TRAITS).map((id, index) => ({
    key: `${TRAIT}${id}`,
    place: { ...first, yPos: first.yPos - 13 * index },
    address: getTraitIconUri(id),
  }));
}

/** All pictures on a player's card but the card itself. */
export function getPlayerLayers(item: QVItemEntity, options: PlayerLayerOptions): PlayerLayer[] {
  const { size } = options;
  const key = ItemAssetType.RANK;
  const address = AssetLocationUtils.getPlayerRatingUri(item.rankId);
  return [
    getPortrait(item, size),
    ...(item.hasRank() ? [{ key, place: placeOnCard(key, size, false), address }] : []),
    ...getOrigins(item, options),
    ...getTraits(item, size),
    ...getCosmetics(item, options),
  ];
}
