import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemView } from '../../QVItemView.ts';
import type { CardPool } from './CardPool.ts';
import { QVItemTableCellView } from './QVItemTableCellView.ts';

/**
 * A row of a list. Off screen it draws nothing, and makes up for it when it comes on screen. The list then says when there
 * is time for its card, which costs the most.
 */
export class ListedRow extends QVItemTableCellView {
  private isOnScreen = true;
  private isRenderDue = false;
  private isCardDue = false;
  private isMarkedActive = false;

  constructor(private readonly cards: CardPool) {
    super();
  }

  setOnScreen(isOnScreen: boolean): void {
    if (isOnScreen === this.isOnScreen) {
      this.onTimedUpdate(); // its screen may have been away for long
      return;
    }
    this.isOnScreen = isOnScreen;
    this.toggleClass('off-screen', !isOnScreen);
    if (this.isRenderDue) {
      this.setCardDue(true);
      this.render();
    } else this.onTimedUpdate();
  }

  awaitsCard(): boolean {
    return this.isOnScreen && this.isCardDue;
  }

  renderCard(): void {
    this.setCardDue(false);
    this._renderCard();
  }

  override render(showActiveTag = false): void {
    this.isMarkedActive ||= showActiveTag;
    this.isRenderDue = !this.isOnScreen;
    if (this.isOnScreen) super.render(this.isMarkedActive);
  }

  override onTimedUpdate(): void {
    if (this.isOnScreen) super.onTimedUpdate();
  }

  /** Whether time runs on it and someone sees it. */
  isCountingDown(): boolean {
    if (!this.isOnScreen || !this.hasClass(QVItemTableCellView.CLASS.HAS_AUCTION_DATA)) return false;
    return this.data?.getAuctionData().isActiveTrade() === true;
  }

  /** The list listens for it. */
  protected override _startHandlingEvents(): void {}

  protected override _renderCard(): void {
    if (!this.isCardDue) super._renderCard();
  }

  protected override _takeCard(item: QVItemEntity): QVItemView {
    return this.cards.take(item);
  }

  protected override _leaveCard(card: QVItemView): void {
    this.cards.give(card);
  }

  private setCardDue(isDue: boolean): void {
    this.isCardDue = isDue;
    this.toggleClass('awaits-card', isDue);
  }
}
