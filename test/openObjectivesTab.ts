/*
 * Brings a test to the objectives screen in two steps: `openObjectivesClub` signs in and turns the
 * feature on, then `openObjectivesTab` shows the hub and taps a tab. `findGroup` looks at the page
 * as it is and doesn't wait, so it belongs after the tab has opened.
 */
import { vi } from 'vitest';
import { QVServerSettingsRepository } from '../src/backend/configuration/QVServerSettingsRepository.ts';
import { resultOf } from '../src/core/base/resultOf.ts';
import { QVObjectivesHubViewController } from '../src/objectives/screens/hub/QVObjectivesHubViewController.ts';
import { services } from '../src/registries.ts';
import type { QVNavigationController } from '../src/ui/navigation/QVNavigationController.ts';
import { tap } from './Finger.ts';
import { openClub, type OpenClub } from './openClub.ts';
import { openScreen, untilIdle } from './openScreen.ts';

const { OBJECTIVES_ENABLED } = QVServerSettingsRepository.KEY;

/** Signs a club in that has objectives and a season. */
export async function openObjectivesClub(): Promise<OpenClub> {
  const game = await openClub();
  game.world.settings.set(OBJECTIVES_ENABLED, 1);
  // The app signed in while objectives were off, so the switch is set on both sides: in the world
  // and in the running app.
  services.Configuration.setFeatureEnabled(OBJECTIVES_ENABLED, true);
  await resultOf(services.JWConfiguration.requestSettingsData());
  document.body.className = 'phone';
  return game;
}

/** Opens the objectives on the tab of that name, or of that text key. */
export async function openObjectivesTab(name: string): Promise<QVNavigationController> {
  const hub = new QVObjectivesHubViewController();
  hub.init();
  const stack = openScreen(hub);
  // Part of the text is enough and the first match wins, so the name has to tell the tabs apart.
  const tab = await vi.waitUntil(
    () => Array.from(document.querySelectorAll('.k-tab')).find(({ textContent }) => textContent.includes(name)),
    { interval: 5 },
  );
  await untilIdle();
  tap(tab);
  // Needs at least one group to appear; on a tab without any, this waits until the timeout.
  await vi.waitUntil(() => document.querySelector('.qv-objective-group-view'), { interval: 5 });
  await untilIdle();
  return stack;
}

/** The tile of the group of that name. */
export function findGroup(title: string): HTMLElement {
  const tiles = Array.from(document.querySelectorAll<HTMLElement>('.qv-objective-group-view'));
  const tile = tiles.find((one) => one.querySelector('h2')!.textContent === title);
  if (!tile) throw new Error(`There is no group "${title}"`);
  return tile;
}
