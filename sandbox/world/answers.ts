import { Refusal } from './Refusal.ts';

const crossOrigin = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, HEAD, POST, PUT, DELETE',
  'Access-Control-Allow-Headers': [
    'Accept',
    'Authorization',
    'Cache-Control',
    'Content-Type',
    'Kernit-Access-Code',
    'Kernit-Redirect-Url',
    'X-Expand-Results',
    'X-JW-SID',
    'X-QV-PHISHING-TOKEN',
    'X-QV-SID',
    'Yelk-Session-Data-Kernit-Id',
    'x-kx-env',
    'x-kx-game-id',
    'x-kx-game-id-type',
    'x-kx-taxv',
  ].join(', '),
  'Access-Control-Expose-Headers': 'Retry-After',
};

/** Content that never changes while the world runs: the web view may keep it. */
export const lasting = { 'Cache-Control': 'max-age=3600' };

export function text(body: string, type: string, headers: Record<string, string> = {}): Response {
  return new Response(body, { headers: { 'Content-Type': type, ...headers } });
}

export function html(body: string): Response {
  return text(body, 'text/html; charset=utf-8');
}

export function redirect(location: string): Response {
  return new Response(null, { status: 302, headers: { Location: location } });
}

/** What a handler may answer: a whole response, a value that goes out as JSON, or nothing. */
export type Answer = unknown;

export function toResponse(answer: Answer): Response {
  if (answer instanceof Response) return answer;
  if (answer === undefined) return new Response(null, { status: 204 });
  return Response.json(answer);
}

/** The answer to an error of a handler. Anything but a refusal is a fault of the sandbox, and says so. */
export function toFailure(error: unknown): Response {
  if (error instanceof Refusal) return new Response(error.message, { status: error.status });
  const reason = error instanceof Error ? (error.stack ?? error.message) : String(error);
  return new Response(`The sandbox failed: ${reason}`, { status: 502 });
}

/** What the web view needs to hand an answer to the app: no caching unless the handler allows it, any origin. */
export function withCommonHeaders(response: Response): Response {
  if (!response.headers.has('Cache-Control')) response.headers.set('Cache-Control', 'no-store');
  for (const [name, value] of Object.entries(crossOrigin)) response.headers.set(name, value);
  return response;
}
