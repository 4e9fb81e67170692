/*
 * Builds the sign-in addresses for PSN and Microsoft accounts from a store configuration, each
 * returned as one escaped string that has to be decoded once before it works as an address.
 */
import { HttpUtils } from '../../../backend/requests/HttpUtils.ts';
import type { KXFirstPartyStoreConfigDTO } from './FirstPartyStore.ts';

// The console makers' sign-in pages, escaped to stand in the address of the page that leads there.

export function getPsnAuthUri({ hostname, authPath = '', clientId, redirectUri }: KXFirstPartyStoreConfigDTO): string {
  const query = HttpUtils.generateUrlParams({
    service_entity: 'urn:service-entity:psn',
    redirect_uri: encodeURIComponent(redirectUri),
    response_type: 'code',
    client_id: clientId,
    scope: 'psn:s2s openid',
  });
  // The redirect address was escaped by itself before this, so after one decoding of the result it
  // is still escaped inside the query.
  return encodeURIComponent(hostname + authPath + query);
}

export function getMsAuthUri({ hostname, clientId, redirectUri }: KXFirstPartyStoreConfigDTO): string {
  const query = HttpUtils.generateUrlParams({
    client_id: clientId,
    redirect_uri: encodeURIComponent(redirectUri),
    response_mode: 'query',
    response_type: 'code',
    scope: 'Xboxlive.Signin',
  });
  return encodeURIComponent(`${hostname}/consumers/oauth2/v2.0/authorize${query}`);
}
