import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { carryOut, createAnswer, type Load } from '../../backend/requests/results.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { findOut, tell } from '../../ui/popups/messages.ts';

interface ModeEvent {
  hasOutStandingRewards(): boolean;
}

const { NOT_FOUND, UNKNOWN } = HttpStatusCode;

/**
 * Hands on what a claim has brought. Where its answer got lost, the event tells whether it was claimed. What has come nobody
 * knows then, but the user hears that it did.
 */
export function claimPrize<Claim extends { readonly rewards: readonly unknown[] }>(
  claim: Load<Claim>,
  loadEvent: () => Promise<ModeEvent | undefined>,
): Load<Claim> {
  return carryOut(createAnswer<Claim>(), async (answer) => {
    Object.assign(answer, await resultOf(claim));
    if (answer.response && answer.response.rewards.length > 0) return;
    // The web view sends a request again that got no answer; the second one then finds that nothing is left.
    const isRefused = answer.success || answer.status === NOT_FOUND;
    if (isRefused) Object.assign(answer, { success: false, status: UNKNOWN });
    const isClaimed = await findOut(answer, async () => {
      const event = await loadEvent();
      return event && !event.hasOutStandingRewards();
    });
    if (!isClaimed) return;
    answer.isExplained = true;
    // It may have been claimed on a console, and another option.
    if (isRefused) tell(UINotificationType.NEUTRAL, 'notification.modes.alreadyClaimed');
    else tell(UINotificationType.POSITIVE, 'notification.scmp.claimSuccess');
  });
}
