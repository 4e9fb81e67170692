import { BrixErrorCode } from '../backend/requests/BrixErrorCode.ts';
import { UINotificationType } from '../core/constants/interfaceEnums.ts';
import { tell, type Outcome } from '../ui/popups/messages.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';

const { SERVICE_IS_DISABLED, STATE_INVALID, ZDC_EXPIRED } = BrixErrorCode;
const { NEGATIVE } = UINotificationType;

/** Says why something hasn't worked; `textKey` is for when nothing is known. Of a challenge that is over, that counts most. */
export function tellFailure(
  { status, error }: Partial<Outcome>,
  textKey: string,
  challenge?: QVZDCChallengeEntity,
): void {
  // What the app knows to be closed isn't asked for; the answer then has only a status.
  const isClosed = [status, error?.code].includes(SERVICE_IS_DISABLED);
  // What is loaded after its end comes without one, and the device's clock may be slow: the back end knows better.
  if (challenge?.hasExpired() || error?.code === ZDC_EXPIRED) tell(NEGATIVE, 'notification.zdcChallenges.expired');
  else if (isClosed) tell(NEGATIVE, 'zdc.notification.disabled');
  else if (error?.code === STATE_INVALID) tell(NEGATIVE, 'notification.zdcChallenges.changedElsewhere');
  else tell(NEGATIVE, textKey);
}
