import type { FinalCosmetics, QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

/** How each level of an evolution leaves a card that nobody is on yet. The evolution as a whole, like its last level, comes first. */
export function getPreviewLooks(slot: QVAcademySlotEntity): FinalCosmetics[] {
  let look: FinalCosmetics = { rarity: slot.getRarityRequirement(), cosmetics: [] };
  const looks = slot.levels.map((level) => {
    const cosmetics = level.getCosmetics();
    look = {
      rarity: level.getVanityAward() ?? look.rarity,
      cosmetics: cosmetics.length > 0 ? cosmetics : look.cosmetics,
    };
    return look;
  });
  return [look, ...looks];
}
