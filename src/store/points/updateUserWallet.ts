import type { KXServerErrorVO } from '../../backend/requests/KXServerErrorVO.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../ui/layers/shields.ts';

/** Has the app's own alert deal with an error after which the session can't go on. Answers whether it is such a one. */
export function handleCriticalError(error: KXServerErrorVO | undefined): boolean {
  const alerts = getAppMain().getNetworkErrorController();
  if (!error || !alerts.checkCriticalStatus(error.code)) return false;
  alerts.handleStatus(error.code);
  return true;
}

/** Fetches the balances after points were bought outside the app. */
export async function updateUserWallet(): Promise<void> {
  gClickShield.showShield(ClickShieldType.LOADING);
  const { error } = await resultOf(services.User.requestCurrencies());
  gClickShield.hideShield(ClickShieldType.LOADING);
  handleCriticalError(error);
}
