import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { hasGoneThrough } from '../../../ui/popups/messages.ts';
import type { Outcome } from './answers.ts';

/** An answer that can say that the user knows already why there is nothing. */
interface Explained extends Outcome {
  isExplained?: boolean;
}

/** Where the answer got lost, `look` finds out what has come of it, and the answer says so. Answers whether it did. */
export async function findOut(answer: Explained, look: () => Promise<boolean | undefined>): Promise<boolean> {
  if (answer.success || answer.status !== HttpStatusCode.UNKNOWN) return false;
  const isDone = await hasGoneThrough(answer, look);
  answer.isExplained = isDone === undefined;
  if (isDone) Object.assign(answer, { success: true, status: HttpStatusCode.OK, error: undefined });
  return isDone === true;
}
