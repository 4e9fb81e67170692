import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { Outcome } from '../../../backend/requests/results.ts';
import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { DwenCapType, SeasonTokenType } from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { services } from '../../../registries.ts';
import type { JWObjectivesDAO } from '../JWObjectivesDAO.ts';
import { JWObjectivesRepository } from '../JWObjectivesRepository.ts';
import type { QVObjectivesDAO } from '../QVObjectivesDAO.ts';
import type { JWCampaignEntity } from '../records/JWCampaignEntity.ts';
import type { QVCampaignCategoryEntity } from '../records/QVCampaignCategoryEntity.ts';

const { KEY } = QVServerSettingsRepository;

/** Seconds for which a load that failed is not repeated. */
export const BACK_OFF = 30;

/** What is switched on, and what is known without asking. */
export abstract class ObjectivesState extends KXObject {
  protected readonly objectivesRepository = new JWObjectivesRepository();
  /** The season's tokens as the sign-in found them, for the campaign that loads next. */
  protected pendingUserTokenCount: number | undefined = undefined;
  /** The last season of whose end the user was told. */
  lastEndTold: number | undefined = undefined;
  /** From when on a season that a failure has switched off is asked for again, in ms. */
  private seasonRetryTime = Infinity;

  constructor(
    protected readonly objectivesDAO: QVObjectivesDAO,
    protected readonly metaDAO: JWObjectivesDAO,
  ) {
    super();
  }

  /** Forgets the persona's season and objectives. */
  reset(): void {
    this.objectivesRepository.reset();
    this.pendingUserTokenCount = undefined;
    this.lastEndTold = undefined;
    this.seasonRetryTime = Infinity;
  }

  isFeatureEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.OBJECTIVES_ENABLED);
  }

  /** Whether there is a season. */
  isMetaFeatureEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.META_DWEN_ENABLED);
  }

  /** Whether the season is there, or may be again: what has switched it off can have passed. */
  isSeasonWorthAsking(): boolean {
    return this.isMetaFeatureEnabled() || Date.now() >= this.seasonRetryTime;
  }

  isObjectivesClaimAllEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.OBJECTIVES_CLAIM_ALL);
  }

  setObjectivesClaimAllDisabled(): void {
    services.Configuration.setFeatureEnabled(KEY.OBJECTIVES_CLAIM_ALL, false);
  }

  isLinearObjectivesRewardingEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.LINEAR_OBJECTIVES_REWARDING);
  }

  isLinearClaimEnabled(): boolean {
    return this.isObjectivesClaimAllEnabled() && this.isLinearObjectivesRewardingEnabled();
  }

  isJWCampaignCacheExpired(): boolean {
    return this.objectivesRepository.isJWCampaignCacheExpired();
  }

  /** Has the season be loaded anew. Until then what is at hand serves, as with the other caches. */
  flushCampaignCache(): void {
    this.objectivesRepository.setJWCampaignCacheTimestamp(0);
    this.objectivesRepository.setMetaGroupsCacheTimestamp(0);
  }

  isQVObjectivesCacheExpired(): boolean {
    return this.objectivesRepository.isQVObjectivesCacheExpired();
  }

  /** Whether the category is the one that the next screen gets; one on screen may be an earlier record. */
  isCurrentCategory(category: QVCampaignCategoryEntity): boolean {
    return this.objectivesRepository.getCategoryById(category.id) === category;
  }

  /** Has the categories be loaded anew. */
  flushCategoryCache(): void {
    this.objectivesRepository.setQVObjectivesCacheTimestamp(0);
  }

  /** Has everything be loaded anew. */
  setDirty(): void {
    if (this.seasonRetryTime < Infinity) this.seasonRetryTime = 0;
    this.flushCampaignCache();
    this.flushCategoryCache();
  }

  /** How many tokens the user has that unlock the premium pass of any season. */
  getGenericTokenCount(): number {
    const tokens = this.objectivesRepository.getTokenInventory() ?? [];
    return tokens.find(({ tokenType }) => tokenType === SeasonTokenType.GENERIC)?.itemCount ?? 0;
  }

  isTokenCacheDirty(): boolean {
    return this.objectivesRepository.isTokenCacheDirty();
  }

  markTokenCacheDirty(): void {
    this.objectivesRepository.markTokenCacheDirty();
  }

  /** Whether the user earns no more season points in the game mode. */
  isBrixSpCapReached(): boolean {
    return this.objectivesRepository.isSPCapReached();
  }

  /** In seconds since the epoch; 0 for none. */
  getSpCapResetTime(): number {
    return this.objectivesRepository.getSpCapResetTimeStamp();
  }

  resetBrixSpCap(): void {
    this.objectivesRepository.resetBrixSpCap();
  }

  isJwSpCapReached(): boolean {
    return this.getJwSpCapType() !== DwenCapType.NOT_SET;
  }

  getJwSpCapType(): DwenCapType {
    return this.objectivesRepository.getJwSpCapType();
  }

  setJWSpCapType(capType: DwenCapType): void {
    this.objectivesRepository.setJwSpCapState(capType);
  }

  protected _getPersonaId(): number | undefined {
    return services.User.getPersona()?.id;
  }

  /** Kept over a restart: until it has the pass, the season asks for it whenever it loads. */
  protected _notePaidPass(campaign: JWCampaignEntity): void {
    campaign.isPremiumPaid = true;
    services.UserSettings.setUserItem(this.getPaidPassKey(), campaign.id);
  }

  protected _forgetPaidPass(campaign: JWCampaignEntity): void {
    campaign.isPremiumPaid = false;
    services.UserSettings.removeUserItem(this.getPaidPassKey());
  }

  protected _isPassPaid({ id }: JWCampaignEntity): boolean {
    return services.UserSettings.getUserItem(this.getPaidPassKey()) === String(id);
  }

  /** The passes of tokens that the user has given away, and that the season's back end hasn't settled yet. */
  protected _getUsedTokens(): readonly number[] {
    const ids = services.UserSettings.getUserItem(this.getTokensKey()).split(',');
    return ids.filter((id) => id !== '').map(Number);
  }

  protected _setUsedTokens(definitionIds: readonly number[]): void {
    if (definitionIds.length > 0) services.UserSettings.setUserItem(this.getTokensKey(), definitionIds.join());
    else services.UserSettings.removeUserItem(this.getTokensKey());
  }

  /** Goes on without the season when its back end doesn't serve it. */
  protected _checkSeason({ success, status, error }: Outcome): void {
    const { SERVICE_IS_DISABLED, LOGGED_IN_ON_CONSOLE } = DwenErrorCode;
    const isOut = error?.code === SERVICE_IS_DISABLED || error?.code === LOGGED_IN_ON_CONSOLE;
    if (!success && (isOut || status === HttpStatusCode.SERVER_ERROR)) this._switchSeasonOff();
  }

  protected _switchSeasonOff(): void {
    services.Configuration.setFeatureEnabled(KEY.META_DWEN_ENABLED, false);
    this.seasonRetryTime = Date.now() + BACK_OFF * MS_PER_SECOND;
  }

  protected _retrySeason(): void {
    if (Date.now() < this.seasonRetryTime) return;
    services.Configuration.setFeatureEnabled(KEY.META_DWEN_ENABLED, true);
    this.seasonRetryTime = Infinity;
    this.flushCampaignCache();
  }

  protected _setSpCap(isReached: boolean, resetTime: number): void {
    this.objectivesRepository.setQvSpCapState(isReached);
    this.objectivesRepository.setQvSpCapResetTimeStamp(resetTime);
  }

  private getTokensKey(): string {
    return `${UserSettingsKey.USED_PASS_TOKENS}.${this._getPersonaId()}`;
  }

  private getPaidPassKey(): string {
    return `${UserSettingsKey.PAID_PREMIUM_PASS}.${this._getPersonaId()}`;
  }
}
