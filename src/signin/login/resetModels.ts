import { repositories, services } from '../../registries.ts';

interface Model {
  reset(): void;
}

/** Whatever keeps data of one persona, in the order in which it is forgotten. */
const getModels = (): readonly Model[] => [
  repositories.Rarity,
  repositories.TeamConfig,
  services.Cosmetics,
  services.EventToken,
  services.Item,
  services.MTX,
  services.Objectives,
  services.ZDC,
  services.Squad,
  services.MyStadium,
  services.PlayerHealth,
];

export function resetModels(): void {
  for (const model of getModels()) model.reset();
}
