import shipped from '../../../config/config.json';
import { deploymentSettings } from '../content/deploymentSettings.ts';
import { remoteConfig } from '../content/remoteConfig.ts';
import type { World } from '../World.ts';

/** The app's configuration, from the app's own folder and from the content host, and what both back ends switch on. */
export function settings(world: World): void {
  world.open('GET', '/config/config.json', ({ url }) => ({ ...shipped, ...deploymentSettings(url) }));
  world.content('config/sarvel/remoteConfig.json', () => remoteConfig);
  world.game('GET', '/settings', () => ({ configs: world.settings.gameConfigs() }));
  world.season('GET', '/settings', () => ({ configs: world.settings.seasonConfigs() }));
}
