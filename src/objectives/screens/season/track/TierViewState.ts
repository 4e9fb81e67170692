import { numericEnum, type EnumValue } from '../../../../core/base/enums.ts';

/** How far a step of a reward track is. */
export const TierViewState = numericEnum({
  /** It lies ahead. */
  NONE: 0,
  IN_PROGRESS: 1,
  /** Reached, and its reward waits to be claimed. */
  REDEEM_REWARDS: 2,
  COMPLETE: 3,
  SURPASSED: 4,
  /** The one that the user holds now. */
  OBTAINED: 5,
  /** It takes the premium pass. */
  LOCKED: 6,
});
export type TierViewState = EnumValue<typeof TierViewState>;
