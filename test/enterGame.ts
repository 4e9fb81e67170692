import type { World } from '../sandbox/world/World.ts';
import { AuthEnvironment } from '../src/backend/session/AuthEnvironment.ts';
import { resultOf } from '../src/core/base/resultOf.ts';
import { services } from '../src/registries.ts';
import { startApp, type StartedApp } from './startApp.ts';

/** Starts an app that is signed in to the game-mode back end and knows its settings, and has loaded nothing else. */
export async function enterGame(accountKey?: string, world?: World): Promise<StartedApp> {
  const started = await startApp(accountKey, world);
  await resultOf(services.Authentication.requestPersonas());
  await resultOf(services.Authentication.authenticate(AuthEnvironment.BRIX));
  await resultOf(services.Configuration.requestSettingsData());
  started.sent.length = 0;
  return started;
}
