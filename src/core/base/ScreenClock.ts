import { getDefaultDispatcher } from '../appMain.ts';
import { AppNotification } from './AppNotification.ts';
import { KXIntervalController } from './KXIntervalController.ts';

const { APP_PAUSE, APP_RESUME } = AppNotification;

/** For what a screen shows of the time. It rests while the app is away: there is nobody for whom to catch up. */
export class ScreenClock extends KXIntervalController {
  private isOn = false;

  override start(): void {
    super.start();
    this.isOn = true;
    getDefaultDispatcher().addObserver(APP_PAUSE, this, super.stop);
    getDefaultDispatcher().addObserver(APP_RESUME, this, this.goOn);
  }

  override stop(): void {
    super.stop();
    if (!this.isOn) return;
    this.isOn = false;
    getDefaultDispatcher().removeObserver(APP_PAUSE, this);
    getDefaultDispatcher().removeObserver(APP_RESUME, this);
  }

  /** A screen that has heard of the return before may have stopped the clock. */
  private goOn(): void {
    if (this.isOn) this.start();
  }
}
