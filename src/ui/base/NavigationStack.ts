import type { KXViewController } from './KXViewController.ts';

/** What screens ask of the navigation controller around them. */
export interface NavigationStack extends KXViewController {
  getRootController(): KXViewController;
  getCurrentController(): KXViewController | undefined;
  pushViewController(controller: KXViewController, animated?: boolean): void;
  popViewController(animated?: boolean): KXViewController | undefined;
  popToRootViewController(animated?: boolean): KXViewController | undefined;
}
