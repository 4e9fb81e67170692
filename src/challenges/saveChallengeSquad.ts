import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { UINotificationType } from '../core/constants/interfaceEnums.ts';
import { services } from '../registries.ts';
import { tell } from '../ui/popups/messages.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import { tellFailure } from './tellFailure.ts';

const { NEGATIVE, NEUTRAL } = UINotificationType;

/** Answers whether the challenge's squad could be saved. Where it couldn't, the user has been told; the squad stays as it is. */
export async function saveChallengeSquad(challenge: QVZDCChallengeEntity): Promise<boolean> {
  const answer = await resultOf(services.ZDC.saveChallenge(challenge));
  if (answer.success) return true;
  if (answer.status === HttpStatusCode.PRECONDITION_FAILED) tell(NEUTRAL, 'notification.squad.changedElsewhere');
  else if (services.ZDC.isUnsaved(challenge)) tell(NEGATIVE, 'popup.error.activesquad.SaveFailed');
  else tellFailure(answer, 'notification.zdcChallenges.failedToSave', challenge);
  return false;
}
