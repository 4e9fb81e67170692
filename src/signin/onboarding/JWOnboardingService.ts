import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import type { JWUserDAO } from '../../backend/user/JWUserDAO.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { services } from '../../registries.ts';

/** A returning player's way to this year's season. */
export class JWOnboardingService extends KXObject {
  constructor(private readonly userDAO: JWUserDAO) {
    super();
  }

  /** Makes the season know the user, for whom the sign-in had to go on without it. */
  createClub(): KXObservable<[result: QVServiceResponseDTO<undefined>]> {
    const created = new KXObservable<[result: QVServiceResponseDTO<undefined>]>();
    this.userDAO.createClub().observe(created, (request, { success, status }) => {
      request.unobserve(created);
      if (success) {
        services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.META_DWEN_ENABLED, true);
        services.Authentication.getDWENSession().resetSessionEntityState();
      }
      created.notify(Object.assign(new QVServiceResponseDTO<undefined>(), { success, status }));
    });
    return created;
  }
}
