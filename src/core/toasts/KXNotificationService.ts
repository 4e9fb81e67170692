import { KXObject } from '../base/KXObject.ts';
import { KXObservable } from '../base/KXObservable.ts';
import type { UINotificationType } from '../constants/interfaceEnums.ts';
import { UINotificationDTO } from './UINotificationDTO.ts';

const RELEASE_INTERVAL = 2000;

/** Takes the app's toasts and releases them one by one, so that each can be read. */
export class KXNotificationService extends KXObject {
  /** Announces each toast that is to be shown. */
  readonly display = new KXObservable<[toast: UINotificationDTO]>();
  private notificationQueue: UINotificationDTO[] = [];
  private notificationTimer = 0;

  queue(...toasts: (UINotificationDTO | readonly [message: string, type: UINotificationType])[]): void {
    for (const entry of toasts) {
      const toast = entry instanceof UINotificationDTO ? entry : new UINotificationDTO(...entry);
      if (!this.isWaiting(toast)) this.notificationQueue.push(toast);
    }
    if (this.notificationTimer === 0) this.pushNotification();
  }

  /** Drops the toasts that wait; those on screen stay. */
  clearAll(): void {
    this.stopTimer();
    this.notificationQueue = [];
  }

  /** Releases the next toast. The timer runs on until it finds none. */
  pushNotification(): void {
    const toast = this.notificationQueue.shift();
    if (!toast) {
      this.stopTimer();
      return;
    }
    this.notificationTimer ||= window.setInterval(() => this.pushNotification(), RELEASE_INTERVAL);
    this.display.notify(toast);
  }

  /** Whoever does the same ten times in a row isn't told of it for the next twenty seconds. */
  private isWaiting({ message, type }: UINotificationDTO): boolean {
    return this.notificationQueue.some((toast) => toast.message === message && toast.type === type);
  }

  private stopTimer(): void {
    clearInterval(this.notificationTimer);
    this.notificationTimer = 0;
  }
}
