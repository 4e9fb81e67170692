/*
 * Opens the filter form as a popup with the options that are in use. viewDidLoad() fills the
 * dropdowns, selects the given values and listens to both buttons. Resetting changes only the
 * form; the chosen options leave through onExit when the user submits.
 */
import { ObjectiveFilterOption, ObjectiveSortOption } from '../../../../cards/search/options/optionEnums.ts';
import { factories } from '../../../../registries.ts';
import { BasePopupViewController } from '../../../../ui/popups/BasePopupViewController.ts';
import { QVObjectivesFiltersView, type ObjectiveListOptions } from './QVObjectivesFiltersView.ts';

/** A sheet with the options of a list of objectives. Its result are the options, when the user applies them. */
export class QVObjectivesFiltersViewController extends BasePopupViewController<
  QVObjectivesFiltersView,
  ObjectiveListOptions
> {
  constructor(
    private readonly sortBy: ObjectiveSortOption,
    private readonly filterBy: ObjectiveFilterOption,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVObjectivesFiltersView {
    return new QVObjectivesFiltersView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { SUBMIT, RESET } = QVObjectivesFiltersView.Event;
    const view = this.getView();
    view.render();
    // Both lists of entries come before select(), which looks for its values among them.
    view.setSortOptions(factories.DataProvider.getObjectiveGroupSortDP());
    view.setFilterOptions(factories.DataProvider.getObjectiveGroupFilterDP());
    this.select(this.sortBy, this.filterBy);
    view.addTarget(this, this.onSubmit, SUBMIT);
    // Both dropdowns go back to NONE, but nobody is notified: the user still has to submit for the
    // list to change.
    view.addTarget(this, () => this.select(ObjectiveSortOption.NONE, ObjectiveFilterOption.NONE), RESET);
  }

  private select(sortBy: ObjectiveSortOption, filterBy: ObjectiveFilterOption): void {
    this.getView().setSortOption(sortBy);
    this.getView().setFilterOption(filterBy);
  }

  /**
   * The view and the event's name come first for a listener; the options that the view sent along
   * are the third argument.
   */
  private onSubmit(_view: object, _event: string, options: ObjectiveListOptions): void {
    this.onExit.notify(options);
  }
}
