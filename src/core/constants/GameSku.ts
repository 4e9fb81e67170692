import { textEnum, type EnumValue } from '../base/enums.ts';

/** The codes of the game on each platform: a product prefix, the two-digit year and a platform suffix. */
export const GameSku = textEnum({
  ANDROID: 'VOQ27AND',
  IOS: 'VOQ27IOS',
  WEB: 'VOQ27WEB',
  PC: 'QLM27PCC',
  PS4: 'QLM27PS4',
  PS5: 'QLM27PS5',
  STEAM: 'QLM27STM',
  SWI: 'QLM27SWI',
  SPR: 'QLM27SPR',
  XBO: 'QLM27XBO',
  XBX: 'QLM27XSX',
  UNKNOWN: 'UNKNOWN',
});
export type GameSku = EnumValue<typeof GameSku>;

/** The last three characters of a console or PC SKU. */
export const PlatformSuffix = textEnum({
  PCC: 'PCC',
  PS4: 'PS4',
  PS5: 'PS5',
  STM: 'STM',
  SWI: 'SWI',
  SPR: 'SPR',
  XBO: 'XBO',
  XSX: 'XSX',
});
export type PlatformSuffix = EnumValue<typeof PlatformSuffix>;

/** The platform groups that entitlements and personas use. */
export const GameGroup = textEnum({ NX: 'NX', PC: 'PC', PS4: 'PS4', PS5: 'PS5', XBSX: 'XBSX', XONE: 'XONE' });
export type GameGroup = EnumValue<typeof GameGroup>;

/** The platform families. */
export const GamePlatform = textEnum({ XBL: 'XBL', PSN: 'PSN', PC: 'PC', SWI: 'SWI', NONE: '' });
export type GamePlatform = EnumValue<typeof GamePlatform>;

/** The platform texts of telemetry events. */
export const QORPlatform = textEnum({
  ANDROID: 'android',
  IOS: 'ios',
  WEB: 'web',
  XBO: 'xbo',
  XBSX: 'xbsx',
  PS4: 'ps4',
  PS5: 'ps5',
  PC: 'pc',
  SWITCH: 'switch',
  UNKNOWN: 'unknown',
});
export type QORPlatform = EnumValue<typeof QORPlatform>;
