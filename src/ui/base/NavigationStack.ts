/*
 * Declares, as types only, what a screen may ask of the stack it sits in: moving between
 * controllers, replacing the back action, and setting the title, style and visibility of the bars.
 */
import type { NavigationBarStyle } from '../navigation/QVNavigationBarView.ts';
import type { KXViewController } from './KXViewController.ts';

/** What screens ask of the navigation controller around them. */
export interface NavigationStack extends KXViewController {
  getRootController(): KXViewController;
  /**
   * Unlike the root, the current controller may be missing, so callers have to handle undefined
   * here and after the pops.
   */
  getCurrentController(): KXViewController | undefined;
  getPreviousController(count?: number): KXViewController | undefined;
  pushViewController(controller: KXViewController, animated?: boolean): void;
  popViewController(animated?: boolean): KXViewController | undefined;
  popToViewController(controller: KXViewController, animated?: boolean): KXViewController | undefined;
  popToRootViewController(animated?: boolean): KXViewController | undefined;
  goBack(): boolean;
  setBackHandler(handler: () => void): void;
  clearBackHandler(): void;
  setNavigationTitle(title: string): void;
  setNavigationStyle(style: NavigationBarStyle): void;
  setNavigationVisibility(visible: boolean, animated?: boolean): void;
  setToolbarVisibility(visible: boolean, animated?: boolean): void;
}
