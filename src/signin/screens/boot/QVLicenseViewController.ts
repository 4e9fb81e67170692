import { getAppMain, getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { numericEnum, type EnumValue } from '../../../core/base/enums.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services, utils } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVLicenseView } from './QVLicenseView.ts';

const DISPLAY_TIME = 3000;

/** What has to be done before the sign-in screen comes. */
const FLAGS = numericEnum({ TIMER: 1, MEMORY: 2 });
type Flag = EnumValue<typeof FLAGS>;

/** Shows the legal notice long enough to be seen, while the app looks whether the device has room left. */
export class QVLicenseViewController extends KXViewController<QVLicenseView> {
  static readonly FLAGS = FLAGS;
  /** In the unit of the device's figure. */
  static readonly LOW_MEMORY_LIMIT = 25600;

  private completedFlags = 0;
  private isMemoryLow = false;
  private displayTimer: number | undefined;

  override init(): void {
    if (this.initialized) return;
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.APP_PAUSE, this, this.nAppPaused);
    getDefaultDispatcher().addObserver(AppNotification.APP_RESUME, this, this.nAppResumed);
  }

  protected override _getViewInstanceFromData(): QVLicenseView {
    return new QVLicenseView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('gettingstarted.welcome');
  }

  /** Without the base's part: the screen hears of pauses from `init` on. */
  override viewDidAppear(): void {
    this.checkFreeDiskSpace();
    this.startDisplayTimer();
  }

  startDisplayTimer(): void {
    window.clearTimeout(this.displayTimer);
    this.displayTimer = window.setTimeout(() => this.setContinueFlag(FLAGS.TIMER), DISPLAY_TIME);
  }

  /** A device that can't tell counts as one with room. */
  checkFreeDiskSpace(): void {
    plugins.utilities.getFreeDiskSpace().then(
      (space) => {
        this.isMemoryLow = space < QVLicenseViewController.LOW_MEMORY_LIMIT;
        this.setContinueFlag(FLAGS.MEMORY);
      },
      () => this.setContinueFlag(FLAGS.MEMORY),
    );
  }

  setContinueFlag(flag: Flag): void {
    this.completedFlags |= flag;
    this.checkFlagState();
  }

  checkFlagState(): void {
    if (this.completedFlags !== (FLAGS.TIMER | FLAGS.MEMORY)) return;
    if (this.isMemoryLow)
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.LOW_MEMORY, () => this.transitionToLogin());
    else this.transitionToLogin();
  }

  transitionToLogin(): void {
    getAppMain().getRootViewController().showLoginView();
  }

  nAppPaused(): void {
    window.clearTimeout(this.displayTimer);
  }

  nAppResumed(): void {
    if (!(this.completedFlags & FLAGS.TIMER)) this.startDisplayTimer();
  }

  override dealloc(): void {
    window.clearTimeout(this.displayTimer);
    getDefaultDispatcher().removeObserver(AppNotification.APP_PAUSE, this);
    getDefaultDispatcher().removeObserver(AppNotification.APP_RESUME, this);
    super.dealloc();
  }
}
