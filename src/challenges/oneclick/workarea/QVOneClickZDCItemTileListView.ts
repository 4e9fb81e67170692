import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVOneClickZDCWorkAreaItemView } from './QVOneClickZDCWorkAreaItemView.ts';

/** The base of what shows players with their scores. The derived class makes the element that holds them. */
export abstract class QVOneClickZDCItemTileListView extends KXTargetActionView {
  protected __grid!: HTMLElement;
  protected _itemTileViews: QVOneClickZDCWorkAreaItemView[] = [];

  override dealloc(): void {
    this._clearTileViews();
    super.dealloc();
  }

  /** The tile enters the page with the next `layoutSubviews`. */
  protected _addTileView(configure: (tile: QVOneClickZDCWorkAreaItemView) => void): QVOneClickZDCWorkAreaItemView {
    const tile = new QVOneClickZDCWorkAreaItemView();
    tile.init();
    configure(tile);
    this._itemTileViews.push(tile);
    this.addSubview(tile, this.__grid);
    return tile;
  }

  protected _clearTileViews(): void {
    for (const tile of this._itemTileViews.splice(0)) tile.dealloc();
  }
}
