import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** Who gets the back key first. */
export const BackButtonPriority = numericEnum({ POPUP: 0, ACTIVE_ELEMENT: 1 });
export type BackButtonPriority = EnumValue<typeof BackButtonPriority>;
