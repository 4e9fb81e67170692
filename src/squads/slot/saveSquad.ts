import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../itemdetails/actions/messages.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

const { NEGATIVE } = UINotificationType;

/**
 * Saves a squad, or that of the challenge, and answers whether it could be. Where it couldn't, the user has been told; the
 * squad stays as it is.
 */
export async function saveSquad(squad: QVSquadEntity, challenge?: QVZDCChallengeEntity): Promise<boolean> {
  if (challenge) return saveChallenge(challenge);
  const { success } = await resultOf(squad.save());
  if (!success) tell(NEGATIVE, 'notification.squad.failedToSave');
  return success;
}

async function saveChallenge(challenge: QVZDCChallengeEntity): Promise<boolean> {
  const { success, error } = await resultOf(services.ZDC.saveChallenge(challenge));
  if (success) return true;
  if (challenge.hasExpired()) tell(NEGATIVE, 'notification.zdcChallenges.expired');
  else if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED) tell(NEGATIVE, 'zdc.notification.disabled');
  else tell(NEGATIVE, 'notification.zdcChallenges.failedToSave');
  return false;
}
