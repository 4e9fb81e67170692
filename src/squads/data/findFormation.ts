import { DEFAULT_FORMATION } from '../../core/constants/appConstants.ts';
import { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import { repositories } from '../../registries.ts';

/**
 * The formation that a squad or a tactic names. One that is newer than the app's data keeps its name, to be saved under it,
 * and stands like the usual one.
 */
export function findFormation(name = ''): QVSquadFormationDTO | undefined {
  const known = repositories.Squad.getFormation(name);
  const usual = repositories.Squad.getFormation(DEFAULT_FORMATION);
  if (known || !usual || name === '') return known;
  const { index, generalPositions, uniquePositions, positions } = usual;
  const record = { id: 0, name, index, generalPositionSlots: generalPositions, uniquePositionSlots: uniquePositions };
  const displayName = (name.match(/\d/g) ?? []).join('-');
  return Object.assign(new QVSquadFormationDTO(record, positions), { displayName });
}
