/*
 * Defines the fixed texts that telemetry events are made of, one list for each kind of detail.
 * Each list is both an object, whose keys the code uses, and a type of the same name, made from
 * its values, so that one name serves for both. The event type is what QOREventDTO writes as the
 * event's `en`. Keys may be renamed freely along with their uses, but a changed text changes what
 * is sent.
 */
import { textEnum, type EnumValue } from '../base/enums.ts';

// The vocabulary of telemetry events, as the collector knows it.

export const QOREventType = textEnum({
  BOOT_START: 'boot_start',
  BOOT_END: 'boot_end',
  ERROR: 'error',
  LOGIN: 'login',
  LOGOUT: 'logout',
  MESSAGE: 'message',
  MILESTONE: 'milestone',
  PAGE_VIEW: 'page_view',
  SETTINGS: 'settings',
  UI_INTERACTION: 'ui_interaction',
  STORE_ARTICLE_PREVIEW: 'item_preview',
});
export type QOREventType = EnumValue<typeof QOREventType>;

/**
 * Key and text can differ: ENABLE_TELEMETRY stands for 'opt_in_tel'.
 */
export const QORSettingsEventType = textEnum({
  ENABLE_PLAY_TIME: 'enable_play_time',
  ENABLE_TELEMETRY: 'opt_in_tel',
  PLAY_TIME_LIMIT: 'play_time_limit',
});
export type QORSettingsEventType = EnumValue<typeof QORSettingsEventType>;

/**
 * FET is written as 'in-game', so search for the text, not the key, when comparing with collected
 * data.
 */
export const QORMessageEventType = textEnum({ FET: 'in-game', PN: 'pn' });
export type QORMessageEventType = EnumValue<typeof QORMessageEventType>;

/**
 * OBJECTIVES is written as 'quest' here, unlike the section of that name in TelemetryManager.
 */
export const QORMilestoneEventType = textEnum({
  ONBOARDING: 'onboarding',
  OBJECTIVES: 'quest',
  PLAY_TIME: 'play_time',
});
export type QORMilestoneEventType = EnumValue<typeof QORMilestoneEventType>;

/**
 * The onboarding steps share a prefix in their texts that their keys leave out; the two purchase
 * limits have none.
 */
export const QORMilestoneEventId = textEnum({
  COUNTRY: 'VOQONBOARDING_FLOW_COUNTRY',
  EXPLORESQUAD: 'VOQONBOARDING_FLOW_EXPLORESQUAD',
  LOANSELECT: 'VOQONBOARDING_FLOW_LOANSELECT',
  LOANEXPLORE: 'VOQONBOARDING_FLOW_LOANEXPLORE',
  HOMEKIT: 'VOQONBOARDING_FLOW_HOMEKIT',
  AWAYKIT: 'VOQONBOARDING_FLOW_AWAYKIT',
  BADGE: 'VOQONBOARDING_FLOW_BADGE',
  SUMMARY: 'VOQONBOARDING_FLOW_SUMMARY',
  PACK_LIMIT: 'pack_purchase_limit',
  POINT_LIMIT: 'point_purchase_limit',
});
export type QORMilestoneEventId = EnumValue<typeof QORMilestoneEventId>;

export const QORMileStoneEventMoment = textEnum({ COMPLETE: 'complete', IGNORE: 'ignore' });
export type QORMileStoneEventMoment = EnumValue<typeof QORMileStoneEventMoment>;

/** Why a persona cannot use the app. */
export const QORVOQLoginErrorReason = textEnum({
  NO_MIRV: 'no_mirv_account',
  NO_VOQ: 'no_voq_account',
  NO_CLUB: 'no_present_year_club',
  RET_USER_EXPIRED: 'returning_user_expired',
});
export type QORVOQLoginErrorReason = EnumValue<typeof QORVOQLoginErrorReason>;

export const QORLogoutReasonId = textEnum({ NORMAL: 'normal', ERROR: 'error' });
export type QORLogoutReasonId = EnumValue<typeof QORLogoutReasonId>;
