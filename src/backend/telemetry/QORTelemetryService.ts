import { services } from '../../registries.ts';
import { getAppVersion, hasConnection } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { BROKERING_SKU, MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { QOREventDTO, type QORParameters } from '../../core/telemetry/QOREventDTO.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { BrixErrorCode } from '../requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import type { QORTelemetryDAO } from './QORTelemetryDAO.ts';
import { resultOf } from '../../core/base/resultOf.ts';

const PAUSE = SECONDS_PER_MINUTE * MS_PER_SECOND;
/** Of more events that nobody takes, the ones at the front go. */
const MOST_WAITING = 200;

const serverErrors: readonly number[] = [HttpStatusCode.SERVER_ERROR, HttpStatusCode.SERVICE_UNAVAILABLE_ERROR];
/** After one of these the same events can succeed a little later. */
const collectorFailures: readonly number[] = [HttpStatusCode.UNKNOWN, ...serverErrors];

const refusals: readonly number[] = [
  HttpStatusCode.BAD_REQUEST,
  HttpStatusCode.UNAUTHORIZED,
  HttpStatusCode.FORBIDDEN,
  HttpStatusCode.NOT_FOUND,
  HttpStatusCode.CONFLICT,
  HttpStatusCode.RATE_LIMIT,
  BrixErrorCode.CAPTCHA_REQUIRED,
  BrixErrorCode.QV_BAD_REQUEST,
  BrixErrorCode.STATE_INVALID,
  BrixErrorCode.NO_USER,
  BrixErrorCode.SERVICE_IS_DISABLED,
];

type ErrorType = 'input_invalid' | 'internal_server_error' | 'disconnect';

function numberFrom(value: unknown, minimum: number, fallback: number): number {
  return ValueUtils.isNumber(value) && value >= minimum ? value : fallback;
}

/**
 * Reports to the maker what happens in the app, as far as the configuration and the user allow it. Events wait in a
 * batch, of which every tick of a timer sends a slice.
 */
export class QORTelemetryService extends KXObject {
  /** The members of the configuration's telemetry block. */
  static readonly ConfigKeys = Object.freeze({
    ENABLED: 'e',
    BATCH_ENABLED: 'b',
    BATCH_FREQUENCY: 'bf',
    BATCH_SIZE: 'bs',
    RETRY_TIMES: 'r',
  });

  private enabled = false;
  private batchEnabled = false;
  private batchFrequency = 500;
  private batchSize = 10;
  private maxRetryCount = 1;

  private batch: QOREventDTO[] = [];
  private batchInterval = 0;
  private stepCounter = 0;
  private bootStartCounter = 0;
  private retryCounter = 0;
  private timeoutTimestamp = 0;
  private readonly sessionAliases = new Map<string, string>();

  constructor(private readonly telemetryDao: QORTelemetryDAO) {
    super();
  }

  /** Takes over the configuration's telemetry block, if there is one; a member that it lacks gets its default. */
  setConfigs(block: QORParameters | undefined): void {
    if (!block) return;
    const { ENABLED, BATCH_ENABLED, BATCH_FREQUENCY, BATCH_SIZE, RETRY_TIMES } = QORTelemetryService.ConfigKeys;
    this.enabled = block[ENABLED] === true;
    this.batchEnabled = block[BATCH_ENABLED] === true;
    this.batchFrequency = numberFrom(block[BATCH_FREQUENCY], 1, 500);
    this.batchSize = numberFrom(block[BATCH_SIZE], 1, 10);
    this.maxRetryCount = numberFrom(block[RETRY_TIMES], 0, 1);
  }

  isEnabledByConfig(): boolean {
    return this.enabled;
  }

  isEnabledByUser(): boolean {
    return services.UserSettings.getUsageSharingEnabled();
  }

  isEnabled(): boolean {
    return this.isEnabledByConfig() && this.isEnabledByUser();
  }

  /** Whether the collector is left alone for a while after it failed. */
  isTimedOut(): boolean {
    return Date.now() < this.timeoutTimestamp;
  }

  sendData(type: QOREventType, parameters: QORParameters): void {
    const user = services.User.getUser();
    const origin = {
      step: this.stepCounter,
      userId: user?.id ?? 0,
      personaId: user?.getSelectedPersona()?.id ?? 0,
    };
    this.sendEvent(new QOREventDTO(type, this.completeParameters(type, parameters), origin));
  }

  sendEvent(event: QOREventDTO): void {
    if (!this.isEnabled()) return;
    this.stepCounter += 1;
    this.addEventsToBatch(event);
    this.startInterval();
  }

  /** Reports that the connection went, by default from the session with the game-mode back end. */
  sendDisconnectEvent(sessionId = services.Authentication.getBrixSession().id): void {
    this.sendData(QOREventType.ERROR, {
      custom: this.getRequestMetrics(),
      sid: sessionId,
      type: 'disconnect',
      errid: 'disconnect',
      server_type: 'brix',
    });
  }

  /** The requests since the sign-in, as events report them under "custom". */
  getRequestMetrics(): QORParameters {
    return {
      brix_metrics: {
        endpoints: services.Metrics.getRequestData(),
        rpups: services.Metrics.getRequestsPerSecond(),
        sdur: services.Metrics.getSessionDuration(),
      },
    };
  }

  addEventsToBatch(events: QOREventDTO | readonly QOREventDTO[]): void {
    this.batch = this.batch.concat(events).slice(-MOST_WAITING);
  }

  processBatch(): void {
    if (this.isTimedOut() || !hasConnection()) return;
    this.sendEvents(this.batch.splice(0, this.batchEnabled ? this.batchSize : 1));
    if (this.batch.length === 0) this.stopInterval();
  }

  sendEvents(events: readonly QOREventDTO[]): void {
    if (!hasConnection()) this.keepForLater(events);
    else if (events.length > 0) this.post(events);
  }

  /** The kind of failure that "error" events name, for a response status or a back end's error code. */
  getErrorType(status: number): ErrorType {
    if (refusals.includes(status)) return 'input_invalid';
    return serverErrors.includes(status) ? 'internal_server_error' : 'disconnect';
  }

  private completeParameters(type: QOREventType, parameters: QORParameters): QORParameters {
    const completed = { ...parameters };
    if (typeof parameters.sid === 'string') completed.sid = this.getSessionAlias(parameters.sid);
    if (type === QOREventType.BOOT_START) {
      completed.source = `${this.bootStartCounter}-${String(parameters.source)}`;
      this.bootStartCounter += 1;
    }
    return completed;
  }

  /** Stands for a session in telemetry: with the id itself, whoever reads it could act as the user. */
  private getSessionAlias(sessionId: string): string {
    if (sessionId === '') return '';
    const alias = this.sessionAliases.get(sessionId) ?? crypto.getRandomValues(new Uint32Array(4)).join('-');
    this.sessionAliases.set(sessionId, alias);
    return alias;
  }

  private post(events: readonly QOREventDTO[]): void {
    const persona = services.User.getPersona();
    const request = this.telemetryDao.sendEvents({
      sessionId: this.getSessionAlias(services.Authentication.getBrixSession().id),
      appVersion: getAppVersion(),
      locale: services.Localization.locale,
      platform: VOQDataUtils.mapSkuToQorPlatform(BROKERING_SKU),
      servicePlatform: VOQDataUtils.mapSkuToQorPlatform(persona?.sku ?? GameSku.UNKNOWN),
      events,
    });
    void resultOf(request).then((answer) => this.onAnswered(answer, events));
  }

  private onAnswered({ success, status }: KXHttpResponseDTO, events: readonly QOREventDTO[]): void {
    if (success) {
      this.retryCounter = 0;
    } else if (!collectorFailures.includes(status)) {
      this.addEventsToBatch(events);
      this.stopInterval(); // whatever waits is as likely to be turned down: the next event tries again
    } else if (this.retryCounter < this.maxRetryCount) {
      this.retryCounter += 1;
      this.sendEvents(events);
    } else {
      this.timeoutTimestamp = Date.now() + PAUSE;
      this.keepForLater(events);
    }
  }

  private keepForLater(events: readonly QOREventDTO[]): void {
    this.addEventsToBatch(events);
    this.startInterval();
  }

  private startInterval(): void {
    if (this.batchInterval === 0 && this.batch.length > 0) {
      this.batchInterval = window.setInterval(() => this.processBatch(), this.batchFrequency);
    }
  }

  private stopInterval(): void {
    clearInterval(this.batchInterval);
    this.batchInterval = 0;
  }
}
