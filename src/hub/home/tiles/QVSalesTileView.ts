import { services } from '../../../registries.ts';
import { TileDimOverlayType } from '../../../ui/controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import { QVSalesTileContentView, type Sales } from './QVSalesTileContentView.ts';

/** Leads to the transfer list, and shows what has become of the items on it. */
export class QVSalesTileView extends QVTileView {
  /** Whether it has anything to show yet. */
  isFilled = false;

  override init(): void {
    super.init();
    this.title = services.Localization.localize('navbar.label.tradepile');
    this.setDimOverlayType(TileDimOverlayType.LOCKED);
  }

  setSales(sales: Sales): void {
    const content = this.getContentView();
    if (content instanceof QVSalesTileContentView) content.setSales(sales);
    this.isFilled = true;
  }

  protected override _getContentViewInstance(): QVSalesTileContentView {
    return new QVSalesTileContentView();
  }
}
