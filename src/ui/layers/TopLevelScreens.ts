import type { GettingStartedTypes } from '../../core/constants/GettingStartedTypes.ts';
import type { KXViewController } from '../base/KXViewController.ts';
import type { KXView } from '../base/KXView.ts';
import type { NavigationStack } from '../base/NavigationStack.ts';

type New<Instance> = new () => Instance;

interface Flow extends NavigationStack {
  initWithRootController(root: KXViewController): void;
}

interface Onboarding extends KXViewController {
  setSquad(squad: unknown): void;
  initWithViewmodel(viewModel: unknown): void;
}

/** The signed-in app: a bar of tabs. */
export interface GameView extends KXViewController {
  initWithViewControllers(tabs: KXViewController[]): void;
  getCurrentViewController(): KXViewController | undefined;
  setSelectedIndexByTag(tag: number): void;
}

interface TabBarItem extends KXView {
  setTag(tag: number): void;
  setText(text: string): void;
}

/** The classes behind the top-level screens, as far as the root view controller works with them. */
export interface TopLevelScreens {
  QVLanguageSelectViewController: New<KXViewController & { setLanguageSelectCallback(callback: () => void): void }>;
  QVLicenseViewController: New<KXViewController>;
  QVLoginViewController: New<KXViewController>;
  OnboardingNavigationController: New<Onboarding>;
  QVBootFlowNavigationController: New<Flow>;
  QVFunCaptchaViewController: New<KXViewController>;
  QVLoggedOnConsoleViewController: New<KXViewController>;
  QVGettingStartedViewController: New<KXViewController & { setType(type: GettingStartedTypes): void }>;

  QVGameTabBarController: New<GameView>;
  QVTabBarItemView: New<TabBarItem>;
  QVGameFlowNavigationController: New<Flow>;
  QVHomeHubViewController: New<KXViewController>;
  QVSquadsHubViewController: New<KXViewController>;
  QVTransfersHubViewController: New<KXViewController>;
  QVStoreHubViewController: New<KXViewController>;
  QVClubHubViewController: New<KXViewController>;
  QVZDCHubViewController: New<KXViewController>;
  QVAcademyHubViewController: New<KXViewController>;
  QVAppSettingsViewController: New<KXViewController>;
}
