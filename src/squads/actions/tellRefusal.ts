import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';

const { NEGATIVE } = UINotificationType;

const codeOf = ({ status, error }: Outcome): number => error?.code ?? status;

/** Says why the back end wouldn't take a squad's name. `failure` is for all other reasons. */
export function tellNameRefusal(outcome: Outcome, failure = 'popup.body.genericError'): void {
  const code = codeOf(outcome);
  if (code === BrixErrorCode.NAME_EXISTS) tell(NEGATIVE, 'popup.error.duplicateSquadName');
  else if (code === BrixErrorCode.PROFANITY) tell(NEGATIVE, 'popup.error.profanity');
  else tell(NEGATIVE, failure);
}

/** Says why the back end wouldn't take a new squad, unless the user knows. */
export function tellSquadRefusal(outcome: Outcome & { readonly isExplained: boolean }, failure?: string): void {
  if (outcome.isExplained || handleCritical(outcome)) return;
  if (codeOf(outcome) !== BrixErrorCode.PERMISSION_DENIED) {
    tellNameRefusal(outcome, failure);
    return;
  }
  tell(NEGATIVE, 'popup.error.squadsFull');
  services.Squad.resetSquadsCache(); // the list has to show those that were made elsewhere
}
