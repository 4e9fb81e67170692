/*
 * Runs a tab of objective groups between the shared view model and the list view. While the tab is
 * on screen, a clock calls the subclass's `handleEventTimer` every ten seconds, and the states
 * noted at the last showing can be held against the present ones to learn whether the groups must
 * be drawn again. Claims pass through a guard that lets one run at a time, and a successful one
 * has the groups shown anew. The filter sheet's choice goes into the view model before
 * `refreshView` is called.
 */
import type { KXHttpResponseDTO } from '../../../../backend/requests/KXHttpResponseDTO.ts';
import { isPhone } from '../../../../core/appMain.ts';
import { ScreenClock } from '../../../../core/base/ScreenClock.ts';
import { OneAtATime } from '../../../../core/base/OneAtATime.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import { services } from '../../../../registries.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXViewController, ModalStyle } from '../../../../ui/base/KXViewController.ts';
import { ObjectiveGroupDisplayState } from '../../../data/objectiveEnums.ts';
import type { BaseObjectiveGroupEntity } from '../../../data/records/BaseObjectiveGroupEntity.ts';
import type { JWCampaignGroupEntity } from '../../../data/records/JWCampaignGroupEntity.ts';
import type { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { JWObjectiveDetailsSplitViewController } from '../details/JWObjectiveDetailsSplitViewController.ts';
import { JWObjectiveDetailsViewController } from '../details/JWObjectiveDetailsViewController.ts';
import { QVObjectivesFiltersViewController } from '../filters/QVObjectivesFiltersViewController.ts';
import type { GroupSelection } from '../tiles/BaseObjectiveGroupView.ts';
import type { ObjectiveGroupListView } from './ObjectiveGroupListView.ts';

const { POSITIVE, NEGATIVE } = UINotificationType;

/** In milliseconds. */
const TICK = 10_000;

/** A tab with groups of objectives: it opens and claims them, and keeps them up to date. */
export abstract class ObjectiveGroupListViewController<
  View extends ObjectiveGroupListView,
> extends KXViewController<View> {
  /**
   * The arrow puts off the lookup of `handleEventTimer` until a tick, when the subclass has long
   * been constructed.
   */
  protected readonly intervalController = new ScreenClock(TICK, () => this.handleEventTimer());
  /** What the time had made of each group when they were last shown, by composite id. */
  private readonly displayStates = new Map<string, ObjectiveGroupDisplayState>();
  /** Until the answer is there, further taps on a button mean the same claim. */
  private readonly claims = new OneAtATime();

  constructor(protected readonly objectivesViewModel: QVObjectivesViewModel) {
    super();
  }

  /** Shows the groups anew, without a request. */
  abstract refreshView(): void;

  protected abstract handleEventTimer(): void;

  /**
   * The promise has to last until the answer is in, because `claims` holds back further taps only
   * while it is pending.
   */
  protected abstract claimGroupReward(compositeId: string): Promise<void>;

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().getFloatingFilterButton().addTarget(this, this.eFilterSelected, EventType.TAP);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.intervalController.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.intervalController.stop();
  }

  /**
   * The filter sheet is built anew for each tap on its button, so it is released as soon as it has
   * been dismissed.
   */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    controller.dealloc();
  }

  override dealloc(): void {
    // The clock goes first, so that no tick reaches a view the base class has already released.
    this.intervalController.dealloc();
    super.dealloc();
  }

  navigateToObjectivesDetailView(group: JWCampaignGroupEntity | QVCampaignGroupEntity): void {
    const screen = isPhone() ? new JWObjectiveDetailsViewController() : new JWObjectiveDetailsSplitViewController();
    screen.initWithObjectives(this.objectivesViewModel, group);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  /** Whether groups have opened since they were shown, or the time to claim what they pay has come. */
  protected _hasOpened(groups: readonly BaseObjectiveGroupEntity[]): boolean {
    return groups.some((group) => {
      // A group with no noted state is new here and doesn't count. If one state was noted and
      // another holds now, the answer is true, unless the new one is EXPIRED.
      const former = this.displayStates.get(group.compositeId);
      const state = group.getDisplayState();
      return former !== undefined && former !== state && state !== ObjectiveGroupDisplayState.EXPIRED;
    });
  }

  /**
   * Belongs to each showing of the groups: without it `_hasOpened` goes on comparing with an older
   * state and answers true at every tick.
   */
  protected _noteDisplayStates(groups: readonly BaseObjectiveGroupEntity[]): void {
    for (const group of groups) this.displayStates.set(group.compositeId, group.getDisplayState());
  }

  protected async _onClaimSelected(_view: object, _event: string, { id }: GroupSelection): Promise<void> {
    await this.claims.run(() => this.claimGroupReward(id));
  }

  protected _onInfoSelected(_view: object, _event: string, { id }: GroupSelection): void {
    // The tile hands over an id, not the group, and the view model may no longer have that group;
    // the tap then does nothing.
    const group = this.objectivesViewModel.getGroupByCompositeId(id);
    if (group) this.navigateToObjectivesDetailView(group);
  }

  /** Says how a claim has gone. */
  protected onRewardClaimed({ success, isExplained }: KXHttpResponseDTO): void {
    if (success) tell(POSITIVE, 'notification.scmp.claimSuccess');
    else if (!isExplained) tell(NEGATIVE, 'notification.scmp.claimFail');
    // After a refusal the tiles stay as they are, and a tab that isn't displayed is not redrawn.
    if (success && this.isViewDisplayed()) this.refreshView();
  }

  private eFilterSelected(): void {
    const { objectivesViewModel: viewModel } = this;
    const sheet = new QVObjectivesFiltersViewController(viewModel.sortBy, viewModel.filterBy);
    sheet.modalDisroroDezov = ModalStyle.SHEET;
    sheet.modalSheetTitle = services.Localization.localize('objectives.filters.title');
    sheet.init();
    // Without options the sheet was left without submitting, so sorting, filter and scroll
    // position stay untouched.
    sheet.onExit.observe(this, (_, options) => {
      this.dismissViewController(true);
      if (!options) return;
      viewModel.sortBy = options.sortOption;
      viewModel.filterBy = options.filterOption;
      // Has to come before the refresh, since replacing the tiles keeps the scroll position it
      // finds: a list scrolled to 200 px would show the new selection 200 px down.
      this.getView().startFromTop();
      this.refreshView();
    });
    this.presentViewController(sheet, true);
  }
}
