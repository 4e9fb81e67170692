/*
 * Passes texts and counts on to the tile's content view, and keeps in the class `known` of that
 * view whether the counts hold. setCounts sets the mark, forgetCounts takes it away and hasCounts
 * reads it, so no second flag has to be kept in step.
 */
import { localizeCount } from '../../core/texts/localize.ts';
import { TileDimOverlayType } from '../../ui/controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { QVTransfersTileContentView } from './QVTransfersTileContentView.ts';

/** A tile for the transfer list or the transfer targets, with their counts. */
export class QVTransfersTileView extends QVTileView {
  override init(): void {
    super.init();
    this.setDimOverlayType(TileDimOverlayType.LOCKED);
  }

  /** Before the first counts come none show. */
  setCounts(total: number, active: number, finished: number): void {
    this.setTotalTransferLabel(localizeCount('tile.label.itemsCount', total));
    this.setActiveTransferCount(active);
    this.setFinishedTransferCount(finished);
    // Set last, when the numbers are in place. Counts of 0 are known too.
    this.getCounts()?.addClass('known');
  }

  hasCounts(): boolean {
    return this.getCounts()?.hasClass('known') ?? false;
  }

  /** For a list that isn't loaded any longer. */
  forgetCounts(): void {
    // The old numbers stay in their elements until the next setCounts writes over them.
    this.getCounts()?.removeClass('known');
  }

  setTotalTransferLabel(text: string): void {
    this.getCounts()?.setTotalTransferLabel(text);
  }

  setActiveTransferLabel(text: string): void {
    this.getCounts()?.setActiveTransferLabel(text);
  }

  setActiveTransferCount(count: number): void {
    this.getCounts()?.setActiveTransferCount(count);
  }

  setFinishedTransferLabel(text: string): void {
    this.getCounts()?.setFinishedTransferLabel(text);
  }

  setFinishedTransferCount(count: number): void {
    this.getCounts()?.setFinishedTransferCount(count);
  }

  protected override _getContentViewInstance(): QVTransfersTileContentView {
    return new QVTransfersTileContentView();
  }

  private getCounts(): QVTransfersTileContentView | undefined {
    const content = this.getContentView();
    // With other content, or none, the setters do nothing and hasCounts answers false.
    return content instanceof QVTransfersTileContentView ? content : undefined;
  }
}
