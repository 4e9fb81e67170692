import type { ServerSettingRecord } from './KXServerSettingsRepository.ts';

/** What both back ends send as their settings. */
export interface SettingsFile {
  readonly configs?: readonly ServerSettingRecord[] | null;
}

export interface SettingsAnswer {
  /** Without a list the back end has said nothing; an empty one switches everything off. */
  readonly settings: readonly ServerSettingRecord[] | undefined;
}

export function readSettings(file: SettingsFile | undefined): SettingsAnswer {
  return { settings: Array.isArray(file?.configs) ? file.configs : undefined };
}
