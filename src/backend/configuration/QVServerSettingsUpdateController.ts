import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { services } from '../../registries.ts';
import { KXConfigurationRepository } from './KXConfigurationRepository.ts';

const DEFAULT_INTERVAL = 600_000;

/** Keeps the settings of the game-mode back end fresh: it asks for them again some time after each answer. */
export class QVServerSettingsUpdateController extends KXObject {
  private observable?: ReturnType<typeof services.Configuration.requestSettingsData>;
  private timeout = 0;

  startPolling(): void {
    if (this.observable) return;
    clearTimeout(this.timeout);
    this.observable = services.Configuration.requestSettingsData().observe(this, this.onSettingsAnswered);
  }

  /** A later start asks at once, also when an answer is still out. */
  stopPolling(): void {
    clearTimeout(this.timeout);
    this.observable?.unobserve(this);
    this.observable = undefined;
  }

  override dealloc(): void {
    this.stopPolling();
    super.dealloc();
  }

  private onSettingsAnswered(): void {
    this.observable?.unobserve(this);
    this.observable = undefined;
    const interval = getAppMain()
      .getConfigRepository()
      .getConfigNumber(KXConfigurationRepository.KEY_SETTINGS_REFRESH_INTERVAL);
    this.timeout = window.setTimeout(() => this.startPolling(), interval > 0 ? interval : DEFAULT_INTERVAL);
  }
}
