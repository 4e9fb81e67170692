import type { QVZDCChallengeEntity } from '../challenges/data/QVZDCChallengeEntity.ts';
import { saveChallengeSquad } from '../challenges/saveChallengeSquad.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { UINotificationType } from '../core/constants/interfaceEnums.ts';
import { services } from '../registries.ts';
import { tell } from '../ui/popups/messages.ts';
import type { QVSquadEntity } from './data/records/QVSquadEntity.ts';

const { NEGATIVE } = UINotificationType;

/** Saves a squad, or that of the challenge, and answers whether it could be. Where it couldn't, the user has been told. */
export async function saveSquad(squad: QVSquadEntity, challenge?: QVZDCChallengeEntity): Promise<boolean> {
  if (challenge) return saveChallengeSquad(challenge);
  const { success } = await resultOf(services.Squad.save(squad));
  if (!success) tellUnsaved(squad);
  return success;
}

/** Saves a squad while the user goes on, who need not hear of changes that can still be saved. */
export async function saveQuietly(squad: QVSquadEntity): Promise<void> {
  const { success } = await resultOf(services.Squad.save(squad));
  if (!success && !squad.hasUnsavedChanges()) tellUnsaved(squad);
}

/** What the back end has refused is undone; anything else is still to be saved. */
export function tellUnsaved(squad: QVSquadEntity): void {
  const isPending = squad.hasUnsavedChanges();
  tell(NEGATIVE, isPending ? 'popup.error.activesquad.SaveFailed' : 'notification.squad.failedToSave');
}
