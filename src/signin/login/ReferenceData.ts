import type { KXServerErrorVO } from '../../backend/requests/KXServerErrorVO.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND, SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';

interface Outcome {
  readonly success: boolean;
  readonly status: number;
  readonly error?: KXServerErrorVO | undefined;
}

interface Source {
  request(): Promise<Outcome>;
  /** The app can do without it. */
  readonly isOptional?: boolean;
  /** It comes from the game-mode back end and not just from the content host. */
  readonly needsSession?: boolean;
  /** It is the same for all personas. */
  readonly isShared?: boolean;
  /** Sends ahead what has to wait for this one and is asked for by a later step. */
  onLoaded?(): void;
}

/** All that every screen needs. Of several failures the first one in this order counts. */
const sources: readonly Source[] = [
  { request: () => resultOf(services.Configuration.loadRarityData()) },
  { request: () => resultOf(services.Cosmetics.loadCosmeticData()), isOptional: true },
  { request: () => resultOf(services.Localization.requestStoreLocalization()), isShared: true },
  {
    request: () => resultOf(services.Configuration.requestSquadData()),
    onLoaded: () => void services.Chemistry.requestChemistryProfiles(), // they go over the file's own
  },
  { request: () => resultOf(services.Configuration.requestTeamConfig()), needsSession: true },
  { request: () => resultOf(services.Configuration.requestStaticPlayerData()), isShared: true },
  { request: () => resultOf(services.Configuration.requestPlayerMetaData()), isShared: true },
  { request: () => resultOf(services.Configuration.requestKeyAttributes()), isShared: true },
  { request: () => resultOf(services.Configuration.requestPlayerIconData()), isShared: true },
];

const LIFETIME = 3 * SECONDS_PER_HOUR * MS_PER_SECOND;

/** Loads the reference data side by side, and nothing twice that has arrived. */
export class ReferenceData {
  private readonly loads = new Map<Source, Promise<Outcome>>();
  private loadedAt = 0;

  /** Starts with what can be had before the sign-in to the game-mode back end. */
  prepare(): void {
    for (const source of sources) if (!source.needsSession) void this.start(source);
  }

  /** Waits until all of it is there, or answers the failure that stands in the way. */
  async load(): Promise<Outcome | undefined> {
    this.loadedAt = Date.now();
    const loads = sources.map((source) => ({ source, load: this.start(source) }));
    for (const { source, load } of loads) {
      const outcome = await load;
      if (!outcome.success && !source.isOptional) return outcome;
      source.onLoaded?.();
    }
    return undefined;
  }

  /** Has everything loaded again that goes with the persona. */
  forgetPersona(): void {
    for (const source of sources) if (!source.isShared) this.loads.delete(source);
  }

  /** The content host has new cards each week, and the app may live for longer: what is old is loaded again, side by side with it. */
  renew(): void {
    if (Date.now() - this.loadedAt < LIFETIME) return;
    this.loads.clear();
    void this.load();
  }

  private start(source: Source): Promise<Outcome> {
    const known = this.loads.get(source);
    if (known) return known;
    const load = source.request();
    this.loads.set(source, load);
    void load.then(({ success }) => {
      if (!success) this.loads.delete(source);
    });
    return load;
  }
}
