import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { done, takeOver, type Outcome as RequestOutcome } from '../../backend/requests/results.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import type { Morphology } from '../../core/texts/KXLocalizationService.ts';
import { repositories, services, utils } from '../../registries.ts';
import { ClickShieldType } from '../layers/KXClickShieldView.ts';
import { gClickShield } from '../layers/shields.ts';
import type { QVPopupDTO } from './QVPopupDTO.ts';
import type { Subject } from './Subject.ts';

/** A refusal has an error code, a request that got no answer only a status. */
export interface Outcome {
  readonly status: number;
  readonly error?: { readonly code: number } | undefined;
}

/** Shows a text as a toast. */
export function tell(
  type: UINotificationType,
  key: string,
  args?: readonly (string | number)[],
  form?: Morphology,
): void {
  services.Notification.queue([services.Localization.localize(key, args, form), type]);
}

/** Asks one of the catalogue's questions; the parameters fill its text. */
export function confirm(popup: QVPopupDTO, subject?: Subject, params?: readonly (string | number)[]): Promise<boolean> {
  return new Promise((resolve) =>
    utils.PopupManager.showConfirmation(
      popup,
      { subject, params },
      () => resolve(true),
      () => resolve(false),
    ),
  );
}

/** Nothing can be tapped until the answer is there; only a screen that is just loading can be left. */
export async function waitUnderShield<Answer>(work: KXObservable<[answer: Answer]> | Promise<Answer>): Promise<Answer> {
  const hide = gClickShield.showLoading();
  try {
    return await (work instanceof Promise ? work : resultOf(work));
  } finally {
    hide();
  }
}

/** The code or status after which the app can't go on, if it is one. */
export function findCritical({ status, error }: Outcome): number | undefined {
  const controller = getAppMain().getNetworkErrorController();
  return [error?.code ?? status, status].find((code) => controller.checkCriticalStatus(code));
}

/** Explains a failure in an alert, or ends the session after it. */
export function showFailure(outcome: Outcome): void {
  const code = findCritical(outcome) ?? outcome.error?.code ?? outcome.status;
  getAppMain().getNetworkErrorController().handleStatus(code);
}

/** Has such a failure end the session; answers whether it was one. */
export function handleCritical(outcome: Outcome): boolean {
  const critical = findCritical(outcome);
  if (critical !== undefined) getAppMain().getNetworkErrorController().handleStatus(critical);
  return critical !== undefined;
}

/** Has balances and piles be as the back end has them. */
async function reloadBelongings(): Promise<void> {
  repositories.Item.setDirty();
  repositories.Item.getClub().resetStatsCacheTimestamp();
  await Promise.all([resultOf(services.User.requestCurrencies()), resultOf(services.Item.requestUnassignedItems())]);
}

/** Answers what came of something; nothing when that can't be known now. */
export type Look = () => Promise<boolean | undefined>;

/** A line that has lost an answer is often away for a while: so long until each look, in ms. */
const PAUSES = [0, 2000, 4000, 6000];

/** After so long nobody is kept waiting any more, in ms. */
const PATIENCE = 15_000;

function wait(milliseconds: number): Promise<undefined> {
  return new Promise((resolve) => window.setTimeout(() => resolve(undefined), milliseconds));
}

async function lookUntilKnown(look: Look): Promise<boolean | undefined> {
  const end = Date.now() + PATIENCE;
  for (const pause of PAUSES) {
    if (pause > 0) await wait(pause);
    if (Date.now() >= end) break;
    const [, isDone] = await Promise.all([reloadBelongings(), look()]);
    if (isDone !== undefined) return isDone;
  }
  return undefined;
}

/**
 * Whether something was spent, sold, claimed or handed in. Where the answer got lost it may have been all the same: balances
 * and piles are loaded anew, and `look` finds out what came of it. Where even that can't be known yet, the user is told so and
 * nothing is answered.
 */
export async function hasGoneThrough(
  { success, status }: Outcome & { readonly success: boolean },
  look: Look,
): Promise<boolean | undefined> {
  if (success || status !== HttpStatusCode.UNKNOWN) return success;
  gClickShield.showShield(ClickShieldType.LOADING); // not `waitUnderShield`: nobody may leave the screen before it is known
  try {
    const isDone = await Promise.race([lookUntilKnown(look), wait(PATIENCE)]);
    if (isDone === undefined) tell(UINotificationType.NEUTRAL, 'notification.answerLost');
    return isDone;
  } finally {
    gClickShield.hideShield(ClickShieldType.LOADING);
  }
}

/**
 * Answers whether something was spent, sold, claimed or handed in. Where the answer got lost, `look` finds out, and the result
 * then says what has come of it. A browser repeats a request whose connection broke: so `look` is also asked about `refusals`,
 * the codes with which the back end refuses what is done already.
 */
export async function findOut(
  result: RequestOutcome & { isExplained?: boolean },
  look: Look,
  refusals: readonly number[] = [],
): Promise<boolean> {
  if (result.success) return true;
  if (result.status !== HttpStatusCode.UNKNOWN) {
    if (!result.error || !refusals.includes(result.error.code) || !(await look())) return false;
    takeOver(result, done);
    await reloadBelongings();
    return true;
  }
  const isDone = await hasGoneThrough(result, look);
  if (isDone === undefined) result.isExplained = true;
  if (isDone) takeOver(result, done);
  return result.success;
}
