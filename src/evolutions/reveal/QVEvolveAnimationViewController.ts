import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { SceneViewController } from '../../ui/layers/SceneViewController.ts';
import { QVEvolveAnimationView } from './QVEvolveAnimationView.ts';

/** Shows what an evolution has made of a player. */
export class QVEvolveAnimationViewController extends SceneViewController<QVEvolveAnimationView> {
  protected override readonly _duration = 10500;

  /** The player as he or she was, and is now. */
  initWithEvolution(currentItem: QVItemEntity, upgradedItem: QVItemEntity): void {
    if (this.initialized) return;
    this.getView().generateItem(currentItem, upgradedItem);
    this.init();
  }

  /** The back key skips the rest, too. */
  override handleBackButtonEvent(): void {
    this._end();
  }

  protected override _getViewInstanceFromData(): QVEvolveAnimationView {
    return new QVEvolveAnimationView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this._end, QVEvolveAnimationView.Events.SKIP_ANIMATION);
  }
}
