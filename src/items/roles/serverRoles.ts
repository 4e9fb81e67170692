/*
 * Reads role and position out of the names of the back end's roles when the module loads, and
 * files them under the role's number. Names of another form are left out.
 */
import { PlayerPosition } from '../enums/itemEnums.ts';
import { BrixPlayerRoleCharacteristicsVO } from './BrixPlayerRoleCharacteristicsVO.ts';
import { BrixTacticPlayerRole } from './BrixTacticPlayerRole.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

type Name<Table> = keyof Table & string;

/** The role and position behind each of the back end's role numbers: the names say both. */
export const brixRoleToCharacteristicsMap: ReadonlyMap<number, BrixPlayerRoleCharacteristicsVO> = new Map(
  (Object.keys(BrixTacticPlayerRole) as Name<typeof BrixTacticPlayerRole>[]).flatMap((name) => {
    // BOX_TO_BOX_CM_PLUS_PLUS would give BOX_TO_BOX and CM. The role matches lazily; a greedy
    // match would take CM into the role and PLUS as the position.
    const [, role, position] = /^(\w+?)_([A-Z]+)(?:_PLUS){1,2}$/.exec(name) ?? [];
    if (!role || !position) return [];
    const meaning = new BrixPlayerRoleCharacteristicsVO(
      TacticPlayerRole[role as Name<typeof TacticPlayerRole>],
      PlayerPosition[position as Name<typeof PlayerPosition>],
    );
    return [[BrixTacticPlayerRole[name], meaning] as const];
  }),
);
