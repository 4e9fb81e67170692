import type { World } from '../sandbox/world/World.ts';

const HOUR = 3_600_000;
/** The name of the world that pages without one of their own share. It is only one, and stays. */
const SHARED = '';

interface Place {
  readonly world: Promise<World>;
  askedAt: number;
}

/** The worlds that the server holds in memory. Pages don't say when they go, so what nobody asks for goes after an hour. */
export class Worlds {
  private readonly places = new Map<string, Place>();

  find(name: string, make: () => Promise<World>): Promise<World> {
    const now = Date.now();
    for (const [other, { askedAt }] of this.places) {
      if (other !== SHARED && now - askedAt > HOUR) this.places.delete(other);
    }
    const place = this.places.get(name) ?? { world: make(), askedAt: now };
    place.askedAt = now;
    this.places.set(name, place);
    place.world.catch(() => this.places.delete(name));
    return place.world;
  }

  clear(): void {
    this.places.clear();
  }
}
