import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { BrowserDialogs } from '../../platform/browser/BrowserDialogs.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../../signin/login/QVLoginController.ts';
import { PopupManager } from './PopupManager.ts';

let manager: PopupManager;
let app: KVAROApp;
const onConfirm = vi.fn();
const onCancel = vi.fn();

const getDialog = (): HTMLDialogElement => document.querySelector('dialog') as HTMLDialogElement;
const getTexts = (selector: string): (string | null)[] =>
  Array.from(getDialog().querySelectorAll(selector), ({ textContent }) => textContent);

/** Presses the button with this text, or dismisses the dialog, and waits until it is gone. */
async function answer(label?: string): Promise<void> {
  const button = Array.from(getDialog().querySelectorAll('button')).find(({ textContent }) => textContent === label);
  if (label === undefined) getDialog().close();
  else button?.click();
  await vi.waitFor(() => expect(manager.displayingNativePopup()).toBe(false));
}

beforeEach(() => {
  app = new KVAROApp();
  showApp(app);
  plugins.dialogs = new BrowserDialogs();
  manager = new PopupManager();
  services.Localization.addLocalizationStrings({
    'common.dialog.ok': 'OK',
    'common.dialog.cancel': 'Cancel',
    'popup.yes': 'Yes',
    'popup.bidConfirmationTitle': 'Place this bid?',
    'popup.bidConfirmationText': 'You bid %1 coins.',
  });
  onConfirm.mockReset();
  onCancel.mockReset();
});

test('an alert tells when it is closed', async () => {
  const onClose = vi.fn();
  manager.showAlert(manager.Alerts.BID_TOO_LOW, onClose);
  expect(manager.displayingNativePopup()).toBe(true);
  expect(getTexts('h2, p, button')).toEqual(['*popup.errorLowBidTitle', '*popup.bidTooLow', 'OK']);
  expect(onClose).not.toHaveBeenCalled();
  await answer('OK');
  expect(onClose).toHaveBeenCalledOnce();
});

test('a confirmation shows its parameters and its main answer last', async () => {
  manager.showConfirmation(manager.Confirmations.CONFIRM_BID, { params: ['1,200'] });
  expect(getTexts('h2, p, button')).toEqual(['Place this bid?', 'You bid 1,200 coins.', 'Cancel', 'OK']);
  await answer('OK'); // nobody needs to listen
});

test.each([
  ['CONFIRM_BID', 'OK', 'confirmed'],
  ['CONFIRM_BID', 'Cancel', 'cancelled'],
  ['CONFIRM_BID', undefined, 'cancelled'],
  ['CONFIRM_RELIST_ALL', 'Yes', 'confirmed'],
  ['CONFIRM_RELIST_ALL', 'Cancel', 'cancelled'],
  ['PLAYER_NOT_ELIGIBLE', undefined, 'cancelled'],
] as const)('%s answered with %s is %s', async (name, label, result) => {
  manager.showConfirmation(manager.Confirmations[name], {}, onConfirm, onCancel);
  await answer(label);
  expect([onConfirm.mock.calls.length, onCancel.mock.calls.length]).toEqual(result === 'confirmed' ? [1, 0] : [0, 1]);
});

test('without a connection the user is signed out of the game alone, once there is a sign-in', async () => {
  manager.showNoInternetConnectionPopup();
  await answer('OK');
  const logout = vi.fn();
  app.setLoginController(Object.assign(new QVLoginController(), { logout }));
  manager.showNoInternetConnectionPopup();
  expect(logout).not.toHaveBeenCalled();
  await answer('OK');
  expect(logout.mock.calls).toEqual([['error', true]]);
});
