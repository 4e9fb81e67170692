import { clubLinks } from '../football/clubs.ts';
import { demandCaptcha } from './userInfo.ts';
import type { World } from '../World.ts';

/** Players of a late edition count double for their league. */
const lateEdition = {
  id: 10,
  baseOverride: true,
  iconOverride: false,
  heroOverride: false,
  fullChemistryOnPreferredPosition: false,
  rules: [
    { parameterType: 'CLUB', calculationType: 'NORMAL', value: 1 },
    { parameterType: 'LEAGUE', calculationType: 'NORMAL', value: 2 },
    { parameterType: 'NATION', calculationType: 'NORMAL', value: 1 },
  ],
};

/** Which clubs count as one, and what players of special rarities add to a squad. */
export function chemistry(world: World): void {
  world.game('GET', '/chemistry/teamlinks', () => {
    demandCaptcha(world);
    return { teamChemLinks: clubLinks };
  });

  world.game('GET', '/chemistry/profiles', () => {
    world.settings.demand('enableChemistryProfiles');
    return {
      profiles: [lateEdition],
      mappings: [{ profileId: lateEdition.id, rarityIds: [5] }],
      version: world.chemistryVersion,
    };
  });
}
