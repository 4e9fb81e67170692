/*
 * Lists the contents of a bundle in a view that can also sell, but with its footer hidden, so that
 * nothing is offered here. Once the view has loaded, the items pass through a short-lived list
 * model to the view, and EXIT closes the popup.
 */
import { QVItemListViewModel } from '../../../cards/search/lists/QVItemListViewModel.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVStoreBundleEntity } from '../../data/QVStoreBundleEntity.ts';
import { QVStoreRevealModalListView } from './QVStoreRevealModalListView.ts';

/** Shows what is in a bundle. */
export class QVStoreBundleRevealModalListViewController extends BasePopupViewController<QVStoreRevealModalListView> {
  constructor(private readonly bundle: QVStoreBundleEntity) {
    super();
  }

  protected override _getViewInstanceFromData(): QVStoreRevealModalListView {
    return new QVStoreRevealModalListView();
  }

  protected override _getTelemetryId(): string {
    return `Store - Bundle Reveal - Bundle ID: ${this.bundle.id}`;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    const list = new QVItemListViewModel();
    list.addArray(this.bundle.getCollection());
    view.toggleFooterDisplay(false);
    view.setHeader(services.Localization.localize('store.vanity.bundle.content.modal.title'));
    view.addItems(list.getItemList());
    view.addTarget(this, this.closePopup, QVStoreRevealModalListView.Event.EXIT);
    // Has to follow addItems, since it draws the rows and puts a message in their place if there
    // are none.
    view.render();
    // The model serves only to make the list of items and is released once the view has been
    // rendered.
    list.dealloc();
  }
}
