import type { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVPlayerHealthStatEntity } from '../../playerhealth/QVPlayerHealthStatEntity.ts';
import { controllers, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';

const IGNORE = 'IGNORE_TAPPED';
const REVIEW = 'REVIEW_TAPPED';

/** The statistic, when the user has set a limit for it and reached it. */
async function findReachedLimit(statId: PlayerHealthStatId): Promise<QVPlayerHealthStatEntity | undefined> {
  const { success, data } = await resultOf(services.PlayerHealth.readPlayerHealth());
  const playerHealth = success ? data?.playerHealth : undefined;
  const stat = playerHealth?.enabled ? playerHealth.getStatById(statId) : undefined;
  return stat?.isLimitReached() ? stat : undefined;
}

/**
 * Whether a purchase may go on. At the user's own limit a popup asks; who wants to review the limits gets to their screen
 * and buys nothing.
 */
export async function passSpendingLimit(
  statId: PlayerHealthStatId,
  navigationController: QVNavigationController,
): Promise<boolean> {
  const { QVPlayerHealthLimitPopupViewController: Popup, QVPlayerHealthViewController: Limits } = controllers;
  if (!services.PlayerHealth.isIgnoreLimitPeriodExpired(statId)) return true;
  const stat = await findReachedLimit(statId);
  if (!stat || !Popup) return true;
  const popup = new Popup();
  popup.init();
  popup.getView().setContentByType(stat.id, stat.limit);
  const choice = new Promise((resolve) => popup.onExit.observe(popup, (_, result) => resolve(result)));
  gPopupClickShield.setActivePopup(popup);
  const result = await choice;
  if (result === REVIEW && Limits) {
    const limits = new Limits();
    limits.init();
    navigationController.pushViewController(limits, true);
  }
  if (result === IGNORE) services.PlayerHealth.storeLimitIgnoredTimestamp(statId);
  return result === IGNORE;
}
