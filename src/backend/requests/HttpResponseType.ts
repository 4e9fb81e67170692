import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The form in which the body of an answer is wanted. */
export const HttpResponseType = textEnum({
  ArrayBuffer: 'arraybuffer',
  Blob: 'blob',
  Document: 'document',
  JSON: 'json',
  Text: 'text',
});
export type HttpResponseType = EnumValue<typeof HttpResponseType>;
