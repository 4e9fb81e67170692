/*
 * Builds the requests to the season's back end and turns their answers into the entities and
 * rewards that the rest of the app works with. A public method describes its request to `ask`,
 * which sets it up and hands it to the queue; most methods then chain a conversion of the body
 * onto what comes back. The conversions meet a missing body with empty lists, defaults or
 * undefined. No answer is kept here, so callers that want to reuse one have to store it.
 */
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { UrlValue } from '../../backend/requests/HttpUtils.ts';
import { JWHttpRequest } from '../../backend/requests/JWHttpRequest.ts';
import type { JWDwenRequestQueueService } from '../../backend/requests/queues/JWDwenRequestQueueService.ts';
import type { Load } from '../../backend/requests/results.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import {
  DwenCapType,
  JWGameMode,
  JWObjectiveSource,
  JWPassUpgradeSource,
  JWRewardGrantType,
  type JWRewardType,
} from '../../backend/wire/objectives.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import type { JWCampaignData, JWCampaignEntity } from './records/JWCampaignEntity.ts';
import type { JWCampaignGroupEntity } from './records/JWCampaignGroupEntity.ts';
import type { JWCampaignLevelEntity } from './records/JWCampaignLevelEntity.ts';
import type { JWCampaignObjectiveEntity } from './records/JWCampaignObjectiveEntity.ts';
import {
  JWObjectivesFactory,
  type SeasonGroupRecord,
  type SeasonLevelRecord,
  type SeasonToken,
  type TokenInventoryRecord,
} from './records/JWObjectivesFactory.ts';
import {
  JWRewardFactory,
  type AutoGrantRecord,
  type ClaimedAwardRecord,
  type SeasonAwardRecord,
} from './rewards/JWRewardFactory.ts';
import type { JWRewardSetEntity } from './rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from './rewards/JWRewardVO.ts';

/** The levels of the season, and what the premium pass costs. */
interface CampaignDetails {
  readonly levels: readonly JWCampaignLevelEntity[];
  readonly premiumLevels: readonly JWCampaignLevelEntity[];
  readonly hasPremium: boolean;
  readonly hasUnseenGrant: boolean;
  readonly coinsPrice: number;
  readonly pointsPrice: number;
}

/** How far the user is in the season. */
export interface CampaignProgress {
  readonly seasonId: number;
  readonly currentUserLevel: number;
  readonly totalUserXP: number;
  readonly completedObjectiveGroups?: readonly number[];
  readonly completedObjectives?: readonly number[];
  readonly rewardedObjectiveGroups?: readonly number[];
  readonly rewardedObjectives?: readonly number[];
  /** Progress by objective. */
  readonly updatedObjectives?: Readonly<Record<string, number>>;
  /**
   * `getMetaCampaignProgress` fills in this field and the next when the answer leaves them out,
   * which is why they aren't optional here.
   */
  readonly xpLimitType: DwenCapType;
  readonly unlockedPremiumSeason: boolean;
  readonly userTokenCount?: number;
}

export interface SeasonClaim {
  readonly rewards: readonly JWRewardVO[];
  /** Whether the user got something else for what there was already. */
  readonly hasSubstitutedRewards: boolean;
  /** Whether the game-mode back end holds rewards that have to be fetched there. */
  readonly hasQVRewards: boolean;
  /**
   * Undefined if the answer had no list of granted awards, and 0 if it had one but gave no count.
   */
  readonly userTokenCount: number | undefined;
}

interface ClaimEntry {
  readonly sourceId: number;
  readonly source: JWObjectiveSource;
  /** Of rewards to choose from, the one that the user takes. */
  readonly value?: number;
  readonly rewardType?: JWRewardType;
}

interface DetailsAnswer extends Partial<Pick<CampaignDetails, 'hasUnseenGrant' | 'coinsPrice' | 'pointsPrice'>> {
  readonly passes?: readonly {
    readonly owned: boolean;
    readonly purchased: boolean;
    readonly levels: readonly SeasonLevelRecord[];
  }[];
  readonly hasNewPremiumPass?: boolean;
}

interface ClaimAnswer {
  readonly grantedAwardModels?: readonly ClaimedAwardRecord[];
  /**
   * Pairs the award that was due with what was given in its place; `awardId` links it to an entry
   * of `grantedAwardModels`.
   */
  readonly substitutedRewardList?: readonly {
    readonly originalAward: { readonly awardId: number };
    readonly grantedReward: ClaimedAwardRecord;
  }[];
  readonly userTokenCount?: number;
}

type AutoGrants = readonly { readonly jwAwards?: readonly AutoGrantRecord[] }[];

interface AutoGrantsAnswer {
  readonly userSeasonAutoGrants?: AutoGrants;
  readonly userGroupAutoGrants?: AutoGrants;
  readonly userObjectiveAutoGrants?: AutoGrants;
}

interface SeasonRequest {
  readonly path: string;
  readonly method?: HttpRequestMethod;
  readonly query?: Readonly<Record<string, UrlValue>>;
  readonly body?: object;
}

const { POST, PUT } = HttpRequestMethod;
const { VOQ } = JWGameMode;

const noDetails: CampaignDetails = {
  levels: [],
  premiumLevels: [],
  hasPremium: false,
  hasUnseenGrant: false,
  coinsPrice: 0,
  pointsPrice: 0,
};
const noClaim: SeasonClaim = {
  rewards: [],
  hasSubstitutedRewards: false,
  hasQVRewards: false,
  userTokenCount: undefined,
};

/**
 * Names the level and the pass it belongs to. A choice adds the value and type of the selected
 * reward; without a selection, or for a level with no choice, both keys are left out instead of
 * being sent as undefined. A premium level 12 with no choice becomes `sourceId` 12 with
 * SEASON_PREMIUM_PASS and nothing else.
 */
function toLevelEntry(level: JWCampaignLevelEntity): ClaimEntry {
  const source = level.isPremium ? JWObjectiveSource.SEASON_PREMIUM_PASS : JWObjectiveSource.SEASON;
  const isChoice = level.rewardSetFlow === JWRewardGrantType.CHOICE;
  const chosen = isChoice ? level.getUsersSelectedReward()?.rewards[0] : undefined;
  return { sourceId: level.id, source, ...(chosen && { value: chosen.value, rewardType: chosen.type }) };
}

function toObjectiveEntry({ id }: JWCampaignObjectiveEntity): ClaimEntry {
  return { sourceId: id, source: JWObjectiveSource.OBJECTIVE };
}

/** Asks the season's back end. */
export class JWObjectivesDAO extends KXObject {
  private readonly rewardFactory = new JWRewardFactory();
  /**
   * Fields are initialized in the order they are written, so `rewardFactory` has to stay above
   * this one.
   */
  private readonly factory = new JWObjectivesFactory(this.rewardFactory);

  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestDelegate: JWDwenRequestQueueService,
  ) {
    super();
  }

  /** The season without its levels. */
  getMetaCampaignOverview(): Load<{ campaign: JWCampaignEntity | undefined }> {
    return this.ask<JWCampaignData>({ path: '/user/season/lite' }).convert((body) => ({
      campaign: body && this.factory.createCampaign(body),
    }));
  }

  getMetaCampaignDetails(): Load<CampaignDetails> {
    return this.ask<DetailsAnswer>({ path: '/user/season' }).convert((body) => this.readDetails(body));
  }

  getMetaCampaignProgress(seasonId: number): Load<{ progressUpdate: CampaignProgress | undefined }> {
    const request = this.ask<CampaignProgress>({ path: '/season/progress', query: { seasonId } });
    // An absent body stays undefined, so it can't be mistaken for progress of zero. Anything but a
    // literal true counts as a locked pass, a missing field included.
    return request.convert((body) => ({
      progressUpdate: body && {
        ...body,
        xpLimitType: body.xpLimitType ?? DwenCapType.NOT_SET,
        unlockedPremiumSeason: body.unlockedPremiumSeason === true,
      },
    }));
  }

  getMetaObjectiveGroups(): Load<{ metaGroups: JWCampaignGroupEntity[] }> {
    const request = this.ask<{ objectiveGroups?: readonly SeasonGroupRecord[] }>({ path: '/user/objective/list' });
    // `createGroup` may give nothing for a record, and the empty list then makes `flatMap` drop
    // it. Three records of which one gives nothing end up as two groups.
    return request.convert((body) => ({
      metaGroups: readList(body?.objectiveGroups).flatMap((group) => this.factory.createGroup(group) ?? []),
    }));
  }

  /**
   * Claims of levels, objectives and groups all come through here and differ just in their
   * entries. The parameter's name is also the key in the request body, so renaming it changes what
   * is sent.
   */
  claimMetaRewards(seasonId: number, claimRewardRequestDtos: readonly ClaimEntry[]): Load<SeasonClaim> {
    const request = this.ask<ClaimAnswer>({
      path: '/user/season/reward/claim',
      method: POST,
      query: { seasonId },
      body: { claimRewardRequestDtos },
    });
    return request.convert((body) => this.readClaim(body));
  }

  claimLevel(seasonId: number, level: JWCampaignLevelEntity): Load<SeasonClaim> {
    return this.claimMetaRewards(seasonId, [toLevelEntry(level)]);
  }

  claimObjective(seasonId: number, objective: JWCampaignObjectiveEntity): Load<SeasonClaim> {
    return this.claimMetaRewards(seasonId, [toObjectiveEntry(objective)]);
  }

  /** Claims a group together with those of its objectives that are done. */
  claimAllObjectiveGroup(seasonId: number, group: JWCampaignGroupEntity): Load<SeasonClaim> {
    const objectives = group.getClaimableObjectives();
    const groupEntry = { sourceId: group.id, source: JWObjectiveSource.OBJECTIVE_GROUP };
    // The objectives go before their group. If objectives 11 and 12 of group 5 can be claimed, the
    // entries are 11, 12 and then 5 as OBJECTIVE_GROUP.
    return this.claimMetaRewards(seasonId, [...objectives.map(toObjectiveEntry), groupEntry]);
  }

  /** What the back end has granted by itself. */
  getAutoGrantedRewards(): Load<{ rewards: JWRewardVO[] }> {
    return this.ask<AutoGrantsAnswer>({ path: '/season/auto/grant' }).convert((body) => {
      const { userSeasonAutoGrants, userGroupAutoGrants, userObjectiveAutoGrants } = body ?? {};
      // Joins the three lists, season first, then groups, then objectives; a list missing from the
      // answer adds nothing.
      const grants = [userSeasonAutoGrants, userGroupAutoGrants, userObjectiveAutoGrants].flatMap(readList);
      const awards = grants.flatMap(({ jwAwards }) => readList(jwAwards));
      return { rewards: awards.map((award) => this.rewardFactory.createRewardFromAutoGrantData(award)) };
    });
  }

  /** Notes that the user has seen them. */
  resetAutoGrantedRewards(): JWHttpRequest {
    return this.ask({ path: '/season/auto/grant', method: PUT, query: { type: 'ALL' } });
  }

  redeemPremiumPassToken(definitionId: number, source: JWObjectiveSource): JWHttpRequest {
    return this.ask({ path: '/user/season/token', method: PUT, body: { definitionId, gameMode: VOQ, source } });
  }

  /** `isGrant` is for a pass that the game-mode back end has been paid for. */
  purchasePremiumPass(
    seasonId: number,
    isGrant = false,
    currency: GameCurrency = isGrant ? GameCurrency.COINS : GameCurrency.POINTS,
  ): Load<{ rewards: JWRewardSetEntity[] }> {
    // `isGrant` picks both the path and the default currency. For season 7 with no more arguments,
    // POINTS go to `/user/season/purchase`; with true, COINS go to `/user/season/grant`. A
    // currency given explicitly replaces the default but leaves the path as it is.
    const request = this.ask<{ rewards?: readonly SeasonAwardRecord[] }>({
      path: isGrant ? '/user/season/grant' : '/user/season/purchase',
      method: PUT,
      body: { currency, gameMode: VOQ, seasonId, source: JWPassUpgradeSource.SEASON },
    });
    return request.convert((body) => ({
      rewards: readList(body?.rewards).map((award) => this.rewardFactory.createRewardSetFromCampaignLevelData(award)),
    }));
  }

  getTokenInventory(): Load<{ tokens: SeasonToken[] }> {
    return this.ask<TokenInventoryRecord>({ path: '/user/inventory/lite' }).convert((body) => ({
      tokens: body ? this.factory.createTokenInventory(body) : [],
    }));
  }

  /** Everyone has the free pass; the other one is the premium pass. */
  private readDetails(body: DetailsAnswer | undefined): CampaignDetails {
    const passes = readList(body?.passes);
    const freePass = passes.find(({ owned, purchased }) => owned && !purchased);
    // Without a free pass the whole answer is dropped, its prices and flags included.
    if (!body || !freePass) return noDetails;
    // Compared by identity and not by ownership, so a premium pass that the user hasn't bought is
    // found too, and its levels are returned.
    const premiumPass = passes.find((pass) => pass !== freePass);
    // Premium levels without rewards are left out, so the two lists of levels mustn't be matched
    // by index. If levels 1 and 3 of three have rewards, level 3 ends up at index 1.
    const premiumLevels = readList(premiumPass?.levels).filter(({ rewards }) => readList(rewards).length > 0);
    // The premium pass counts as held if the answer calls it new, or if the pass is both owned and
    // purchased; owned alone isn't enough.
    return {
      levels: freePass.levels.map((level) => this.factory.createLevel(level, false)),
      premiumLevels: premiumLevels.map((level) => this.factory.createLevel(level, true)),
      hasPremium: Boolean(body.hasNewPremiumPass || (premiumPass?.owned && premiumPass.purchased)),
      hasUnseenGrant: body.hasUnseenGrant ?? false,
      coinsPrice: body.coinsPrice ?? 0,
      pointsPrice: body.pointsPrice ?? 0,
    };
  }

  private readClaim(body: ClaimAnswer | undefined): SeasonClaim {
    if (!body?.grantedAwardModels) return noClaim;
    const substitutes = readList(body.substitutedRewardList);
    // Awards of the game mode stay out of `rewards` and merely set `hasQVRewards`. Of three awards
    // with one in VOQ, two are converted, and 2 < 3 sets the flag.
    const ownAwards = body.grantedAwardModels.filter(({ mode }) => mode !== VOQ);
    // Gives what was granted in place of an award, or undefined if there is no substitute. It
    // serves twice below, to swap the reward and to tell whether any was swapped, so a substitute
    // for a game-mode award doesn't set `hasSubstitutedRewards`.
    const findSubstitute = ({ awardId }: ClaimedAwardRecord) =>
      substitutes.find(({ originalAward }) => originalAward.awardId === awardId)?.grantedReward;
    return {
      rewards: ownAwards.map((award) => this.rewardFactory.createRewardFromClaimData(findSubstitute(award) ?? award)),
      hasSubstitutedRewards: ownAwards.some(findSubstitute),
      hasQVRewards: ownAwards.length < body.grantedAwardModels.length,
      userTokenCount: body.userTokenCount ?? 0,
    };
  }

  /**
   * The single way out to the back end. `/jw` is put before the path, so `/user/season` goes out
   * as `/jw/user/season`. The method is GET unless named, and a query or body is set just when
   * there is one.
   */
  private ask<Content>({ path, method = HttpRequestMethod.GET, query, body }: SeasonRequest): JWHttpRequest<Content> {
    const request = new JWHttpRequest<Content>(this.authDelegate);
    request.setPath(`/jw${path}`);
    request.setRequestType(method);
    if (query) request.setUrlVariables(query);
    if (body) request.setRequestBody(body);
    return this.requestDelegate.send(request);
  }
}
