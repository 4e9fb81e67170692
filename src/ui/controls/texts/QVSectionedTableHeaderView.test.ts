import { expect, test } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../base/EventType.ts';
import { QVSectionedTableHeaderView } from './QVSectionedTableHeaderView.ts';

test('tells its two buttons apart, and disables the first alone', () => {
  useLocale();
  const header = new QVSectionedTableHeaderView();
  const root = header.getRootElement();
  document.body.append(root);
  header.init();
  const isShown = (selector: string) => root.querySelector<HTMLElement>(selector)!.checkVisibility();
  expect(['.subtitle', '.section-header-btn', '.ellipsis-btn'].map(isShown)).toEqual([false, true, false]);

  const events: string[] = [];
  const listener = { hear: (_: unknown, event: string) => void events.push(event) };
  header.addTarget(listener, listener.hear, EventType.TAP);
  header.addTarget(listener, listener.hear, QVSectionedTableHeaderView.Event.BULK_ACTION);
  header.showBulkActionButton();
  const buttons = root.querySelectorAll('button');
  for (const button of buttons) tap(button);
  header.setInteractionState(true);
  header.setInteractionState(false);
  for (const button of buttons) tap(button);
  const { BULK_ACTION } = QVSectionedTableHeaderView.Event;
  expect(events).toEqual([EventType.TAP, BULK_ACTION, BULK_ACTION]);
});
