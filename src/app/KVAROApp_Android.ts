import { getAppRoot } from '../core/appMain.ts';
import { plugins } from '../platform/plugins.ts';
import { utils } from '../registries.ts';
import { QVBackButtonEventController } from '../ui/layers/QVBackButtonEventController.ts';
import { gClickShield, gPopupClickShield } from '../ui/layers/shields.ts';
import { KVAROApp } from './KVAROApp.ts';

/** The application object on devices with a back key. */
export class KVAROApp_Android extends KVAROApp {
  protected _backButtonEventController: QVBackButtonEventController | undefined;

  override init(): void {
    super.init();
    getAppRoot().setAttribute('platform', 'android'); // style rules of the platform hang on it
    this._backButtonEventController = new QVBackButtonEventController();
    this._backButtonEventController.init();
  }

  override getBackButtonEventController(): QVBackButtonEventController | undefined {
    return this._backButtonEventController;
  }

  /** What the back key does while nothing has registered for it. */
  triggerBackButtonDefault(): void {
    if (!gClickShield.canLeave() || utils.PopupManager.displayingNativePopup()) return;
    if (!gPopupClickShield.onRequestBack()) return;
    gClickShield.leaveScreen();
    if (this.getRootViewController().popGameView()) return;
    plugins.backButton?.goHome().catch((error: unknown) => console.warn('The app stays in front', error));
  }
}
