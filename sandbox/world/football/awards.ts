import {
  JWConsumableItemAssetType,
  JWGameMode,
  JWRewardItemAssetType,
  JWRewardType,
} from '../../../src/backend/wire/objectives.ts';
import { type PurchasePackTier, RewardType } from '../../../src/backend/wire/rewards.ts';

/** What tells of an item of another of the game's modes. */
export interface Catalogue {
  readonly assettype: JWRewardItemAssetType;
  readonly catalogid: number;
  readonly clientattributename: string;
  readonly mode: string;
  readonly effectvalue?: number;
  readonly texturevariationid?: number;
}

/** Something to win. */
export interface Award {
  /** What either back end calls it. */
  readonly type: RewardType | JWRewardType | `event_token_${number}`;
  /** An amount, the id of a pack, or that of an item's definition. */
  readonly value: number;
  /** The mode in which it is granted. */
  readonly mode: JWGameMode;
  /** Matches for which a player comes on loan. */
  readonly loan?: number;
  readonly catalogue?: Catalogue;
}

const { VOQ, META, CLUB } = JWGameMode;

const inGame =
  (type: Award['type']) =>
  (value: number): Award => ({ type, value, mode: VOQ });

export const coins = inGame(RewardType.COIN);
export const pack = inGame(RewardType.PACK);
export const item = inGame(RewardType.ITEM);
/** Season points for an objective of the game mode. */
export const points = inGame(RewardType.XP);
export const eventTokens = inGame('event_token_1');
/** Both count in the champions event, which is played on a console. */
export const qualificationPoints = inGame(RewardType.CHAMPION_QUALIFICATION_POINTS);
export const stageEntries = inGame(RewardType.CHAMPION_STAGE_ENTRY);

export function loan(definitionId: number, matches: number): Award {
  return { ...item(definitionId), loan: matches };
}

/** Season points for an objective of the season. */
export function seasonPoints(value: number): Award {
  return { type: JWRewardType.SEASON_XP, value, mode: META };
}

export function clubThing(assettype: JWRewardItemAssetType, catalogid: number, clientattributename: string): Award {
  const catalogue = { assettype, catalogid, clientattributename, mode: CLUB };
  return { type: JWRewardType.ITEM, value: catalogid, mode: CLUB, catalogue };
}

/** The season of a token that is good for any. */
export const ANY_SEASON = -1;

/** Unlocks the premium pass of a season. */
export function passToken(season: number): Award {
  const catalogid = 9900 + Math.max(0, season);
  const catalogue = {
    assettype: JWRewardItemAssetType.ASSET_TYPE_CONSUMABLE,
    catalogid,
    clientattributename: JWConsumableItemAssetType.PREMIUM_PASS_TOKEN,
    mode: META,
    effectvalue: season === ANY_SEASON ? ANY_SEASON : 1,
    texturevariationid: season,
  };
  return { type: JWRewardType.CONSUMABLE_ITEM, value: catalogid, mode: META, catalogue };
}

/** The season whose premium pass an award unlocks, if it is a token. */
export function seasonOfToken({ catalogue }: Award): number | undefined {
  const isToken = catalogue?.clientattributename === JWConsumableItemAssetType.PREMIUM_PASS_TOKEN;
  return isToken ? catalogue.texturevariationid : undefined;
}

/** The artwork of a pack: its number begins with the tier. */
export function packTier(packId: number): PurchasePackTier {
  return Math.floor(packId / 100) as PurchasePackTier;
}
