import { factories } from '../../registries.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { QVZDCFiltersView } from './QVZDCFiltersView.ts';
import { ZDCSortOption } from './QVZDCSetsViewModel.ts';

/** A sheet for the order of the sets. Its result is the order, when the user has asked for one. */
export class QVZDCFiltersViewController extends BasePopupViewController<QVZDCFiltersView, ZDCSortOption> {
  constructor(private readonly sortBy: ZDCSortOption) {
    super();
  }

  protected override _getViewInstanceFromData(): QVZDCFiltersView {
    return new QVZDCFiltersView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.setSortOptions(factories.DataProvider.getZDCSortDP());
    view.setSortOption(this.sortBy);
    view.addTarget(this, this.onSubmit, QVZDCFiltersView.Event.SUBMIT);
    view.addTarget(this, () => view.setSortOption(ZDCSortOption.NONE), QVZDCFiltersView.Event.RESET);
  }

  private onSubmit(_view: object, _event: string, { sortOption }: { readonly sortOption: ZDCSortOption }): void {
    this.onExit.notify(sortOption);
  }
}
