import { showRow } from '../../cards/lists/showRow.ts';
import { controllers } from '../../registries.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import { QVUndoDiscardViewController } from './QVUndoDiscardViewController.ts';

/** The quickly sold players on a tablet, with the details of one beside them. */
export class QVUndoDiscardSplitViewController extends QVSplitViewController {
  protected override layout = QVSplitViewController.Layout.SIDEBAR_LEFT;
  private readonly listViewController = new QVUndoDiscardViewController();
  private readonly itemDetailController = new controllers.QVItemDetailsNavigationController();

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.listViewController.init();
    this.listViewController.onDataChange.observe(this, this.onDataChanged);
    this.listViewController.onItemSelected.observe(this, this.showCurrentItem);
    this.itemDetailController.initWithIterator(this.listViewController.getIterator());
    this.itemDetailController.enableSwiping(false);
    this.itemDetailController.onCardChange.observe(this, this.markCurrentItem);
    this.addChildViewController(this.listViewController);
    this.addChildViewController(this.itemDetailController);
  }

  override getNavigationTitle(): string {
    return this.listViewController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.listViewController);
    this.itemDetailController.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
  }

  override dealloc(): void {
    this.itemDetailController.dealloc();
    this.listViewController.dealloc();
    super.dealloc();
  }

  private onDataChanged(): void {
    if (this.listViewController.getIterator().length === 0) {
      this.removeRightController();
    } else {
      this.setRightController(this.itemDetailController);
      this.showCurrentItem();
    }
  }

  private showCurrentItem(): void {
    this.itemDetailController.setIndex(this.listViewController.getIterator().getIndex());
  }

  private markCurrentItem(): void {
    const item = this.listViewController.getIterator().current();
    if (item) showRow(this.listViewController.getView(), item.id);
  }
}
