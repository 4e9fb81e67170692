import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import type { QVZDCChallengeEntity } from '../challenges/data/QVZDCChallengeEntity.ts';
import { saveChallengeSquad } from '../challenges/saveChallengeSquad.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { UINotificationType } from '../core/constants/interfaceEnums.ts';
import { services } from '../registries.ts';
import { tell } from '../ui/popups/messages.ts';
import type { QVSquadEntity } from './data/records/QVSquadEntity.ts';

const { NEGATIVE, NEUTRAL } = UINotificationType;

/** Saves a squad, or that of the challenge, and answers whether it could be. Where it couldn't, the user has been told. */
export async function saveSquad(squad: QVSquadEntity, challenge?: QVZDCChallengeEntity): Promise<boolean> {
  if (challenge) return saveChallengeSquad(challenge);
  const { success, status } = await resultOf(services.Squad.save(squad));
  if (!success) tellUnsaved(squad, status);
  return success;
}

/**
 * Saves a squad while the user goes on, who need not hear of changes that can still be saved. Answers whether the squad still
 * exists.
 */
export async function saveQuietly(squad: QVSquadEntity): Promise<boolean> {
  const { success, status } = await resultOf(services.Squad.save(squad));
  if (!success && !squad.hasUnsavedChanges()) tellUnsaved(squad, status);
  return status !== HttpStatusCode.NOT_FOUND;
}

/** What the back end has refused is undone, and `refusal` says so; anything else is still to be saved. */
export function tellUnsaved(squad: QVSquadEntity, status: number, refusal = 'notification.squad.failedToSave'): void {
  if (status === HttpStatusCode.NOT_FOUND) tell(NEGATIVE, 'notification.squad.deletedElsewhere');
  else if (squad.hasUnsavedChanges()) tell(NEGATIVE, 'popup.error.activesquad.SaveFailed');
  else if (status === HttpStatusCode.PRECONDITION_FAILED) tell(NEUTRAL, 'notification.squad.changedElsewhere');
  else tell(NEGATIVE, refusal);
}
