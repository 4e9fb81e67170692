import { GamePlatform } from '../../core/constants/GameSku.ts';

/** The style classes that choose a platform's icon. */
export const platformClasses: Readonly<Record<GamePlatform, string>> = {
  [GamePlatform.XBL]: 'xbox',
  [GamePlatform.PSN]: 'playstation',
  [GamePlatform.PC]: 'pc',
  [GamePlatform.SWI]: 'nintendoSwitch',
  [GamePlatform.NONE]: '',
};
export const allPlatformClasses = Object.values(platformClasses).join(' ');
