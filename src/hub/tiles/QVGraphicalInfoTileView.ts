import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { QVGraphicalInfoTileContentView } from './QVGraphicalInfoTileContentView.ts';

/** A tile with a picture and a few words about where it leads. */
export class QVGraphicalInfoTileView extends QVTileView {
  setDescription(text: string | number): void {
    const content = this.getContentView();
    if (content instanceof QVGraphicalInfoTileContentView) content.setDescription(text);
  }

  protected override _getContentViewInstance(): QVGraphicalInfoTileContentView {
    return new QVGraphicalInfoTileContentView();
  }
}
