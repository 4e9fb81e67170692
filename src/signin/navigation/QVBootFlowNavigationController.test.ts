import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVBootFlowNavigationController } from './QVBootFlowNavigationController.ts';

let flow: QVBootFlowNavigationController;

beforeEach(() => void vi.useFakeTimers());

function open(layout: string): void {
  document.body.className = layout;
  flow = new QVBootFlowNavigationController();
  flow.initWithRootController(new KXViewController());
  showApp().presentViewController(flow);
}

/** Which ways to the settings the user sees, once nothing moves any more. */
function getWaysToSettings(): Element[] {
  vi.runAllTimers();
  const buttons = Array.from(document.querySelectorAll('.settings-btn'));
  return buttons.filter((button) => button.checkVisibility({ visibilityProperty: true }));
}

test.each([
  ['phone', 'qv-navigation-button-control'],
  ['landscape', 'qv-toolbar-button-control'],
])('a %s has one way to the settings, and none on the settings themselves', (layout, kind) => {
  showApp();
  open(layout);
  const [way, ...others] = getWaysToSettings();
  expect([way?.classList.contains(kind), others]).toEqual([true, []]);
  tap(way!);
  expect([getWaysToSettings(), flow.getNavigationTitle()]).toEqual([[], '*button.settings']);
  flow.goBack();
  expect(getWaysToSettings()).toEqual([way]);
});
