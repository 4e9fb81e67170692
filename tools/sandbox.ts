import type { IncomingMessage, ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { runnerImport, type Connect, type Plugin } from 'vite';
import type { World } from '../sandbox/world/World.ts';
import { Worlds } from './Worlds.ts';

type WorldModule = { World: typeof World };

function toRequest(incoming: IncomingMessage): Request {
  const headers = new Headers();
  for (const [name, value] of Object.entries(incoming.headers)) {
    if (value !== undefined) headers.set(name, Array.isArray(value) ? value.join(', ') : value);
  }
  const hasBody = incoming.method !== 'GET' && incoming.method !== 'HEAD';
  return new Request(new URL(incoming.url ?? '/', `http://${incoming.headers.host}`), {
    method: incoming.method,
    headers,
    body: hasBody ? (Readable.toWeb(incoming) as ReadableStream) : undefined,
    duplex: 'half',
  } as RequestInit);
}

async function send(response: Response, outgoing: ServerResponse): Promise<void> {
  outgoing.writeHead(response.status, Object.fromEntries(response.headers));
  outgoing.end(Buffer.from(await response.arrayBuffer()));
}

/** A test has cut the connection. Browsers ask again where no answer has begun, and what they ask for would be done twice. */
function hangUp({ method }: IncomingMessage, outgoing: ServerResponse): void {
  if (method === 'GET') outgoing.destroy();
  else outgoing.writeHead(200, { 'Content-Length': 2 }).write('{', () => outgoing.destroy());
}

async function answerOrHangUp(world: World, incoming: IncomingMessage, outgoing: ServerResponse): Promise<void> {
  let response;
  try {
    response = await world.handle(toRequest(incoming));
  } catch {
    hangUp(incoming, outgoing);
    return;
  }
  await send(response, outgoing);
}

/**
 * Mounts the sandbox on the app's own origin. A world is made when its first request arrives. Pages share one, unless
 * they carry a cookie `world` with a name of its own: journeys that run side by side then don't meet.
 */
export function sandbox(): Plugin {
  const worlds = new Worlds();

  const answer =
    (load: () => Promise<WorldModule>): Connect.NextHandleFunction =>
    (incoming, outgoing, next) => {
      const name = /\bworld=([\w-]+)/.exec(incoming.headers.cookie ?? '')?.[1] ?? '';
      worlds
        .find(name, async () => new (await load()).World())
        .then((current) => (current.serves(incoming.url ?? '/') ? answerOrHangUp(current, incoming, outgoing) : next()))
        .catch(next);
    };

  return {
    name: 'sandbox',
    configureServer(server) {
      const load = () => server.ssrLoadModule('/sandbox/world/World.ts') as Promise<WorldModule>;
      server.middlewares.use(answer(load));
      server.watcher.on('change', (file) => {
        if (file.includes('/sandbox/')) worlds.clear();
      });
    },
    configurePreviewServer(server) {
      server.middlewares.use(answer(async () => (await runnerImport<WorldModule>('./sandbox/world/World.ts')).module));
    },
  };
}
