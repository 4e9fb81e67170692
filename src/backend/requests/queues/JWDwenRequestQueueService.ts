import { KXRequestQueueService } from './KXRequestQueueService.ts';

/** The queue of the season's back end. */
export class JWDwenRequestQueueService extends KXRequestQueueService {}
