import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { answerAtOnce, createResult, fromCache, serve, type ServiceResult } from '../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';
import { services } from '../../registries.ts';
import type { QVEventTokenDAO } from './QVEventTokenDAO.ts';
import type { QVEventTokenEntity } from './QVEventTokenEntity.ts';
import { QVEventTokenRepository } from './QVEventTokenRepository.ts';

interface Definitions {
  readonly definitions: readonly QVEventTokenEntity[];
}

const DEFINITIONS_LIFETIME = 600 * MS_PER_SECOND;

/** The user's event tokens: what they are, how many there are, how many were earned in the limit's current period. */
export class QVEventTokenService extends KXObject {
  private repository = new QVEventTokenRepository();

  constructor(private readonly eventTokenDAO: QVEventTokenDAO) {
    super();
  }

  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.ITEM_REDEEM, this, this._onItemRedeem);
  }

  override dealloc(): void {
    getDefaultDispatcher().removeObserver(AppNotification.ITEM_REDEEM, this);
    super.dealloc();
  }

  reset(): void {
    this.repository = new QVEventTokenRepository();
  }

  isFeatureEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(QVServerSettingsRepository.KEY.EVENT_TOKENS_ENABLED);
  }

  /** Whether tokens that the user earned now would be lost, as the app doesn't know them. It asks again, for the next try. */
  isEventTokenEarningDisabled(): boolean {
    const isDisabled = this.isFeatureEnabled() && !this.areDefinitionsLoaded();
    if (isDisabled) this.requestDefinitions();
    return isDisabled;
  }

  areDefinitionsLoaded(): boolean {
    return this.repository.definitionsLoaded;
  }

  /** Answers all tokens when they have been asked for, and those that can be seen now when they were at hand. */
  requestDefinitions(): ServiceResult<Definitions> {
    const { repository } = this;
    if (repository.cacheTimestamp >= Date.now()) {
      const definitions = repository.definitions.filter((definition) => definition.isActiveAndVisible());
      return answerAtOnce(createResult<Definitions>({ definitions }, fromCache));
    }
    return serve(this.eventTokenDAO.getDefinitions(), ({ success, response }) => {
      const definitions: readonly QVEventTokenEntity[] = response?.definitions ?? [];
      if (success) {
        repository.cacheTimestamp = Date.now() + DEFINITIONS_LIFETIME;
        this.setDefinitions(definitions);
      }
      return { definitions };
    });
  }

  /** Takes over the definitions of the back end. */
  setDefinitions(definitions: readonly QVEventTokenEntity[]): void {
    this.repository.definitions = definitions;
    this.repository.definitionsLoaded = true;
    for (const { currencyName, periodEndTime } of definitions) {
      const { periodEarnedBaselines, periodEndTimes } = this.repository;
      periodEarnedBaselines.set(currencyName, periodEarnedBaselines.get(currencyName) ?? 0);
      periodEndTimes.set(currencyName, periodEndTime);
    }
    getDefaultDispatcher().notify(AppNotification.EVENT_TOKEN_DEFINITIONS_LOADED, this, {
      definitions: [...definitions],
    });
  }

  getDefinition(currencyName: string): QVEventTokenEntity | undefined {
    return this.repository.definitions.find((definition) => definition.currencyName === currencyName);
  }

  /** The token that the currency bar shows. */
  getPrimaryToken(): QVEventTokenEntity | undefined {
    return this.repository.definitions.find((definition) => definition.primaryToken && definition.isActive());
  }

  getFallbackPrimaryCurrencyName(): string | undefined {
    return this.repository.fallbackPrimaryCurrencyName;
  }

  /** The first one stays. */
  setFallbackPrimaryCurrencyName(currencyName: string): void {
    this.repository.fallbackPrimaryCurrencyName ??= currencyName;
  }

  getBalance(currencyName: string): number {
    return this.repository.balances.get(currencyName) ?? 0;
  }

  /** Stores a balance without a word to the user. */
  setBalance(currencyName: string, amount: number): void {
    this.repository.balances.set(currencyName, amount);
  }

  updateBalance(currencyName: string, amount: number): void {
    const previousBalance = this.getBalance(currencyName);
    this.setBalance(currencyName, amount);
    if (!this.getDefinition(currencyName)) this.setFallbackPrimaryCurrencyName(currencyName);
    getDefaultDispatcher().notify(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, this, {
      currencyName,
      amount,
      previousBalance,
      periodEarnedCurrent: this.getPeriodEarnedCurrent(currencyName),
    });
  }

  setPeriodEarnedBaseline(currencyName: string, baseline: number, periodEndTime: number): void {
    this.repository.periodEarnedBaselines.set(currencyName, baseline);
    this.repository.periodEndTimes.set(currencyName, periodEndTime);
    this.repository.earningsKnownUntil.set(currencyName, periodEndTime);
  }

  getPeriodEarnedCurrent(currencyName: string): number {
    const { periodEarnedBaselines, periodEndTimes } = this.repository;
    const baseline = periodEarnedBaselines.get(currencyName);
    const hasEnded = (periodEndTimes.get(currencyName) ?? 0) < getCurrentSecond();
    return baseline === undefined || hasEnded ? 0 : Math.max(0, this.getBalance(currencyName) - baseline);
  }

  /** Not when a new period has begun since the back end has last told of the earnings. */
  isRoomKnown(currencyName: string): boolean {
    const hasLimit = this.getDefinition(currencyName)?.hasLimit() ?? false;
    return !hasLimit || (this.repository.earningsKnownUntil.get(currencyName) ?? 0) >= getCurrentSecond();
  }

  /** How many more of them the user can get now, as far as is known. */
  getRoom(currencyName: string): number {
    const definition = this.getDefinition(currencyName);
    if (!definition) return Infinity;
    const { limitInventory, limitRefreshPeriod } = definition;
    const hasPeriod = definition.hasLimit() && this.isRoomKnown(currencyName);
    const inPeriod = hasPeriod ? limitRefreshPeriod - this.getPeriodEarnedCurrent(currencyName) : Infinity;
    const inTotal = limitInventory > 0 ? limitInventory - this.getBalance(currencyName) : Infinity;
    return Math.max(0, Math.min(inPeriod, inTotal));
  }

  hasPendingEventTokenClaim(currencyName: string): boolean {
    return this.repository.pendingEventTokenClaims.has(currencyName);
  }

  /** Whether a redeemed token of the currency waits for its balance change; it does no longer after this. */
  consumePendingEventTokenClaim(currencyName: string): boolean {
    return this.repository.pendingEventTokenClaims.delete(currencyName);
  }

  private _onItemRedeem(
    _: object,
    _sender: object,
    { isEventTokenConsumable, eventTokenCurrency }: PayloadOf<typeof AppNotification.ITEM_REDEEM>,
  ): void {
    if (isEventTokenConsumable && eventTokenCurrency) this.repository.pendingEventTokenClaims.add(eventTokenCurrency);
  }
}
