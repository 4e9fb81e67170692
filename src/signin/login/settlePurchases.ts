import { resultOf } from '../../core/base/resultOf.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';

async function setUpMobileStore(): Promise<boolean> {
  try {
    if (!plugins.quarn) return false;
    await plugins.quarn.setupMTX();
    return true;
  } catch {
    return false;
  }
}

/**
 * Has points credited that this device still has receipts for. Prepares the mobile store for a PC persona, the only one that buys there, and has points credited that were bought
 * outside the app. While that fails, the user can't spend points.
 */
export async function settlePurchases(): Promise<void> {
  const { MTX, User } = services;
  const user = User.getUser();
  if (!user) return;
  void MTX.creditOpenPurchases(); // it tells the user itself, whenever that may be
  if (!user.getSelectedPersona()?.isPC) {
    user.hasUnrecoveredMIRVPointsTransaction = false;
  } else if (!MTX.isMTXEnabled()) {
    return;
  } else if (await setUpMobileStore()) {
    const { success, data } = await resultOf(MTX.consumeEntitlements());
    user.hasUnrecoveredMIRVPointsTransaction = !success;
    if (success && data?.entitlementAwarded) User.requestCurrencies();
  } else {
    MTX.disableQuarnMTX();
  }
}
