import { textEnum, type EnumValue } from '../../core/base/enums.ts';

// Values that the game-mode back end sends with the store's catalogue.

/** The kinds of articles. */
export const PurchasePackType = textEnum({
  /** Only in a request: articles of all kinds. */
  ALL: 'ALL',
  CARDPACK: 'CARDPACK',
  POINTSPACK: 'POINTSPACK',
  VANITYBUNDLE: 'VANITYBUNDLE',
});
export type PurchasePackType = EnumValue<typeof PurchasePackType>;

/** The store's tabs beside those of its categories, whose ids are numbers. */
export const PurchaseDisplayGroup = textEnum({
  /** The packs that the user owns and has not opened. */
  MYPACKS: 'mypacks',
  PREVIEWED: 'previewed',
  SPECIAL: 'special',
  VANITYBUNDLE: 'vanitybundle',
  MIRVPOINTS: 'mirvpoints',
});
export type PurchaseDisplayGroup = EnumValue<typeof PurchaseDisplayGroup>;

export const PurchasePackState = textEnum({ ACTIVE: 'active', HIDDEN: 'hidden' });
export type PurchasePackState = EnumValue<typeof PurchasePackState>;

/** What a sale ends with: the stock, its time, or whichever comes first. */
export const PurchaseSaleType = textEnum({ QUANTITY: 'quantity', TIME: 'time', TIME_QUANTITY: 'timeQuantity' });
export type PurchaseSaleType = EnumValue<typeof PurchaseSaleType>;

export const PurchaseDealType = textEnum({
  REGULAR: 'regular',
  DEAL: 'deal',
  PROMO: 'promo',
  BESTDEAL: 'bestdeal',
});
export type PurchaseDealType = EnumValue<typeof PurchaseDealType>;

export const PurchaseArticleContentType = textEnum({
  UNKNOWN: 'unknown',
  PLAYERS: 'players',
  MIXED: 'mixed',
  VANITY: 'vanity',
});
export type PurchaseArticleContentType = EnumValue<typeof PurchaseArticleContentType>;

/** What a row of a pack's odds is about. */
export const PackOddsType = textEnum({
  CONSUMABLES: 'consumables',
  CUSTOMISATIONS: 'customisations',
  MANAGERS: 'managers',
  PLAYER_LEVEL: 'playerLevel',
});
export type PackOddsType = EnumValue<typeof PackOddsType>;
