import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { SceneViewController } from '../../../ui/layers/SceneViewController.ts';
import { QVPackAnimationView } from './QVPackAnimationView.ts';

/** What a scene tells of a pack. */
export interface PackContents {
  readonly name: string;
  /** Names its artwork. */
  readonly assetId: number;
  /** There is at least one, and the best comes first. */
  readonly items: readonly QVItemEntity[];
}

/** The scene in which a pack is opened. Once the user goes on to the next items, it doesn't end by itself any more. */
export class QVPackAnimationViewController extends SceneViewController<QVPackAnimationView> {
  protected override readonly _duration = 4500;
  private itemCount = 0;
  private index = 0;

  initWithPackData({ name, assetId, items }: PackContents): void {
    if (this.initialized) return;
    this.itemCount = items.length;
    const view = this.getView();
    view.setTitle(name);
    view.setPackTier(assetId);
    view.setItems(items);
    this.init();
  }

  protected override _getViewInstanceFromData(): QVPackAnimationView {
    return new QVPackAnimationView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.showNext, QVPackAnimationView.Event.NEXT);
    this.getView().addTarget(this, this._end, QVPackAnimationView.Event.END);
  }

  private showNext(): void {
    this._stay();
    if (this.index + 1 >= this.itemCount) return;
    this.index += 1;
    this.getView().showNext(this.index);
  }
}
