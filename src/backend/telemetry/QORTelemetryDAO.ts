/*
 * Turns a batch of events into one POST to the address from the configuration. The caller
 * describes the session, the app and the persona; the environment and release type come from the
 * configuration, and the kind of network from the browser at the moment of posting. Whether events
 * may go out, and what becomes of them after a failure, is left to the caller: nothing here checks
 * or repeats.
 */
import { getAppMain, getSellId } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { BROKERING_SKU } from '../../core/constants/appConstants.ts';
import type { QORPlatform } from '../../core/constants/GameSku.ts';
import type { QOREventDTO } from '../../core/telemetry/QOREventDTO.ts';
import type { KXLocaleVO } from '../../core/texts/KXLocaleVO.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { HttpRequestMethod } from '../requests/HttpRequestMethod.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';

const TAXONOMY_VERSION = '1.1';
const TITLE_ID_TYPE = 'kxsku';

interface QORBatch {
  /** Empty before the sign-in. */
  readonly sessionId: string;
  readonly appVersion: string;
  readonly locale: KXLocaleVO;
  readonly platform: QORPlatform;
  /** The platform of the persona. */
  readonly servicePlatform: QORPlatform;
  readonly events: readonly QOREventDTO[];
}

/** "W" for a wireless network, which is also what a device counts as that doesn't say; "G" for a phone network. */
function getNetworkAccess(): 'W' | 'G' {
  const { connection } = navigator as { connection?: { type?: string } };
  // A missing connection object or type counts as 'wifi' and gives 'W'; any other type, such as
  // 'cellular', gives 'G'.
  return (connection?.type ?? 'wifi') === 'wifi' ? 'W' : 'G';
}

/** Sends telemetry events to the maker's collector. */
export class QORTelemetryDAO extends KXObject {
  sendEvents({ sessionId, appVersion, locale, platform, servicePlatform, events }: QORBatch): KXHttpRequest {
    const configuration = getAppMain().getConfigRepository();
    const request = new KXHttpRequest();
    request.setUrl(configuration.getConfigString(KXConfigurationRepository.KEY_QOR_URL));
    request.setRequestType(HttpRequestMethod.POST);
    request.setRequestHeader('x-kx-game-id', String(getSellId()));
    request.setRequestHeader('x-kx-game-id-type', TITLE_ID_TYPE);
    request.setRequestHeader('x-kx-taxv', TAXONOMY_VERSION);
    request.setRequestHeader(
      'x-kx-env',
      configuration.getConfigString(KXConfigurationRepository.KEY_PACKAGE_ENVIRONMENT),
    );
    // An empty session id or servicePlatform becomes undefined, which JSON leaves out; is_sess
    // then says that there is no session. ts_post is the time of posting, which can be well after
    // the events if they had to wait.
    request.setRequestBody({
      custom: { networkAccess: getNetworkAccess(), service_plat: servicePlatform || undefined },
      et: 'client',
      events: events.map(({ params }) => params),
      gid: 0,
      is_sess: sessionId !== '',
      loc: locale.toBCPString({ variant: true, region: false }),
      plat: platform,
      rel: configuration.getConfigString(KXConfigurationRepository.KEY_PARN_RELEASE_TYPE),
      sid: sessionId || undefined,
      taxv: TAXONOMY_VERSION,
      tid: BROKERING_SKU,
      tidt: TITLE_ID_TYPE,
      ts_post: new Date().toISOString(),
      v: appVersion,
    });
    request.send();
    // Already sent when it comes back; the caller reads the outcome with resultOf.
    return request;
  }
}
