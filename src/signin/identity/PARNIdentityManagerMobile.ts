/*
 * Takes the source id for the inherited sign-in from the app's configuration and looks it up at
 * each call, keeping no copy.
 */
import { getAppMain } from '../../core/appMain.ts';
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { PARNIdentityManager } from './PARNIdentityManager.ts';

export class PARNIdentityManagerMobile extends PARNIdentityManager {
  protected override getSourceId(): string {
    return getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_PARN_SOURCE_ID);
  }
}
