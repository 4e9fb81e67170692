/*
 * Shows one manager on a page with two tabs, together with the pinned item. The item has to be set
 * through initWithItem, which also runs init; once the view appears, load asks for the metadata,
 * sets up the tabs and draws the first one. Later taps on the tabs lead through eNavSelected to
 * the same drawing method. The view model's auction updates start at the end of load on phones and
 * stop when the view is about to go.
 */
import { QVItemListViewModel } from '../../cards/search/lists/QVItemListViewModel.ts';
import { QVPinnedItemViewController } from '../../club/pinned/QVPinnedItemViewController.ts';
import { isPhone } from '../../core/appMain.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { ManagerBioDisplayGroup, QVManagerBioView } from './QVManagerBioView.ts';

/** Shows all that the app knows of a manager. */
export class QVManagerBioViewController extends KXViewController<QVManagerBioView> {
  private readonly pinnedItemController = new QVPinnedItemViewController();
  /** Keeps the manager's auction up to date. */
  private readonly viewModel = new QVItemListViewModel();
  /**
   * Undefined until initWithItem has run; the title, load and the drawing of tabs all allow for
   * that.
   */
  private pinnedItem: QVItemEntity | undefined;

  /**
   * The item must reach the pinned controller before init, which takes that controller's view.
   * Further calls are ignored, so the first item stays.
   */
  initWithItem(item: QVItemEntity): void {
    if (this.initialized) return;
    this.pinnedItem = item;
    this.viewModel.resetCollection([item]);
    this.pinnedItemController.initWithItem(item);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    this.addChildViewController(this.pinnedItemController);
    view.appendPinnedItemView(this.pinnedItemController.getView());
    view.getNavigation().addTarget(this, this.eNavSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVManagerBioView {
    return new QVManagerBioView();
  }

  override getNavigationTitle(): string {
    const { pinnedItem: item } = this;
    return services.Localization.localize('navbar.label.managerBio', [], item ? { gender: item.gender } : {});
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Not awaited, so the view appears at once and is filled when the request has ended.
    void this.load();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.viewModel.stopAuctionUpdates();
  }

  override dealloc(): void {
    this.pinnedItemController.dealloc();
    this.viewModel.dealloc();
    super.dealloc();
  }

  /** Whether or not the request succeeds, what is known by then counts. */
  private async load(): Promise<void> {
    if (this.pinnedItem) await waitUnderShield(services.PlayerMetaData.updateItemPlayerMeta([this.pinnedItem]));
    // The user may have left during the wait. Going on would start auction updates after
    // viewWillDisappear had already stopped them.
    if (!this.isViewDisplayed()) return;
    this.getView().setupNavigation();
    // As load runs at each appearance, coming back to the page leads to this tab again.
    this.renderManagerBioTab(ManagerBioDisplayGroup.INFO);
    if (isPhone()) this.viewModel.startAuctionUpdates(); // on tablets the list beside it does
  }

  private renderManagerBioTab(tab: ManagerBioDisplayGroup): void {
    const { pinnedItem: item } = this;
    const view = this.getView();
    // Also true when there is no item at all. The page has nothing to show then, so it says so and
    // leaves.
    if (!item?.isManager()) {
      tell(UINotificationType.NEGATIVE, 'managerbio.unavailable');
      this.getNavigationController()?.popViewController();
      return;
    }
    const preset = services.Squad.getManagerPresetById(item.id);
    if (tab === ManagerBioDisplayGroup.INFO) {
      view.renderInfo(item);
    } else if (preset) {
      view.renderTacticalInfo(preset);
    } else {
      // Without this the rows of the other tab would stay under the tab for the preset.
      view.clearComponentList();
      tell(UINotificationType.NEGATIVE, 'managerbio.unavailable');
    }
  }

  private eNavSelected(_strip: object, _event: string, { id }: FilterBarSelection): void {
    this.renderManagerBioTab(id as ManagerBioDisplayGroup);
  }
}
