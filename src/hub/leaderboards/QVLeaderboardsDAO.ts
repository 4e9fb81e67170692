/*
 * Fetches the leaderboard choices and single leaderboards from the back end and turns the records
 * into DTOs. A leaderboard is first looked for in the repository held here. When it isn't there, a
 * request goes out and its entries are stored for the next call. The choices aren't stored here,
 * so asking for them goes through _ask again.
 */
import { QVLeaderboardOptionDTO } from '../../cards/search/options/QVLeaderboardOptionDTO.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import { QVLeaderboardEntryDTO, type LeaderboardEntryRecord } from './QVLeaderboardEntryDTO.ts';
import { QVLeaderboardEntryRepository } from './QVLeaderboardEntryRepository.ts';
import { QVLeaderboardPermutationDTO } from './QVLeaderboardPermutationDTO.ts';

export interface LeaderboardOptions {
  readonly options: readonly QVLeaderboardOptionDTO[];
  /** What the back end suggests to look at first. */
  readonly selection: QVLeaderboardPermutationDTO;
}

export interface Leaderboard {
  readonly entries: readonly QVLeaderboardEntryDTO[];
}

type GroupId = 'category' | 'period' | 'view';
type OptionRecord = ConstructorParameters<typeof QVLeaderboardOptionDTO>[0];
/** The group's options stand in the field that bears its id. */
type GroupRecord = { readonly id: GroupId } & { readonly [Group in GroupId]?: readonly OptionRecord[] };

interface OptionsAnswer {
  readonly selection?: Readonly<Record<GroupId, string>>;
  readonly options?: readonly GroupRecord[];
}

/**
 * A group with the id "period" keeps its options in its field "period", so the id is also the key
 * to read. Each option is stamped with that id because getOptions merges the groups into one flat
 * list, and screens sort them apart again by groupId.
 */
function createOptions(group: GroupRecord): QVLeaderboardOptionDTO[] {
  return readList(group[group.id]).map((record) =>
    Object.assign(new QVLeaderboardOptionDTO(record), { groupId: group.id }),
  );
}

/** Asks which leaderboards there are, and who stands on them. */
export class QVLeaderboardsDAO extends QVGameDAO {
  private leaderboardEntries = new QVLeaderboardEntryRepository();

  getOptions(): Load<LeaderboardOptions> {
    return this._ask<OptionsAnswer, LeaderboardOptions>({ path: '/leaderboards/options' }, (body) => {
      const selection = new QVLeaderboardPermutationDTO();
      // The answer's selection has no platform, so that stays "local". Without a selection the
      // three defaults are read and written back unchanged.
      const { category, period, view } = body?.selection ?? selection;
      return {
        options: readList(body?.options).flatMap(createOptions),
        selection: Object.assign(selection, { category, period, view }),
      };
    });
  }

  getLeaderboardByPermutation(selection: QVLeaderboardPermutationDTO): Load<Leaderboard> {
    // The callback below holds on to this repository, so a reset() in the meantime can't lead a
    // late answer into the new one.
    const { leaderboardEntries } = this;
    const known = leaderboardEntries.getEntriesByPermutation(selection);
    if (known) return answerFromCache<Leaderboard>({ entries: known });

    const asked = Object.assign(new QVLeaderboardPermutationDTO(), selection); // the caller may go on changing it
    const { period, category, view, platform } = asked;
    const request = {
      path: `/leaderboards/period/${period}/category/${category}/view/${view}`,
      query: { platform },
    };
    return this._ask<{ entries?: readonly LeaderboardEntryRecord[] }, Leaderboard>(request, (body) => {
      const entries = readList(body?.entries)
        .map((record) => new QVLeaderboardEntryDTO(record, asked))
        .sort((one, other) => one.rank - other.rank);
      // An empty list isn't stored, so the next call asks again.
      if (entries.length > 0) leaderboardEntries.setEntriesByPermutation(asked, entries);
      return { entries };
    });
  }

  /** Forgets the user. What is still to be answered belongs to the old repository and goes with it. */
  reset(): void {
    this.leaderboardEntries = new QVLeaderboardEntryRepository();
  }
}
