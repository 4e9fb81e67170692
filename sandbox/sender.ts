import { GAME_NAME } from '../src/core/constants/appConstants.ts';
import type { World } from './world/World.ts';

const ORIGIN = 'http://127.0.0.1:5173';

export interface SentOptions {
  readonly method?: string;
  readonly headers?: Record<string, string>;
  readonly body?: unknown;
}

/** What came back; a JSON record or list is parsed already. */
export interface Received {
  readonly status: number;
  readonly headers: Headers;
  // Tests read whatever fields the family under test has.
  // oxlint-disable-next-line typescript/no-explicit-any
  readonly body: any;
}

export type Send = (path: string, options?: SentOptions) => Promise<Received>;

/** Asks a world over the same way as the app, without a page around it. */
export function senderTo(world: World): Send {
  return async (path, { method = 'GET', headers, body } = {}) => {
    const request = new Request(ORIGIN + path, { method, headers, body: body ? JSON.stringify(body) : undefined });
    const response = await world.handle(request);
    const text = await response.text();
    return { status: response.status, headers: response.headers, body: /^[[{]/.test(text) ? JSON.parse(text) : text };
  };
}

/** Asks the game-mode back end in the session of an account; paths are those below the game's own. */
export function playerOf(world: World, key = 'regular'): Send {
  const send = senderTo(world);
  const headers = { 'X-QV-SID': world.signIn(key).gameSession };
  return (path, options) => send(`/qv/game/${GAME_NAME}${path}`, { ...options, headers });
}
