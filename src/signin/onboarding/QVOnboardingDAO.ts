/*
 * Builds the requests with which a returning player founds a club, and turns the raw answers into
 * rewards and league DTOs. Each public method returns a Load, which the inherited _ask and
 * _askForList produce, apart from an unknown pack id, which selectLeague answers without a
 * request. One reward factory serves both kinds of record: the loyalty rewards of getHistorical
 * and the objective rewards of getLeagueRewards.
 */
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerAtOnce, createAnswer, type Load } from '../../backend/requests/results.ts';
import type { FoundedClubAnswer } from '../../backend/user/QVPersonaEntity.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVItemEntityFactory } from '../../items/records/QVItemEntityFactory.ts';
import {
  QVRewardFactory,
  type LoyaltyRewardRecord,
  type ObjectiveRewardRecord,
} from '../../items/rewards/QVRewardFactory.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { leaguePairs } from './leaguePairs.ts';
import { QVOnboardingLeagueDTO } from './QVOnboardingLeagueDTO.ts';

/** The club that a returning player had last, and what greets the player. */
interface HistoricalClub {
  readonly name: string;
  readonly abbr: string;
  readonly rewards: QVRewardVO[];
}

interface HistoricalAnswer {
  readonly clubName: string;
  readonly clubAbbr: string;
  readonly returningUserRewards?: readonly LoyaltyRewardRecord[];
}

interface LeagueRewardsRecord {
  readonly leagueId: number;
  readonly leagueRewardsDtoList?: readonly {
    readonly displayPriority: number;
    readonly awardList?: readonly ObjectiveRewardRecord[];
  }[];
}

const { POST } = HttpRequestMethod;

/** The requests with which a returning player starts the year's club. */
export class QVOnboardingDAO extends QVGameDAO {
  private readonly rewardFactory = new QVRewardFactory(new QVItemEntityFactory());

  getHistorical(): Load<HistoricalClub> {
    // Missing names become empty strings and missing rewards an empty list, so callers need no
    // checks of their own.
    return this._ask<HistoricalAnswer, HistoricalClub>({ path: '/user/historical' }, (body) => ({
      name: body?.clubName ?? '',
      abbr: body?.clubAbbr ?? '',
      rewards: readList(body?.returningUserRewards).map((record) =>
        this.rewardFactory.createRewardFromLoyaltyData(record),
      ),
    }));
  }

  createClub(clubName: string, clubAbbr: string): Load<FoundedClubAnswer | undefined> {
    const request = { path: '/user', method: POST, body: { clubName, clubAbbr, purchased: true } };
    return this._ask<FoundedClubAnswer, FoundedClubAnswer | undefined>(request, (body) => body);
  }

  /** Chooses the pair of leagues that goes by the pack id. */
  selectLeague(packId: number): Load<{ leagueId: number }> {
    // The pack ids have a gap: 3 is in no pair, so it gets BAD_REQUEST and nothing is sent, while
    // 2 posts to /user/action/ONBOARDING_COUNTRY_2_SELECTED.
    if (!leaguePairs.some((pair) => pair.packId === packId)) {
      return answerAtOnce(createAnswer<{ leagueId: number }>(undefined, { status: HttpStatusCode.BAD_REQUEST }));
    }
    const request = { path: `/user/action/ONBOARDING_COUNTRY_${packId}_SELECTED`, method: POST };
    // The body isn't read; the id that was asked for comes back as leagueId.
    return this._ask(request, () => ({ leagueId: packId }));
  }

  getLeagueRewards(): Load<{ leagues: QVOnboardingLeagueDTO[] }> {
    return this._askForList<LeagueRewardsRecord, { leagues: QVOnboardingLeagueDTO[] }>(
      { path: '/onboarding/leagues/awards' },
      (records = []) => ({ leagues: records.map((record) => this.readLeague(record)) }),
    );
  }

  private readLeague({ leagueId, leagueRewardsDtoList }: LeagueRewardsRecord): QVOnboardingLeagueDTO {
    // Flattens the groups of awards into one list in which each award carries the priority of its
    // group. Groups with priorities 2 and 1 that hold one and two awards give three entries, with
    // 2, 1 and 1. A group without an awardList adds nothing. Sorting is left to getOrderedRewards.
    const rewards = readList(leagueRewardsDtoList).flatMap(({ displayPriority, awardList }) =>
      readList(awardList).map((award) => ({
        displayPriority,
        reward: this.rewardFactory.createRewardFromObjectiveData(award),
      })),
    );
    return new QVOnboardingLeagueDTO(leagueId, rewards);
  }
}
