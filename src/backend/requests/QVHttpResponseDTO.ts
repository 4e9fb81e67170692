import { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';

/** What became of a request to the game-mode back end. */
export class QVHttpResponseDTO<Response = unknown> extends KXHttpResponseDTO<Response> {}
