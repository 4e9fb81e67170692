/*
 * Fills the shared `controllers` table with view controller classes under their own class names.
 * `createLoadTimeMembers` calls it as its last step, whereas `KVAROApp.loadGameScreens` imports
 * the further screens on demand.
 */
import { controllers, type Controllers } from '../registries.ts';
import { QVAppSettingsViewController } from '../signin/settings/QVAppSettingsViewController.ts';
import { QVBootFlowNavigationController } from '../signin/navigation/QVBootFlowNavigationController.ts';
import { QVFunCaptchaViewController } from '../signin/captcha/QVFunCaptchaViewController.ts';
import { QVGettingStartedViewController } from '../signin/screens/boot/QVGettingStartedViewController.ts';
import { QVLanguageSelectViewController } from '../signin/screens/language/QVLanguageSelectViewController.ts';
import { QVLicenseViewController } from '../signin/screens/boot/QVLicenseViewController.ts';
import { QVLoggedOnConsoleViewController } from '../signin/screens/boot/QVLoggedOnConsoleViewController.ts';
import { QVLoginViewController } from '../signin/screens/account/QVLoginViewController.ts';

/** The screens that the app needs until someone has signed in. */
export function addBootScreens(): void {
  // Classes go in, not instances, so no screen is built here. The table is changed in place and
  // keeps its other entries, and `satisfies` makes a key that `Controllers` does not know a
  // compile error.
  Object.assign(controllers, {
    QVAppSettingsViewController,
    QVBootFlowNavigationController,
    QVFunCaptchaViewController,
    QVGettingStartedViewController,
    QVLanguageSelectViewController,
    QVLicenseViewController,
    QVLoggedOnConsoleViewController,
    QVLoginViewController,
  } satisfies Partial<Controllers>);
}
