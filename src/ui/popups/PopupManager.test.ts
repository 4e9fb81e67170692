/*
 * Exercises the popup manager in a whole app that uses the browser's dialogs. Alerts and plain
 * confirmations appear as `dialog` elements and are answered through `answer`, which waits until
 * the manager no longer counts one as displayed. The purchase and the deletion appear in a popup
 * of the app's own instead, and are answered by a tap or the back key. Each test starts with a new
 * app and manager and with `onConfirm` and `onCancel` reset.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { BrowserDialogs } from '../../platform/browser/BrowserDialogs.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../../signin/login/QVLoginController.ts';
import { KXView } from '../base/KXView.ts';
import { gPopupClickShield } from '../layers/shields.ts';
import { PopupManager } from './PopupManager.ts';
import { QVPopupDTO } from './QVPopupDTO.ts';

let manager: PopupManager;
let app: KVAROApp;
const onConfirm = vi.fn();
const onCancel = vi.fn();

const getDialog = (): HTMLDialogElement => document.querySelector('dialog') as HTMLDialogElement;
/**
 * The texts come in document order, so the expected arrays also fix the order of title, message
 * and buttons.
 */
const getTexts = (selector: string): (string | null)[] =>
  Array.from(getDialog().querySelectorAll(selector), ({ textContent }) => textContent);

/** Presses the button with this text, or dismisses the dialog, and waits until it is gone. */
async function answer(label?: string): Promise<void> {
  const button = Array.from(getDialog().querySelectorAll('button')).find(({ textContent }) => textContent === label);
  if (label === undefined) getDialog().close();
  else button?.click();
  // A label that no button has presses nothing, so the dialog stays open and the wait fails.
  await vi.waitFor(() => expect(manager.displayingNativePopup()).toBe(false));
}

beforeEach(() => {
  app = new KVAROApp();
  showApp(app);
  plugins.dialogs = new BrowserDialogs();
  manager = new PopupManager();
  // Only these keys have texts; others appear as the key after an asterisk, such as
  // `*popup.bidTooLow`.
  services.Localization.addLocalizationStrings({
    'common.dialog.ok': 'OK',
    'common.dialog.cancel': 'Cancel',
    'popup.title': 'Copy %1?',
    'popup.text': 'It goes to %1.',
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
  manager.showConfirmation(new QVPopupDTO('popup.title', 'popup.text', manager.CONFIRM_DENY), { params: ['slot 3'] });
  // The parameter goes into the message only: the title keeps its `%1`.
  expect(getTexts('h2, p, button')).toEqual(['Copy %1?', 'It goes to slot 3.', 'Cancel', 'OK']);
  await answer('OK'); // nobody needs to listen
});

// A label of `undefined` dismisses the dialog without a button, which has to count as cancelling.
test.each([
  ['CHANGE_PERSONA', 'OK', 'confirmed'],
  ['CHANGE_PERSONA', 'Cancel', 'cancelled'],
  ['CHANGE_PERSONA', undefined, 'cancelled'],
  ['CONFIRM_RELIST_ALL', '*tradepile.button.relistall', 'confirmed'],
  ['PLAYER_NOT_ELIGIBLE', undefined, 'cancelled'],
] as const)('%s answered with %s is %s', async (name, label, result) => {
  manager.showConfirmation(manager.Confirmations[name], {}, onConfirm, onCancel);
  await answer(label);
  // Compares both counts at once, so the callback that wasn't chosen must stay silent.
  expect([onConfirm.mock.calls.length, onCancel.mock.calls.length]).toEqual(result === 'confirmed' ? [1, 0] : [0, 1]);
});

test('what costs something or is lost is asked with its picture, sum and verb, all of which screen readers say', async () => {
  const { BUY_PACK, DELETE_SQUAD } = manager.Confirmations;
  const picture = new KXView();
  const element = picture.getRootElement();
  const [name, warning] = ['Silver pack', 'The last one'];
  const subject = { createPicture: () => picture, name, amount: 2500, currency: GameCurrency.POINTS, warning };
  manager.showConfirmation(BUY_PACK, { subject }, onConfirm, onCancel);
  // Looked up anew at each call, because the popup of the purchase is gone when that of the
  // deletion opens.
  const getPopup = () => document.querySelector('.qv-action-confirmation-popup-view')!;
  const getButtons = () => Array.from(getPopup().querySelectorAll('button'), ({ textContent }) => textContent);
  expect(getPopup().contains(element)).toBe(true);
  expect(getPopup().querySelector('.currency-points')!.textContent).toBe('2,500');
  expect(getButtons()).toEqual(['Cancel', '*popup.buy']);
  // The description hangs on the focused element and must contain the name, the sum and the
  // warning in this order.
  const [described] = (document.activeElement as HTMLElement).ariaDescribedByElements!;
  expect(described!.textContent).toMatch(/Silver pack.*2,500.*The last one/);
  tap(getPopup().querySelector('.primary')!);
  await vi.waitFor(() => expect(onConfirm).toHaveBeenCalledOnce());
  // The picture's element has to leave the document together with the popup.
  expect([getPopup(), element.isConnected]).toEqual([null, false]);

  manager.showConfirmation(DELETE_SQUAD, { params: ['Night shift'] }, onConfirm, onCancel);
  expect(getButtons()).toEqual(['Cancel', '*infopanel.button.delete']);
  // Unlike the purchase, a deletion offers no button with the primary look.
  expect(getPopup().querySelector('.primary')).toBeNull();
  // The back key counts as cancelling here too.
  gPopupClickShield.onRequestBack();
  await vi.waitFor(() => expect(onCancel).toHaveBeenCalledOnce());
});

test('without a connection the user is told once and signed out of the game alone, once there is a sign-in', async () => {
  const line = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // No login controller is set yet, so this alert can be closed without a sign-out.
  manager.showNoInternetConnectionPopup();
  await answer('OK');
  const logout = vi.fn();
  app.setLoginController(Object.assign(new QVLoginController(), { logout }));
  // Three losses in a row open a single dialog, and the logout waits until it is answered.
  for (let loss = 0; loss < 3; loss += 1) manager.showNoInternetConnectionPopup();
  expect([document.querySelectorAll('dialog').length, logout.mock.calls]).toEqual([1, []]);
  await answer('OK');
  expect(logout.mock.calls).toEqual([['error', true]]);

  manager.showNoInternetConnectionPopup();
  line.mockReturnValue(true); // it is back by the time that the user has read it
  await answer('OK');
  // The connection is looked at again when the alert closes: as it is back by then, the count
  // stays at the one logout from before.
  expect(logout).toHaveBeenCalledOnce();
});
