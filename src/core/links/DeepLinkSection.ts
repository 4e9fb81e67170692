import { textEnum, type EnumValue } from '../base/enums.ts';

/** What a link into the app can ask for: kvaro://voq/ followed by one of these. */
export const DeepLinkSection = textEnum({
  NONE: '',
  WEBAPP: 'webapp',
  AUTH_CALLBACK: 'auth-callback',
  TRADE_PILE: 'transfer-list',
  TOTW: 'totw',
  ZDC: 'challenges',
});
export type DeepLinkSection = EnumValue<typeof DeepLinkSection>;
