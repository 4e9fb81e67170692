import { AssetLocationUtils } from '../items/AssetLocationUtils.ts';
import { EventTokenIconVariant } from '../items/enums/itemEnums.ts';
import { KXImageView } from '../ui/controls/images/KXImageView.ts';

/** As much of an event token as its picture depends on. */
interface EventTokenPicture {
  readonly assetId: string;
}

/** The picture of an event token. */
export class QVEventTokenIconView extends KXImageView {
  static readonly FALLBACK_FLAT = 'images/eventTokenFallbackFlat.png';
  static readonly FALLBACK_RENDERED = 'images/eventTokenFallbackRendered.png';

  static getFallback(variant: EventTokenIconVariant): string {
    return variant === EventTokenIconVariant.FLAT ? this.FALLBACK_FLAT : this.FALLBACK_RENDERED;
  }

  /** Shows the token's picture, or a common one when it has none. */
  static applyToImage(image: KXImageView, token: EventTokenPicture | undefined, variant: EventTokenIconVariant): void {
    const fallback = this.getFallback(variant);
    image.onerror = () => {
      image.onerror = null;
      image.src = fallback;
    };
    image.src = token ? AssetLocationUtils.getEventTokenIconUri(token.assetId, variant) : fallback;
  }

  setDefinition(token: EventTokenPicture | undefined, variant: EventTokenIconVariant): void {
    QVEventTokenIconView.applyToImage(this, token, variant);
  }
}
