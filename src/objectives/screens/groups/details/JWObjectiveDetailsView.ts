/*
 * Draws one group of objectives and turns taps on it into events for a controller. The element
 * tree is built once, and init wires the buttons; after that the controller pushes texts, rewards
 * and tasks in through the setters and render methods, which can be called again at any time to
 * replace what is shown. Reward rows, the warning card and task items belong to the current
 * rendering, so the view keeps them in fields and releases the former ones itself. Nothing is
 * claimed or opened here: a tap goes out through _triggerActions with the id, link or reward it
 * concerns.
 */
import { numericEnum, textEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { BLANK_STR } from '../../../../core/constants/appConstants.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { QVWarningCardView } from '../../../../ui/controls/texts/QVWarningCardView.ts';
import type { BaseObjectiveTaskEntity } from '../../../data/records/BaseObjectiveTaskEntity.ts';
import { JWCampaignObjectiveEntity } from '../../../data/records/JWCampaignObjectiveEntity.ts';
import type { QVCampaignGroupEntity } from '../../../data/records/QVCampaignGroupEntity.ts';
import { QVCampaignObjectiveEntity } from '../../../data/records/QVCampaignObjectiveEntity.ts';
import { JWGroupRewardsRowView } from '../../rewards/JWGroupRewardsRowView.ts';
import { getOfferedRewards, type AnyReward } from '../../rewards/offeredRewards.ts';
import { toggleTokenLimitWarning } from '../../rewards/toggleTokenLimitWarning.ts';
import { QVObjectiveStatusLabelView } from '../parts/QVObjectiveStatusLabelView.ts';
import { showRepeatability, type Repeatability } from '../parts/showRepeatability.ts';
import { BaseTaskDetailsView } from './BaseTaskDetailsView.ts';
import { JWTaskDetailsGridItemView } from './JWTaskDetailsGridItemView.ts';
import { JWTaskDetailsListItemView } from './JWTaskDetailsListItemView.ts';
import './JWObjectiveDetailsView.css';

/**
 * The two layouts of the tasks. The controller holds the current one and calls renderTasksList or
 * renderTasksGrid to match; the view keeps no field for it.
 */
export const JWObjectiveDetailsViewControllerViewType = numericEnum({ LIST: 0, GRID: 1 });
export type JWObjectiveDetailsViewControllerViewType = EnumValue<typeof JWObjectiveDetailsViewControllerViewType>;

/** What the look of the tasks depends on besides themselves. */
export interface TaskContext {
  /** Whether the user can't take another token. */
  readonly isAtLimit: boolean;
  /**
   * When true, unlocked tasks show full progress whatever they counted, so a task at 3 of 5 reads
   * 5 of 5.
   */
  readonly isGroupDone: boolean;
  /**
   * Set only for a linear group, whose objectives are tiers of one track. Undefined switches off
   * the tier rules in fillTask.
   */
  readonly linearGroup: QVCampaignGroupEntity | undefined;
}

/**
 * The names carry the class name as a prefix, which keeps them apart from events of other views
 * such as BaseTaskDetailsView, whose REWARD_SELECTED is passed on under this view's own name.
 * Within this module the constant hides the DOM's global Event.
 */
const Event = textEnum({
  /** Comes with the `objectiveId`. */
  CLAIM_OBJECTIVE_REWARD: 'JWObjectiveDetailsView.CLAIM_OBJECTIVE_REWARD',
  CLAIM_GROUP_REWARD: 'JWObjectiveDetailsView.CLAIM_GROUP_REWARD',
  /** Comes with the `link`. */
  TAKE_ME_THERE: 'JWObjectiveDetailsView.TAKE_ME_THERE',
  /** Comes with the `reward`. */
  REWARD_SELECTED: 'JWObjectiveDetailsView.REWARD_SELECTED',
  GRID_VIEW_SELECTED: 'JWObjectiveDetailsView.GRID_VIEW_SELECTED',
  LIST_VIEW_SELECTED: 'JWObjectiveDetailsView.LIST_VIEW_SELECTED',
});

/** What an objective pays, as far as it is offered now. */
export function getTaskRewards(task: BaseObjectiveTaskEntity): readonly AnyReward[] {
  // The two kinds of record hold rewards differently: a campaign objective has a single set, the
  // other a list of sets of which the first alone counts here. A missing set, or a task of neither
  // kind, gives an empty list and not undefined, so callers can map over the result directly.
  if (task instanceof QVCampaignObjectiveEntity) return task.rewards.rewards;
  return task instanceof JWCampaignObjectiveEntity ? getOfferedRewards(task.rewards[0]?.rewards ?? []) : [];
}

/**
 * Releases views that were made for one rendering. The caller must also replace its list, or the
 * same views would be released again next time.
 */
function deallocAll(views: readonly KXTargetActionView[]): void {
  for (const view of views) view.dealloc();
}

/** A group of objectives in full: its state, its rewards and its objectives, as a list or as a grid. */
export class JWObjectiveDetailsView extends KXTargetActionView {
  /**
   * Lets controllers name the events through the class, without a separate import.
   */
  static readonly Event = Event;

  /**
   * The fields marked with an exclamation mark are filled by _generate and its two helpers, not by
   * a constructor, so no setter may run before the elements have been generated.
   */
  private __subtitle!: HTMLElement;
  private _tierProgress!: QVObjectiveStatusLabelView;
  private _countdown!: QVObjectiveStatusLabelView;
  private _repeats!: QVObjectiveStatusLabelView;
  private _refresh!: QVObjectiveStatusLabelView;
  private __rewardsTitle!: HTMLElement;
  private __rewards!: HTMLElement;
  private __claim!: HTMLElement;
  private _claimButton!: QVStandardButtonControl;
  private __tasksTitle!: HTMLElement;
  private _listButton!: QVImageButtonControl;
  private _gridButton!: QVImageButtonControl;
  private __list!: HTMLElement;
  private __grid!: HTMLElement;
  /**
   * The rows of the group's own rewards, kept to find one by its reward and to release them before
   * the next rendering.
   */
  private rewardRows: readonly JWGroupRewardsRowView[] = [];
  /**
   * The card now shown among the group rewards, if there is one. It must be handed back to
   * toggleTokenLimitWarning on the next call.
   */
  private warningCard: QVWarningCardView | undefined;
  /**
   * The items of the layout now shown, list or grid. Only one layout is filled at a time.
   */
  private taskItems: readonly BaseTaskDetailsView[] = [];

  /**
   * Builds the fixed frame: the group above, the tasks below. Both task containers exist from the
   * start, and showTasks decides which of them is displayed.
   */
  protected override _generate(): HTMLElement {
    this._claimButton = this._own(new QVStandardButtonControl());
    this._claimButton.addClass('objective-details-view--claim-button');
    return el(
      'div.objective-details-view',
      el(
        'section.objective-details-view--group',
        (this.__subtitle = el('p.objective-details-view--description')),
        this.createLabels(),
        (this.__rewardsTitle = el('h2.objective-details-view--subtitle')),
        (this.__rewards = el('div.objective-details-view--group-rewards-container')),
        (this.__claim = el('div.objective-details-view--claim-button-container', this._claimButton)),
      ),
      el(
        'section.objective-details-view--tasks',
        this.createTasksHeader(),
        (this.__list = el('div.objective-details-view--tasks-list-container')),
        (this.__grid = el('div.objective-details-view--tasks-grid-container')),
      ),
    );
  }

  /**
   * Wires the three buttons and puts the view into a neutral state, with neither a claim button
   * nor tier progress, until the controller renders a group.
   */
  override init(): void {
    super.init();
    const { Localization } = services;
    const { Type } = QVObjectiveStatusLabelView;
    const buttons = [
      [this._listButton, Event.LIST_VIEW_SELECTED],
      [this._gridButton, Event.GRID_VIEW_SELECTED],
      [this._claimButton, Event.CLAIM_GROUP_REWARD],
    ] as const;
    // These events carry no payload, because the controller knows its group and the event itself
    // names the layout.
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
    this._listButton.setAccessibleName(Localization.localize('objectives.details.list'));
    this._gridButton.setAccessibleName(Localization.localize('objectives.details.grid'));
    this._claimButton.setText(Localization.localize('objectives.linear.claim'));
    this._claimButton.addClass('primary');
    this.setGroupClaimButton(false);
    this._countdown.setType(Type.COUNTDOWN);
    this._tierProgress.setType(Type.TIER_PROGRESS);
    this.setTierProgress(false);
  }

  /**
   * Rows and task items are not passed to _own, unlike the labels and buttons, so they are
   * released by hand. This comes before the base class tears down, since clearRewards still works
   * on the rewards container.
   */
  override dealloc(): void {
    this.clearRewards();
    deallocAll(this.taskItems);
    super.dealloc();
  }

  setSubtitle(text: string): void {
    this.__subtitle.textContent = text;
  }

  setTasksTitle(text: string): void {
    this.__tasksTitle.textContent = text;
  }

  /**
   * Text that is left out or undefined becomes BLANK_STR, so the controller can pass undefined for
   * a group without tiers.
   */
  setTierProgress(show: boolean, text = BLANK_STR): void {
    this._tierProgress.setDisplay(show);
    this._tierProgress.setText(text);
  }

  /**
   * Works like setTierProgress: an undefined text falls back to the default, and the label is
   * written even while it is hidden.
   */
  setCountdown(show: boolean, text = BLANK_STR): void {
    this._countdown.setDisplay(show);
    this._countdown.setText(text);
  }

  /**
   * Repeats left and time to the next refresh have a label each; the helper sets both from the one
   * value.
   */
  setRepeatability(repeatability: Repeatability): void {
    showRepeatability(repeatability, this._repeats, this._refresh);
  }

  /**
   * An empty list hides heading and container and leaves it at that. Otherwise the old rows are
   * replaced by new ones. As clearRewards also takes away the token warning, callers must set that
   * warning after this call, not before.
   */
  setGroupRewards(title: string, rewards: readonly AnyReward[]): void {
    const hasRewards = rewards.length > 0;
    DOMKit.toggleDisroroDezov(this.__rewardsTitle, hasRewards);
    DOMKit.toggleDisroroDezov(this.__rewards, hasRewards);
    if (!hasRewards) return;
    this.clearRewards();
    this.__rewardsTitle.textContent = title;
    this.rewardRows = rewards.map((reward) => {
      const row = new JWGroupRewardsRowView();
      row.init();
      row.render(reward);
      // The listener keeps the very reward object it was rendered from, which is what
      // setSelectedReward later compares by identity.
      row.addTarget(this, () => this._triggerActions(Event.REWARD_SELECTED, { reward }), EventType.TAP);
      return row;
    });
    this.__rewards.append(...this.rewardRows.map((row) => row.getRootElement()));
  }

  /**
   * Hides the container and also turns off interaction, so a hidden button can't be triggered.
   */
  setGroupClaimButton(show: boolean): void {
    DOMKit.toggleDisroroDezov(this.__claim, show);
    this._claimButton.setInteractionState(show);
  }

  /**
   * The helper gets the present card and answers the one to remember, so the result must be stored
   * each time, even when hiding.
   */
  setGroupRewardsTokenLimitWarning(show: boolean): void {
    this.warningCard = toggleTokenLimitWarning(this.warningCard, show, this.__rewards);
  }

  /** Marks the reward as the one that is shown beside the group. */
  setSelectedReward(reward: AnyReward, selected: boolean): void {
    // Compared by identity, not by content: a reward from a reloaded record is a different object
    // and won't be found. Without a matching row, the task items are asked, as the reward may
    // belong to one of them.
    const row = this.rewardRows.find((one) => one.reward === reward);
    if (row) row.setSelected(selected);
    else for (const item of this.taskItems) item.setSelectedReward(reward, selected);
  }

  /**
   * Builds new items on each call, so marks such as the selected reward are lost and must be set
   * again by the caller. List items also report a tap on a single reward.
   */
  renderTasksList(tasks: readonly BaseObjectiveTaskEntity[], context: TaskContext): void {
    const items = tasks.map((task) => {
      const item = new JWTaskDetailsListItemView();
      const { Localization } = services;
      item.init();
      // A task that waits for others shows a general text instead of its own description.
      item.setDescription(
        task.isLockedByTasks ? Localization.localize('objectives.task.locked.description') : task.description,
      );
      item.addTarget(
        this,
        (_item, _event, selection) => this._triggerActions(Event.REWARD_SELECTED, selection),
        BaseTaskDetailsView.Event.REWARD_SELECTED,
      );
      this.fillTask(item, task, context);
      return item;
    });
    this.showTasks(items, false);
  }

  /**
   * Grid items get neither a description nor a listener for selected rewards here; otherwise they
   * are filled like list items.
   */
  renderTasksGrid(tasks: readonly BaseObjectiveTaskEntity[], context: TaskContext): void {
    const items = tasks.map((task) => {
      const item = new JWTaskDetailsGridItemView();
      item.init();
      this.fillTask(item, task, context);
      return item;
    });
    this.showTasks(items, true);
    // Comes after showTasks, so each carousel is drawn while its item is attached and the grid is
    // displayed.
    for (const item of items) item.renderCarousel();
  }

  /**
   * Called from _generate, and fills four fields on the way. Only tier progress and countdown get
   * the class for a line of their own.
   */
  private createLabels(): HTMLElement {
    this._tierProgress = this._own(new QVObjectiveStatusLabelView());
    this._countdown = this._own(new QVObjectiveStatusLabelView());
    this._repeats = this._own(new QVObjectiveStatusLabelView());
    this._refresh = this._own(new QVObjectiveStatusLabelView());
    for (const label of [this._tierProgress, this._countdown]) label.addClass('objective-details-view--line');
    return el('div.objective-details-view--labels', this._tierProgress, this._countdown, this._repeats, this._refresh);
  }

  /**
   * Creates the two layout buttons and the heading; init wires them and showTasks marks the one in
   * use.
   */
  private createTasksHeader(): HTMLElement {
    this._listButton = this._own(new QVImageButtonControl());
    this._listButton.addClass('voq_icon icon_list_v2 objective-details-view--tasks-header--view-type');
    this._gridButton = this._own(new QVImageButtonControl());
    this._gridButton.addClass('voq_icon icon_grid objective-details-view--tasks-header--view-type');
    return el(
      'header.objective-details-view--tasks-header',
      (this.__tasksTitle = el('h2.objective-details-view--tasks-header--title')),
      this._listButton,
      this._gridButton,
    );
  }

  /**
   * Leaves an empty list behind, so a second call, as from dealloc after a rendering, releases
   * nothing twice.
   */
  private clearRewards(): void {
    this.setGroupRewardsTokenLimitWarning(false);
    deallocAll(this.rewardRows);
    this.rewardRows = [];
  }

  /**
   * Swaps in the new items and makes containers and buttons agree with the layout. The new list is
   * stored before the old one is released, so taskItems never refers to released views.
   */
  private showTasks(items: readonly BaseTaskDetailsView[], isGrid: boolean): void {
    const former = this.taskItems;
    this.taskItems = items;
    DOMKit.toggleDisroroDezov(this.__list, !isGrid);
    DOMKit.toggleDisroroDezov(this.__grid, isGrid);
    this._listButton.setSelected(!isGrid);
    this._gridButton.setSelected(isGrid);
    (isGrid ? this.__grid : this.__list).append(...items.map((item) => item.getRootElement()));
    deallocAll(former); // only now: a shorter page would lose the user's place
  }

  /**
   * Sets what list and grid items have in common. The order matters: rewards come first because
   * hasTokenRewards is asked at the end, and disableActions follows addAction so that it also
   * covers a button just set up.
   */
  private fillTask(item: BaseTaskDetailsView, task: BaseObjectiveTaskEntity, context: TaskContext): void {
    const { linearGroup, isGroupDone, isAtLimit } = context;
    // Example with three tiers of which two are completed: the first is surpassed and shows no
    // reward, the second is the highest completed one and keeps its reward, and the third is not
    // done, so it shows its reward and may get an action.
    const isTierDone = task instanceof QVCampaignObjectiveEntity && linearGroup?.isLinearTierCompleted(task) === true;
    // Of the tiers of one track, the highest alone pays.
    const isSurpassed = isTierDone && task !== linearGroup.getHighestCompletedTier();
    item.setRewards(isSurpassed ? [] : getTaskRewards(task));
    item.setTitle(task.title);
    if (task.isLockedByTasks) item.setLocked(true);
    else item.setProgress(isGroupDone || task.isClaimable() ? task.multiplier : task.progress, task.multiplier);
    // A completed tier gets no claim button of its own, since a linear group is claimed as a
    // whole.
    if (isTierDone) item.setComplete();
    else this.addAction(item, task);
    if (task.isLockedByTasks) item.disableActions();
    if (isAtLimit && item.hasTokenRewards()) item.setTokenLimitWarning(true);
  }

  /**
   * Gives the item at most one action. A claimable task offers its reward even if it has a link;
   * the link is offered only before the task is done. In the remaining cases the item stays
   * without a button.
   */
  private addAction(item: BaseTaskDetailsView, task: BaseObjectiveTaskEntity): void {
    const { CLAIM_REWARD, TAKE_ME_THERE } = BaseTaskDetailsView.Event;
    const { id, link } = task;
    if (task.isClaimable()) {
      item.setRedeemable();
      item.addTarget(this, () => this._triggerActions(Event.CLAIM_OBJECTIVE_REWARD, { objectiveId: id }), CLAIM_REWARD);
    } else if ((task.isNotStarted() || task.isInProgress()) && task.hasRedirectLink()) {
      item.setupTakeMeThereButton(link);
      item.addTarget(this, () => this._triggerActions(Event.TAKE_ME_THERE, { link }), TAKE_ME_THERE);
    }
  }
}
