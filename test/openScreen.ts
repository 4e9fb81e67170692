import { expect, vi } from 'vitest';
import { getAppMain } from '../src/core/appMain.ts';
import { KXNotificationService } from '../src/core/toasts/KXNotificationService.ts';
import { KXViewController } from '../src/ui/base/KXViewController.ts';
import { gClickShield } from '../src/ui/layers/shields.ts';
import { QVNavigationController } from '../src/ui/navigation/QVNavigationController.ts';
import '../src/ui/style/style.ts';

/** Shows a screen as the app does, with an empty one below it. */
export function openScreen(screen: KXViewController): QVNavigationController {
  const root = getAppMain().getRootViewController();
  document.body.append(root.getView().getRootElement());
  const stack = new QVNavigationController();
  stack.initWithRootController(new KXViewController());
  root.presentViewController(stack);
  stack.pushViewController(screen);
  return stack;
}

/** Waits for the requests that hold the user up. */
export async function untilIdle(): Promise<void> {
  const isIdle = (): boolean => !gClickShield.isShowing() || gClickShield.hasClass('interaction');
  await vi.waitFor(() => expect(isIdle()).toBe(true), { interval: 5 });
}

/** Does something whose answer gets lost while the line stays away, until the app no longer looks for what came of it. */
export async function untilGivenUp<Answer>(act: () => Promise<Answer>): Promise<Answer> {
  vi.useFakeTimers();
  const answer = act();
  await vi.advanceTimersByTimeAsync(20_000);
  vi.useRealTimers();
  return answer;
}

/** The texts of the toasts to come. */
export function hearToasts(): string[] {
  const texts: string[] = [];
  const queue: KXNotificationService['queue'] = (...toasts) =>
    void texts.push(...toasts.map((toast) => ('message' in toast ? String(toast.message) : toast[0])));
  vi.spyOn(KXNotificationService.prototype, 'queue').mockImplementation(queue);
  return texts;
}
