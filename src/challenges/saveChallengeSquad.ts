import { BrixErrorCode } from '../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import { getAppMain } from '../core/appMain.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { UINotificationType } from '../core/constants/interfaceEnums.ts';
import { services } from '../registries.ts';
import { tell, type Outcome } from '../ui/popups/messages.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import { tellFailure } from './tellFailure.ts';

const { SOME_ITEMS_NOT_FREE } = BrixErrorCode;
const { NEGATIVE, NEUTRAL } = UINotificationType;

/** Answers whether the challenge's squad could be saved. Where it couldn't, the user has been told; the squad stays as it is. */
export async function saveChallengeSquad(challenge: QVZDCChallengeEntity): Promise<boolean> {
  const answer = await resultOf(services.ZDC.saveChallenge(challenge));
  if (!answer.success) tellUnsaved(challenge, answer);
  return answer.success;
}

/** Saves it while the user goes on, who need not hear of changes that the app keeps and sends again. */
export async function saveChallengeQuietly(challenge: QVZDCChallengeEntity): Promise<void> {
  const answer = await resultOf(services.ZDC.saveChallenge(challenge));
  if (!answer.success && !services.ZDC.isUnsaved(challenge)) tellUnsaved(challenge, answer);
}

function tellUnsaved(challenge: QVZDCChallengeEntity, answer: Outcome): void {
  const code = answer.error?.code;
  if (code === SOME_ITEMS_NOT_FREE) getAppMain().getNetworkErrorController().handleStatus(code);
  else if (answer.status === HttpStatusCode.PRECONDITION_FAILED) tell(NEUTRAL, 'notification.squad.changedElsewhere');
  else if (services.ZDC.isUnsaved(challenge)) tell(NEGATIVE, 'popup.error.activesquad.SaveFailed');
  else tellFailure(answer, 'notification.zdcChallenges.failedToSave', challenge);
}
