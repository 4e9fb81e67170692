import { GameSku } from './GameSku.ts';

declare global {
  /** Set by an inline script of the start page, before any other script runs. */
  var voq_year: string | undefined;
  var voq_guid: string | undefined;
}

const startPageYear = Number.parseInt(globalThis.voq_year ?? '', 10);

export const APP_YEAR = Number.isNaN(startPageYear) ? 2027 : startPageYear;
export const APP_YEAR_SHORT = APP_YEAR - 2000;
/** The path segment of every request to the game-mode back end. */
export const GAME_NAME = `jw${APP_YEAR_SHORT}`;
export const APP_VERSION = `${APP_YEAR_SHORT}.2.0`;
export const APP_GUID = globalThis.voq_guid || 'UNKNOWN_GUID';
export const BROKERING_SKU = GameSku.ANDROID;
/** The version of the protocol between app and back end. */
export const CLIENT_VERSION = 6;
/** The two-digit year of the founder entitlement. */
export const FOUNDER_APP_YEAR = 24;
/** The highest club-membership year with a badge picture of its own; a higher one shows the badge of year 0. */
export const JW_CLUB_MEMBER_MAX = 8;

export const SPLASH_SCREEN_HIDE_DELAY = 50;
/** Seconds in the background after which a resume restarts the polling of the server settings. */
export const RESUME_REFRESH_THRESHOLD = 60;

export const STORAGE_DEEP_LINK_KEY = 'deepLinkURL';
export const STORAGE_LOCALE_KEY = 'QV_LOCALE';
export const STORAGE_PN_STATUS_KEY = 'pushNotificationEnabled';
export const MTX_REDIRECT_PARAM = 'mtx_redirect';

export const MS_PER_SECOND = 1000;
export const SECONDS_PER_MINUTE = 60;
export const SECONDS_PER_HOUR = 3600;
export const SECONDS_PER_DAY = 86400;
export const SECONDS_PER_WEEK = 604800;

export const AUCTION_MIN_BID = 150;
export const AUCTION_MIN_BUY = 200;
export const AUCTION_MAX_BID = 15000000;
/** Seconds left at or below which an auction shows a running countdown instead of a time span. */
export const AUCTION_COUNTDOWN_THRESHOLD = 30;
export const AUCTION_COUNTDOWN_FLASING_THRESHOLD = 15;
export const AUCTION_COUNTDOWN_ALERT_THRESHOLD = 5;
/** Seconds of difference after which a screen's own countdown is set again from the auction. */
export const AUCTION_LATENCY_THRESHOLD = 3;
/** The capacity of the unassigned pile; buying is refused while it is full. */
export const MAX_NEW_ITEMS = 5;
export const MAX_ITEMS_REQUEST = 90;
export const DEFAULT_RORODEZOV_ID = 250;
export const DEFAULT_FORMATION = 'f433a';
export const MIN_SQUAD_NAME_LENGTH = 3;
export const MAX_SQUAD_NAME_LENGTH = 15;
/** The league of reward items; league lists can leave it out. */
export const REWARDS_LEAGUE_ID = 2150;
/** Shown in place of a missing value. */
export const BLANK_STR = '---';

/** Listed first in nation filters. */
export const TOP_NINE_NATIONS: readonly number[] = [52, 54, 14, 18, 21, 34, 27, 38, 45];
/** The single positions that a search offers. */
export const SEARCHABLE_POSITIONS: readonly number[] = [0, 3, 5, 7, 10, 12, 14, 16, 18, 23, 25, 27];
/** A squad's stars are half the index of the first threshold that its rating does not exceed. */
export const STAR_RATING_THRESHOLDS: readonly number[] = [0, 59, 62, 64, 66, 68, 70, 74, 78, 82, 99];

export const MONTH_NAMES: readonly string[] = [
  'date.january',
  'date.february',
  'date.march',
  'date.april',
  'date.may',
  'date.june',
  'date.july',
  'date.august',
  'date.september',
  'date.october',
  'date.november',
  'date.december',
];

/** The six face attributes of an outfield player, in the order of the card. */
export const PLAYER_STAT_NAMES: readonly string[] = [
  'cards.cardfront.paceAbbr',
  'cards.cardfront.shootingAbbr',
  'cards.cardfront.passingAbbr',
  'cards.cardfront.dribblingAbbr',
  'cards.cardfront.defendingAbbr',
  'cards.cardfront.headingAbbr',
];
export const GK_STAT_NAMES: readonly string[] = [
  'cards.cardfront.divingAbbr',
  'cards.cardfront.handlingAbbr',
  'cards.cardfront.kickAbbr',
  'cards.cardfront.reflexAbbr',
  'cards.cardfront.speedAbbr',
  'cards.cardfront.positionAbbr',
];

export const ZONE_DEFENDER_VALUE = 130;
export const ZONE_MIDFIELDER_VALUE = 131;
export const ZONE_ATTACKER_VALUE = 132;
export const ZONE_NO_GK_VALUE = 133;

/** Pseudo positions that stand for a range of position ids in searches. */
export const POSITION_ZONE_LOOKUP: readonly { value: number; minPosId: number; maxPosId: number }[] = [
  { value: ZONE_DEFENDER_VALUE, minPosId: 1, maxPosId: 8 },
  { value: ZONE_MIDFIELDER_VALUE, minPosId: 9, maxPosId: 19 },
  { value: ZONE_ATTACKER_VALUE, minPosId: 20, maxPosId: 27 },
  { value: ZONE_NO_GK_VALUE, minPosId: 1, maxPosId: 27 },
];

/** Folds accented letters to plain ones for name search and sorting. */
export const STRING_EQUALITY_LOOKUP: readonly { equivalent: string; characters: string }[] = [
  { equivalent: 'a', characters: 'àáâãäåāăą' },
  { equivalent: 'ae', characters: 'æ' },
  { equivalent: 'c', characters: 'çćĉċč' },
  { equivalent: 'd', characters: 'ďđ' },
  { equivalent: 'e', characters: 'èéêëēĕėęě' },
  { equivalent: 'g', characters: 'ĝğġģ' },
  { equivalent: 'h', characters: 'ĥ' },
  { equivalent: 'i', characters: 'ìíîïĩīĭįı' },
  { equivalent: 'j', characters: 'ĵ' },
  { equivalent: 'k', characters: 'ķ' },
  { equivalent: 'l', characters: 'ĺļľŀł' },
  { equivalent: 'n', characters: 'ñńņňŉ' },
  { equivalent: 'o', characters: 'òóôõöōŏőø' },
  { equivalent: 'r', characters: 'ŕŗř' },
  { equivalent: 's', characters: 'śŝşšș' },
  { equivalent: 't', characters: 'ţťŧț' },
  { equivalent: 'u', characters: 'ùúûüũūŭůűų' },
  { equivalent: 'y', characters: 'ýŷ' },
  { equivalent: 'z', characters: 'źżž' },
];

export const QOR_MESSAGE_EVT_STATUS = 'click';
export const QOR_MILESTONE_EVT_MODE = 'voq';
export const QOR_PAGEVIEW_EVT_TYPE = 'menu';
export const QOR_CORE_PARAM = 'core_param';
