import { expect, test } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../base/EventType.ts';
import { QVSectionedTableHeaderView } from './QVSectionedTableHeaderView.ts';

test('shows its subtitle once there is one, and disables its button', () => {
  useLocale();
  const header = new QVSectionedTableHeaderView();
  const root = header.getRootElement();
  document.body.append(root);
  header.init();
  const isShown = () => root.querySelector<HTMLElement>('.subtitle')!.checkVisibility();
  expect(isShown()).toBe(false);
  header.setSubText('Five at most');
  expect(isShown()).toBe(true);

  const events: string[] = [];
  const listener = { hear: (_: unknown, event: string) => void events.push(event) };
  header.addTarget(listener, listener.hear, EventType.TAP);
  const button = root.querySelector('button')!;
  tap(button);
  header.setInteractionState(true);
  header.setInteractionState(false);
  tap(button);
  expect(events).toEqual([EventType.TAP]);
});
