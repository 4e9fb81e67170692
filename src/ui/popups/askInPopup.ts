import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { gPopupClickShield } from '../layers/shields.ts';
import { QVActionConfirmationPopupViewController } from './QVActionConfirmationPopupViewController.ts';
import type { Subject } from './Subject.ts';

export interface Question {
  readonly title: string;
  readonly body: string;
  /** Stands out below the body. */
  readonly warning?: string | undefined;
  readonly subject?: Subject | undefined;
  /** Whether something is gone after a yes: sold or deleted. */
  readonly isLoss?: boolean;
  /** The answers' texts, where they are other than yes and no. */
  readonly confirm?: string;
  readonly cancel?: string;
  /** Whether the user can choose not to be asked again. */
  readonly canBeSwitchedOff?: boolean;
}

export interface Answer {
  readonly isConfirmed: boolean;
  readonly asksAgain: boolean;
}

/** Asks before something that has consequences. The question waits for its turn when another popup is open. */
export function askInPopup(question: Question): Promise<Answer> {
  const { title, body, warning, subject, isLoss, confirm, cancel, canBeSwitchedOff = false } = question;
  const popup = new QVActionConfirmationPopupViewController();
  popup.modalCanDismissFromShield = false;
  popup.modalDisplayDimensions.width = '380px';
  popup.setTitleText(title);
  popup.setBodyText(body);
  if (warning) popup.setWarning(warning);
  if (subject) popup.setSubject(subject);
  if (isLoss) popup.setLoss();
  if (confirm) popup.setConfirmButtonText(confirm);
  if (cancel) popup.setCancelButtonText(cancel);
  popup.toggleConfirmAlwaysDisplay(canBeSwitchedOff);
  const answer = new Promise<Answer>((resolve) =>
    popup.onExit.observe(popup, (_, option) =>
      resolve({ isConfirmed: option === UIDialogOptions.OK, asksAgain: popup.getShowConfirmationPopup() }),
    ),
  );
  gPopupClickShield.setActivePopup(popup);
  return answer;
}
