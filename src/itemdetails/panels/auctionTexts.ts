import type { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import { services } from '../../registries.ts';

/** What stands above the time that is left, or above how the auction ended. */
export function getTimeTitle(isRunning: boolean): string {
  return services.Localization.localize(isRunning ? 'auctioninfo.timeremaining' : 'auctioninfo.auction');
}

/** What stands in the place of the time when there is none left. */
export function getPendingText(auction: QVAuctionEntity): string {
  const key = auction.isPendingExpiry()
    ? 'auctioninfo.timeremaining.pending'
    : 'watchlist.dock.categories.expired.condensed';
  return services.Localization.localize(key);
}
