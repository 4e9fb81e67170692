import { KVAROApp } from '../src/app/KVAROApp.ts';
import { setAppMain } from '../src/core/appMain.ts';
import { KXLocalizationService } from '../src/core/texts/KXLocalizationService.ts';
import { services } from '../src/registries.ts';
import { QVRootViewController } from '../src/ui/layers/QVRootViewController.ts';

/** An application object with an empty root screen in the page, and the texts' keys in place of texts. */
export function showApp(app = new KVAROApp()): QVRootViewController {
  setAppMain(app);
  services.Localization = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
  const root = new QVRootViewController();
  root.init();
  app.setRootViewController(root);
  return root;
}
