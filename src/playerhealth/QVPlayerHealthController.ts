import {
  KXConfigurationRepository,
  type ConfigurationKey,
} from '../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain } from '../core/appMain.ts';
import { KXIntervalController } from '../core/base/KXIntervalController.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../core/constants/appConstants.ts';
import { services } from '../registries.ts';

const DEFAULT_LOCAL_INTERVAL = 60;
const DEFAULT_SERVER_INTERVAL = 600;

function startInterval(key: ConfigurationKey, defaultSeconds: number, onTick: () => void): KXIntervalController {
  const seconds = getAppMain().getConfigRepository().getConfigNumber(key);
  const interval = new KXIntervalController((seconds > 0 ? seconds : defaultSeconds) * MS_PER_SECOND, onTick);
  interval.start();
  return interval;
}

/** Measures how long the app is in use, as far as the user has agreed to it. */
export class QVPlayerHealthController extends KXObject {
  /** From when on the time has not been counted; 0 while nothing is measured. */
  private timeTrackingStartTimestamp = 0;
  private localWriteInterval: KXIntervalController | undefined;
  private serverWriteInterval: KXIntervalController | undefined;

  startTimeTracking(): void {
    if (!services.PlayerHealth.isTrackingEnabled()) return;
    this.timeTrackingStartTimestamp = Date.now();
    this.startSaveIntervals();
    services.PlayerHealth.readPlayerHealth();
    services.PlayerHealth.trackUnsavedTimeSpent();
  }

  /** Counts the time up to now; writing it is up to the caller. */
  stopTimeTracking(): void {
    const seconds = this.getUnrecordedTimeSpent();
    this.stopSaveIntervals();
    if (seconds > 0 && services.PlayerHealth.isTrackingEnabled()) services.PlayerHealth.trackTimeSpent(seconds);
    this.timeTrackingStartTimestamp = 0;
  }

  /** In whole seconds. */
  getUnrecordedTimeSpent(): number {
    if (this.timeTrackingStartTimestamp === 0) return 0;
    return Math.round((Date.now() - this.timeTrackingStartTimestamp) / MS_PER_SECOND);
  }

  startSaveIntervals(): void {
    this.stopSaveIntervals();
    const { KEY_PLAYER_HEALTH_LOCAL_WRITE_INTERVAL, KEY_PLAYER_HEALTH_SERVER_WRITE_INTERVAL } =
      KXConfigurationRepository;
    this.localWriteInterval = startInterval(KEY_PLAYER_HEALTH_LOCAL_WRITE_INTERVAL, DEFAULT_LOCAL_INTERVAL, () =>
      this.logInterval(),
    );
    this.serverWriteInterval = startInterval(
      KEY_PLAYER_HEALTH_SERVER_WRITE_INTERVAL,
      DEFAULT_SERVER_INTERVAL,
      () => void this.serverWrite(),
    );
  }

  stopSaveIntervals(): void {
    this.localWriteInterval?.dealloc();
    this.serverWriteInterval?.dealloc();
    this.localWriteInterval = undefined;
    this.serverWriteInterval = undefined;
  }

  /** Moves the time since the last count into the service's. */
  logInterval(): void {
    const seconds = this.getUnrecordedTimeSpent();
    if (seconds > 0) services.PlayerHealth.trackTimeSpent(seconds);
    this.timeTrackingStartTimestamp = Date.now();
  }

  /** After a failure the count stays, and the next write carries it. */
  async serverWrite(): Promise<void> {
    const { status } = await resultOf(services.PlayerHealth.persistTimeSpent());
    const errors = getAppMain().getNetworkErrorController();
    if (errors.checkCriticalStatus(status)) errors.handleStatus(status);
  }
}
