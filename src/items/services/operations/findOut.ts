import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { hasGoneThrough } from '../../../ui/popups/messages.ts';

/**
 * Answers whether something was spent, sold, claimed or handed in. Where the answer got lost, `look` finds out, and the result
 * then says what has come of it.
 */
export async function findOut(
  result: QVServiceResponseDTO,
  look: () => Promise<boolean | undefined>,
): Promise<boolean> {
  if (result.success || result.status !== HttpStatusCode.UNKNOWN) return result.success;
  const isDone = await hasGoneThrough(result, look);
  result.success = isDone === true;
  result.isExplained ||= isDone === undefined;
  if (isDone) Object.assign(result, { status: HttpStatusCode.OK, error: undefined });
  return result.success;
}
