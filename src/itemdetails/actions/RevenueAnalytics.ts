import { textEnum } from '../../core/base/enums.ts';

/** How the revenue-analytics SDK knows what users spend their currencies on. Fields that say nothing are left out. */
export class RevenueAnalytics {
  static readonly Event = textEnum({
    STORE_PACK_PURCHASED: 'STORE_PACK_PURCHASED',
    ACADEMY_SLOT_UNLOCKED: 'ACADEMY_SLOT_UNLOCKED',
    PREMIUM_PASS_PURCHASED: 'PREMIUM_PASS_PURCHASED',
    TRANSFER_MARKET_BID_OR_PURCHASE: 'TRANSFER_MARKET_BID_OR_PURCHASE',
  });
  static readonly Key = textEnum({ CURRENCY: 'CURRENCY', TYPE: 'TYPE', ID: 'ID' });
  static readonly Currency = textEnum({ POINTS: 'POINTS', COINS: 'COINS' });
}
