/*
 * Turns a link into navigation: it selects a tab, looks up the linked set if there is one, and
 * pushes the matching screen. The lookup asks the back end step by step under a shield and gives
 * undefined when the set can't or needn't be opened. In that case phones get the hub, while
 * tablets stay on the tab that was selected.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { handleCritical, waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { GameTabTag } from '../../ui/layers/gameTabs.ts';
import { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import { createChallengeScreen } from '../squad/createChallengeScreen.ts';
import { tellFailure } from '../tellFailure.ts';
import { createSetScreen } from './createSetScreen.ts';
import { QVZDCHubViewController } from './QVZDCHubViewController.ts';

const { ZDC_ENABLED } = QVServerSettingsRepository.KEY;

/** The screen of the set with the id, as long as the user has something to do there. */
async function findSetScreen(id: number): Promise<KXViewController | undefined> {
  const { ZDC } = services;
  const hub = await waitUnderShield(ZDC.requestSets());
  if (!hub.success) handleCritical(hub);
  const sets = hub.success && hub.data ? hub.data.sets : [];
  const set = sets.find((one) => one.id === id);
  // One unfinished tutorial set is enough to hold back the link, whichever set it names.
  if (!set || set.isComplete() || sets.some((one) => one.tutorial && !one.isComplete())) return undefined;
  const list = await waitUnderShield(ZDC.requestChallengesForSet(set));
  const [first] = list.data?.challenges ?? [];
  if (!list.success || !first) {
    handleCritical(list);
    return undefined;
  }
  // A hidden set has its own screen skipped and opens its first challenge directly, unless it is a
  // one-click set.
  if (!set.hidden || set.isOneClickZDC()) return createSetScreen(set);
  const load = await waitUnderShield(ZDC.loadChallenge(first));
  // The challenge screen needs the squad, so a successful answer alone isn't enough.
  if (load.success && first.squad) return createChallengeScreen(set, first.id);
  tellFailure(load, 'notification.zdcChallenges.failedToLoad');
  return undefined;
}

/** Serves links to the challenges, or to one set of them. On tablets the hub is there already. */
export async function openChallengesLink([setId]: readonly string[]): Promise<void> {
  const isEnabled = services.Configuration.checkFeatureEnabled(ZDC_ENABLED);
  const root = getAppMain().getRootViewController();
  // The tab is chosen before the stack is read, so that the screen lands on the stack of the new
  // tab.
  root.setGameViewTab(isEnabled && !isPhone() ? GameTabTag.ZDC : GameTabTag.HOME);
  const tabs = root.getPresentedViewController();
  if (!isEnabled || !(tabs instanceof QVGameTabBarController)) return;
  // Taken before the wait, so the screen goes to the stack the link began with, even if the user
  // changes tabs meanwhile.
  const stack = tabs.getCurrentViewController()?.asNavigationStack();
  // Text that isn't a number becomes NaN, which equals no id, so it ends like an unknown set.
  const screen = setId === undefined ? undefined : await findSetScreen(Number.parseInt(setId, 10));
  if (screen) {
    stack?.pushViewController(screen, true);
  } else if (isPhone()) {
    const hub = new QVZDCHubViewController();
    hub.init();
    stack?.pushViewController(hub, true);
  }
}
