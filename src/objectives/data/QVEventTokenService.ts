import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { QVEventTokenEntity } from './QVEventTokenEntity.ts';

/** The user's event tokens: what they are, how many there are, how many were earned in the limit's current period. */
export class QVEventTokenService extends KXObject {
  private definitions: readonly QVEventTokenEntity[] = [];
  private readonly balances = new Map<string, number>();
  /** The balances that count as nothing earned in the current period. */
  private readonly periodEarnedBaselines = new Map<string, number>();
  private readonly periodEndTimes = new Map<string, number>();
  /** Currencies of redeemed tokens whose balance has not changed yet. */
  private readonly pendingEventTokenClaims = new Set<string>();

  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.ITEM_REDEEM, this, this._onItemRedeem);
  }

  override dealloc(): void {
    getDefaultDispatcher().removeObserver(AppNotification.ITEM_REDEEM, this);
    super.dealloc();
  }

  /** Takes over the definitions of the back end. */
  setDefinitions(definitions: readonly QVEventTokenEntity[]): void {
    this.definitions = definitions;
    for (const { currencyName, periodEndTime } of definitions) {
      this.setPeriodEarnedBaseline(currencyName, this.periodEarnedBaselines.get(currencyName) ?? 0, periodEndTime);
    }
    getDefaultDispatcher().notify(AppNotification.EVENT_TOKEN_DEFINITIONS_LOADED, this, {
      definitions: [...definitions],
    });
  }

  getDefinition(currencyName: string): QVEventTokenEntity | undefined {
    return this.definitions.find((definition) => definition.currencyName === currencyName);
  }

  getBalance(currencyName: string): number {
    return this.balances.get(currencyName) ?? 0;
  }

  /** Stores a balance without a word to the user. */
  setBalance(currencyName: string, amount: number): void {
    this.balances.set(currencyName, amount);
  }

  updateBalance(currencyName: string, amount: number): void {
    const previousBalance = this.getBalance(currencyName);
    this.setBalance(currencyName, amount);
    getDefaultDispatcher().notify(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, this, {
      currencyName,
      amount,
      previousBalance,
      periodEarnedCurrent: this.getPeriodEarnedCurrent(currencyName),
    });
  }

  setPeriodEarnedBaseline(currencyName: string, baseline: number, periodEndTime: number): void {
    this.periodEarnedBaselines.set(currencyName, baseline);
    this.periodEndTimes.set(currencyName, periodEndTime);
  }

  getPeriodEarnedCurrent(currencyName: string): number {
    const baseline = this.periodEarnedBaselines.get(currencyName);
    const hasEnded = (this.periodEndTimes.get(currencyName) ?? 0) < Math.floor(Date.now() / MS_PER_SECOND);
    return baseline === undefined || hasEnded ? 0 : Math.max(0, this.getBalance(currencyName) - baseline);
  }

  /** Whether a redeemed token of the currency waits for its balance change; it does no longer after this. */
  consumePendingEventTokenClaim(currencyName: string): boolean {
    return this.pendingEventTokenClaims.delete(currencyName);
  }

  private _onItemRedeem(
    _: object,
    _sender: object,
    { isEventTokenConsumable, eventTokenCurrency }: PayloadOf<typeof AppNotification.ITEM_REDEEM>,
  ): void {
    if (isEventTokenConsumable && eventTokenCurrency) this.pendingEventTokenClaims.add(eventTokenCurrency);
  }
}
