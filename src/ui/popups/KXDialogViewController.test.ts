/*
 * Drives the dialog through the real click shield and popup manager, under fake timers so that
 * closing can be run to its end at once. `show` opens a dialog and collects what its `onExit`
 * reports in the shared `results`, which is emptied before each test. The tests cover answers by
 * tap, key and back key, the treatment of markup, the focus, and what many dialogs leave behind.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { utils } from '../../registries.ts';
import { gPopupClickShield } from '../layers/shields.ts';
import { KXDialogViewController, type DialogRecord } from './KXDialogViewController.ts';
import { PopupManager } from './PopupManager.ts';

const { OK, CANCEL, YES, NO } = UIDialogOptions;
const results: unknown[] = [];

function show(record: DialogRecord): HTMLElement {
  const dialog = new KXDialogViewController(record);
  dialog.init();
  gPopupClickShield.setActivePopup(dialog);
  // The arguments after the observable are spread, so an exit without a result adds nothing to
  // `results`.
  dialog.onExit.observe(results, (_, ...result) => results.push(...result));
  return dialog.getView().getRootElement();
}

const question: DialogRecord = {
  title: 'Sell <all>?',
  message: 'They are gone then.',
  continueOption: { labelEnum: YES },
  cancelOption: { labelEnum: NO },
};

beforeEach(() => {
  vi.useFakeTimers();
  showApp();
  utils.PopupManager = new PopupManager();
  results.length = 0;
});

test('answers with the option that is tapped, and with nothing when the back key closes it', () => {
  for (const index of [0, 1]) {
    const buttons = show(question).querySelectorAll('button');
    // A text without a translation appears as its key after an asterisk.
    expect(Array.from(buttons, ({ textContent }) => textContent)).toEqual(['*popup.yes', '*popup.no']);
    tap(buttons[index] as Element);
    vi.runAllTimers();
  }
  // This third dialog is closed by the back key and must add no entry: `results` stays at the two
  // answers that were tapped.
  const dialog = show(question);
  expect(gPopupClickShield.onRequestBack()).toBe(false);
  vi.runAllTimers();
  expect(results).toEqual([YES, NO]);
  expect(dialog.isConnected).toBe(false);
});

// A missing option falls back to a general answer: with only a continue option escape gives
// `CANCEL`, with only a cancel option enter gives `OK`.
test.each<[string, DialogRecord, key: string, result: unknown[]]>([
  ['both options', question, 'Escape', [NO]],
  ['both options', question, 'Enter', [YES]],
  ['both options', question, 'a', []],
  ['a continue option', { continueOption: { labelEnum: YES } }, 'Esc', [CANCEL]],
  ['a cancel option', { cancelOption: { labelEnum: NO } }, 'Enter', [OK]],
  ['no option', {}, 'Escape', []],
  ['no option', {}, 'Enter', []],
])('a dialog with %s answers the keys (%#)', (_, record, key, expected) => {
  // The dialog is neither initialised nor shown, since the key handling needs just the record and
  // `onExit`.
  const dialog = new KXDialogViewController(record);
  dialog.onExit.observe(results, (_observable, ...result) => results.push(...result));
  dialog.handleKeyUpEvent(new KeyboardEvent('keyup', { key }));
  vi.runAllTimers();
  expect(results).toEqual(expected);
});

test('of the markup in its texts only links and line breaks take effect', () => {
  const open = vi.fn();
  plugins.inAppBrowser = { open } as unknown as typeof plugins.inAppBrowser;
  // The `onclick` here and the `img` in the message have to vanish, while the link itself
  // survives.
  const link = '<a href="https://example.org/rules" onclick="alert(1)">rules</a>';
  const dialog = show({
    ...question,
    message: `One<br/>two <img src=x onerror=alert(1)>${link}`,
    secondaryMessage: link,
  });
  expect(dialog.querySelector('h1')?.textContent).toBe('Sell <all>?');
  expect(dialog.querySelector('p')?.textContent).toBe('One\ntwo rules');
  expect(dialog.querySelector('img, [onclick]')).toBeNull();
  for (const element of dialog.querySelectorAll('a')) element.click();
  // Each of the two messages holds the link once, so two clicks give two calls.
  expect(open.mock.calls).toEqual(Array(2).fill(['https://example.org/rules', '_system']));
});

test('shows a second message only when there is one', () => {
  // The second `p` is in the DOM from the start and merely hidden, hence the check for visibility
  // and not for existence.
  expect(show(question).querySelectorAll('p')[1]?.checkVisibility()).toBe(false);
  gPopupClickShield.closeActivePopup();
  expect(
    show({ ...question, secondaryMessage: 'Mind this.' })
      .querySelectorAll('p')[1]
      ?.checkVisibility(),
  ).toBe(true);
});

test('takes the focus under its name, also after another dialog, and gives it back', () => {
  const before = document.createElement('button');
  document.querySelector('.qv-root-view')?.append(before);
  before.focus();
  const first = show(question);
  show({ ...question, title: 'And the others?' });
  // Answering the first dialog must leave the focus on the second, named after its own title.
  tap(first.querySelector('button') as Element);
  vi.runAllTimers();
  const focused = document.activeElement as HTMLElement;
  expect(focused.role).toBe('dialog');
  expect(focused.ariaLabelledByElements?.map(({ textContent }) => textContent)).toEqual(['And the others?']);
  expect(focused.ariaDescribedByElements?.map(({ textContent }) => textContent)).toEqual(['They are gone then.']);
  gPopupClickShield.closeActivePopup();
  expect(document.activeElement).toBe(before);
});

test('a hundred dialogs leave nothing behind', async () => {
  vi.useRealTimers();
  // Has the shield's view in place before the count, so that what is made once for it isn't
  // charged to the dialogs.
  gPopupClickShield.getView();
  const leftovers = await countLeftovers(() => {
    for (let round = 0; round < 100; round += 1) {
      show(question);
      gPopupClickShield.closeActivePopup();
    }
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
