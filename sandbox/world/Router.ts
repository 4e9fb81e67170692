import type { Answer } from './answers.ts';

/** A request as handlers see it. */
export interface Call {
  readonly request: Request;
  readonly url: URL;
  /** The parts of the path that the route names. */
  readonly path: Readonly<Record<string, string>>;
  readonly query: URLSearchParams;
  /** The parsed JSON body; an empty record without one. */
  readonly body: unknown;
}

export type Handler<Context extends Call = Call> = (call: Context) => Answer | Promise<Answer>;

interface Route {
  readonly method: string;
  readonly pattern: RegExp;
  readonly handler: Handler;
}

async function readBody(request: Request): Promise<unknown> {
  const body = request.method === 'GET' ? '' : await request.text();
  try {
    return body === '' ? {} : JSON.parse(body);
  } catch {
    return {};
  }
}

function toPattern(path: string): RegExp {
  const pattern = path
    .replace(/[.*+?^$()|[\]\\]/g, '\\$&')
    .replace(/\{(\w+)\\\.\\\.\\\.\}/g, '(?<$1>.+)')
    .replace(/\{(\w+)\}/g, '(?<$1>[^/]+)');
  return new RegExp(`^${pattern}$`);
}

/** Finds the handler of a request. A path names its variable parts in braces: `/squad/{id}`, `/content/{rest...}`. */
export class Router {
  private readonly routes: Route[] = [];

  on(method: string, path: string, handler: Handler): void {
    this.routes.push({ method, pattern: toPattern(path), handler });
  }

  /** The answer of the route that fits; `undefined` when there is none. */
  async answer(request: Request): Promise<{ answer: Answer } | undefined> {
    const url = new URL(request.url);
    for (const { method, pattern, handler } of this.routes) {
      const match = method === request.method ? pattern.exec(url.pathname) : null;
      if (!match) continue;
      const body = await readBody(request);
      return { answer: await handler({ request, url, path: match.groups ?? {}, query: url.searchParams, body }) };
    }
    return undefined;
  }
}
