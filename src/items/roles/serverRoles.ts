import { PlayerPosition } from '../enums/itemEnums.ts';
import { BrixPlayerRoleCharacteristicsVO } from './BrixPlayerRoleCharacteristicsVO.ts';
import { BrixTacticPlayerRole } from './BrixTacticPlayerRole.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

type Name<Table> = keyof Table & string;

function readName(name: string): BrixPlayerRoleCharacteristicsVO[] {
  const [, role, position] = /^(\w+?)_([A-Z]+)(?:_PLUS){1,2}$/.exec(name) ?? [];
  if (!role || !position) return [];
  return [
    new BrixPlayerRoleCharacteristicsVO(
      TacticPlayerRole[role as Name<typeof TacticPlayerRole>],
      PlayerPosition[position as Name<typeof PlayerPosition>],
    ),
  ];
}

/** The role and position behind each of the back end's role numbers. */
export const brixRoleToCharacteristicsMap: ReadonlyMap<number, BrixPlayerRoleCharacteristicsVO> = new Map(
  Object.entries(BrixTacticPlayerRole).flatMap(([name, id]) => readName(name).map((meaning) => [id, meaning] as const)),
);
