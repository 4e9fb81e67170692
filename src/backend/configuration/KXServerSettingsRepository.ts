import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';

export interface ServerSetting {
  readonly key: string;
  readonly value: number;
}

/** A setting as a back end sends it. */
export interface ServerSettingRecord {
  readonly type: string;
  readonly value?: number;
  readonly valueString?: string;
}

const DEFAULT_LIFETIME = 600;

/** What a back end lets the app do, as named numbers: a switch is on above 0, and a number that was never sent reads 0. */
export class KXServerSettingsRepository extends KXObject {
  private readonly settings = new KXHashTable<number>();
  private cacheTimestamp = 0;

  getSettingByKey(name: string): number {
    return this.settings.get(name) ?? 0;
  }

  /** Answers the value that the new one replaces. */
  setSettingByKey(name: string, value: number): number {
    return this.settings.set(name, value) ?? 0;
  }

  getSettings(): ServerSetting[] {
    return this.settings.toArray();
  }

  isFeatureEnabled(name: string): boolean {
    return this.getSettingByKey(name) > 0;
  }

  setFeatureEnabled(name: string, on: boolean): void {
    this.setSettingByKey(name, on ? 1 : 0);
  }

  isCacheExpired(): boolean {
    return this.cacheTimestamp < Date.now();
  }

  /** Makes the settings last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, maxAge = DEFAULT_LIFETIME): void {
    this.cacheTimestamp = now + maxAge * MS_PER_SECOND;
  }

  reset(): void {
    this.settings.clear();
    this.cacheTimestamp = 0;
  }
}
