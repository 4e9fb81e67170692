import { vi } from 'vitest';
import { deploymentSettings } from '../sandbox/world/content/deploymentSettings.ts';
import { remoteConfig } from '../sandbox/world/content/remoteConfig.ts';
import { World } from '../sandbox/world/World.ts';
import { createAccessObjects, createFactories, createLoadTimeMembers, createServices } from '../src/app/composition.ts';
import { addGameScreens } from '../src/app/gameScreens.ts';
import { KVAROApp } from '../src/app/KVAROApp.ts';
import { QVUserEntity } from '../src/backend/user/QVUserEntity.ts';
import { setAppMain } from '../src/core/appMain.ts';
import { plugins } from '../src/platform/plugins.ts';
import { services, utils } from '../src/registries.ts';
import { QVRootViewController } from '../src/ui/layers/QVRootViewController.ts';
import type { QVPopupDTO } from '../src/ui/popups/QVPopupDTO.ts';
import { answerFrom } from './backEnds.ts';

/** An app with everything but its screens. */
export interface StartedApp {
  readonly app: KVAROApp;
  readonly world: World;
  /** Method and path of each request, in the order in which they went out. */
  readonly sent: string[];
  /** The root view controller's operations that would have shown a screen. */
  readonly shown: string[];
  /** The titles of the platform's dialogs. Each is closed at once, with its first button. */
  readonly dialogs: string[];
}

const screens = [
  'showLoginView',
  'showOnboardingView',
  'showCaptchaView',
  'showLoggedOnConsoleView',
  'showGettingStartedView',
  'showGameView',
] as const;

/** Within a test, each start finds what the former one has stored. */
function createPlugins(dialogs: string[]): void {
  const texts = new Map<string, string>();
  plugins.protectedStorage ??= {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, value) => void texts.set(key, value),
    removeItem: (key) => void texts.delete(key),
  };
  Object.assign(plugins, {
    device: { uuid: 'device' },
    dialogs: {
      alert: async (_: string, title: string) => void dialogs.push(title),
      confirm: async (_: string, title: string) => dialogs.push(title) && 1,
    },
  });
}

/** Questions with pictures are answered like all others. */
async function askByPlatform({ title, message }: QVPopupDTO): Promise<boolean> {
  return (await plugins.dialogs.confirm(message, `*${title}`, [], 1)) === 1;
}

/** Signs an account in at the identity platform, as the login page does. */
async function signInAccount(world: World, accountKey: string): Promise<void> {
  const { Authentication, Identity, User, UserSettings } = services;
  for (const set of [Identity.setConnectHost, Identity.setProxyHost, Identity.setPortalHost]) {
    set.call(Identity, location.origin);
  }
  const account = world.account(accountKey);
  await new Promise((resolve, reject) => Identity.exchangeAccessToken(world.codes.issue(account), resolve, reject));
  const user = new QVUserEntity({ ...account, pidId: account.id, ipCountry: account.country });
  User.setCurrent(user);
  Authentication.getBrixSession().user = user;
  Authentication.getDWENSession().user = user;
  UserSettings.setUserKey(account.id);
}

/** Starts an app on a sandbox of its own, with an account that is signed in at the identity platform and no further. */
export async function startApp(accountKey = 'regular', world = new World()): Promise<StartedApp> {
  const started: Omit<StartedApp, 'app'> = { world, sent: [], shown: [], dialogs: [] };
  vi.stubGlobal('fetch', answerFrom(world, started.sent));
  createPlugins(started.dialogs);
  createLoadTimeMembers();
  vi.spyOn(utils.PopupManager, 'askInApp').mockImplementation(askByPlatform);
  const app = new KVAROApp();
  setAppMain(app);
  app.getConfigRepository().setDataObject({ requestTimeout: 30000, ...deploymentSettings(new URL(location.href)) });
  app.getConfigRepository().setDataObject(remoteConfig);
  createAccessObjects();
  createServices();
  createFactories();
  addGameScreens();
  vi.spyOn(app, 'loadGameScreens').mockResolvedValue();
  const root = new QVRootViewController();
  root.init();
  app.setRootViewController(root);
  for (const screen of screens) {
    vi.spyOn(root, screen).mockImplementation((...details: unknown[]) => {
      started.shown.push([screen, ...details].join(' '));
      return true;
    });
  }
  vi.spyOn(root, 'isGameViewShown').mockImplementation(() => started.shown.at(-1) === 'showGameView');
  await signInAccount(world, accountKey);
  started.sent.length = 0;
  return { app, ...started };
}
