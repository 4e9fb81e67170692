import type { Load } from '../../backend/configuration/QVConfigurationDAO.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVHttpRequest } from '../../backend/requests/QVHttpRequest.ts';
import { QVHttpResponseDTO } from '../../backend/requests/QVHttpResponseDTO.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import type { FoundedClubAnswer } from '../../backend/user/QVPersonaEntity.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVItemEntityFactory } from '../../items/records/QVItemEntityFactory.ts';
import {
  QVRewardFactory,
  type LoyaltyRewardRecord,
  type ObjectiveRewardRecord,
} from '../../items/rewards/QVRewardFactory.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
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

/** The requests with which a returning player starts the year's club. */
export class QVOnboardingDAO extends KXObject {
  private readonly rewardFactory = new QVRewardFactory(new QVItemEntityFactory());

  constructor(private readonly authDelegate: JWAuthenticationService) {
    super();
  }

  getHistorical(): Load<HistoricalClub> {
    return this.send(this.createRequest<HistoricalAnswer>('/user/historical')).convert((body) => ({
      name: body?.clubName ?? '',
      abbr: body?.clubAbbr ?? '',
      rewards: readList(body?.returningUserRewards).map((record) =>
        this.rewardFactory.createRewardFromLoyaltyData(record),
      ),
    }));
  }

  createClub(clubName: string, clubAbbr: string): QVHttpRequest<FoundedClubAnswer> {
    const request = this.createRequest<FoundedClubAnswer>('/user');
    request.setRequestType(HttpRequestMethod.POST);
    request.setRequestBody({ clubName, clubAbbr, purchased: true });
    return this.send(request);
  }

  /** Chooses the pair of leagues that goes by the pack id. */
  selectLeague(packId: number): Load<{ leagueId: number }> {
    if (!leaguePairs.some((pair) => pair.packId === packId)) {
      const refusal = new QVHttpResponseDTO<{ leagueId: number }>();
      refusal.status = HttpStatusCode.BAD_REQUEST;
      return new KXObservable<[answer: typeof refusal]>().notify(refusal);
    }
    const request = this.createRequest(`/user/action/ONBOARDING_COUNTRY_${packId}_SELECTED`);
    request.setRequestType(HttpRequestMethod.POST);
    return this.send(request).convert(() => ({ leagueId: packId }));
  }

  getLeagueRewards(): Load<{ leagues: QVOnboardingLeagueDTO[] }> {
    const request = this.createRequest<readonly LeagueRewardsRecord[]>('/onboarding/leagues/awards');
    return this.send(request).convert((body) => ({
      leagues: readList(body).map((record) => this.readLeague(record)),
    }));
  }

  private readLeague({ leagueId, leagueRewardsDtoList }: LeagueRewardsRecord): QVOnboardingLeagueDTO {
    const rewards = readList(leagueRewardsDtoList).flatMap(({ displayPriority, awardList }) =>
      readList(awardList).map((award) => ({
        displayPriority,
        reward: this.rewardFactory.createRewardFromObjectiveData(award),
      })),
    );
    return new QVOnboardingLeagueDTO(leagueId, rewards);
  }

  private createRequest<Content = unknown>(path: string): QVHttpRequest<Content> {
    const request = new QVHttpRequest<Content>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}${path}`);
    return request;
  }

  private send<Content>(request: QVHttpRequest<Content>): QVHttpRequest<Content> {
    return services.QVBrixRequestQueue.send(request);
  }
}
