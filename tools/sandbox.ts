import type { IncomingMessage, ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { runnerImport, type Connect, type Plugin } from 'vite';
import type { World } from '../sandbox/world/World.ts';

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

/** Mounts the sandbox on the app's own origin: one world a server, made when its first request arrives. */
export function sandbox(): Plugin {
  let world: Promise<World> | undefined;

  const answer =
    (load: () => Promise<WorldModule>): Connect.NextHandleFunction =>
    (incoming, outgoing, next) => {
      world ??= load().then((module) => new module.World());
      world
        .then(async (current) => {
          if (!current.serves(incoming.url ?? '/')) next();
          else await send(await current.handle(toRequest(incoming)), outgoing);
        })
        .catch(next);
    };

  return {
    name: 'sandbox',
    configureServer(server) {
      const load = () => server.ssrLoadModule('/sandbox/world/World.ts') as Promise<WorldModule>;
      server.middlewares.use(answer(load));
      server.watcher.on('change', (file) => {
        if (file.includes('/sandbox/')) world = undefined;
      });
    },
    configurePreviewServer(server) {
      server.middlewares.use(answer(async () => (await runnerImport<WorldModule>('./sandbox/world/World.ts')).module));
    },
  };
}
