import { carryOut, createResult, serve, takeOver, type Outcome, type ServiceResult } from '../requests/results.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { repositories, services } from '../../registries.ts';
import { PlayerHealthStatId } from '../wire/playStats.ts';
import type { Balances, MassInfo, OnboardingProgress, QVUserDAO, TokenEarnings } from './QVUserDAO.ts';
import type { QVPersonaEntity } from './QVPersonaEntity.ts';
import type { QVUserEntity } from './QVUserEntity.ts';
import { QVUserRepository } from './QVUserRepository.ts';

/** The balances of the current user; zeros without one. */
interface UserBalances {
  readonly coins: QVCurrencyVO;
  readonly packs: number;
  readonly points: QVCurrencyVO;
  readonly tokens: QVCurrencyVO;
}

const noOnboarding: OnboardingProgress = { hasOnboarding: false, isComplete: false, leagueId: 0 };

/** Knows the signed-in account, and keeps what it owns up to date. */
export class QVUserService extends KXObject {
  private readonly repository = new QVUserRepository();
  private currentUserId = 0;
  /** Whether the latest load has failed. */
  private areBalancesOld = false;

  constructor(private readonly userDao: QVUserDAO) {
    super();
  }

  setCurrent(user: QVUserEntity): void {
    this.repository.set(user.id, user);
    this.currentUserId = user.id;
  }

  /** The current user, when no id is given. */
  getUser(id = this.currentUserId): QVUserEntity | undefined {
    return this.repository.get(id);
  }

  /** Who plays: the persona that the current user has chosen. */
  getPersona(): QVPersonaEntity | undefined {
    return this.getUser()?.getSelectedPersona();
  }

  /** Forgets everyone. */
  reset(): void {
    this.repository.clear();
    this.currentUserId = 0;
    this.areBalancesOld = false;
  }

  /** Hands a balance to whom it belongs; `quiet` keeps the change of an event token from being announced. */
  processCurrencyUpdate(user: QVUserEntity, type: string, amount: number, quiet = false): void {
    if (!QVEventTokenUtils.isEventTokenCurrency(type)) user.setCurrency(type, amount);
    else if (quiet) services.EventToken.setBalance(type, amount);
    else services.EventToken.updateBalance(type, amount);
  }

  requestCurrencies(): ServiceResult<UserBalances> {
    return carryOut(createResult<UserBalances>(), async (result) => {
      takeOver(result, await this.loadBalances());
      const user = this.getUser();
      result.data = {
        coins: user?.coins ?? new QVCurrencyVO(GameCurrency.COINS, 0),
        packs: user?.unopenedPacks ?? 0,
        points: user?.points ?? new QVCurrencyVO(GameCurrency.POINTS, 0),
        tokens: user?.draftTokens ?? new QVCurrencyVO(GameCurrency.DRAFT_TOKEN, 0),
      };
    });
  }

  /** Loads the balances that could not be loaded when they had changed, and has points credited that are paid for. */
  catchUpWithCurrencies(): void {
    if (this.areBalancesOld) this.requestCurrencies();
    if (services.MTX.hasUnverifiedTransactions()) void services.MTX.creditOpenPurchases();
  }

  /** Learns what came in of event tokens since a new period has begun. */
  requestTokenEarnings(): ServiceResult<undefined> {
    return serve(this.userDao.getTokenEarnings(), ({ success, response }) => {
      const user = this.getUser();
      if (!success || !response || !user) return undefined;
      const currencies = response.currencies.filter(({ type }) => QVEventTokenUtils.isEventTokenCurrency(type));
      this.applyTokenEarnings(user, { ...response, currencies }); // all other balances have loads of their own
      return undefined;
    });
  }

  /** Reads everything that a signed-in app starts with, and gives each part to whom it belongs. */
  requestMassInfo(): ServiceResult<{ onboardingState: OnboardingProgress }> {
    return serve(this.userDao.getMassInfo(), ({ success, response }) => {
      if (success && response) this.applyMassInfo(response);
      return { onboardingState: (success && response?.onboardingState) || noOnboarding };
    });
  }

  private async loadBalances(): Promise<Outcome> {
    const answer = await resultOf(this.userDao.getCurrencies());
    const user = this.getUser();
    if (!user) return answer;
    this.areBalancesOld = !answer.success;
    if (answer.success && answer.response) this.applyBalances(user, answer.response);
    return answer;
  }

  private applyBalances(user: QVUserEntity, { currencies, unopenedPacks }: Balances): void {
    const pointsBefore = user.points.amount;
    for (const { type, amount } of currencies) this.processCurrencyUpdate(user, type, amount);
    user.unopenedPacks = unopenedPacks;
    const purchased = user.points.amount - pointsBefore;
    if (purchased > 0) {
      const { POINTS_PURCHASED } = PlayerHealthStatId;
      getDefaultDispatcher().notify(AppNotification.PLAYER_HEALTH_UPDATE, this, {
        id: POINTS_PURCHASED,
        value: purchased,
      });
    }
  }

  private applyMassInfo(info: MassInfo): void {
    repositories.Item.add(info.activeItems);
    repositories.Item.setUnassignedItems(info.unassignedItems);
    const user = this.getUser();
    if (user) this.applyToUser(user, info);
    services.Configuration.applyLimits();

    const unread = info.notifications.academy;
    if (unread !== 0) getDefaultDispatcher().notify(AppNotification.ACADEMY_UPDATE, this, { unread });
    const squad = info.activeSquadData;
    if (squad) getDefaultDispatcher().notify(AppNotification.USER_MASS_INFO, this, { squad });
  }

  private applyTokenEarnings(user: QVUserEntity, { currencies, eventTokenEarnings }: TokenEarnings): void {
    for (const { type, amount } of currencies) this.processCurrencyUpdate(user, type, amount, true);
    for (const { currencyName, periodEarned, periodEndTime } of eventTokenEarnings) {
      const baseline = services.EventToken.getBalance(currencyName) - periodEarned;
      services.EventToken.setPeriodEarnedBaseline(currencyName, baseline, periodEndTime);
    }
  }

  private applyToUser(user: QVUserEntity, info: MassInfo): void {
    this.applyTokenEarnings(user, info);
    user.tradeAccess = info.tradeAccess;
    user.unopenedPacks = info.unopenedPacks;
    user.hasPlayerPicksPending = info.playerPicksPending;
    user.hasMetaRewardsToBeGranted = info.hasMetaRewardsToBeGranted;
    user.isLootboxRestricted = info.isLootboxRestricted;
  }
}
