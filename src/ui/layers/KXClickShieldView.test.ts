/*
 * Drives the shared gClickShield with requests, timers, fingers and keys, and checks its classes,
 * its loader, its event and what reaches the page behind it. Before each test the shield's root is
 * put into the page, and the listener's count starts again from zero. The tests on waiting use
 * fake timers, since the shield compares clock times as well as setting timeouts.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Finger } from '../../../test/Finger.ts';
import { plugins } from '../../platform/plugins.ts';
import { el } from '../base/el.ts';
import { ClickShieldType, KXClickShieldView } from './KXClickShieldView.ts';
import { gClickShield } from './shields.ts';

const { FULL, LOADING, INTERACTION } = ClickShieldType;
const listener = { eDismissed: vi.fn<() => void>() };
const root = (): HTMLElement => gClickShield.getRootElement();

/** The shield's classes, and whether it shows the loader. */
function getLook(): string {
  const loader = root().querySelector('img') as HTMLImageElement;
  // The shield sets display to 'none' to hide the loader and clears it to show it, so a display
  // without a value means that the loader is seen.
  return `${root().className.replace('qv-click-shield', '').trim()}${loader.style.display ? '' : ' with loader'}`;
}

beforeEach(() => {
  document.body.append(root());
  listener.eDismissed.mockClear();
  gClickShield.addTarget(listener, listener.eDismissed, KXClickShieldView.Event.DISMISSED);
});

test.each([
  [[LOADING], 'showing with loader'],
  [[INTERACTION], 'showing interaction'],
  [[INTERACTION, FULL], 'showing'],
  [[INTERACTION, LOADING], 'showing with loader'],
])('looks as those who ask for it need it: %j', (kinds, look) => {
  // All kinds of a case are up together when the look is read. The class 'interaction' needs
  // INTERACTION to be alone, so FULL beside it leaves plain 'showing'.
  for (const kind of kinds) gClickShield.showShield(kind);
  expect(getLook()).toBe(look);
  for (const kind of kinds) gClickShield.hideShield(kind);
  expect(getLook()).toBe('');
});

test('comes down with the last request, and tells then', () => {
  gClickShield.showShield(LOADING);
  gClickShield.showShield(LOADING);
  // Nobody has asked for FULL, so this takes nothing from the two LOADING requests. The next hide
  // brings them from 2 to 1, and only the last one brings the event.
  gClickShield.hideShield(FULL);
  gClickShield.hideShield(LOADING);
  expect([gClickShield.isShowing(), listener.eDismissed.mock.calls.length]).toEqual([true, 0]);
  gClickShield.hideShield(LOADING);
  expect([gClickShield.isShowing(), listener.eDismissed.mock.calls.length]).toEqual([false, 1]);
});

test('a reset takes it down without a word, and late hides change nothing', () => {
  gClickShield.showShield(LOADING);
  gClickShield.reset();
  expect([getLook(), listener.eDismissed.mock.calls.length]).toEqual(['', 0]);
  // The count is already 0 and must not fall to -1, or the next request would only bring it back
  // to 0 and the shield would stay down.
  gClickShield.hideShield(LOADING);
  gClickShield.showShield(LOADING);
  expect(gClickShield.isShowing()).toBe(true);
});

test('the loader stays from one step of a load to the next', () => {
  vi.useFakeTimers();
  const isSeenAfter = (duration: number): boolean => {
    gClickShield.showShield(LOADING);
    vi.advanceTimersByTime(duration);
    const isSeen = root().classList.contains('dims');
    gClickShield.hideShield(LOADING);
    return isSeen;
  };
  // The steps follow each other without a pause, so their times add up against the 400 ms of
  // quiet: 300 is too short, 300 + 150 = 450 is past it, and the third step finds the page still
  // dimmed.
  expect([300, 150, 1].map(isSeenAfter)).toEqual([false, true, true]);
  // A pause of 1000 ms is longer than the 100 ms that join two steps, so the quiet time starts
  // anew.
  vi.advanceTimersByTime(1000);
  expect(isSeenAfter(300)).toBe(false);
});

test('a list that hasn’t come after the last request is no longer waited for', () => {
  vi.useFakeTimers();
  const list = document.body.appendChild(el('ul.k-ghosts'));
  // After 100 ms the second request cancels the timer that would end the ghosts. After 1000 ms no
  // request has come, and the 400 ms have run out.
  for (const pause of [100, 1000]) {
    gClickShield.showShield(LOADING);
    gClickShield.hideShield(LOADING);
    expect(list.className).toBe('k-ghosts');
    vi.advanceTimersByTime(pause);
  }
  expect(list.className).toBe('');
});

test('a finger that moves on it closes the soft keyboard', () => {
  plugins.keyboard = { hide: vi.fn<() => void>() };
  const field = document.body.appendChild(el('input'));
  field.focus();
  gClickShield.showShield(FULL);
  const finger = new Finger(root());
  expect(finger.press().defaultPrevented).toBe(true);
  // The move is what closes the keyboard; the press alone only prevents the default.
  finger.moveBy(0, 20);
  expect(document.activeElement).toBe(document.body);
  expect(plugins.keyboard.hide).toHaveBeenCalled();
});

test('who has touched nothing yet leaves a screen that loads, and no other wait', () => {
  const tab = document.body.appendChild(el('button.qv-tab-bar-item', 'Club'));
  tab.style.cssText = 'position: fixed; inset: 0';
  const back = document.body.appendChild(el('button.qv-navigation-button-control', 'Back'));
  // The back button lies over the corner of the tab, which fills the page: a tap at 200, 200 finds
  // the tab, one at 20, 20 the back button.
  back.style.cssText = 'position: fixed; left: 0; top: 0; width: 50px; height: 50px';
  const left: string[] = [];
  for (const way of [tab, back]) way.addEventListener('click', () => left.push(way.textContent));
  const tapBoth = (): void => {
    for (const [x, y] of [
      [200, 200],
      [20, 20],
    ]) {
      const finger = new Finger(root());
      finger.press(x, y);
      finger.lift();
    }
  };

  gClickShield.noteScreen();
  gClickShield.showShield(INTERACTION);
  tapBoth();
  // While one screen gives way to another only tabs count, so the tap on the back button does
  // nothing. The splice also empties the list for the next step.
  expect(left.splice(0)).toEqual(['Club']);
  gClickShield.hideShield(INTERACTION);

  const hide = gClickShield.showLoading();
  tapBoth();
  expect([left.splice(0), gClickShield.isShowing()]).toEqual([['Club', 'Back'], false]);
  gClickShield.showShield(FULL);
  // The tap on the tab has already ended this load, so the second call must not change any count.
  hide();
  tapBoth();
  gClickShield.hideShield(FULL);

  // A press outside the shield marks the screen as used, so the load that follows can't be left.
  tab.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  gClickShield.showLoading();
  tapBoth();
  expect([left, gClickShield.isShowing()]).toEqual([[], true]);
});

test('keys press no button behind it', () => {
  const button = document.body.appendChild(el('button'));
  // dispatchEvent answers false once a listener has prevented the default. The event must bubble,
  // because the shield listens on the document.
  const press = (): boolean =>
    button.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
  gClickShield.showShield(LOADING);
  expect(press()).toBe(false);
  gClickShield.hideShield(LOADING);
  expect(press()).toBe(true);
});
