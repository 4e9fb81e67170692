import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The consoles of the previous generation, for which some rewards do not count. */
export const Gen4Console = textEnum({ PS4: 'PS4', XBOX_ONE: 'XBOX_ONE', SWITCH: 'SWITCH' });
export type Gen4Console = EnumValue<typeof Gen4Console>;
