/*
 * Lets screens ask for the social events only while the mode is enabled. If it is, the DAO chooses
 * between cache and back end; if not, the caller gets a failed result at once and no request is
 * made. Both ways give the same kind of result, so callers needn't tell them apart beforehand.
 */
import type { QVConfigurationService } from '../../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { answerAtOnce, createResult, serve, type ServiceResult } from '../../../backend/requests/results.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVSocialDAO, SocialHub } from './QVSocialDAO.ts';

/** The screens' way to the events of the social mode. */
export class QVSocialService extends KXObject {
  constructor(
    private readonly socialDAO: QVSocialDAO,
    private readonly configuration: QVConfigurationService,
  ) {
    super();
  }

  requestSocialHub(): ServiceResult<SocialHub> {
    if (!this.configuration.checkFeatureEnabled(QVServerSettingsRepository.KEY.SOCIAL_MODE)) {
      return answerAtOnce(
        createResult<SocialHub>({ eventList: undefined }, { status: BrixErrorCode.SERVICE_IS_DISABLED }),
      );
    }
    // After a failure the data is undefined as a whole, unlike above, where it is an object
    // without a list.
    return serve(this.socialDAO.getSocialHub(), ({ success, response }) => (success ? response : undefined));
  }

  reset(): void {
    this.socialDAO.reset();
  }
}
