import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import type { QVPersonaEntity } from '../../../backend/user/QVPersonaEntity.ts';
import { TamsaPlaceholderEnum } from '../../../backend/wire/messages.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVTamsaMessageEntity } from '../../messages/QVTamsaMessageEntity.ts';
import { QVHubMessagesTileView } from './QVHubMessagesTileView.ts';

const { GOTOLINK } = QVHubMessagesTileView.Event;

let tile: QVHubMessagesTileView;
let root: HTMLElement;

beforeEach(() => {
  useLocale();
  tile = new QVHubMessagesTileView();
  root = tile.getRootElement();
  document.body.append(root);
  tile.init();
  tile.setRunning(true);
});

afterEach(() => tile.dealloc());

function write(messageId: number, title: string, tmtLink?: string): QVTamsaMessageEntity {
  const attributes = { countdownTime: '20260101 000000' };
  const renders = { type: 'TEXT', name: 'title', value: title, attributes };
  const record = { messageId, priority: 0, screen: '', trackingTag: '', tmtLink, renders };
  return new QVTamsaMessageEntity(record, {} as QVPersonaEntity);
}

const getTitles = (): (string | null)[] =>
  Array.from(root.querySelectorAll('.hub-message-view h2'), ({ textContent }) => textContent);

test('passes from one message to the next, and a tap follows the link of the one in front', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const heard: unknown[] = [];
  tile.addTarget(heard, (_tile, _event, message) => heard.push(message), GOTOLINK);
  tile.addTarget(heard, () => heard.push('tap'), EventType.TAP);
  const messages = [write(1, 'One'), write(2, `Two ${TamsaPlaceholderEnum.COUNTDOWN}`, 'gotostore')];
  tile.setData(messages);
  expect(getTitles()).toEqual(['One', 'Two *timespan.seconds']);
  await vi.waitFor(() => expect(root.querySelector('.slider--track')).not.toBe(null));
  tap(root);
  vi.advanceTimersByTime(4000);
  tap(root);
  expect(heard).toEqual(['tap', 'tap', messages[1]]);

  tile.setRunning(false);
  tile.setRunning(true);
  tile.setData([...messages]);
  tap(root);
  expect(heard.at(-1)).toBe(messages[1]);
});

test('a long headline is never cut, and what stands below it gives way', async () => {
  root.style.width = '360px';
  tile.setData([write(1, 'Six'), write(2, 'The Evening Cup returns for everyone who played in a league last year')]);
  const [short, long] = Array.from(root.querySelectorAll<HTMLElement>('.hub-message-view h2'));
  await vi.waitFor(() => expect([short!.className, long!.className]).toEqual(['tileHeader', 'tileHeader longer']));
  expect(long!.offsetTop + long!.scrollHeight).toBeLessThan(long!.parentElement!.clientHeight);
});

test('says so when there is nothing new', () => {
  tile.setData([]);
  expect([tile.title, tile.isInteractionEnabled()]).toEqual(['*tile.fet.title', false]);
  tile.setData([write(1, 'News')]);
  expect([getTitles(), tile.isInteractionEnabled()]).toEqual([['News'], true]);
});
