import { KXRequestQueueService } from './KXRequestQueueService.ts';

/** The queue of the game-mode back end. */
export class QVBrixRequestQueueService extends KXRequestQueueService {}
