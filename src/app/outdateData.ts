import { accessobjects, repositories, services } from '../registries.ts';

/**
 * The user has been away, and may have played on a console. What is at hand stays on screen, and is loaded anew by whoever needs
 * it next.
 */
export function outdateData(): void {
  const { Academy, MyStadium, Objectives, PlayerHealth, QVBrixRequestQueue, Sarvel, Squad, ZDC } = services;
  QVBrixRequestQueue.noteChange();
  repositories.Item.setDirty();
  repositories.Item.getClub().outdate();
  accessobjects.Item.outdateDiscardedItems();
  repositories.Social.setDirty();
  repositories.Store.setDirty();
  for (const service of [Academy, MyStadium, Objectives, PlayerHealth, Sarvel, ZDC]) service.setDirty();
  Squad.resetSquadsCache();
}
