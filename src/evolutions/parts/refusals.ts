import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

const { BAD_REQUEST, RATE_LIMIT, SERVER_ERROR } = HttpStatusCode;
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

/** Says why an evolution doesn't show what it would do for a player. */
export function explainPreview(answer: Outcome, slot: QVAcademySlotEntity): void {
  const { status, error } = answer;
  if (slot.timed && error?.code === BrixErrorCode.QV_BAD_REQUEST) {
    if (services.Academy.getTimedSlotLimit() > 0) tell(NEGATIVE, 'academy.timedslot.limitReachedTitle');
    showTrainingLimit();
  } else if (error?.code === BrixErrorCode.UNABLE_TO_APPLY) {
    tell(NEGATIVE, 'academy.feature.already-applied');
    showNotice('academy.timedslot.warningTitle', 'academy.feature.already-applied');
  } else {
    const isAboutPlayer = status >= BAD_REQUEST && status < SERVER_ERROR && status !== RATE_LIMIT && !slot.isStarted();
    const critical = 'academy.preview.loaderror';
    explain(answer, { critical, other: isAboutPlayer ? 'academy.preview.unexpectederror' : critical });
  }
}

/** Whether too many players are in training for another one. The user has been told then. */
export function hasNoRoom(slot: QVAcademySlotEntity | undefined): boolean {
  const isFull = slot?.timed === true && services.Academy.isTimedSlotsReachedLimit();
  if (isFull) showTrainingLimit();
  return isFull;
}

/** Says why no other training can begin now. */
function showTrainingLimit(): void {
  if (services.Academy.getTimedSlotLimit() <= 0) tell(NEGATIVE, 'academy.timedslot.closed');
  else showNotice('academy.timedslot.limitReachedTitle', 'academy.timedslot.limitReachedDescription');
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
