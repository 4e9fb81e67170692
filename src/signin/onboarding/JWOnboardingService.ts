import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { carryOut, createResult, done, takeOver, type ServiceResult } from '../../backend/requests/results.ts';
import type { JWUserDAO } from '../../backend/user/JWUserDAO.ts';
import { DwenErrorCode } from '../../backend/wire/errors.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';

/** A returning player's way to this year's season. */
export class JWOnboardingService extends KXObject {
  constructor(private readonly userDAO: JWUserDAO) {
    super();
  }

  /** Makes the season know the user, for whom the sign-in had to go on without it. */
  createClub(): ServiceResult {
    return carryOut(createResult<undefined>(), async (result) => {
      let answer = await resultOf(this.userDAO.createClub());
      if (answer.status === HttpStatusCode.UNKNOWN) answer = await resultOf(this.userDAO.createClub());
      const isKnownAlready = answer.error?.code === DwenErrorCode.NAME_EXISTS; // an earlier answer got lost
      takeOver(result, isKnownAlready ? done : answer);
      if (!result.success) return;
      services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.META_DWEN_ENABLED, true);
      services.Authentication.getDWENSession().resetSessionEntityState();
    });
  }
}
