/*
 * Shows how many healing, league modifier and roroDezov consumables the club holds for one item,
 * and opens the matching list when a category is tapped. The ways in hand over to one another,
 * from challenge to squad to item, and each stores its field before init runs. Each appearance of
 * the view draws the totals already held, then loads the consumables anew. The answer fills one
 * view model that lives as long as the controller and serves both the totals and the list behind a
 * category.
 */
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QOR_PAGEVIEW_EVT_TYPE } from '../../core/constants/appConstants.ts';
import { UINotificationType, type UIConsumableCategory } from '../../core/constants/interfaceEnums.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { handleCritical, tell } from '../../ui/popups/messages.ts';
import { QVApplicableConsumableListViewController } from './QVApplicableConsumableListViewController.ts';
import { QVConsumableCategoriesView } from './QVConsumableCategoriesView.ts';
import { QVConsumableCategoriesViewModel } from './QVConsumableCategoriesViewModel.ts';
import { requestConsumables } from './requestConsumables.ts';

/** Counts what there is in the club to use on a player or manager, and leads to it. */
export class QVConsumableCategoriesViewController extends KXViewController<QVConsumableCategoriesView> {
  private item: QVItemEntity | undefined;
  /** The squad in which the item stands, and the challenge that the squad is for. */
  private squad: QVSquadEntity | undefined;
  private challenge: QVZDCChallengeEntity | undefined;
  private viewmodel: QVConsumableCategoriesViewModel | undefined;

  initWithItem(item: QVItemEntity): void {
    if (this.initialized) return;
    this.item = item;
    this.init();
  }

  initWithSquad(squad: QVSquadEntity, slotIndex: number): void {
    if (this.initialized) return;
    this.squad = squad;
    this.initWithItem(squad.getSlot(slotIndex).item);
  }

  initWithZDCChallenge(challenge: QVZDCChallengeEntity, slotIndex: number): void {
    // This guard has to come before the assignment, since a second call would otherwise swap the
    // challenge under a page already set up. The challenge must also be stored before the call
    // goes on, because init reads it for the page id.
    if (this.initialized) return;
    this.challenge = challenge;
    if (challenge.squad) this.initWithSquad(challenge.squad, slotIndex);
    else this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { CATEGORY_SELECTED } = QVConsumableCategoriesView.Event;
    this.getView().addTarget(this, this.eCategorySelected, CATEGORY_SELECTED);
    // Whoever comes back from the list is still on the same page.
    const pgid = `${this.challenge ? 'ZDC' : 'Active'} Squad - Apply Consumables`;
    services.QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid });
  }

  protected override _getViewInstanceFromData(): QVConsumableCategoriesView {
    return new QVConsumableCategoriesView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('panel.applyitem.button');
  }

  /** Whoever comes back from the list has changed the item, and has fewer consumables. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    if (this.item) this.getView().setPinnedItem(this.item);
    // On the first appearance there is no view model yet, so nothing is drawn until load answers.
    // On later ones the totals are counted again for the item as it is now, without waiting for
    // the request.
    if (this.viewmodel) this.showTotals();
    void this.load();
  }

  override loadAnew(): void {
    void this.load();
  }

  override dealloc(): void {
    this.viewmodel?.dealloc();
    super.dealloc();
  }

  private async load(): Promise<void> {
    const answer = await resultOf(requestConsumables());
    // The user may have left while the request was pending; the answer is then dropped, so no
    // message or pop hits another page.
    if (!this.isViewDisplayed()) return;
    if (answer.success && answer.response) {
      // The view model is made once and refilled afterwards, so dealloc has a single one to
      // release.
      this.viewmodel ??= new QVConsumableCategoriesViewModel();
      this.viewmodel.resetCollection([...answer.response.items]);
      this.showTotals();
    } else if (!handleCritical(answer) && !this.viewmodel) {
      // Reached only when no earlier answer is held: with nothing to show, the page tells the user
      // and closes. A failed reload keeps the former totals on display.
      tell(UINotificationType.NEGATIVE, 'notification.error.loadConsumables');
      this.getNavigationController()?.popViewController(true);
    }
  }

  private showTotals(): void {
    // Used-up consumables go first, so that neither the totals nor a list opened afterwards
    // contains them.
    this.viewmodel?.removeEmptyConsumables();
    if (this.viewmodel) this.getView().setCategoryValues(this.viewmodel.getTotals(this.item));
  }

  private eCategorySelected(
    _view: object,
    _event: string,
    { category }: { readonly category: UIConsumableCategory },
  ): void {
    const { item, viewmodel, squad, challenge } = this;
    if (!item || !viewmodel) return;
    // The same filter feeds the totals, so the list holds just the stacks that were counted for
    // this category.
    const consumables = viewmodel.getItems(category, item);
    const list = new QVApplicableConsumableListViewController(consumables, item, squad, challenge);
    list.init();
    this.getNavigationController()?.pushViewController(list, true);
  }
}
