import { PurchasePackTier } from '../../backend/wire/rewards.ts';
import { KXNumberDrawBox } from './KXNumberDrawBox.ts';

/** Chooses among the pictures of what comes out of a pack. */
export class PackUtils {
  private static readonly foregroundAssetIdRandomizer: Readonly<Partial<Record<PurchasePackTier, KXNumberDrawBox>>> = {
    [PurchasePackTier.BRONZE]: new KXNumberDrawBox(4),
    [PurchasePackTier.SILVER]: new KXNumberDrawBox(4),
    [PurchasePackTier.GOLD]: new KXNumberDrawBox(4),
    [PurchasePackTier.SPECIAL]: new KXNumberDrawBox(1),
  };

  static hasForeground(tier: PurchasePackTier): boolean {
    return tier in this.foregroundAssetIdRandomizer;
  }

  /** -1 for a tier without such pictures. */
  static getForegroundId(tier: PurchasePackTier): number {
    return this.foregroundAssetIdRandomizer[tier]?.draw() ?? -1;
  }
}
