/*
 * Names the HTTP methods that a request can be sent with.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

export const HttpRequestMethod = textEnum({
  DELETE: 'DELETE',
  GET: 'GET',
  HEAD: 'HEAD',
  POST: 'POST',
  PUT: 'PUT',
});
export type HttpRequestMethod = EnumValue<typeof HttpRequestMethod>;
