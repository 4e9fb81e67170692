import { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSquadParameterChemistryVO } from '../../squads/data/chemistry/QVSquadParameterChemistryVO.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { foreseeChemistry } from '../../squads/slot/foreseeChemistry.ts';
import { isStarter } from '../../squads/slot/slots.ts';

/** A club, league or nation, as it would be after a swap and as it is now. One of the two may be missing. */
export interface EntryChange {
  readonly after: QVSquadParameterChemistryVO | undefined;
  readonly before: QVSquadParameterChemistryVO | undefined;
}

/** What a swap does to a squad's chemistry. */
export interface ChemistryComparison {
  /** The squad's total after the swap. */
  readonly total: number;
  readonly item: QVItemEntity;
  readonly otherItem: QVItemEntity;
  /** The club, league and nation of the one who leaves. */
  readonly leaving: readonly EntryChange[];
  /** Those of the one who comes. */
  readonly coming: readonly EntryChange[];
}

type Entries = readonly QVSquadParameterChemistryVO[];

/** Nothing where the swap can't change the chemistry: on the bench, or with nobody to leave. */
export function compareChemistry(
  squad: QVSquadEntity,
  item: QVItemEntity,
  otherItem: QVItemEntity,
): ChemistryComparison | undefined {
  const slot = squad.getSlot(item);
  const counts = item.isManager() || (slot.isValid() && isStarter(slot));
  const result = counts ? foreseeChemistry(squad, item, otherItem) : undefined;
  if (!result) return undefined;
  const now = squad.getParameterChemistry();
  const after = result.getParameterChemistry();
  return {
    total: result.chemistry,
    item,
    otherItem,
    leaving: selectOf(squad, item, now).map((before) => ({ before, after: findSame(after, before) })),
    coming: selectOf(squad, otherItem, after).map((entry) => ({ before: findSame(now, entry), after: entry })),
  };
}

/** Clubs that count as one stand under the id of one of them. */
function selectOf(squad: QVSquadEntity, { nationId, leagueId, teamId }: QVItemEntity, entries: Entries): Entries {
  const ids: Readonly<Record<ChemistryParamId, number>> = {
    [ChemistryParamId.NATION]: nationId,
    [ChemistryParamId.LEAGUE]: leagueId,
    [ChemistryParamId.CLUB]: squad.chemCalculator.normalizeClubId(teamId),
  };
  return entries.filter(({ typeId, metaId }) => ids[typeId] === metaId).toSorted((a, b) => a.typeId - b.typeId);
}

function findSame(
  entries: Entries,
  { typeId, metaId }: QVSquadParameterChemistryVO,
): QVSquadParameterChemistryVO | undefined {
  return entries.find((entry) => entry.typeId === typeId && entry.metaId === metaId);
}
