import { services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { createTabScreen } from '../../ui/layers/createTabScreen.ts';

export function createSettingsScreen(): KXViewController {
  const screen = createTabScreen('QVAppSettingsViewController', services.Localization.localize('button.settings'));
  screen.init();
  return screen;
}
