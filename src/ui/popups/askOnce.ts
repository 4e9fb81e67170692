import type { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { services } from '../../registries.ts';
import { askInPopup, type Question } from './askInPopup.ts';

/**
 * Asks before the user goes on. Who has agreed once isn't asked again as long as the app runs, or ever when the user wants
 * that; the setting remembers it. Answers whether to go on.
 */
export async function askOnce(settingsKey: UserSettingsKey, question: Question): Promise<boolean> {
  const { UserSettings } = services;
  const answers = [UserSettings.getSessionItem(settingsKey) ?? '', UserSettings.getItem(settingsKey)];
  if (answers.some((text) => UserSettings.parseBool(text))) return true;
  const { isConfirmed, asksAgain } = await askInPopup({ ...question, canBeSwitchedOff: true });
  if (isConfirmed && asksAgain) UserSettings.setSessionItem(settingsKey, true);
  else if (isConfirmed) UserSettings.setItem(settingsKey, true);
  return isConfirmed;
}
