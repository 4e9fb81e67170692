import { services } from '../src/registries.ts';
import { resultOf } from './backEnds.ts';

/**
 * Loads what the app knows before it shows a club: names, positions, teams, rarities and the like. Call it after
 * `connect`, for items as users see them.
 */
export async function loadReferenceData(): Promise<void> {
  const { Configuration } = services;
  await Promise.all([
    resultOf(Configuration.loadRarityData()),
    resultOf(Configuration.requestSquadData()),
    resultOf(Configuration.requestTeamConfig()),
    resultOf(Configuration.requestStaticPlayerData()),
    resultOf(Configuration.requestPlayerMetaData()),
    resultOf(Configuration.requestKeyAttributes()),
    resultOf(Configuration.requestPlayerIconData()),
  ]);
}
