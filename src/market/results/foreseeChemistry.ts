/*
 * Tries each candidate in the searched slot and reports the chemistry that the squad and the slot
 * would have, with the difference from now. Results keep the order of the candidates, so callers
 * can match them by index.
 */
import type { ChemistryOutlook } from '../../club/search/QVClubSearchResultsView.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadMarketSearchViewModel } from './QVSquadMarketSearchViewModel.ts';

/** What each item would do for a squad in the place that the search is for. Only starters and managers do anything. */
export function foreseeChemistry(
  context: QVSquadMarketSearchViewModel | undefined,
  candidates: readonly QVItemEntity[],
): ChemistryOutlook[] {
  const squad = context?.getSquad();
  const slot = context?.getCurrentSlot();
  // An empty result means that no outlook applies, not that nothing would change.
  if (!squad || !slot || (slot.index >= QVSquadEntity.FIELD_PLAYERS && !slot.item.isManager())) return [];
  const formation = squad.getFormation();
  const players = squad.getPlayers().map(({ item }) => item);
  const manager = squad.getManager().item;
  return candidates.map((candidate) => {
    const isForManager = slot.item.isManager();
    // Swaps the candidate into a new array, which leaves the squad's own players as they are.
    const items = players.map((item, index) => (index === slot.index ? candidate : item));
    const forecast = formation && squad.chemCalculator.calculate(formation, items, isForManager ? candidate : manager);
    const squadChemistry = forecast?.chemistry ?? 0;
    // With a forecast of 3 points where the slot has 1 now, pointsChange is 2.
    const points = forecast?.getSlotChemistry(slot.index).points ?? 0;
    return {
      squadChemistry,
      squadChange: squadChemistry - squad.getChemistry(),
      points,
      pointsChange: points - slot.chemistry,
    };
  });
}
