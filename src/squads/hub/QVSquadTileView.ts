/*
 * Ties a tile to its squad content: `_getContentViewInstance` supplies the content view, and
 * `setSquad` hands the squad on to it, or does nothing if the content is of another class.
 */
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadTileContentView } from './QVSquadTileContentView.ts';

/** Shows the active squad, and leads to it. */
export class QVSquadTileView extends QVTileView {
  setSquad(squad: QVSquadEntity): void {
    const content = this.getContentView();
    if (content instanceof QVSquadTileContentView) content.setSquad(squad);
  }

  protected override _getContentViewInstance(): QVSquadTileContentView {
    return new QVSquadTileContentView();
  }
}
