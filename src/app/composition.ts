/**
 * Creates the members of the tables in `registries.ts`. It is the only place that knows all features; the order is that
 * in which the members need each other.
 */

/** Members that exist before the application object does. */
export function createLoadTimeMembers(): void {}

export function createAccessObjects(): void {}

export function createServices(): void {}

export function createFactories(): void {}
