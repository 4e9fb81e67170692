import { expect, vi } from 'vitest';
import { QVItemListViewModel } from '../src/cards/search/lists/QVItemListViewModel.ts';
import type { UINotificationType } from '../src/core/constants/interfaceEnums.ts';
import { QVItemDetailsViewController } from '../src/itemdetails/QVItemDetailsViewController.ts';
import type { QVItemEntity } from '../src/items/records/QVItemEntity.ts';
import { plugins } from '../src/platform/plugins.ts';
import { services } from '../src/registries.ts';
import { KXViewController } from '../src/ui/base/KXViewController.ts';
import { QVNavigationController } from '../src/ui/navigation/QVNavigationController.ts';
import { tap } from './Finger.ts';
import type { OpenClub } from './openClub.ts';

export interface ShownDetails {
  readonly screen: QVItemDetailsViewController;
  readonly list: QVItemListViewModel;
  /** The screen lies on it, above the list's. */
  readonly stack: QVNavigationController;
  /** The keys of the toasts that were queued, with their kinds. */
  readonly toasts: readonly [key: string, type: UINotificationType][];
}

/** Shows items in full, over a list's screen, and waits until it can be worked with. */
export async function showDetails({ app }: OpenClub, items: QVItemEntity[], index = 0): Promise<ShownDetails> {
  document.body.className = 'phone';
  const toasts: [string, UINotificationType][] = [];
  vi.spyOn(services.Notification, 'queue').mockImplementation((...queued) => {
    for (const [text, type] of queued as [string, UINotificationType][])
      toasts.push([text.replace(/^\*(IWL_)?/, ''), type]);
  });
  const stack = new QVNavigationController();
  stack.initWithRootController(new KXViewController());
  app.getRootViewController().presentViewController(stack);
  const list = new QVItemListViewModel(items);
  list.setIndex(index);
  const screen = new QVItemDetailsViewController();
  screen.initWithIterator(list);
  stack.pushViewController(screen);
  await vi.waitFor(() => expect(document.querySelector('.DetailPanel')).not.toBeNull(), { interval: 2 });
  return { screen, list, stack, toasts };
}

/** The button in the page whose text or name is that of the key, if it shows. */
export function findButton(key: string): HTMLButtonElement | undefined {
  const buttons = Array.from(document.querySelectorAll('button')).filter((button) => button.checkVisibility());
  return buttons.findLast(({ textContent, ariaLabel }) => `${textContent} ${ariaLabel}`.includes(`*${key}`));
}

export function press(key: string): void {
  const button = findButton(key);
  if (!button) throw new Error(`There is no button "${key}"`);
  tap(button);
}

/** The texts of what the panel offers, without those that can't be tapped now. */
export function getChoices(): string[] {
  const buttons = Array.from(document.querySelectorAll<HTMLButtonElement>('.DetailPanel button:not([disabled])'));
  return buttons
    .filter((button) => button.checkVisibility())
    .map(({ textContent }) => (textContent ?? '').replace('*', ''));
}

/** Has the platform's dialogs answered with yes or no from now on. Answers their titles. */
export function answerDialogs(isConfirmed: boolean): string[] {
  const titles: string[] = [];
  const answer = async (title: string, button: number): Promise<number> => {
    titles.push(title.replace('*', ''));
    return button;
  };
  plugins.dialogs.confirm = (_, title, _labels, primary = 1) => answer(title, isConfirmed ? primary : 3 - primary);
  plugins.dialogs.alert = async (_, title) => void (await answer(title, 1));
  return titles;
}
