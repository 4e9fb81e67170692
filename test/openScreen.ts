import { vi } from 'vitest';
import { getAppMain } from '../src/core/appMain.ts';
import type { KXNotificationService } from '../src/core/toasts/KXNotificationService.ts';
import { services } from '../src/registries.ts';
import { KXViewController } from '../src/ui/base/KXViewController.ts';
import { QVNavigationController } from '../src/ui/navigation/QVNavigationController.ts';
import '../src/ui/style/style.ts';

/** Shows a screen as the app does, with an empty one below it. The layout decides before the screen is made. */
export function openScreen(screen: KXViewController): QVNavigationController {
  const root = getAppMain().getRootViewController();
  document.body.append(root.getView().getRootElement());
  const stack = new QVNavigationController();
  stack.initWithRootController(new KXViewController());
  root.presentViewController(stack);
  stack.pushViewController(screen);
  return stack;
}

/** The texts of the toasts to come. */
export function hearToasts(): string[] {
  const texts: string[] = [];
  const queue: KXNotificationService['queue'] = (...toasts) =>
    void texts.push(...toasts.map((toast) => ('message' in toast ? String(toast.message) : toast[0])));
  vi.spyOn(services.Notification, 'queue').mockImplementation(queue);
  return texts;
}
