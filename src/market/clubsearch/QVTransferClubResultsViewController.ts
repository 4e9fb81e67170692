/*
 * Shows the items found in the club page by page and moves the chosen ones to the transfer list.
 * ClubItemSearch holds the criteria and the loaded items; the controller asks it for more and
 * draws its current page. First answers and further pages both go through showAnswer, which ends
 * in showPage or, if there is nothing to show, back at the form. Since the user can leave during
 * each wait, the methods look whether the view is still displayed before they draw.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { SearchUntradeables } from '../../backend/wire/search.ts';
import { ClubItemSearch, type SearchAnswer } from '../../club/search/ClubItemSearch.ts';
import { QVClubSearchResultsView } from '../../club/search/QVClubSearchResultsView.ts';
import { getAppMain, hasConnection } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIListEvent, UINotificationType, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { dropSecondTap, REACTION_TIME } from '../../ui/base/presentation/secondTaps.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';

/** Whether the user has set no filter: the search leaves out untradeable players by itself. */
function isForAllPlayers(criteria: QVSearchCriteriaDTO): boolean {
  // A copy, because the criteria passed in are still those of the search and must keep their own
  // untradeables setting.
  const untouched = new QVSearchCriteriaDTO();
  untouched.update(criteria);
  // The search form sets this value by itself, so it must not count as a filter chosen by the
  // user.
  untouched.untradeables = SearchUntradeables.DEFAULT;
  const isAnyPlayer = criteria.type === SearchType.PLAYER && criteria.category === SearchCategory.ANY;
  return isAnyPlayer && !untouched.isModified(true);
}

/** What the club has to sell. A button on each row puts the item on the transfer list. */
export class QVTransferClubResultsViewController extends KXViewController<QVClubSearchResultsView> {
  private readonly search = new ClubItemSearch();

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    // A second call changes nothing, not even the criteria.
    if (this.initialized) return;
    this.search.criteria = criteria;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVClubSearchResultsView {
    return new QVClubSearchResultsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('infopanel.label.sendTradePile');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.toggleSubTypesOptions(false);
    view.onSearch.observe(this, this.onModifySearch);
    view.addTarget(this, this.onAdd, UIListEvent.ROW_ACTION);
    view.addTarget(this, this.onNextPage, UIPaginationEvent.NEXT);
    view.addTarget(this, this.onPreviousPage, UIPaginationEvent.PREVIOUS);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    void this.showItems();
  }

  /** Who was sold on a console can't be sold any more. */
  override async loadAnew(): Promise<void> {
    await waitUnderShield(this.search.renew());
    if (this.isViewDisplayed()) this.showPage();
  }

  override dealloc(): void {
    this.search.list.dealloc();
    super.dealloc();
  }

  /**
   * Whoever comes back finds the same page, without what has left the club meanwhile. The squad is asked for together with the
   * items, and the rows show once both are there.
   */
  private async showItems(): Promise<void> {
    // The search starts before the squad is awaited, so both requests run at the same time. No
    // answer to wait for means that the list already loaded can be used.
    const answer = this.search.isUpToDate() ? undefined : this.search.start();
    const { data } = await resultOf(services.Squad.requestSquadByType('active'));
    // Without a squad the rows still show, only without this data.
    if (data?.squad) this.getView().setActiveSquadData(data.squad);
    if (!this.isViewDisplayed()) return;
    if (answer) {
      await this.showAnswer(answer);
    } else if (this.search.isOutdated() && hasConnection()) {
      // Without a connection an outdated list isn't renewed: the branch below shows what is there,
      // less the items that are gone.
      await this.loadAnew();
    } else {
      this.search.removeGoneItems();
      this.showPage();
    }
  }

  private async showAnswer(request: Promise<SearchAnswer>): Promise<void> {
    const answer = await request;
    if (!this.isViewDisplayed()) return;
    // The code of the error goes before the status of the answer where there is one.
    if (!answer.success)
      getAppMain()
        .getNetworkErrorController()
        .handleStatus(answer.error?.code ?? answer.status);
    // If a further page fails, the items loaded before stay on the screen. If the first request
    // fails, the list is empty and the user returns to the form. A success without items still
    // gets here, so that showPage can explain the empty list.
    if (answer.success || this.search.list.length > 0) this.showPage();
    else this.onModifySearch();
  }

  private showPage(): void {
    const { list, criteria } = this.search;
    const view = this.getView();
    const items = list.getPageItems();
    // An empty page has two explanations: with no filter set, nothing in the club can be sold;
    // otherwise the message depends on whether the criteria were modified.
    if (items.length > 0) view.setItems(items);
    else if (isForAllPlayers(criteria))
      view.explainEmptyList('clubsearch.untradeable.header', 'clubsearch.untradeable.body');
    else view.setEmptyListMessage(criteria.isModified());
    view.setPaginationState(list.hasPreviousPage(), list.hasNextPage());
    view.setRowActionCallback();
  }

  private async onAdd(_view: object, _event: string, { item }: { readonly item: QVItemEntity }): Promise<void> {
    dropSecondTap(); // another row may lie under the finger now
    const move = await waitUnderShield(services.Item.move(item, ItemPile.TRANSFER));
    const { success, status, data, isExplained } = move;
    if (success) {
      // Only the ids named in the answer leave the list; a success without ids removes nothing.
      this.search.removeItems(data?.itemIds ?? []);
    } else {
      // The two checks are independent: a failure with a known status that isn't explained yet
      // goes to the error controller and also brings up the notice.
      if (status !== HttpStatusCode.UNKNOWN) getAppMain().getNetworkErrorController().handleStatus(status);
      if (!isExplained) tell(UINotificationType.NEGATIVE, 'notification.item.moveFailed');
    }
    // A removed item leaves a gap at the end of the page, so more items may have to be requested
    // before it is drawn.
    if (this.isViewDisplayed()) await this.showPageInFull();
    // Once more after the rows have been drawn, since they may have moved up during the wait.
    dropSecondTap(REACTION_TIME);
  }

  /** What comes after the page tells whether there is another. */
  private async showPageInFull(): Promise<void> {
    if (this.search.list.shouldRequestItems()) await this.showAnswer(this.search.continue());
    else this.showPage();
  }

  private onModifySearch(): void {
    this.getNavigationController()?.popViewController(true);
  }

  private async onNextPage(): Promise<void> {
    this.search.list.nextPage();
    await this.showPageInFull();
  }

  private onPreviousPage(): void {
    // Needs no request, unlike the next page: the user came through the earlier pages, so their
    // items are in the list.
    this.search.list.previousPage();
    this.showPage();
  }
}
