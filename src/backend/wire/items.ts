import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

// Values that the game-mode back end and the content host send with items.

/** The kinds that the club's statistics count. */
export const ClubItemTypeEnum = numericEnum({
  PLAYERS: 1,
  STAFF: 2,
  KITS: 3,
  BADGES: 4,
  BALLS: 5,
  STADIA: 6,
  VANITY: 7,
  TROPHIES: 8,
});
export type ClubItemTypeEnum = EnumValue<typeof ClubItemTypeEnum>;

/** The kits of a team; the numbers stand in the names of the kit pictures. */
export const KitType = numericEnum({
  HOME: 0,
  AWAY: 1,
  GOALKEEPER: 2,
  THIRD: 3,
  FOURTH: 4,
  FIFTH: 5,
  SIXTH: 6,
});
export type KitType = EnumValue<typeof KitType>;

/** Whose tifos a stadium can show. */
export const TifoSupportType = numericEnum({ NONE: 0, TEAM: 1, PLAYER: 2, BOTH: 3 });
export type TifoSupportType = EnumValue<typeof TifoSupportType>;
