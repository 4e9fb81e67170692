import { dropLeftCards } from '../../cards/lists/rows/leftCards.ts';
import { repositories, services } from '../../registries.ts';

interface Model {
  reset(): void;
}

/** Whatever keeps data of one persona, in the order in which it is forgotten. */
const getModels = (): readonly Model[] => [
  repositories.Rarity,
  repositories.TeamConfig,
  services.Academy,
  services.Sarvel,
  services.Cosmetics,
  services.Champions,
  services.EventToken,
  services.Item,
  services.Leaderboards,
  services.MTX,
  services.Messages,
  services.Store,
  services.Objectives,
  services.Rivals,
  services.ZDC,
  services.Social,
  services.Squad,
  services.Vorthal,
  services.MyStadium,
  services.PlayerHealth,
];

export function resetModels(): void {
  for (const model of getModels()) model.reset();
  dropLeftCards();
}
