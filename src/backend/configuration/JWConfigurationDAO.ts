/*
 * Sends the request for the season's settings through the queue it was given and hands back an
 * observable of the converted answer. Each call builds a new request; nothing is kept here between
 * calls.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { JWHttpRequest } from '../requests/JWHttpRequest.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import type { JWDwenRequestQueueService } from '../requests/queues/JWDwenRequestQueueService.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';
import { readSettings, type SettingsAnswer, type SettingsFile } from './readSettings.ts';

/** Asks the season's back end for its settings. */
export class JWConfigurationDAO extends KXObject {
  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestQueue: JWDwenRequestQueueService,
  ) {
    super();
  }

  getSettingsData(): KXObservable<[answer: KXHttpResponseDTO<SettingsAnswer>]> {
    const request = new JWHttpRequest<SettingsFile>(this.authDelegate);
    request.setPath('/jw/settings');
    // `readSettings` turns the `SettingsFile` that was sent into a `SettingsAnswer`, so callers
    // don't depend on the file's own shape.
    return this.requestQueue.send(request).convert(readSettings);
  }
}
