import { SearchSortOrder } from '../../backend/wire/search.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { QVAcademyFiltersView } from './QVAcademyFiltersView.ts';

/** A sheet for the order of the evolutions. Its result is the order, when the user has asked for one. */
export class QVAcademyFiltersViewController extends BasePopupViewController<QVAcademyFiltersView, SearchSortOrder> {
  constructor(private readonly sortBy: SearchSortOrder) {
    super();
  }

  protected override _getViewInstanceFromData(): QVAcademyFiltersView {
    return new QVAcademyFiltersView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.setSortOption(this.sortBy);
    view.addTarget(this, this.onSubmit, QVAcademyFiltersView.Event.SUBMIT);
    view.addTarget(this, () => view.setSortOption(SearchSortOrder.ASCENDING), QVAcademyFiltersView.Event.RESET);
  }

  private onSubmit(_view: object, _event: string, { sortOption }: { readonly sortOption: SearchSortOrder }): void {
    this.onExit.notify(sortOption);
  }
}
