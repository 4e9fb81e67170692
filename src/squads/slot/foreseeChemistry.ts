import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSquadChemistryVO } from '../data/chemistry/QVSquadChemistryVO.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

/**
 * The chemistry that a squad would have with the other item in the place of the first one. When both are in the squad they
 * change places. Without a formation there is none.
 */
export function foreseeChemistry(
  squad: QVSquadEntity,
  item: QVItemEntity,
  other: QVItemEntity,
): QVSquadChemistryVO | undefined {
  const formation = squad.getFormation();
  if (!formation) return undefined;
  const exchange = (held: QVItemEntity): QVItemEntity => (held === item ? other : held === other ? item : held);
  const starters = squad.getFieldPlayers().map((slot) => exchange(slot.item));
  return squad.chemCalculator.calculate(formation, starters, exchange(squad.getManager().item));
}
