import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';

/** A role for each position of a formation: the stored one or, where there is none that can be read, the usual one. */
export function createRoles(
  formation: QVSquadFormationDTO | undefined,
  storedRoles: readonly unknown[] = [],
): QVPlayerRoleVO[] {
  return (formation?.getPositions() ?? []).map(({ typeId }, index) => {
    const role = new QVPlayerRoleVO(typeId);
    role.parseBitwiseInteger(storedRoles[index]);
    return role;
  });
}
