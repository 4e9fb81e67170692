/*
 * Runs the toast layer with the real notification, localization and event token services and reads
 * the toasts from the page. Toasts come in two ways: queued through the notification service, or
 * made by the layer itself from events on the dispatcher. Fake timers stand in for reading time
 * and animations, and a count of the pending timers shows whether anything keeps running.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { KVAROApp } from '../../app/KVAROApp.ts';
import { getDefaultDispatcher, setAppMain } from '../../core/appMain.ts';
import { AppNotification, type ItemRedemption } from '../../core/base/AppNotification.ts';
import { QVNotificationDispatcher } from '../../core/base/QVNotificationDispatcher.ts';
import { EventTokenRefreshPeriod } from '../../core/constants/eventTokenEnums.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import { KXNotificationService } from '../../core/toasts/KXNotificationService.ts';
import { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { QVEventTokenService } from '../../objectives/data/QVEventTokenService.ts';
import { accessobjects, services } from '../../registries.ts';
import { QVNotificationLayerViewController } from './QVNotificationLayerViewController.ts';

/**
 * The expected messages below are the app's own English texts, so a change in that file can fail
 * these tests.
 */
const texts = (await (await fetch('/loc/en-US.json')).json()) as Record<string, string>;
const { POSITIVE, NEGATIVE } = UINotificationType;

let layer: QVNotificationLayerViewController;

beforeEach(() => {
  vi.useFakeTimers();
  const dispatcher = new QVNotificationDispatcher();
  // The dispatcher is all that is provided of the app. The same one is returned on each call, so
  // that sender and layer meet.
  setAppMain({ getDefaultDispatcher: () => dispatcher } as KVAROApp);
  services.Notification = new KXNotificationService();
  services.Localization = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
  services.Localization.addLocalizationStrings(texts);
  services.EventToken = new QVEventTokenService(accessobjects.EventToken);
  services.EventToken.init();
  layer = new QVNotificationLayerViewController();
  // Subscribes to the services and the dispatcher, which therefore have to be in place before.
  layer.init();
  document.body.append(layer.getView().getRootElement());
});

/** The toasts on screen: their kinds and texts. */
function getToasts(): string[] {
  return Array.from(document.querySelectorAll('.Notification'), (toast) => {
    // A toast without one of these classes would read 'undefined: …' and fail the comparison.
    const kind = ['positive', 'neutral', 'negative', 'warning'].find((name) => toast.classList.contains(name));
    return `${kind}: ${Array.from(toast.querySelectorAll('p'), (line) => line.textContent).join(' / ')}`;
  });
}

test('a toast stays as long as its text takes to read', () => {
  // 50 characters at 60 ms each make 3000 ms. The second text has 12, which makes 720 ms and is
  // raised to the minimum of 1500 ms. The markup in it has to come out as plain text.
  services.Notification.queue(['a'.repeat(50), POSITIVE], ['<b>short</b>', NEGATIVE]);
  vi.advanceTimersByTime(2010);
  expect(getToasts()).toEqual([`positive: ${'a'.repeat(50)}`, 'negative: <b>short</b>']);
  vi.advanceTimersByTime(1300);
  expect(getToasts()).toHaveLength(1);
  vi.advanceTimersByTime(500);
  expect(getToasts()).toEqual([]);
  vi.advanceTimersByTime(2000);
  expect(vi.getTimerCount()).toBe(0);
});

test('a press by key takes a toast away once it is there', () => {
  services.Notification.queue(['message', POSITIVE]);
  vi.advanceTimersByTime(1);
  const toast = document.querySelector<HTMLElement>('.Notification')!;
  // Comes while the toast still fades in, so it must be ignored.
  toast.click();
  vi.advanceTimersByTime(600);
  expect(getToasts()).toHaveLength(1);
  toast.click();
  // About 900 ms have passed in all, less than the minimum of 1500 ms, so it is the click and not
  // the timer that has removed the toast.
  vi.advanceTimersByTime(300);
  expect(getToasts()).toEqual([]);
});

/**
 * A redemption with every flag off, over which each case lays the flags it needs.
 */
const nothingRedeemed: ItemRedemption = {
  isAcademyUnlockToken: false,
  isAcademySlotRepeatToken: false,
  isCoins: false,
  isDraftToken: false,
  isEventTokenConsumable: false,
  isPack: false,
  isPlayerPickItem: false,
  isPremiumPassToken: false,
  isXpItem: false,
  availablePicks: 0,
  playerPicks: [],
  itemIds: [1],
};

test('tells of redeemed items and completed objectives, until it goes', () => {
  const redeem = (what: Partial<ItemRedemption>) =>
    getDefaultDispatcher().notify(AppNotification.ITEM_REDEEM, services, { ...nothingRedeemed, ...what });
  redeem({});
  // The premium pass flag silences the redemption, although coins alone would have a text.
  redeem({ isPremiumPassToken: true, isCoins: true });
  // Brings no toast by itself: event tokens are announced on the update of their balance.
  redeem({ isEventTokenConsumable: true });
  redeem({ isPack: true });
  getDefaultDispatcher().notify(AppNotification.OBJECTIVE_COMPLETE, services, { name: 'Win 3 games' });
  vi.advanceTimersByTime(1);
  expect(getToasts()).toEqual(['positive: Pack added', 'positive: Objective complete: Win 3 games']);

  layer.dealloc();
  // The layer has given up its subscriptions, so neither the event nor the queued toast may reach
  // the page, and no timer may remain.
  redeem({ isPack: true });
  services.Notification.queue(['late', POSITIVE]);
  vi.advanceTimersByTime(9000);
  expect([getToasts(), vi.getTimerCount()]).toEqual([[], 0]);
});

test.each([
  { from: 30, to: 50, toast: ['neutral: 20 Cup tokens earned / Per day: 50 of 100'] },
  { from: 80, to: 100, toast: ['positive: 20 Cup tokens earned, limit reached / Per day: 100 of 100'] },
  { from: 100, to: 120, toast: ['negative: Cup tokens: limit already reached / Per day: 100 of 100'] },
  { from: 50, to: 40, toast: [] },
  { from: 50, to: 50, toast: [] },
])('event tokens with a limit going from $from to $to', ({ from, to, toast }) => {
  services.Localization.addLocalizationStrings({ 'token.cup': 'Cup tokens' });
  const token = { currencyName: 'EVENT_TOKEN_1', displayName: 'token.cup', periodEndTime: 4e9 };
  const limit = { refreshPeriod: EventTokenRefreshPeriod.DAILY, refreshPeriodLimit: 100 };
  services.EventToken.setDefinitions([new QVEventTokenEntity({ ...token, ...limit })]);
  // Sets the starting point without a toast of its own; only the update that follows is announced.
  // From 30 to 50 that gives 20 earned. From 100 to 120 the limit of 100 was already reached, so
  // the toast is negative and the progress stays at 100. A falling or equal balance gives none.
  services.EventToken.setBalance('EVENT_TOKEN_1', from);
  services.EventToken.updateBalance('EVENT_TOKEN_1', to);
  vi.advanceTimersByTime(1);
  expect(getToasts()).toEqual(toast);
});

test('a redeemed event token is announced even when the balance stays', () => {
  const redeemed = { isEventTokenConsumable: true, eventTokenCurrency: 'EVENT_TOKEN_2' };
  // Has to come before the balance updates, which would otherwise change nothing and stay silent.
  getDefaultDispatcher().notify(AppNotification.ITEM_REDEEM, services, { ...nothingRedeemed, ...redeemed });
  vi.advanceTimersByTime(1);
  services.EventToken.updateBalance('EVENT_TOKEN_2', 0);
  // The redemption counts for one update only, so this repetition adds no second toast.
  services.EventToken.updateBalance('EVENT_TOKEN_2', 0);
  vi.advanceTimersByTime(1);
  // No definition was set for this currency, so its bare name stands in the text and there is no
  // second line.
  expect(getToasts()).toEqual(['neutral: 0 EVENT_TOKEN_2 earned']);
});
