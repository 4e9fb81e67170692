/*
 * Tells whether the transfer market is open to the current user, from three sources given to the
 * constructor, and keeps no answer of its own.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import type { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVUserService } from '../../backend/user/QVUserService.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** Knows whether the transfer market is open. */
export class QVTransferMarketService extends KXObject {
  constructor(
    private readonly remoteConfig: KXConfigurationRepository,
    private readonly userService: QVUserService,
    private readonly configService: QVConfigurationService,
  ) {
    super();
  }

  isFeatureEnabledForUser(): boolean {
    // All three conditions have to hold, and they are read at each call, so a change counts at
    // once. A missing user counts as one without access.
    return (
      !this.remoteConfig.getConfigBoolean(KXConfigurationRepository.KEY_HIDE_TRANSFER_MARKET) &&
      (this.userService.getUser()?.hasTradeAccess() ?? false) &&
      this.configService.checkFeatureEnabled(QVServerSettingsRepository.KEY.TRADING_ENABLED)
    );
  }
}
