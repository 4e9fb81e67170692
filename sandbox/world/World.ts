/** A small made-up football world that answers everything the app talks to. */
export class World {
  /** Whether an address on the app's origin belongs to the world and not to the app's own files. */
  serves(path: string): boolean {
    return /^\/(qv|jw|connect|proxy|p|telemetry|sandbox)\/|^\/config\/config\.json/.test(path);
  }

  async handle(request: Request): Promise<Response> {
    const { pathname } = new URL(request.url);
    return new Response(`Nothing answers ${request.method} ${pathname}`, { status: 404 });
  }
}
