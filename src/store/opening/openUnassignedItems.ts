import { isPhone } from '../../core/appMain.ts';
import { handleCritical, waitUnderShield } from '../../ui/popups/messages.ts';
import { controllers, services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';

/** Goes from a screen of the store to the new items. If they can't be had now, their screen asks for them again. */
export async function openUnassignedItems(screen: KXViewController): Promise<void> {
  screen.getView().setInteractionState(false);
  const answer = await waitUnderShield(services.Item.requestUnassignedItems());
  const stack = screen.getNavigationController();
  if (!stack) return; // the screen is gone
  screen.getView().setInteractionState(true);
  if (handleCritical(answer)) return;
  const { QVUnassignedItemsViewController, QVUnassignedItemsSplitViewController } = controllers;
  const items = isPhone() ? new QVUnassignedItemsViewController() : new QVUnassignedItemsSplitViewController();
  items.initWithItems(answer.response?.items ?? []);
  stack.pushViewController(items, true);
}
