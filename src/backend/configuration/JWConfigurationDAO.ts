import { KXObject } from '../../core/base/KXObject.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { JWHttpRequest } from '../requests/JWHttpRequest.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import type { JWDwenRequestQueueService } from '../requests/queues/JWDwenRequestQueueService.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';
import type { ServerSettingRecord } from './KXServerSettingsRepository.ts';

/** Asks the season's back end for its settings. */
export class JWConfigurationDAO extends KXObject {
  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestQueue: JWDwenRequestQueueService,
  ) {
    super();
  }

  getSettingsData(): KXObservable<[answer: KXHttpResponseDTO<{ settings: ServerSettingRecord[] }>]> {
    const request = new JWHttpRequest<{ configs?: ServerSettingRecord[] }>(this.authDelegate);
    request.setPath('/jw/settings');
    return this.requestQueue.send(request).convert((body) => ({ settings: body?.configs ?? [] }));
  }
}
