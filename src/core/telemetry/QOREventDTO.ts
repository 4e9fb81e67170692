import { getUUID } from '../appMain.ts';
import { KXObject } from '../base/KXObject.ts';
import { QOR_CORE_PARAM } from '../constants/appConstants.ts';
import type { QOREventType } from './telemetryEnums.ts';

export type QORParameters = Readonly<Record<string, unknown>>;

interface QOREventOrigin {
  /** How many events this run had sent before. */
  readonly step: number;
  readonly userId: number;
  readonly personaId: number;
}

/** One telemetry event, in the form in which it goes to the collector. */
export class QOREventDTO extends KXObject {
  readonly params: QORParameters;

  constructor(type: QOREventType, parameters: QORParameters, { step, userId, personaId }: QOREventOrigin) {
    super();
    const { [QOR_CORE_PARAM]: custom, ...ownParameters } = parameters;
    this.params = {
      ...ownParameters,
      core: {
        s: step,
        pidt: 'persona',
        pid: String(personaId),
        didm: { androidid: getUUID() },
        ts_event: new Date().toISOString(),
        en: type,
        custom,
        pidm: userId > 0 ? { kernit: userId } : undefined,
      },
    };
  }
}
