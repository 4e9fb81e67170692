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
 * Has all points credited that were paid for: those for which this device still holds receipts, and those that were bought
 * outside the app. While the latter fails, the user can't spend points. Prepares the mobile store for a PC persona, the only
 * one that buys there.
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
