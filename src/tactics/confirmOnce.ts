import type { UserSettingsKey } from '../core/constants/UserSettingsKey.ts';
import { askInPopup } from '../itemdetails/popups/askInPopup.ts';
import { services } from '../registries.ts';

/**
 * Asks before tactics are replaced. Who has agreed once isn't asked again as long as the app runs, or ever when the user
 * wants that.
 */
export async function confirmOnce(settingsKey: UserSettingsKey, title: string, body: string): Promise<boolean> {
  const { UserSettings } = services;
  const answers = [UserSettings.getSessionItem(settingsKey) ?? '', UserSettings.getItem(settingsKey)];
  if (answers.some((text) => UserSettings.parseBool(text))) return true;
  const { isConfirmed, asksAgain } = await askInPopup({ title, body, canBeSwitchedOff: true });
  if (isConfirmed && asksAgain) UserSettings.setSessionItem(settingsKey, true);
  else if (isConfirmed) UserSettings.setItem(settingsKey, true);
  return isConfirmed;
}
