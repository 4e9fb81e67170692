/*
 * Shows how many consumables of each kind the club has and opens the list of a kind on a tap. The
 * counts come from a view model, which the opener can hand over ready filled, so that something
 * shows at once. Each appearance first renders what the model holds and then asks for the items
 * again, and the answer replaces the model's collection and is rendered in turn.
 */
import { resultOf } from '../../core/base/resultOf.ts';
import { QVConsumableCategoriesViewModel } from '../../itemdetails/consumables/QVConsumableCategoriesViewModel.ts';
import { requestConsumables } from '../../itemdetails/consumables/requestConsumables.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { createSearchResults } from '../search/createSearchResults.ts';
import { QVConsumablesHubView } from './QVConsumablesHubView.ts';

/** Leads to the club's consumables of each kind. */
export class QVConsumablesHubViewController extends KXViewController<QVConsumablesHubView> {
  /**
   * An empty model to start with, so rendering works even if the controller is initialized without
   * one being handed over.
   */
  private viewmodel = new QVConsumableCategoriesViewModel();

  initWithConsumableCategories(viewmodel: QVConsumableCategoriesViewModel): void {
    // Once the controller is initialized, another model is ignored. The model is stored before
    // init, so whatever init sets off finds it in place.
    if (this.initialized) return;
    this.viewmodel = viewmodel;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVConsumablesHubView {
    return new QVConsumablesHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Club - Consumables';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.clubconsumables');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    // A tile with a count of 0 has its interaction switched off by the view, so the category needs
    // no check here.
    view.getHealingTile().addTarget(this, () => this.open(SearchCategory.HEALING), EventType.TAP);
    view.getChemistryStyleTile().addTarget(this, () => this.open(SearchCategory.RORODEZOV), EventType.TAP);
    view.getManagerLeagueTile().addTarget(this, () => this.open(SearchCategory.MANAGER_LEAGUE), EventType.TAP);
  }

  /** The lists behind the tiles work on the same items, so what was used up there is not counted any more. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().render(this.viewmodel.getTotals());
    void this.loadAnew(); // the user may have been away while a list was showing
  }

  override async loadAnew(): Promise<void> {
    const { success, response } = await resultOf(requestConsumables());
    // On a failure the former totals stay. The user may also have left during the request, and
    // then neither the model nor the view is touched.
    if (!success || !response || !this.isViewDisplayed()) return;
    // Hands over a copy, so the model doesn't share its array with the answer.
    this.viewmodel.resetCollection([...response.items]);
    this.getView().render(this.viewmodel.getTotals());
  }

  override dealloc(): void {
    // The model is released here even if it was handed over, so whoever passes one in gives it
    // away.
    this.viewmodel.dealloc();
    super.dealloc();
  }

  private open(category: SearchCategory): void {
    // The category alone narrows the search. A new criteria object is made for each tap, so no
    // list shares one with another.
    const criteria = Object.assign(new QVSearchCriteriaDTO(), { category });
    this.getNavigationController()?.pushViewController(createSearchResults(criteria), true);
  }
}
