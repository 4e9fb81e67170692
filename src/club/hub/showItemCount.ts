import { localizeCount } from '../../core/texts/localize.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import type { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';

/** Has a tile tell how many items there are behind it. Answers the text's view. */
export function showItemCount(tile: QVTileView, count: number): QVLabelView {
  const label = new QVLabelView();
  label.setLabel(localizeCount('tile.label.itemsCount', count));
  label.setRoundedCorner(QVLabelView.Rounded.TOP_RIGHT);
  tile.setContent(label);
  return label;
}
