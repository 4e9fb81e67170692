import type { World } from '../World.ts';

/** The telemetry collector: keeps every batch for tests to look at. */
export function telemetry(world: World): void {
  world.open('POST', '/telemetry/events', ({ body }) => {
    world.telemetry.push(body as TelemetryBatch);
    return undefined;
  });
}

export interface TelemetryBatch {
  readonly sid?: string;
  readonly events: readonly Record<string, unknown>[];
}
