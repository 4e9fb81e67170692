import { showRow } from '../../cards/lists/showRow.ts';
import type { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { controllers } from '../../registries.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import { QVClubSearchResultsViewController, type StadiumChoice } from './QVClubSearchResultsViewController.ts';

/** The results of a club search on a tablet, with the details of one item beside them. */
export class ClubSearchResultsLandscape extends QVSplitViewController {
  protected override layout = QVSplitViewController.Layout.SIDEBAR_LEFT;
  private readonly listController = new QVClubSearchResultsViewController();
  private readonly detailsController = new controllers.QVItemDetailsNavigationController();
  private page: readonly QVItemEntity[] = [];
  private shownItem: QVItemEntity | undefined;

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this.listController.initWithSearchCriteria(criteria);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.listController.init();
    this.listController.onDataChange.observe(this, this.onDataChanged);
    this.listController.onItemSelected.observe(this, this.showCurrentItem);
    this.detailsController.initWithIterator(this.listController.getIterator());
    this.detailsController.enableSwiping(false);
    this.detailsController.onCardChange.observe(this, this.markCurrentItem);
    this.addChildViewController(this.listController);
    this.addChildViewController(this.detailsController);
  }

  override getNavigationTitle(): string {
    return this.listController.getNavigationTitle();
  }

  setClubSearchType(feature: ItemSearchFeature): void {
    this.listController.setClubSearchType(feature);
  }

  setConsumableToApply(item: QVItemEntity): void {
    this.listController.setConsumableToApply(item);
  }

  setStadiumViewModel(model: StadiumChoice): void {
    this.listController.setStadiumViewModel(model);
    this.detailsController.setStadiumViewModel(model);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.listController);
    this.detailsController.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
  }

  override dealloc(): void {
    this.listController.dealloc();
    this.detailsController.dealloc();
    super.dealloc();
  }

  private showCurrentItem(): void {
    const list = this.listController.getIterator();
    this.shownItem = list.current();
    this.detailsController.setIndex(list.getIndex());
  }

  private markCurrentItem(): void {
    this.shownItem = this.listController.getIterator().current();
    if (this.shownItem) showRow(this.listController.getView(), this.shownItem.id);
  }

  /** Whether the user is in the middle of something with the item, which would close if the item were shown anew. */
  private isInUse(): boolean {
    return this.detailsController.isInUse() && this.shownItem === this.listController.getIterator().current();
  }

  private onDataChanged(_: object, { items }: { readonly items: readonly QVItemEntity[] }): void {
    const isNewPage = !items.some((item) => this.page.includes(item));
    this.page = items;
    if (items.length === 0) {
      this.removeRightController();
      return;
    }
    if (isNewPage) this.detailsController.onPageChange();
    this.setRightController(this.detailsController);
    if (this.isInUse()) this.detailsController.onListChange();
    else this.showCurrentItem();
  }
}
