/*
 * Checks the way of a message from `enqueue` over the mediator and a channel to a listener that
 * records what it gets. Fake timers make the interval exact: the configured 2 seconds are 2000 ms.
 * The app has to be set before the first message, because the queue reads its interval from the
 * configuration at that moment.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { getAppMain, setAppMain } from '../appMain.ts';
import { MessageType } from './MessageType.ts';
import { QVMessageChannel } from './QVMessageChannel.ts';
import { QVMessageProcessor, type QVMessage } from './QVMessageProcessor.ts';
import { QVMessageQueue } from './QVMessageQueue.ts';

let queue: QVMessageQueue;
let received: unknown[];
const send = (data: unknown) => queue.enqueue({ id: MessageType.STADIUM, data });

class Listener extends QVMessageProcessor {
  process({ data }: QVMessage): void {
    received.push(data);
    // Sends from within `process`, while the queue is still in the middle of a turn.
    if (data === 'echo') send('echoed');
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  const app = new KVAROApp();
  app.getConfigRepository().setDataObject({ messageQueueInterval: 2 });
  setAppMain(app);
  received = [];
  queue = new QVMessageQueue();
  const channel = new QVMessageChannel(MessageType.STADIUM);
  channel.addProcessor(new Listener(MessageType.STADIUM));
  queue.getMediator().registerChannel(channel);
});

test('hands over in order all that came within one interval, then rests', () => {
  send(1);
  vi.advanceTimersByTime(1500);
  send(2);
  queue.enqueue({ id: 99 as MessageType, data: 'nobody’s' });
  expect(received).toEqual([]);
  // Now 2000 ms have passed since the first message; the second one did not restart the wait.
  vi.advanceTimersByTime(500);
  expect(received).toEqual([1, 2]);
  expect(vi.getTimerCount()).toBe(0);
  send(3);
  vi.advanceTimersByTime(2000);
  expect(received).toEqual([1, 2, 3]);
});

test('leaves a message that comes up while others are handed over to the next turn', () => {
  send('echo');
  vi.advanceTimersByTime(2000);
  expect(received).toEqual(['echo']);
  vi.advanceTimersByTime(2000);
  expect(received).toEqual(['echo', 'echoed']);
});

test.each([undefined, 0, -5])('waits a second when %s is configured', (messageQueueInterval) => {
  // Still takes effect on the existing queue, since no message has started its interval yet.
  getAppMain().getConfigRepository().setDataObject({ messageQueueInterval });
  send(1);
  vi.advanceTimersByTime(999);
  expect(received).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(received).toEqual([1]);
});
