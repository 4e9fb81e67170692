import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { KXImageView } from '../../../ui/controls/images/KXImageView.ts';

/** Shows a picture or, when it doesn't load, another one. */
export function showPicture(image: KXImageView, address: string, fallback?: string): void {
  const showFallback = (): void => {
    image.onerror = undefined;
    image.src = fallback!;
  };
  image.onerror = fallback ? showFallback : undefined;
  image.src = address;
}

/** Shows a club's badge; a club without one of its own gets the plain one. */
export function showClubBadge(image: KXImageView, assetId: number): void {
  const getAddress = (id: number): string => AssetLocationUtils.getBadgeImageUri(id, UIThemeVariation.DARK);
  showPicture(image, getAddress(assetId), getAddress(QVItemEntity.DEFAULT_ASSET_ID));
}
