import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { PersonaUserState } from '../../backend/wire/personas.ts';
import { APP_YEAR } from '../../core/constants/appConstants.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { GettingStartedTypes } from '../../core/constants/GettingStartedTypes.ts';
import { QORVOQLoginErrorReason } from '../../core/telemetry/telemetryEnums.ts';

/** What keeps a persona from playing in the app. */
export interface Obstacle {
  /** The page that tells the user what to do. */
  readonly page: GettingStartedTypes;
  /** What telemetry hears of it, if anything. */
  readonly reason?: QORVOQLoginErrorReason;
}

export function findObstacle(persona: QVPersonaEntity): Obstacle | undefined {
  const { MIRV, VOQ, WEBSTART_OVER } = GettingStartedTypes;
  if (persona.sku === GameSku.UNKNOWN) return { page: MIRV };
  if (persona.state === PersonaUserState.RETURNING_USER_EXPIRED) {
    return { page: WEBSTART_OVER, reason: QORVOQLoginErrorReason.RET_USER_EXPIRED };
  }
  if (persona.eligibleForSarvelAccess()) return undefined;
  const hadClub = persona.clubs.values().some(({ year }) => year !== APP_YEAR);
  return { page: VOQ, reason: hadClub ? QORVOQLoginErrorReason.NO_CLUB : QORVOQLoginErrorReason.NO_VOQ };
}
