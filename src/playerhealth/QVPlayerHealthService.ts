import { QVServerSettingsRepository } from '../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import {
  answerAtOnce,
  carryOut,
  createResult,
  done,
  fromCache,
  serve,
  takeOver,
  type ServiceResult,
} from '../backend/requests/results.ts';
import { PlayerHealthStatId } from '../backend/wire/playStats.ts';
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../core/base/AppNotification.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { MS_PER_SECOND, SECONDS_PER_HOUR } from '../core/constants/appConstants.ts';
import { UserSettingsKey } from '../core/constants/UserSettingsKey.ts';
import { services } from '../registries.ts';
import type { QVPlayerHealthDAO } from './QVPlayerHealthDAO.ts';
import type { QVPlayerHealthEntity } from './QVPlayerHealthEntity.ts';
import { QVPlayerHealthRepository } from './QVPlayerHealthRepository.ts';

const { PLAYER_HEALTH_ENABLED, PLAYER_HEALTH_ENABLED_PER_SKU } = QVServerSettingsRepository.KEY;
const switches = [PLAYER_HEALTH_ENABLED, PLAYER_HEALTH_ENABLED_PER_SKU];

/** Seconds for which a failed read is not repeated. */
const BACK_OFF = 30;
const IGNORE_LIMIT_PERIOD = SECONDS_PER_HOUR * MS_PER_SECOND;

const ignoredLimitKeys: Readonly<Partial<Record<string, UserSettingsKey>>> = {
  [PlayerHealthStatId.PACKS_OPENED]: UserSettingsKey.PLAYER_HEALTH_PACKS_LIMIT_IGNORED,
  [PlayerHealthStatId.POINTS_PURCHASED]: UserSettingsKey.PLAYER_HEALTH_POINTS_LIMIT_IGNORED,
};

/** Each account has its own: another one may sign in on the same device. */
function readStoredNumber(key: UserSettingsKey): number {
  return Number(services.UserSettings.getUserItem(key)) || 0;
}

interface SettingsChange {
  readonly apply: (playerHealth: QVPlayerHealthEntity) => void;
  readonly isApplied: (playerHealth: QVPlayerHealthEntity) => boolean;
}

interface HeldPlayerHealth {
  readonly playerHealth: QVPlayerHealthEntity | undefined;
}

function answer(status: number, success = false): ServiceResult {
  return answerAtOnce(createResult<undefined>(undefined, { success, status }));
}

/** Knows how much the user plays and spends, which limits the user has set, and the play time still to be written. */
export class QVPlayerHealthService extends KXObject {
  private playerHealthRepository = new QVPlayerHealthRepository();

  constructor(private readonly playerHealthDAO: QVPlayerHealthDAO) {
    super();
  }

  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.PLAYER_HEALTH_UPDATE, this, this._onUpdate);
  }

  override dealloc(): void {
    super.dealloc();
    getDefaultDispatcher().removeObserver(AppNotification.PLAYER_HEALTH_UPDATE, this);
  }

  /** Forgets the persona. What is still to be answered belongs to the old repository and goes with it. */
  reset(): void {
    this.playerHealthRepository = new QVPlayerHealthRepository();
  }

  isPlayerHealthCacheExpired(): boolean {
    return this.playerHealthRepository.isCacheExpired();
  }

  isFeatureEnabled(): boolean {
    return switches.every((name) => services.Configuration.checkFeatureEnabled(name));
  }

  setFeatureEnabled(on: boolean): void {
    for (const name of switches) services.Configuration.setFeatureEnabled(name, on);
  }

  /** Whether the user has agreed that play time is counted. */
  isEnabledByUser(): boolean {
    return this.playerHealthRepository.playerHealth?.enabled ?? false;
  }

  /** Only adults change their limits. */
  canModifySettings(): boolean {
    return services.User.getUser()?.isAdult() ?? false;
  }

  isTrackingEnabled(): boolean {
    return this.isFeatureEnabled() && this.isEnabledByUser();
  }

  readPlayerHealth(): ServiceResult<HeldPlayerHealth> {
    const repository = this.playerHealthRepository;
    const nothing: HeldPlayerHealth = { playerHealth: undefined };
    if (!this.isFeatureEnabled()) {
      return answerAtOnce(createResult(nothing, { status: BrixErrorCode.SERVICE_IS_DISABLED }));
    }
    if (!repository.isCacheExpired()) {
      return answerAtOnce(createResult({ playerHealth: repository.playerHealth }, fromCache));
    }
    return serve(this.playerHealthDAO.read(), ({ success, error, response }) => {
      const playerHealth = success ? response?.playerHealth : undefined;
      if (playerHealth) repository.playerHealth = playerHealth;
      repository.setCacheTimestamp(Date.now(), playerHealth ? undefined : BACK_OFF);
      if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED) this.setFeatureEnabled(false);
      return { playerHealth };
    });
  }

  updatePlayerHealthStatLimit(id: string, limit: number): ServiceResult {
    const key = ignoredLimitKeys[id];
    if (key) services.UserSettings.removeUserItem(key); // only the former limit was ignored
    return this.changeSettings(id, limit, {
      apply: (playerHealth) => playerHealth.setLimit(id, limit),
      isApplied: (playerHealth) => playerHealth.getStatById(id)?.limit === limit,
    });
  }

  updatePlayerHealthOptin(on: boolean): ServiceResult {
    return this.changeSettings('userOptIn', on ? 1 : 0, {
      apply: (playerHealth) => (playerHealth.enabled = on),
      isApplied: ({ enabled }) => enabled === on,
    });
  }

  /** Has the counts be read anew, when it isn't known what the back end has counted. */
  setDirty(): void {
    this.playerHealthRepository.setDirty();
  }

  /** Adds to a count at hand what the back end counts by itself. */
  update({ id, value }: PayloadOf<typeof AppNotification.PLAYER_HEALTH_UPDATE>): void {
    this.playerHealthRepository.playerHealth?.updateCurrentPeriodValue(id, value);
  }

  trackTimeSpent(seconds: number): void {
    this.playerHealthRepository.unsavedTimeSpent += seconds;
    this.update({ id: PlayerHealthStatId.TIME_SPENT_SARV_APP, value: seconds });
  }

  /** Writes the play time counted so far. What is under way is out of the count, so that nothing is written twice. */
  persistTimeSpent(): ServiceResult {
    const repository = this.playerHealthRepository;
    const seconds = repository.unsavedTimeSpent;
    if (!this.isFeatureEnabled()) return answer(BrixErrorCode.SERVICE_IS_DISABLED);
    if (seconds <= 0) return answer(HttpStatusCode.OK, true);
    repository.unsavedTimeSpent = 0;
    return serve(this.playerHealthDAO.write(PlayerHealthStatId.TIME_SPENT_SARV_APP, seconds), ({ success }) => {
      if (!success) repository.unsavedTimeSpent += seconds;
      return undefined;
    });
  }

  /** Keeps the unsaved time on the device, for when the back end can't be told. */
  storeUnsavedTimeSpent(): void {
    const { unsavedTimeSpent } = this.playerHealthRepository;
    if (unsavedTimeSpent <= 0) return;
    services.UserSettings.setUserItem(UserSettingsKey.PLAYER_HEALTH_TIME_SPENT, unsavedTimeSpent);
    this.playerHealthRepository.unsavedTimeSpent = 0;
  }

  /** Takes back what `storeUnsavedTimeSpent` has kept. */
  trackUnsavedTimeSpent(): void {
    this.playerHealthRepository.unsavedTimeSpent += readStoredNumber(UserSettingsKey.PLAYER_HEALTH_TIME_SPENT);
    services.UserSettings.removeUserItem(UserSettingsKey.PLAYER_HEALTH_TIME_SPENT);
  }

  /** Notes that the user goes on although a limit is reached. Only packs and points have limits that stop a purchase. */
  storeLimitIgnoredTimestamp(id: string): void {
    const key = ignoredLimitKeys[id];
    if (key) services.UserSettings.setUserItem(key, Date.now());
  }

  retrieveLimitIgnoredTimestamp(id: string): number {
    const key = ignoredLimitKeys[id];
    return key ? readStoredNumber(key) : 0;
  }

  /** Whether a purchase has to be checked against the limit again. */
  isIgnoreLimitPeriodExpired(id: string): boolean {
    return !this.canModifySettings() || Date.now() - this.retrieveLimitIgnoredTimestamp(id) > IGNORE_LIMIT_PERIOD;
  }

  /** Where the answer got lost, the back end's own record tells whether the change has gone through. */
  private changeSettings(id: string, value: number, { apply, isApplied }: SettingsChange): ServiceResult {
    if (!this.isFeatureEnabled()) return answer(BrixErrorCode.SERVICE_IS_DISABLED);
    if (!this.canModifySettings()) return answer(BrixErrorCode.PERMISSION_DENIED);
    const repository = this.playerHealthRepository;
    return carryOut(createResult<undefined>(), async (result) => {
      takeOver(result, await resultOf(this.playerHealthDAO.write(id, value)));
      if (result.success && repository.playerHealth) apply(repository.playerHealth);
      if (result.status !== HttpStatusCode.UNKNOWN) return;
      repository.setDirty();
      const { data } = await resultOf(this.readPlayerHealth());
      if (data?.playerHealth && isApplied(data.playerHealth)) takeOver(result, done);
    });
  }

  private _onUpdate(_: object, _sender: object, change: PayloadOf<typeof AppNotification.PLAYER_HEALTH_UPDATE>): void {
    this.update(change);
  }
}
