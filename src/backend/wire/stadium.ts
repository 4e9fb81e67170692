import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** What a slot of the stadium belongs to. */
export const MyStadiumSlotCategory = numericEnum({ NONE: 0, CLUB: 1, STADIUM: 2, COSMETICS: 3 });
export type MyStadiumSlotCategory = EnumValue<typeof MyStadiumSlotCategory>;
