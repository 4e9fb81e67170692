/*
 * Turns a change of an event token's balance into a toast, or into nothing. The gain is the
 * difference of the two balances. A token with a limit goes on to `createLimitToast`, which picks
 * type and texts by the period's earnings; the others get one neutral line. A call can also use up
 * a pending claim.
 */
import type { AppNotification, PayloadOf } from '../../core/base/AppNotification.ts';
import { EventTokenNotificationState } from '../../core/constants/eventTokenEnums.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { UIEventTokenNotificationDTO } from '../../core/toasts/UIEventTokenNotificationDTO.ts';
import { UINotificationDTO } from '../../core/toasts/UINotificationDTO.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import type { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { services } from '../../registries.ts';

type BalanceUpdate = PayloadOf<typeof AppNotification.EVENT_TOKEN_BALANCE_UPDATE>;

const { LIMIT_NOT_REACHED, LIMIT_REACHED, LIMIT_EXCEEDED } = EventTokenNotificationState;

/**
 * Indexed by state without a fallback, so each state needs its entry. `message` takes the name and
 * the gain, `progress` the period and a count.
 */
const looks = {
  [LIMIT_NOT_REACHED]: {
    type: UINotificationType.NEUTRAL,
    message: 'notification.eventToken.earned',
    progress: 'notification.eventToken.periodProgress',
  },
  [LIMIT_REACHED]: {
    type: UINotificationType.POSITIVE,
    message: 'notification.eventToken.limitReached',
    progress: 'notification.eventToken.periodLimitReached',
  },
  [LIMIT_EXCEEDED]: {
    type: UINotificationType.NEGATIVE,
    message: 'notification.eventToken.overLimit',
    progress: 'notification.eventToken.periodLimitReached',
  },
};

/** The toast on a token whose earnings count towards a limit in each period. */
function createLimitToast(
  { limitRefreshPeriod: limit, refreshPeriod }: QVEventTokenEntity,
  name: string,
  gained: number,
  earned: number,
): UIEventTokenNotificationDTO {
  const { Localization } = services;
  // The first argument is the period's total before this gain: 120 earned with 50 gained gives 70.
  // The floor of 0 covers a gain above the period's total, such as 50 against 30.
  const state = QVEventTokenUtils.getNotificationState(Math.max(earned - gained, 0), earned, limit);
  const { type, message, progress } = looks[state];
  const period = Localization.localize(QVEventTokenUtils.getRefreshPeriodLocKey(refreshPeriod));
  // Over the limit the text counts no further than the limit: 120 earned of 100 reads as 100.
  const counted = state === LIMIT_EXCEEDED ? limit : earned;
  const periodProgress = Localization.localize(progress, [period, Localization.localizeNumber(counted)]);
  return new UIEventTokenNotificationDTO(
    Localization.localize(message, [name, Localization.localizeNumber(gained)]),
    type,
    Localization.localize('notification.eventToken.secondaryLine', [
      periodProgress,
      Localization.localizeNumber(limit),
    ]),
    periodProgress,
  );
}

/** A toast on a balance that grew, or that should have grown as the user has redeemed a token. */
export function createEventTokenToast(update: BalanceUpdate): UINotificationDTO | undefined {
  const { EventToken, Localization } = services;
  // From 40 to 65 gives 25. A fall from 65 to 40 gets no toast and returns before the claim is
  // touched.
  const gained = update.amount - update.previousBalance;
  if (gained < 0) return undefined;
  // Kept out of the condition below, where `&&` would skip the call for a balance that grew.
  const hasRedeemed = EventToken.consumePendingEventTokenClaim(update.currencyName);
  if (gained === 0 && !hasRedeemed) return undefined;

  const definition = EventToken.getDefinition(update.currencyName);
  // A token without a definition goes by its currency name and gets the neutral toast at the end.
  const name = definition ? Localization.localize(definition.displayName) : update.currencyName;
  if (definition?.hasLimit()) return createLimitToast(definition, name, gained, update.periodEarnedCurrent);
  const message = Localization.localize('notification.eventToken.earned', [name, Localization.localizeNumber(gained)]);
  return new UINotificationDTO(message, UINotificationType.NEUTRAL);
}
