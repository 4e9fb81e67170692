import type { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { QOR_MILESTONE_EVT_MODE } from '../../core/constants/appConstants.ts';
import {
  QOREventType,
  QORMilestoneEventType,
  QORMileStoneEventMoment,
  type QORMilestoneEventId,
} from '../../core/telemetry/telemetryEnums.ts';
import type { QVPlayerHealthStatEntity } from '../../playerhealth/QVPlayerHealthStatEntity.ts';
import { controllers, services } from '../../registries.ts';
import type { NavigationStack } from '../../ui/base/NavigationStack.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { waitUnderShield } from '../../ui/popups/messages.ts';

const IGNORE = 'IGNORE_TAPPED';
const REVIEW = 'REVIEW_TAPPED';

function report(mstid: QORMilestoneEventId | undefined, moment: QORMileStoneEventMoment): void {
  if (!mstid) return;
  const type = QORMilestoneEventType.PLAY_TIME;
  services.QOR.sendData(QOREventType.MILESTONE, { mode: QOR_MILESTONE_EVT_MODE, moment, mstid, type });
}

/** The statistic, when the user has set a limit for it and reached it. */
async function findReachedLimit(statId: PlayerHealthStatId): Promise<QVPlayerHealthStatEntity | undefined> {
  const { success, data } = await waitUnderShield(services.PlayerHealth.readPlayerHealth());
  const playerHealth = success ? data?.playerHealth : undefined;
  const stat = playerHealth?.enabled ? playerHealth.getStatById(statId) : undefined;
  return stat?.isLimitReached() ? stat : undefined;
}

/**
 * Whether a purchase may go on. At the user's own limit a popup asks; who wants to review the limits gets to their screen
 * and buys nothing. The collector hears of the limit as a milestone, if it has one.
 */
export async function passSpendingLimit(
  statId: PlayerHealthStatId,
  navigationController: NavigationStack,
  milestone?: QORMilestoneEventId,
): Promise<boolean> {
  if (!services.PlayerHealth.isIgnoreLimitPeriodExpired(statId)) return true;
  const stat = await findReachedLimit(statId);
  if (!stat) return true;
  report(milestone, QORMileStoneEventMoment.COMPLETE);
  const popup = new controllers.QVPlayerHealthLimitPopupViewController();
  popup.init();
  popup.getView().setContentByType(stat.id, stat.limit);
  const choice = new Promise((resolve) => popup.onExit.observe(popup, (_, result) => resolve(result)));
  gPopupClickShield.setActivePopup(popup);
  const result = await choice;
  if (result === REVIEW) {
    const limits = new controllers.QVPlayerHealthViewController();
    limits.init();
    navigationController.pushViewController(limits, true);
  }
  if (result !== IGNORE) return false;
  report(milestone, QORMileStoneEventMoment.IGNORE);
  services.PlayerHealth.storeLimitIgnoredTimestamp(statId);
  return true;
}
