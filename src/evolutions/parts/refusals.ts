import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';

const { NEGATIVE } = UINotificationType;

interface Reasons {
  /** The key of what the user is told when the app can't go on. */
  readonly critical: string;
  readonly other: string;
}

/** Whether there are no evolutions for now. */
export function isClosed({ status, error }: Outcome): boolean {
  return status === HttpStatusCode.SERVICE_UNAVAILABLE_ERROR || error?.code === BrixErrorCode.SERVICE_IS_DISABLED;
}

/** Says why something about evolutions didn't work. */
export function explain(refusal: Outcome, { critical, other }: Reasons): void {
  if (handleCritical(refusal)) tell(NEGATIVE, critical);
  else tell(NEGATIVE, isClosed(refusal) ? 'academy.feature.disabled' : other);
}

/** Tells the user something that has to be read. */
export function showNotice(titleKey: string, messageKey: string): void {
  const { Localization } = services;
  const dialog = new KXDialogViewController({
    title: Localization.localize(titleKey),
    message: Localization.localize(messageKey),
    continueOption: { labelEnum: UIDialogOptions.OK },
  });
  gPopupClickShield.setActivePopup(dialog);
}
