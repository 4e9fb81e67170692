/*
 * Checks the way of a notification from `notify` through the channel of its name to the handlers,
 * and that removing an owner takes away all its handlers for that name but nobody else's. Delivery
 * waits for the faked timers.
 */
import { expect, test, vi } from 'vitest';
import { AppNotification } from './AppNotification.ts';
import { QVNotificationDispatcher } from './QVNotificationDispatcher.ts';

test('brings the sender and the payload to the handlers of a name until their owner leaves', () => {
  vi.useFakeTimers();
  const dispatcher = new QVNotificationDispatcher();
  const heard: unknown[] = [];
  const [screen, other, sender] = [{}, {}, {}];
  dispatcher.addObserver(AppNotification.ITEM_LIST, screen, (_, from, { itemIds }) =>
    heard.push('first', from, itemIds),
  );
  dispatcher.addObserver(AppNotification.ITEM_LIST, other, () => heard.push('other'));
  dispatcher.addObserver(AppNotification.ITEM_LIST, screen, () => heard.push('second'));
  dispatcher.notify(AppNotification.ITEM_LIST, sender, { itemIds: [7] });
  // Nobody observes this name, so it has no channel and the call does nothing.
  dispatcher.notify(AppNotification.APP_PAUSE, sender);
  expect(heard).toEqual([]);
  vi.runAllTimers();
  expect(heard).toEqual(['first', sender, [7], 'other', 'second']);

  dispatcher.removeObserver(AppNotification.ITEM_LIST, screen);
  dispatcher.notify(AppNotification.ITEM_LIST, sender, { itemIds: [8] });
  vi.runAllTimers();
  // The first round left five entries, so the slice shows the second round alone.
  expect(heard.slice(5)).toEqual(['other']);
});
