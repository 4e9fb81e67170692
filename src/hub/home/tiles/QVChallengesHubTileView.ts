import type { QVZDCSetEntity } from '../../../challenges/data/QVZDCSetEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { QVGraphicalInfoTileView } from '../../tiles/QVGraphicalInfoTileView.ts';
import './QVChallengesHubTileView.css';
import { QVFigureTileContentView } from './QVFigureTileContentView.ts';

const LEAVES = 4;

/** A clover whose leaves open one by one. */
function drawProgress(share: number): HTMLElement {
  const leaves = Array.from({ length: LEAVES }, (_, index) =>
    el('i', { className: index < share * LEAVES ? 'done' : '' }),
  );
  return el('div.clover', ...leaves);
}

/** Leads to the squad challenges, and shows how far the user is in one set of them. */
export class QVChallengesHubTileView extends QVGraphicalInfoTileView {
  showSet({ name, challengesCompletedCount: done, challengesCount: count }: QVZDCSetEntity): void {
    const content = this.getContentView();
    if (!(content instanceof QVFigureTileContentView)) return;
    content.setDescription(name);
    content.setFigure(done, count);
    content.setPicture(drawProgress(done / count));
  }

  protected override _getContentViewInstance(): QVFigureTileContentView {
    const content = new QVFigureTileContentView();
    content.setPicture(drawProgress(0));
    return content;
  }
}
