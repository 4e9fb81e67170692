import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { saveChallengeSquad } from '../../challenges/saveChallengeSquad.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

/**
 * Saves a squad, or that of the challenge, and answers whether it could be. Where it couldn't, the user has been told; the
 * squad stays as it is.
 */
export async function saveSquad(squad: QVSquadEntity, challenge?: QVZDCChallengeEntity): Promise<boolean> {
  if (challenge) return saveChallengeSquad(challenge);
  const { success } = await resultOf(squad.save());
  if (!success) tell(UINotificationType.NEGATIVE, 'notification.squad.failedToSave');
  return success;
}
