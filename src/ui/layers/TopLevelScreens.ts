/*
 * Describes the screen classes that are looked up by name in `controllers`. Each is built without
 * constructor arguments, so what a screen needs reaches it afterwards, through the extra methods
 * that its type names here. The tab screens form a group of their own because their keys also
 * serve as the allowed screen names of a tab.
 */
import type { GettingStartedTypes } from '../../core/constants/GettingStartedTypes.ts';
import type { KXViewController } from '../base/KXViewController.ts';
import type { QVNavigationController } from '../navigation/QVNavigationController.ts';

type New<Instance> = new () => Instance;

/**
 * The root view controller sets the squad first; then either `initWithViewmodel` or plain `init`
 * starts the flow.
 */
interface Onboarding extends KXViewController {
  setSquad(squad: unknown): void;
  initWithViewmodel(viewModel: unknown): void;
}

/** The first screens of the game view's tabs. */
export interface TabScreens {
  QVHomeHubViewController: New<KXViewController>;
  QVSquadsHubViewController: New<KXViewController>;
  QVTransfersHubViewController: New<KXViewController>;
  QVStoreHubViewController: New<KXViewController>;
  QVClubHubViewController: New<KXViewController>;
  QVZDCHubViewController: New<KXViewController>;
  QVAcademyHubViewController: New<KXViewController>;
  QVAppSettingsViewController: New<KXViewController>;
}

/** The classes behind the top-level screens, as far as the root view controller works with them. */
export interface TopLevelScreens extends TabScreens {
  QVLanguageSelectViewController: New<
    KXViewController & { setLanguageSelectCallback(callback: () => void | Promise<void>): void }
  >;
  QVLicenseViewController: New<KXViewController>;
  QVLoginViewController: New<KXViewController>;
  OnboardingNavigationController: New<Onboarding>;
  QVBootFlowNavigationController: New<QVNavigationController>;
  QVFunCaptchaViewController: New<KXViewController>;
  QVLoggedOnConsoleViewController: New<KXViewController>;
  QVGettingStartedViewController: New<KXViewController & { setType(type: GettingStartedTypes): void }>;
  QVGameFlowNavigationController: New<QVNavigationController>;
}
