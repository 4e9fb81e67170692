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

/** Fetches the balances after points may have been bought outside the app. Answers whether there are more of them. */
export async function updateUserWallet(): Promise<boolean> {
  const getPoints = () => services.User.getUser()?.points.amount ?? 0;
  const before = getPoints();
  gClickShield.showShield(ClickShieldType.LOADING);
  const { error } = await resultOf(services.User.requestCurrencies());
  gClickShield.hideShield(ClickShieldType.LOADING);
  handleCriticalError(error);
  return getPoints() > before;
}
