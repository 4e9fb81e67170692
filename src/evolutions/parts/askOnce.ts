import { askInPopup } from '../../itemdetails/popups/askInPopup.ts';
import { services } from '../../registries.ts';

interface Notice {
  /** The setting that remembers that the user knows. */
  readonly settingsKey: string;
  readonly title: string;
  readonly body: string;
}

/**
 * Explains something before the user goes on, once for each run of the app or, when the user wants that, once and for all.
 * Answers whether to go on.
 */
export async function askOnce({ settingsKey, title, body }: Notice): Promise<boolean> {
  const { Localization, UserSettings } = services;
  const isKnown = [UserSettings.getSessionItem(settingsKey) ?? '', UserSettings.getItem(settingsKey)].some((text) =>
    UserSettings.parseBool(text),
  );
  if (isKnown) return true;
  const { isConfirmed, asksAgain } = await askInPopup({
    title,
    body,
    confirm: Localization.localize('common.dialog.ok'),
    cancel: Localization.localize('common.dialog.cancel'),
    canBeSwitchedOff: true,
  });
  if (isConfirmed && asksAgain) UserSettings.setSessionItem(settingsKey, true);
  else if (isConfirmed) UserSettings.setItem(settingsKey, true);
  return isConfirmed;
}
