/*
 * Makes a new, initialised settings screen on each call, with the class taken from the registry.
 */
import { controllers } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';

export function createSettingsScreen(): KXViewController {
  const screen = new controllers.QVAppSettingsViewController();
  screen.init();
  return screen;
}
