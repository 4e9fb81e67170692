import { services } from '../../registries.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import type { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';

/** Has a tile tell how many items there are behind it. Answers the text's view. */
export function showItemCount(tile: QVTileView, count: number): QVLabelView {
  const { Localization } = services;
  const amount = Localization.localizeNumber(count);
  const label = new QVLabelView();
  label.setLabel(
    count === 1
      ? Localization.localize('tile.label.itemCount', [amount])
      : Localization.localize('tile.label.itemsCount', [amount]),
  );
  label.setRoundedCorner(QVLabelView.Rounded.TOP_RIGHT);
  tile.setContent(label);
  return label;
}
