/*
 * Runs the messages tile in the document and checks how messages turn by time, tap and button, how
 * their words fit, and what an empty tile says. Each test gets a new running tile, feeds it
 * messages from write() and watches the DOM and the events. The carousel starts only when all
 * pictures have loaded or failed, so tests that turn messages first wait for its track. Sizes are
 * measured, so a browser with real layout and the imported styles is needed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { KVAROApp } from '../../../app/KVAROApp.ts';
import type { QVPersonaEntity } from '../../../backend/user/QVPersonaEntity.ts';
import { TamsaPlaceholderEnum } from '../../../backend/wire/messages.ts';
import { setAppMain } from '../../../core/appMain.ts';
import { statusLine } from '../../../ui/base/announce.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import '../../../ui/style/style.ts';
import { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { QVHubMessagesTileView } from './QVHubMessagesTileView.ts';

const { GOTOLINK } = QVHubMessagesTileView.Event;

let tile: QVHubMessagesTileView;
let root: HTMLElement;

beforeEach(() => {
  // App and locale have to be in place before the tile, as its init() already asks for localized
  // texts.
  setAppMain(new KVAROApp());
  useLocale();
  tile = new QVHubMessagesTileView();
  root = tile.getRootElement();
  document.body.append(root);
  tile.init();
  // Without this startCarousel() returns early, and no countdown is started.
  tile.setRunning(true);
});

afterEach(() => tile.dealloc());

/**
 * Without tmtLink the message has no link, and a tap on it triggers no GOTOLINK. The persona is an
 * empty object, so no test can rely on its data.
 */
function write(messageId: number, title: string, tmtLink?: string, body = ''): QVTamsaMessageEntity {
  const attributes = { countdownTime: '20260101 000000' };
  const renders = [
    { type: 'TEXT', name: 'title', value: title, attributes },
    { type: 'TEXT', name: 'body', value: body, attributes },
  ];
  const record = { messageId, priority: 0, screen: '', trackingTag: '', tmtLink, renders };
  return new QVTamsaMessageEntity(record, {} as QVPersonaEntity);
}

const getTitles = (): (string | null)[] =>
  Array.from(root.querySelectorAll('.hub-message-view h2'), ({ textContent }) => textContent);

test('passes from one message to the next, and a tap follows the link of the one in front', async () => {
  // Only intervals and the performance clock are faked. Timeouts and animation frames stay real,
  // so pictures and layout go on by themselves.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance'] });
  const heard: unknown[] = [];
  tile.addTarget(heard, (_tile, _event, message) => heard.push(message), GOTOLINK);
  tile.addTarget(heard, () => heard.push('tap'), EventType.TAP);
  const messages = [write(1, 'One'), write(2, `Two ${TamsaPlaceholderEnum.COUNTDOWN}`, 'gotostore')];
  tile.setData(messages);
  expect(getTitles()).toEqual(['One', 'Two *timespan.seconds']);
  await vi.waitFor(() => expect(root.querySelector('.slider--track')).not.toBe(null));
  tap(root);
  // At 4000 ms the carousel has just turned, and the tap still counts for the message that is
  // leaving. 500 ms later that grace is over, and the same tap follows the link of the second
  // message.
  vi.advanceTimersByTime(4000);
  tap(root);
  expect(heard).toEqual(['tap', 'tap']); // meant for the first one, which has no link
  vi.advanceTimersByTime(500);
  tap(root);
  expect(heard).toEqual(['tap', 'tap', 'tap', messages[1]]);

  tile.setRunning(false);
  tile.setRunning(true);
  // A new array with the same messages: setData() returns early and keeps the slides. The second
  // message is still in front, as setRunning(false) has kept its index for the restart.
  tile.setData([...messages]);
  tap(root);
  expect(heard.at(-1)).toBe(messages[1]);
});

test('a tap on the strip of the next message brings it to the front', async () => {
  root.style.width = '360px';
  const heard: unknown[] = [];
  tile.addTarget(heard, (_tile, _event, message) => heard.push(message), GOTOLINK);
  const messages = [write(1, 'One', 'gotostore'), write(2, 'Two', 'gotoclub')];
  tile.setData(messages);
  await vi.waitFor(() => expect(root.querySelector('.slider--track')).not.toBe(null));
  const second = root.querySelectorAll<HTMLElement>('.hub-message-view')[1]!;
  // The clock is replaced only for the tap itself, so that the tile reads a chosen time while the
  // carousel keeps the real one.
  const tapAt = (time: number) => {
    const clock = vi.spyOn(performance, 'now').mockReturnValue(time);
    tap(second);
    clock.mockRestore();
  };
  // This tap turns the carousel and notes 1000 as the time. The one at 1300 comes 300 ms later and
  // is dropped as part of a double tap; the one at 1500 is late enough to follow the link.
  tapAt(1000);
  await vi.waitFor(() => expect(second.getBoundingClientRect().right).toBeLessThan(root.clientWidth + 60));
  tapAt(1300); // the second tap of a double tap
  expect(heard).toEqual([]);
  tapAt(1500);
  expect(heard).toEqual([messages[1]]);
});

test('who cannot swipe turns the messages by buttons, and hears what comes', async () => {
  tile.setData([write(1, 'One', 'gotostore'), write(2, 'Two', 'gotoclub')]);
  await vi.waitFor(() => expect(root.querySelector('.slider--track')).not.toBe(null));
  const heard: unknown[] = [];
  tile.addTarget(heard, (_tile, _event, message) => heard.push(message), GOTOLINK);
  const [previous, next] = root.querySelectorAll('button');
  // With two messages the index wraps both ways: next goes from 0 to 1, next again to (1 + 1 + 2)
  // % 2 = 0, and previous to (0 - 1 + 2) % 2 = 1.
  for (const [button, title] of [
    [next!, 'Two'],
    [next!, 'One'],
    [previous!, 'Two'],
  ] as const) {
    button.click();
    await vi.waitFor(() => expect(statusLine.textContent).toBe(title));
  }
  expect(heard).toEqual([]);
});

test('all words have room: the headline becomes smaller and, where that is not enough, the tile higher', async () => {
  root.style.width = '360px';
  tile.setData([write(1, 'Six', undefined, 'New players'), write(2, 'The Evening Cup returns for everyone')]);
  const find = (part: string) => Array.from(root.querySelectorAll<HTMLElement>(`.hub-message-view ${part}`));
  // Has to be waited for, as the headlines are fitted in an animation frame after the resize is
  // seen.
  await vi.waitFor(() =>
    expect(find('h2').map(({ className }) => className)).toEqual(['tileHeader', 'tileHeader long']),
  );
  const height = root.clientHeight;

  // The body is so long that even the smallest headline leaves too little room, so the tile itself
  // has to grow.
  tile.setData([
    write(3, 'The Evening Cup returns for everyone', undefined, 'Trade a squad from each league. '.repeat(9)),
  ]);
  await vi.waitFor(() => {
    const [headline, body] = [...find('h2'), ...find('.body')].map((part) => part.getBoundingClientRect());
    expect(headline!.bottom).toBeLessThanOrEqual(body!.top);
    expect(body!.bottom).toBeLessThan(root.getBoundingClientRect().bottom);
  });
  expect(root.clientHeight).toBeGreaterThan(height);

  // The height follows the messages shown now, so a short one brings the tile back to where it
  // was.
  tile.setData([write(4, 'Six')]);
  await vi.waitFor(() => expect(root.clientHeight).toBe(height));
});

test('says so when there is nothing new', () => {
  tile.setData([]);
  expect([tile.title, tile.isInteractionEnabled()]).toEqual(['*tile.fet.title', false]);
  tile.setData([write(1, 'News')]);
  expect([getTitles(), tile.isInteractionEnabled()]).toEqual([['News'], true]);
});
