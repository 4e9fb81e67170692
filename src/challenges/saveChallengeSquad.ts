import { resultOf } from '../core/base/resultOf.ts';
import { services } from '../registries.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import { tellFailure } from './tellFailure.ts';

/** Answers whether the challenge's squad could be saved. Where it couldn't, the user has been told; the squad stays as it is. */
export async function saveChallengeSquad(challenge: QVZDCChallengeEntity): Promise<boolean> {
  const answer = await resultOf(services.ZDC.saveChallenge(challenge));
  if (!answer.success) tellFailure(answer, 'notification.zdcChallenges.failedToSave', challenge);
  return answer.success;
}
