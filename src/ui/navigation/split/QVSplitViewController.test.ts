/*
 * Checks how the split screen places its panes, in which order it calls their appearance methods,
 * and how layout, room and focus follow. Before each test a new `split` is presented in the root
 * that `showApp` returns. The panes write into the shared `calls`, which a test empties again when
 * the calls of its setup should not count.
 */
import { beforeEach, expect, test } from 'vitest';
import { showApp } from '../../../../test/showApp.ts';
import { el } from '../../base/el.ts';
import { KXViewController } from '../../base/KXViewController.ts';
import { QVNavigationController } from '../QVNavigationController.ts';
import { QVSplitViewController } from './QVSplitViewController.ts';

let calls: string[] = [];
let split: QVSplitViewController;

/**
 * Records its appearance calls under its name, which is also the class by which `getPanes` tells
 * the panes apart.
 */
class Pane extends KXViewController {
  constructor(private readonly name: string) {
    super();
    this.getView().addClass(name);
  }

  override viewWillAppear(): void {
    calls.push(`${this.name} will appear`);
  }

  override viewDidAppear(): void {
    calls.push(`${this.name} did appear`);
  }

  override viewWillDisappear(): void {
    calls.push(`${this.name} will disappear`);
  }

  override viewDidDisappear(): void {
    calls.push(`${this.name} did disappear`);
  }
}

/**
 * Reads the children of the content element in document order with their whole class string, so
 * one comparison covers both the order and the side classes.
 */
const getPanes = (): string[] =>
  Array.from(split.getView().getRootElement().querySelectorAll('.qv-content > *'), ({ className }) => className);

/**
 * These are factories and not instances, so that a pane is created only when a test asks for it,
 * after `showApp` has run.
 */
const [list, details, other] = ['list', 'details', 'other'].map((name) => () => new Pane(name)) as [
  () => Pane,
  () => Pane,
  () => Pane,
];

beforeEach(() => {
  const root = showApp();
  calls = [];
  split = new QVSplitViewController();
  split.init();
  root.presentViewController(split);
});

test('a pane has all the room until there is another; the left one stands first', () => {
  split.setRightController(details());
  expect(getPanes()).toEqual(['details']);
  split.setLeftController(list());
  expect(getPanes()).toEqual(['list ui-layout-left', 'details ui-layout-right']);
  split.removeRightController();
  // The second removal finds no controller and must change nothing.
  split.removeRightController();
  expect(getPanes()).toEqual(['list']);
});

test('a pane gives way to another in the order on which screens rely', () => {
  const first = details();
  split.setRightController(first);
  // Setting the same controller again must log nothing, so the check below still finds a single
  // pair of calls.
  split.setRightController(first);
  expect(calls).toEqual(['details will appear', 'details did appear']);
  calls = [];
  split.setRightController(other());
  expect(calls).toEqual(['details will disappear', 'other will appear', 'details did disappear', 'other did appear']);
  expect(getPanes()).toEqual(['other']);
});

test('both panes come and go with the screen', () => {
  split.setLeftController(list());
  split.setRightController(details());
  calls = [];
  split.viewWillDisappear();
  split.viewDidDisappear();
  expect(calls).toEqual([
    'list will disappear',
    'details will disappear',
    'list did disappear',
    'details did disappear',
  ]);
});

test('the narrow pane is the one that the layout names', () => {
  const view = split.getView();
  const getLayout = (): boolean[] => ['sidebar-left', 'sidebar-right'].map((layout) => view.hasClass(layout));
  expect(getLayout()).toEqual([false, true]);
  split.setLayout(QVSplitViewController.Layout.SIDEBAR_LEFT);
  expect(getLayout()).toEqual([true, false]);
});

test('the left pane can take the room of the right one and give it back', () => {
  split.setLeftController(list());
  split.setRightController(details());
  // Gives three widths: the split view itself, then its subviews, left before right. A pane that
  // is not displayed measures 0.
  const getWidths = (): number[] =>
    [split.getView(), ...split.getView().getSubviews()].map((view) => view.getBoundingClientRect().width);
  split.hideRightPanel(true);
  const [all, left, right] = getWidths();
  expect([left, right]).toEqual([all, 0]);
  split.hideRightPanel(false);
  expect(getWidths()[2]).toBeGreaterThan(0);
});

test('whoever works in one pane keeps the focus while the other goes back to where it had been', () => {
  const [left, right, stack] = [list(), details(), new QVNavigationController()];
  const [row, action] = [el('button', 'row'), el('button', 'action')];
  left.getView().getRootElement().append(row);
  right.getView().getRootElement().append(action);
  stack.initWithRootController(right);
  split.setLeftController(left);
  split.setRightController(stack);
  // With `row`, the focus moves to the left pane while the right stack has a second screen on top,
  // and going back must not pull it away. With `action`, nothing else takes the focus in between,
  // so going back must return it to the button.
  for (const place of [row, action]) {
    action.focus();
    stack.pushViewController(other());
    if (place === row) row.focus();
    stack.popToRootViewController();
    expect(document.activeElement).toBe(place);
  }
});
