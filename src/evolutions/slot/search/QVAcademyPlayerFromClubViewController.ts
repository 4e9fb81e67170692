/*
 * Searches the club with the criteria it is given, shows the players found page by page for one
 * evolution, and asks for a preview of the one picked. It is started through
 * initWithSearchCriteria; on appearing it loads the active squad and then draws, renews or starts
 * the search. One ClubItemSearch holds criteria and pages, and each successful way of loading ends
 * in showPage, which draws only if the view is still displayed. A finished preview, made here or
 * in the screen for reward choices, leads back to the evolution through onPreviewComplete.
 */
import { ClubItemSearch, type SearchAnswer } from '../../../club/search/ClubItemSearch.ts';
import { getDefaultDispatcher, hasConnection, isPhone } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UIListEvent, UINotificationType, UIPaginationEvent } from '../../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { services } from '../../../registries.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import { KXViewController, ModalStyle } from '../../../ui/base/KXViewController.ts';
import { keepScrolling, restoreScrolling } from '../../../ui/navigation/scrollPositions.ts';
import type { QVAcademyViewModel } from '../../data/QVAcademyViewModel.ts';
import type { QVAcademySlotEntity } from '../../data/records/QVAcademySlotEntity.ts';
import { explainPreview } from '../../parts/refusals.ts';
import { QVAcademySlotRewardsViewController } from '../choices/QVAcademySlotRewardsViewController.ts';
import { QVAcademyClubSearchResultsView } from './QVAcademyClubSearchResultsView.ts';

const { NEGATIVE } = UINotificationType;

/** The players of the club who were found for an evolution. The one whom the user picks is shown as it would leave him or her. */
export class QVAcademyPlayerFromClubViewController extends KXViewController<QVAcademyClubSearchResultsView> {
  /** Whether the user's own filters leave players out. */
  isNarrowed = false;
  /**
   * Lives as long as the controller, so a return to this screen can use the pages already loaded.
   */
  private readonly search = new ClubItemSearch();
  /**
   * Stays undefined if the request for it brings no data; the players are then drawn without it.
   */
  private squad: QVSquadEntity | undefined;

  constructor(
    private readonly academySlot: QVAcademySlotEntity,
    private readonly viewmodel: QVAcademyViewModel,
  ) {
    super();
  }

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    // A second call does nothing, so the criteria can't change under a running screen. They are
    // set before init because the search started later reads them.
    if (this.initialized) return;
    this.search.criteria = criteria;
    this.init();
  }

  protected override _getViewInstanceFromData(): QVAcademyClubSearchResultsView {
    return new QVAcademyClubSearchResultsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.clubsearch');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.addTarget(this, this.onCellSelected, UIListEvent.ROW_ACTION);
    view.addTarget(this, this.onNextPage, UIPaginationEvent.NEXT);
    view.addTarget(this, this.onPreviousPage, UIPaginationEvent.PREVIOUS);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    void this.requestItems();
  }

  /** Who was sold on a console can't take part any more. */
  override async loadAnew(): Promise<void> {
    // The selected row's data is read before the renewal, since showPage draws the rows again.
    // Afterwards the row is found by the item's id.
    const view = this.getView();
    const chosen = view
      .getRows()
      .find((row) => row.hasClass('selected'))
      ?.getData();
    await waitUnderShield(this.search.renew());
    // The position is kept right before the rows are replaced and restored once they are there.
    keepScrolling(view);
    await this.showPage();
    restoreScrolling(view);
    if (chosen) view.selectRow(chosen.id);
  }

  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    // Controllers presented from here, such as the one for reward choices, are freed when they are
    // dismissed.
    controller.dealloc();
  }

  override dealloc(): void {
    this.search.list.dealloc();
    super.dealloc();
  }

  private async requestItems(): Promise<void> {
    // The squad is awaited first because showPage hands it to the view along with the items.
    const answer = await resultOf(services.Squad.requestSquadByType('active'));
    this.squad = answer.data?.squad;
    // The user may have left while the squad was loading; no search is started then.
    if (!this.isViewDisplayed()) return;
    // An outdated search is renewed only with a connection. Without one, the next test decides
    // between drawing the page at hand and starting the search.
    if (this.search.isOutdated() && hasConnection()) await this.loadAnew();
    else if (this.search.isUpToDate()) await this.showPage();
    else await this.showAnswer(this.search.start());
  }

  private async showAnswer(request: Promise<SearchAnswer>): Promise<void> {
    const answer = await request;
    // A failure that handleCritical takes on gets no further message here.
    if (answer.success) {
      await this.showPage();
    } else if (!handleCritical(answer)) {
      tell(NEGATIVE, 'notification.club.failedToLoad');
      // With no rows there is nothing to look at, so the screen closes. If a later page fails, the
      // rows already shown stay and only the message appears.
      if (this.isViewDisplayed() && this.getView().getRows().length === 0) {
        this.getNavigationController()?.popViewController(true);
      }
    }
  }

  /** Some requirements are about what only the players' metadata tells. */
  private async showPage(): Promise<void> {
    const { list } = this.search;
    const items = list.getPageItems();
    // The metadata has to be there before the rows are drawn, because requirements may depend on
    // it. An empty page skips the request.
    if (items.length > 0) await waitUnderShield(services.PlayerMetaData.updateItemPlayerMeta(items));
    if (!this.isViewDisplayed()) return;
    const view = this.getView();
    view.renderAcademyItems(items, this.academySlot, this.viewmodel.getSlottedPlayers(), this.squad, this.isNarrowed);
    view.setPaginationState(list.hasPreviousPage(), list.hasNextPage());
  }

  private async onNextPage(): Promise<void> {
    // The list moves on first and is then asked whether the page it has reached must still be
    // requested.
    this.search.list.nextPage();
    if (this.search.list.shouldRequestItems()) await this.showAnswer(this.search.continue());
    else await this.showPage();
  }

  private async onPreviousPage(): Promise<void> {
    // Earlier pages have been loaded on the way forward, so no search request is needed, unlike in
    // onNextPage.
    this.search.list.previousPage();
    await this.showPage();
  }

  private async onCellSelected(
    _view: object,
    _event: string,
    { item }: { readonly item: QVItemEntity },
  ): Promise<void> {
    const { academySlot: slot, viewmodel } = this;
    // With several rewards to choose from, the preview waits for the choice and is left to the
    // other screen. Its confirmation ends in onPreviewComplete too.
    if (slot.isMultiChoice) {
      this.openChoices(item);
      return;
    }
    const answer = await resultOf(viewmodel.getSlotPreview(slot.id, item.id));
    // Success without data counts as a refusal, so it is explained instead of leading back to the
    // evolution.
    if (answer.success && answer.data) this.onPreviewComplete();
    else explainPreview(answer, slot);
  }

  private openChoices(item: QVItemEntity): void {
    const choices = new QVAcademySlotRewardsViewController(this.viewmodel);
    // The item, the modal style and the confirm handler are all set before init and before the
    // controller is presented.
    choices.previewItemId = item.id;
    choices.modalDisroroDezov = isPhone() ? ModalStyle.FULLSCREEN : ModalStyle.FORM;
    choices.setOnConfirm(() => this.onPreviewComplete());
    choices.init();
    this.presentViewController(choices, true);
  }

  /** On phones the evolution lies below the search, on tablets it stands beside it. */
  private onPreviewComplete(): void {
    const stack = this.getNavigationController();
    // One step down the stack is the search form, two steps down is the evolution. If the stack
    // isn't that deep, the root is shown instead.
    const details = stack?.getPreviousController(2);
    // The slot is looked up again by its id, because the one given to the constructor may be older
    // than the preview.
    const choice = { updatedSlot: this.viewmodel.getSlotById(this.academySlot.id) };
    if (!isPhone()) getDefaultDispatcher().notify(AppNotification.ACADEMY_ITEM_SELECTED, this, choice);
    else if (details) stack?.popToViewController(details, true);
    else stack?.popToRootViewController(true);
  }
}
