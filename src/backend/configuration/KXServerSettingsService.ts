import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import type { KXServerSettingsRepository, ServerSetting, ServerSettingRecord } from './KXServerSettingsRepository.ts';
import { answerFromCache } from '../requests/results.ts';
import type { SettingsAnswer } from './readSettings.ts';

type SettingsLoad = KXObservable<[answer: KXHttpResponseDTO<SettingsAnswer>]>;
type SettingsResult = KXObservable<[result: KXHttpResponseDTO<{ settings: ServerSetting[] }>]>;

/** Tells what a back end lets the app do, and asks it again when its word is stale. */
export abstract class KXServerSettingsService extends KXObject {
  constructor(
    private readonly source: { getSettingsData(): SettingsLoad },
    private readonly repository: KXServerSettingsRepository,
  ) {
    super();
  }

  checkFeatureEnabled(name: string): boolean {
    return this.repository.isFeatureEnabled(name);
  }

  getFeatureSetting(name: string): number {
    return this.repository.getSettingByKey(name);
  }

  /** Holds until the settings load again: so a feature stays off that the back end has refused as switched off. */
  setFeatureEnabled(name: string, on: boolean): void {
    this.repository.setFeatureEnabled(name, on);
  }

  /** The current settings, asked for when those at hand are stale. */
  requestSettingsData(): SettingsResult {
    if (!this.repository.isCacheExpired()) return answerFromCache({ settings: this.repository.getSettings() });
    const result: SettingsResult = new KXObservable();
    this.source.getSettingsData().observe(result, (load, answer) => {
      load.unobserve(result);
      const settings = answer.response?.settings;
      if (answer.success && settings) {
        this._replaceSettings(settings);
        this.repository.setCacheTimestamp(Date.now(), answer.maxAge || undefined);
      }
      result.notify(answer.withResponse({ settings: this.repository.getSettings() }));
    });
    return result;
  }

  protected _replaceSettings(settings: readonly ServerSettingRecord[]): void {
    this.repository.reset();
    for (const { type, value } of settings) {
      if (value) this.repository.setSettingByKey(type, value);
    }
  }
}
