import { controllers } from '../../registries.ts';
import type { KXViewController } from '../base/KXViewController.ts';
import { MissingScreenViewController } from './MissingScreenViewController.ts';
import type { TabScreens } from './TopLevelScreens.ts';

/** The first screen of a tab; until its feature is there, a screen under the same title that says so. */
export function createTabScreen(name: keyof TabScreens, title: string): KXViewController {
  const { [name]: Screen }: Partial<TabScreens> = controllers;
  return Screen ? new Screen() : new MissingScreenViewController(title);
}
