import { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';

/** What became of a request to the season's back end. */
export class JWHttpResponseDTO<Response = unknown> extends KXHttpResponseDTO<Response> {}
