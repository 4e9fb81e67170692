import { numericEnum, type EnumValue } from '../../../core/base/enums.ts';

/** What a list row shows beside the name of an item that is on the market. */
export const ListItemPriority = numericEnum({
  /** Its auction. */
  DEFAULT: 0,
  PLAYER_STATS: 1,
});
export type ListItemPriority = EnumValue<typeof ListItemPriority>;
