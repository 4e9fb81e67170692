import { KVAROApp } from '../src/app/KVAROApp.ts';
import { setAppMain } from '../src/core/appMain.ts';
import { KXLocalizationService } from '../src/core/texts/KXLocalizationService.ts';
import { controllers, services } from '../src/registries.ts';
import { KXViewController } from '../src/ui/base/KXViewController.ts';
import { tabletTabs } from '../src/ui/layers/gameTabs.ts';
import type { TabScreens } from '../src/ui/layers/TopLevelScreens.ts';
import { QVRootViewController } from '../src/ui/layers/QVRootViewController.ts';

/** Stands in each tab for the feature's screen, with nothing but its title. */
function createTabScreen(label: string): new () => KXViewController {
  return class extends KXViewController {
    override viewDidAppear(): void {
      super.viewDidAppear();
      this.getNavigationController()?.setNavigationVisibility(true);
    }

    override getNavigationTitle(): string {
      return services.Localization.localize(label);
    }
  };
}

/** An application object with an empty root screen in the page, and the texts' keys in place of texts. */
export function showApp(app = new KVAROApp()): QVRootViewController {
  setAppMain(app);
  services.Localization = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
  const screens: Partial<Record<keyof TabScreens, new () => KXViewController>> = controllers;
  for (const { screen, label } of tabletTabs) screens[screen] ??= createTabScreen(label);
  const root = new QVRootViewController();
  root.init();
  app.setRootViewController(root);
  return root;
}
