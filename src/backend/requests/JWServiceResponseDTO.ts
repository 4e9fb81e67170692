import { KXObject } from '../../core/base/KXObject.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import type { KXServerErrorVO } from './KXServerErrorVO.ts';

/** What a service of the season answers to screens. */
export class JWServiceResponseDTO<Data = unknown> extends KXObject {
  success = false;
  status: number = HttpStatusCode.UNKNOWN;
  error: KXServerErrorVO | undefined = undefined;
  data: Data | undefined = undefined;
}
