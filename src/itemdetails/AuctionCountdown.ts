import { ScreenClock } from '../core/base/ScreenClock.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { AUCTION_LATENCY_THRESHOLD, MS_PER_SECOND } from '../core/constants/appConstants.ts';
import type { QVAuctionEntity } from '../items/records/auctions/QVAuctionEntity.ts';

/**
 * Counts an auction's time down second by second. The count runs evenly, whatever small differences the back end's answers
 * bring, and is set right when it has drifted away from them.
 */
export class AuctionCountdown extends KXObject {
  private auction: QVAuctionEntity | undefined;
  private interval: ScreenClock | undefined;
  private seconds = 0;

  constructor(private readonly show: (auction: QVAuctionEntity, seconds: number) => void) {
    super();
  }

  /** Goes on with an auction that it counts already. */
  start(auction: QVAuctionEntity): void {
    if (auction === this.auction) return;
    this.stop();
    this.auction = auction;
    this.seconds = auction.getSecondsRemaining();
    this.interval = new ScreenClock(MS_PER_SECOND, () => this.tick(auction));
    this.interval.start();
    this.show(auction, this.seconds);
  }

  stop(): void {
    this.interval?.dealloc();
    this.interval = undefined;
    this.auction = undefined;
  }

  override dealloc(): void {
    this.stop();
    super.dealloc();
  }

  private tick(auction: QVAuctionEntity): void {
    const next = this.seconds - 1;
    const hasDrifted = Math.abs(auction.expires - next) > AUCTION_LATENCY_THRESHOLD;
    this.seconds = hasDrifted || next <= 0 ? auction.getSecondsRemaining() : next;
    if (this.seconds === 0) this.stop();
    this.show(auction, this.seconds);
  }
}
