/*
 * Tests when the stadium is saved and what the user is asked when that fails. The services are
 * replaced by spies, and the controller hears of changes and failures through the default
 * dispatcher, as it does in the app. Time is faked, so `advanceTimersByTime` decides when a save
 * is due, and `answer` plays the user's choice in a popup.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { MessageType } from '../../core/messages/MessageType.ts';
import { QVMessageChannel } from '../../core/messages/QVMessageChannel.ts';
import { QVMessageQueue } from '../../core/messages/QVMessageQueue.ts';
import { services, utils } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { PopupManager } from '../../ui/popups/PopupManager.ts';
import { QVMyStadiumController } from './QVMyStadiumController.ts';
import { QVStadiumMessageConsumer } from './QVStadiumMessageConsumer.ts';
import { QVStadiumMessageProducer } from './QVStadiumMessageProducer.ts';

const saveStadium = vi.fn();
const discardChanges = vi.fn();
const queue = vi.fn();
let controller: QVMyStadiumController;

beforeEach(() => {
  vi.useFakeTimers();
  // The spies are shared by all tests, so their calls have to be forgotten before each one.
  for (const spy of [saveStadium, discardChanges, queue]) spy.mockReset();
  showApp();
  utils.PopupManager = new PopupManager();
  services.MyStadium = { saveStadium, discardChanges } as unknown as typeof services.MyStadium;
  services.Notification = { queue } as unknown as typeof services.Notification;
  // `triggerStadiumSave` saves only for a session that is signed in.
  services.Authentication = {
    getBrixSession: () => ({ isAuthenticated: () => true }),
  } as unknown as typeof services.Authentication;
  controller = new QVMyStadiumController();
  controller.startObservingSaveEvents();
});

const fail = () => {
  getDefaultDispatcher().notify(AppNotification.STADIUM_SAVE_FAILED, {});
  // Lets work that waits for a timer run before the test looks at the outcome.
  vi.advanceTimersByTime(1);
};

function spyOnPopups() {
  // Nothing is shown, but the recorded calls hold the dialogs that `answer` needs.
  return vi.spyOn(gPopupClickShield, 'setActivePopup').mockReturnValue();
}

function answer(popup: object, option: UIDialogOptions): void {
  (popup as KXDialogViewController).onExit.notify(option);
  vi.advanceTimersByTime(1);
}

test('saves the changes of a quarter of a minute together', () => {
  services.MessageQueue = new QVMessageQueue();
  const channel = new QVMessageChannel(MessageType.STADIUM);
  channel.addProcessor(new QVStadiumMessageConsumer(MessageType.STADIUM));
  services.MessageQueue.getMediator().registerChannel(channel);
  const producer = new QVStadiumMessageProducer();
  for (let change = 0; change < 3; change += 1) {
    producer.publishMessage(producer.createMessage(MessageType.STADIUM, { message: '11' }));
    vi.advanceTimersByTime(4000);
  }
  // The changes came at about 0, 4 and 8 seconds and the clock stands at 12, short of the 15 that
  // the first one started. Another 15 seconds lead well past the save.
  expect(saveStadium).not.toHaveBeenCalled();
  vi.advanceTimersByTime(15_000);
  expect(saveStadium).toHaveBeenCalledOnce();
  controller.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});

test('only warns while there is no connection', () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const popups = spyOnPopups();
  controller.triggerStadiumSave();
  fail();
  expect(saveStadium).not.toHaveBeenCalled();
  expect(popups).not.toHaveBeenCalled();
  // The one warning is from `triggerStadiumSave`; without a connection the failure that follows is
  // passed over.
  expect(queue).toHaveBeenCalledOnce();
});

test('asks once what to do about a failed save', () => {
  const popups = spyOnPopups();
  const setGameViewTab = vi.spyOn(getAppMain().getRootViewController(), 'setGameViewTab').mockReturnValue();
  fail();
  fail();
  // The second failure comes while the popup is open and brings no other. The answer below allows
  // a new one.
  expect(popups).toHaveBeenCalledOnce();
  answer(popups.mock.calls[0]![0], UIDialogOptions.RETRY);
  expect(saveStadium).toHaveBeenCalledOnce();

  fail();
  answer(popups.mock.calls[1]![0], UIDialogOptions.CANCEL);
  expect(discardChanges).toHaveBeenCalledOnce();
  // 0 is the home tab, where the user is taken once the changes are dropped.
  expect(setGameViewTab).toHaveBeenCalledWith(0);

  // The popup that a sign-out closes brings no answer
  fail();
  controller.stopObservingSaveEvents();
  controller.startObservingSaveEvents();
  fail();
  // One popup for the first two failures, one after the retry, one that stays unanswered, and one
  // after observing has begun again.
  expect(popups).toHaveBeenCalledTimes(4);
});
