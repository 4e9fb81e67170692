import { KXObject } from '../../core/base/KXObject.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import type { KXServerErrorVO } from './KXServerErrorVO.ts';

/** What a service of the game mode answers to screens. */
export class QVServiceResponseDTO<Data = unknown> extends KXObject {
  success = false;
  status: number = HttpStatusCode.UNKNOWN;
  error: KXServerErrorVO | undefined = undefined;
  data: Data | undefined = undefined;
  /** Whether the service has told the user itself why it came to nothing. */
  isExplained = false;
}
