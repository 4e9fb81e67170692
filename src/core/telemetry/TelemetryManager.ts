import { textEnum, type EnumValue } from '../base/enums.ts';

export const SECTIONS = textEnum({
  ACADEMY: 'ACADEMY',
  LOGIN: 'LOGIN',
  MOBILE_START: 'MOBILE_START',
  HOME: 'HOME',
  SQUADS: 'SQUADS',
  STORE: 'STORE',
  OBJECTIVES: 'OBJECTIVES',
  ONBOARDING: 'ONBOARDING',
  ZDC: 'ZDC',
  TOTW: 'TOTW',
  CLUB: 'CLUB',
  AUCTIONS: 'AUCTIONS',
  LEADERBOARDS: 'LEADERBOARDS',
  MISC: 'MISC',
  VORTHAL: 'VORTHAL',
  GAMEMODES: 'GAMEMODES',
  RIVALS: 'RIVALS',
  CHAMPIONS: 'CHAMPIONS',
  SOCIAL: 'SOCIAL',
});
export type SECTIONS = EnumValue<typeof SECTIONS>;

export const CATEGORIES = textEnum({
  BUTTON_PRESS: 'buttonpress',
  CAPTCHA: 'captcha',
  FILTER: 'filter',
  MARKET_STATUS: 'marketstatus',
  MTX_ERROR: 'mtxerror',
  OBJECTIVE_REWARDS_CLAIMED: 'objectiverewardsclaimed',
  PATCH_FAIL: 'patchfail',
  PLAYER_PICKS: 'playerpicks',
  PN: 'pn',
  SQUAD_BUILDING: 'squadbuilding',
  ERROR: 'error',
});
export type CATEGORIES = EnumValue<typeof CATEGORIES>;

/**
 * Where screens report pages and actions for a page-tracking service. The phone app has none, so nothing comes of it;
 * what goes to the maker's collector is sent with `services.QOR`.
 */
export class TelemetryManager {
  static readonly Sections = SECTIONS;
  static readonly Categories = CATEGORIES;

  static init(): void {}

  static trackPage(_section: SECTIONS, _page: string): void {}

  static trackEvent(
    _section: SECTIONS,
    _category: CATEGORIES,
    _label: string,
    _value: string | number = '',
    _extra?: unknown,
  ): void {}
}
