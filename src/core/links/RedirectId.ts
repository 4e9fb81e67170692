import { textEnum, type EnumValue } from '../base/enums.ts';

/** The screens to which objectives and messages of the back end lead, in lower case. */
export const RedirectId = textEnum({
  NONE: '',
  ACADEMY: 'gotoacademy',
  AUCTION_SEARCH: 'gotoauctionsearch',
  CLUB: 'gotoclub',
  OBJECTIVES: 'gotoobjectives',
  ZDC: 'gotochallenges',
  ZDC_SQUAD: 'gotochallengesquad',
  SQUAD: 'gotosquad',
  SQUAD_SELECT: 'gotosquadselect',
  STORE: 'gotostore',
  TOTW: 'gotototw',
  TRADE_PILE: 'gototradepile',
  UNASSIGNED: 'gotounassigned',
  WATCH_LIST: 'gotowatchlist',
});
export type RedirectId = EnumValue<typeof RedirectId>;
