import type { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { Load } from '../../backend/requests/results.ts';
import type { QVUserService } from '../../backend/user/QVUserService.ts';
import type { PurchasePackType } from '../../backend/wire/store.ts';
import { isWeb } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import { repositories } from '../../registries.ts';
import type { QVMTXService } from '../points/QVMTXService.ts';
import type { QVStoreDAO, StoreCatalogue, StoreCategories } from './QVStoreDAO.ts';

const { KEY } = QVServerSettingsRepository;

/** What the store offers, and what of it the user may use. The setters hold until the server settings load again. */
export class QVStoreService extends KXObject {
  constructor(
    private readonly storeDAO: QVStoreDAO,
    private readonly user: QVUserService,
    private readonly configuration: QVConfigurationService,
    private readonly mtx: QVMTXService,
    private readonly localization: KXLocalizationService,
  ) {
    super();
  }

  /** What a new catalogue says of previews is in force when the caller hears of it. */
  getPacks(group: PurchasePackType, ppInfo: boolean, categoryInfo: boolean): Load<StoreCatalogue | undefined> {
    return this.storeDAO.getPacks(group, ppInfo, categoryInfo).observe(this, (load, { response }) => {
      load.unobserve(this);
      const { duplicatesEnabled, previewsEnabled } = response ?? {};
      if (duplicatesEnabled !== undefined) this.setStoreDuplicateChecksEnabled(duplicatesEnabled);
      if (previewsEnabled !== undefined) this.setStorePreviewsEnabled(previewsEnabled);
    });
  }

  getCategories(): Load<StoreCategories> {
    return this.storeDAO.getStoreCategories();
  }

  /** Without their texts the packs have no names. */
  isStoreEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.STORE_ENABLED) && this.localization.storeLocLoaded;
  }

  setStoreEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.STORE_ENABLED, on);
  }

  isStorePreviewsEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.STORE_PREVIEWS_ENABLED);
  }

  setStorePreviewsEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.STORE_PREVIEWS_ENABLED, on);
  }

  isStoreDuplicateChecksEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.STORE_DUPLICATE_CHECKS_ENABLED);
  }

  setStoreDuplicateChecksEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.STORE_DUPLICATE_CHECKS_ENABLED, on);
  }

  isCoinsEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.CURRENCY_COINS_ENABLED);
  }

  setCoinsEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.CURRENCY_COINS_ENABLED, on);
  }

  isPointsEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.CURRENCY_POINTS_ENABLED);
  }

  setPointsEnabled(on: boolean): void {
    this.configuration.setFeatureEnabled(KEY.CURRENCY_POINTS_ENABLED, on);
  }

  isPackOddsEnabled(): boolean {
    return this.configuration.checkFeatureEnabled(KEY.PACK_ODDS_ENABLED);
  }

  /** PC personas buy points in the phone's own store; the others have a console's. */
  hasMobileMTXSupport(): boolean {
    return !isWeb() && this.isOnPC();
  }

  isMobileMTXEnabled(): boolean {
    return this.hasMobileMTXSupport() && this.mtx.isQuarnMTXEnabled() && this.mtx.isMobileMTXEnabled();
  }

  /** A PC persona may spend points once all that were paid for have been credited. */
  hasPointsSpendingAccess(): boolean {
    if (!this.isPointsEnabled()) return false;
    if (!this.isOnPC()) return true;
    return !this.user.getUser()?.hasUnrecoveredMIRVPointsTransaction && this.mtx.isMTXEnabled();
  }

  /** Another persona has other packs, limits and offers. */
  reset(): void {
    repositories.Store.reset();
  }

  private isOnPC(): boolean {
    return this.user.getPersona()?.isPC ?? false;
  }
}
