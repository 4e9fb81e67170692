/*
 * Collects messages and passes them to the mediator in the order they came, once per interval. The
 * first message starts the interval, later ones join the wait, and a turn that leaves the queue
 * empty stops it.
 */
import { getAppMain } from '../appMain.ts';
import { KXIntervalController } from '../base/KXIntervalController.ts';
import { KXObject } from '../base/KXObject.ts';
import { MS_PER_SECOND } from '../constants/appConstants.ts';
import { QVMessageMediator } from './QVMessageMediator.ts';
import type { QVMessage } from './QVMessageProcessor.ts';

const DEFAULT_INTERVAL = 1;

/** Hands messages to their processors a little later, all that came in the meantime together. */
export class QVMessageQueue extends KXObject {
  private queue: QVMessage[] = [];
  private readonly mediator = new QVMessageMediator();
  private interval?: KXIntervalController;

  getMediator(): QVMessageMediator {
    return this.mediator;
  }

  enqueue(message: QVMessage): void {
    this.queue.push(message);
    if (!this.interval) this.startInterval();
  }

  dequeue(): QVMessage | undefined {
    return this.queue.shift();
  }

  /**
   * Leaves the interval running; its next turn finds nothing and stops it.
   */
  clearQueue(): this {
    this.queue = [];
    return this;
  }

  /**
   * Messages still queued stay there until another `enqueue` starts a new interval.
   */
  stopInterval(): void {
    this.interval?.dealloc();
    this.interval = undefined;
  }

  private startInterval(): void {
    const seconds = getAppMain().getConfigRepository().getConfigNumber('messageQueueInterval');
    // A missing, zero or negative setting fails the comparison and gives one second; 2 gives 2000
    // ms.
    const interval = (seconds > 0 ? seconds : DEFAULT_INTERVAL) * MS_PER_SECOND;
    this.interval = new KXIntervalController(interval, () => this.processMessages());
    this.interval.start();
  }

  /** Messages that come up meanwhile wait for the next turn. */
  private processMessages(): void {
    // The count is taken beforehand, so messages added by a processor are left over.
    for (let count = this.queue.length; count > 0; count -= 1) {
      const message = this.dequeue();
      if (message) this.mediator.processMessage(message);
    }
    if (this.queue.length === 0) this.stopInterval();
  }
}
