import { beforeEach, expect, test } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { EventType } from '../../base/EventType.ts';
import { QVToggleControl } from './QVToggleControl.ts';
import { QVToggleControlGroupView } from './QVToggleControlGroupView.ts';

let group: QVToggleControlGroupView;
let changes: unknown[];

beforeEach(() => {
  group = new QVToggleControlGroupView();
  document.body.append(group.getRootElement());
  group.init();
  group.addToggleCell('sound', 'Sound');
  group.addToggleCell('alerts', 'Alerts', true);
  group.addToggleCell('sound', 'Another');
  changes = [];
  const listener = { hear: (_: unknown, _event: string, change: unknown) => void changes.push(change) };
  group.addTarget(listener, listener.hear, EventType.CHANGE);
});

const rows = () => Array.from(group.getRootElement().querySelectorAll('button'));
const states = () => rows().map(({ textContent, ariaChecked }) => `${textContent} ${ariaChecked}`);

test('tells what the user changes, not what the code does', () => {
  expect(states()).toEqual(['Sound false', 'Alerts true']);
  group.toggleById('sound');
  group.toggleById('alerts', false);
  group.toggleById('unknown');
  expect([states(), changes]).toEqual([['Sound true', 'Alerts false'], []]);
  tap(rows()[0]!);
  tap(group.getRootElement().querySelectorAll('.qv-toggle-control')[1]!);
  expect(changes).toEqual([
    { id: 'sound', checked: false },
    { id: 'alerts', checked: true },
  ]);
  group.reset();
  expect([states(), changes.length]).toEqual([['Sound false', 'Alerts false'], 2]);
});

test('keeps the state of a switch that is off limits', () => {
  group.setCellInteractionState('alerts', false);
  tap(rows()[1]!);
  expect([states()[1], rows()[1]?.disabled, changes]).toEqual(['Alerts true', true, []]);
  group.setInteractionState(true);
  group.setInteractionState(false);
  expect(rows().map(({ disabled }) => disabled)).toEqual([true, true]);

  group.removeToggleCells();
  group.addToggleCell('alerts', 'Alerts');
  expect(states()).toEqual(['Alerts false']);
});

test('a switch on its own flips itself', () => {
  const toggle = new QVToggleControl();
  document.body.append(toggle.getRootElement());
  toggle.init();
  const heard: unknown[] = [];
  toggle.addTarget(heard, (_sender, _event, data) => void heard.push(data), EventType.TAP);
  tap(toggle.getRootElement());
  toggle.setInteractionState(false);
  tap(toggle.getRootElement());
  expect([heard, toggle.getToggleState()]).toEqual([[{ toggleState: true }], true]);
});
