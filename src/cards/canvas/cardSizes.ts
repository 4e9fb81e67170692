import { ItemViewSize } from '../../items/enums/itemEnums.ts';

/** The measures in px in which the layers of a card are placed; the style sheet decides how large it is shown. */
export const cardSizes: Readonly<Record<ItemViewSize, { readonly width: number; readonly height: number }>> = {
  [ItemViewSize.LARGE]: { width: 144, height: 200 },
  [ItemViewSize.SMALL]: { width: 82, height: 114 },
};
