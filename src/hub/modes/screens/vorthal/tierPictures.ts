/**
 * Gives the paths of the pictures for tiers, with one common picture for levels outside 1 to 12.
 */
const FOLDER = 'images/gameModes/vorthal/';
const LEVELS = 12;
const LEVELS_PER_GROUP = 3;

export const RANKED_PICTURE = `${FOLDER}Vorthal_ranked.png`;

/** The highest tier is level 1. */
export function getTierPicture(level: number): string {
  if (level < 1 || level > LEVELS) return `${FOLDER}Vorthal_Unranked.png`;
  // Level 5 has index 4 and gets `Vorthal_1_2.png`; level 12 gets `Vorthal_3_3.png`.
  const index = level - 1;
  return `${FOLDER}Vorthal_${Math.floor(index / LEVELS_PER_GROUP)}_${(index % LEVELS_PER_GROUP) + 1}.png`;
}
