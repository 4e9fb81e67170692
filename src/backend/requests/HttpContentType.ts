/*
 * Names the media types that a request can declare for its body in `Content-Type`.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

export const HttpContentType = textEnum({
  XML: 'text/xml',
  JSON: 'application/json',
  TEXT_PLAIN: 'text/plain',
  FORM_DATA: 'application/x-www-form-urlencoded',
});
export type HttpContentType = EnumValue<typeof HttpContentType>;
