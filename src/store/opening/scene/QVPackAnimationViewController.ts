import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { SceneViewController } from '../../../ui/layers/SceneViewController.ts';
import { QVPackAnimationView } from './QVPackAnimationView.ts';

/** The scene in which a pack is opened. */
export class QVPackAnimationViewController extends SceneViewController<QVPackAnimationView> {
  protected override readonly _duration = 4500;

  /** The item comes out of the pack, whose artwork has the id. */
  initWithPackData(item: QVItemEntity, packTier: number): void {
    if (this.initialized) return;
    this.getView().setPackTier(packTier);
    this.getView().generateItem(item);
    this.init();
  }

  protected override _getViewInstanceFromData(): QVPackAnimationView {
    return new QVPackAnimationView();
  }
}
