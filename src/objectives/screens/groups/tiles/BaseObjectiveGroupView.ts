/*
 * Builds the tile of one objective group and offers setters through which its owner fills in
 * progress, rewards, tasks and state. The parts are created in _generate and wired in init, so the
 * setters need both to have run. State is shown by classes on the root, by switching the tile's
 * interaction, and by two buttons, one in the footer and one on the overlay. Taps on the tile and
 * on either button end in onButtonSelected, which sends the group's id and title as an info or a
 * claim event; a lock button sends the id of the group it names.
 */
import { QVProgressBarView } from '../../../../cards/lists/tables/QVProgressBarView.ts';
import type { ObjectiveRepeatabilityMode } from '../../../../backend/wire/objectives.ts';
import { textEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import { AssetLocationUtils } from '../../../../items/AssetLocationUtils.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import type { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { setText } from '../../../../ui/base/setText.ts';
import { KXImageView } from '../../../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import { QVTileView } from '../../../../ui/controls/tiles/QVTileView.ts';
import { ObjectiveGroupStateEnum } from '../../../data/objectiveEnums.ts';
import type { BaseObjectiveGroupEntity } from '../../../data/records/BaseObjectiveGroupEntity.ts';
import type { BaseObjectiveTaskEntity } from '../../../data/records/BaseObjectiveTaskEntity.ts';
import type { JWRewardVO } from '../../../data/rewards/JWRewardVO.ts';
import { JWRewardView } from '../../rewards/JWRewardView.ts';
import { TileRewardListView } from '../../rewards/TileRewardListView.ts';
import type { BaseObjectiveTaskView } from '../../tasks/BaseObjectiveTaskView.ts';
import { ObjectiveTasksView } from '../parts/ObjectiveTasksView.ts';
import { QVObjectiveStatusLabelView } from '../parts/QVObjectiveStatusLabelView.ts';
import { showRepeatability } from '../parts/showRepeatability.ts';
import './BaseObjectiveGroupView.css';

/** What a tile tells of itself when its group is opened or claimed. */
export interface GroupSelection {
  /** The group's composite id. */
  readonly id: string;
  readonly title: string;
}

const Class = textEnum({
  IN_PROGRESS: 'in-progress',
  COMPLETED: 'complete',
  XP_REDEEMED: 'xp-redeemed',
  REDEEMED: 'redeemed',
  LOCKED: 'locked',
  SCHEDULED: 'scheduled',
  COMING_SOON: 'coming-soon',
  FOCUS: 'focus',
});
type Class = EnumValue<typeof Class>;

const { UNDEFINED, IN_PROGRESS, COMPLETED, REDEEM_FAILURE, REWARDED } = ObjectiveGroupStateEnum;
const PLAIN_HEADING = 'objectives.group.rewards.label';
/**
 * Further tasks are left out of the tile.
 */
const LISTED_TASKS = 3;
/** In milliseconds. */
const FOCUS_TIME = 200;

/** A group of objectives in a list: how far the user is, what it pays, and a button to claim it. */
export abstract class BaseObjectiveGroupView extends QVTileView {
  static readonly Class = Class;
  static readonly Event = textEnum({
    CLAIM_REWARD: 'BaseObjectiveGroupView.CLAIM_REWARD',
    GROUP_INFO: 'BaseObjectiveGroupView.GROUP_INFO',
    /** Comes with the composite id of the group that has to be done first. */
    LOCKED_BY: 'BaseObjectiveGroupView.LOCKED_BY',
  });

  protected _tasks!: ObjectiveTasksView;
  private _background!: KXImageView;
  private __overlayText!: HTMLElement;
  private __lockedBy!: HTMLElement;
  private _overlayButton!: QVStandardButtonControl;
  private __countdown!: HTMLElement;
  private _repeats!: QVObjectiveStatusLabelView;
  private _refresh!: QVObjectiveStatusLabelView;
  private _titleImage!: KXImageView;
  private __progressTitle!: HTMLElement;
  private _progress!: QVProgressBarView;
  private __progressLabel!: HTMLElement;
  private __rewardsLabel!: HTMLElement;
  private _rewardList!: TileRewardListView;
  private __rewardColumn!: HTMLElement;
  private _reward!: JWRewardView;
  private _button!: QVStandardButtonControl;

  /**
   * Stands until setId is called; a selection sent before that would carry this value.
   */
  private id = '-1';
  private lockedByGroups: readonly string[] = [];
  private lockButtons: readonly QVStandardButtonControl[] = [];
  private focusTimer = 0;

  protected override _generate(): HTMLElement {
    this._background = this._own(new KXImageView());
    this._background.addClass('qv-objective-group-view--background-image');
    this._tasks = this._own(new ObjectiveTasksView());
    this._button = this._own(new QVStandardButtonControl());
    this._button.addClass('qv-objective-group-view--button');
    return el(
      'div.tile.qv-objective-group-view',
      this._background,
      el('div.qv-objective-group-view--background-image-overlay'),
      this.createOverlay(),
      el('div.qv-objective-group-view--body', this.createHeader(), this.createTopContainer(), this._tasks),
      el('footer.qv-objective-group-view--footer', this._button),
    );
  }

  /** What stands above the progress, if anything. */
  protected _createFacts(): HTMLElement[] {
    // Runs while _generate is still building the tile, so an override can't count on anything that
    // init sets up.
    return [];
  }

  override init(): void {
    super.init();
    this._tasks.init();
    // Both buttons share the tile's handler, which tells them apart from the tile by the sender.
    // Their texts are alike on many tiles, so each is described by the title of its group.
    for (const button of [this._button, this._overlayButton]) {
      button.init();
      button.addTarget(this, this.onButtonSelected, EventType.TAP);
      button.getRootElement().ariaDescribedByElements = [this.__title];
    }
    this.addTarget(this, this.onButtonSelected, EventType.TAP);
    this._titleImage.setDisplay(false);
    this.__progressTitle.textContent = services.Localization.localize('scmp.objective.progress.title');
  }

  override dealloc(): void {
    // Otherwise the timer would still fire and change the classes of a tile that is gone.
    window.clearTimeout(this.focusTimer);
    // The lock buttons are not passed to _own like the other parts, so the tile disposes of them
    // itself.
    this.clearLockButtons();
    super.dealloc();
  }

  getId(): string {
    return this.id;
  }

  setId(compositeId: string): void {
    this.id = compositeId;
  }

  getLockedbyGroups(): readonly string[] {
    return this.lockedByGroups;
  }

  setLockedbyGroups(compositeIds: readonly string[]): void {
    this.lockedByGroups = compositeIds;
  }

  /** A picture in place of the title, which shows until it is there. */
  setHeaderImage(assetId: string | undefined, title: string): void {
    // The text is set even when a picture follows: it stays visible while that loads, and remains
    // the title if loading fails.
    this.setTitle(title);
    if (!assetId) return;
    this._titleImage.onload = () => this.toggleTitleImage(true);
    this._titleImage.onerror = () => this.toggleTitleImage(false);
    this._titleImage.src = AssetLocationUtils.getObjectiveGroupAssetUri(assetId, 'header');
  }

  setBackgroundImage(assetId: string | undefined): void {
    if (!assetId) return;
    // The class comes once the picture has loaded, so styles can hold it back until then.
    this._background.onload = () => this._background.addClass('loaded');
    this._background.src = AssetLocationUtils.getObjectiveGroupAssetUri(assetId, 'background');
  }

  /** Points the tile out for a moment. */
  setFocused(): void {
    // A second call within the 200 ms starts the time again. Without this the first timer would
    // end the second highlight early.
    window.clearTimeout(this.focusTimer);
    this.addClass(Class.FOCUS);
    this.focusTimer = window.setTimeout(() => this.removeClass(Class.FOCUS), FOCUS_TIME);
  }

  setOverlayText(text: string): void {
    this.__overlayText.textContent = text;
  }

  setCountdown(text: string): void {
    setText(this.__countdown, text);
  }

  toggleCountdown(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__countdown, on);
  }

  setProgress(percentage: number): void {
    this._progress.setProgress(percentage);
  }

  setProgressLabel(text: string): void {
    this.__progressLabel.textContent = text;
  }

  updateRepeatableState(group: BaseObjectiveGroupEntity): void {
    this.setRepeatableLabels(group.repeatabilityMode, group.getRemainingRepeats(), group.getRefreshTimeRemaining());
  }

  setRepeatableLabels(mode: ObjectiveRepeatabilityMode, remainingRepeats: number, refreshSeconds: number): void {
    showRepeatability({ mode, remainingRepeats, refreshSeconds }, this._repeats, this._refresh);
  }

  /** The groups that have to be done first get a button each. */
  setGroupLocked(lockingGroups: readonly BaseObjectiveGroupEntity[]): void {
    // Lets the method be called again for the same tile without gathering buttons from earlier
    // calls.
    this.clearLockButtons();
    this.lockButtons = lockingGroups.map(({ compositeId, title }) => {
      const button = new QVStandardButtonControl();
      button.init();
      button.addClass('mini');
      button.setText(title);
      button.addTarget(
        this,
        () => this._triggerActions(BaseObjectiveGroupView.Event.LOCKED_BY, { id: compositeId }),
        EventType.TAP,
      );
      return button;
    });
    this.__lockedBy.append(...this.lockButtons.map((button) => button.getRootElement()));
    this.setStateClass(Class.LOCKED);
    // Switches off the tile itself; the lock buttons are controls of their own with their own
    // listeners.
    this.setInteractionState(false);
  }

  setGroupExpired(): void {
    this.setInteractionState(false);
    this._button.setDisplay(false);
  }

  setGroupScheduled(): void {
    this.setStateClass(Class.SCHEDULED);
    this.setInteractionState(false);
  }

  setGroupComingSoon(): void {
    // Added on top of the present state class, which stays. A later setState or setLinearState
    // would take this class away again, so this call has to come after them.
    this.addClass(Class.COMING_SOON);
    this._button.setDisplay(true);
    // The button serves as a label here: it is shown but can't be pressed.
    this._button.setInteractionState(false);
    this._button.setText(services.Localization.localize('scmp.group.comingsoon'));
    this.setInteractionState(false);
  }

  setState(state: ObjectiveGroupStateEnum, claimAllEnabled: boolean, readyCount: number): void {
    // Clears what an earlier state left behind; each branch below adds its own class.
    this.setStateClass();
    if (state === UNDEFINED || state === IN_PROGRESS) {
      this.addClass(Class.IN_PROGRESS);
      // An unfinished group can still have objectives to claim. With a readyCount of 2 the footer
      // button appears, with 0 it is hidden and the tile can just be opened.
      this.setClaimableRewardsBtn(readyCount > 0, claimAllEnabled, readyCount);
      return;
    }
    // From here on the tile no longer opens by a tap. In a completed group the overlay button,
    // enabled below, takes over.
    this.setInteractionState(false);
    if (state === COMPLETED || state === REDEEM_FAILURE) {
      this.addClass(Class.COMPLETED);
      // Shown whatever readyCount is, since the group's own reward is waiting. A failed redemption
      // comes here too, so the user can try again.
      this.setOverlayClaimableRewardsBtn(true, claimAllEnabled, readyCount);
    } else if (state === REWARDED) {
      this.addClass(Class.REDEEMED);
      this.setOverlayText(services.Localization.localize('scmp.campaign.claimed'));
      this._button.setDisplay(false);
    }
  }

  /** For a group whose objectives are the tiers of one track. */
  setLinearState(claimable: boolean): void {
    this.setStateClass(Class.IN_PROGRESS);
    // The button is hidden and disabled together, so a tier track with nothing to claim shows
    // none.
    this._button.setDisplay(claimable);
    this._button.setInteractionState(claimable);
    if (!claimable) return;
    this._button.setText(services.Localization.localize('objectives.linear.claim'));
    this._button.addClass('primary');
  }

  setClaimableRewardsBtn(show: boolean, claimAllEnabled: boolean, readyCount: number): void {
    this.setActionButtonState(show, claimAllEnabled, readyCount);
  }

  setOverlayClaimableRewardsBtn(show: boolean, claimAllEnabled: boolean, readyCount: number): void {
    this.setActionButtonState(show, claimAllEnabled, readyCount, this._overlayButton);
  }

  renderRewardsList(rewards: readonly (QVRewardVO | JWRewardVO)[], headingKey = PLAIN_HEADING): void {
    // The list gets all the rewards, the large picture just the first.
    const [first] = rewards;
    DOMKit.toggleDisroroDezov(this.__rewardsLabel, first !== undefined);
    DOMKit.toggleDisroroDezov(this.__rewardColumn, first !== undefined);
    // An empty list is passed on too, before the early return, so that the list is told there is
    // nothing to show.
    this._rewardList.render(rewards);
    if (!first) return;
    this.__rewardsLabel.textContent = services.Localization.localize(headingKey);
    // That these are rewards can be seen; when they come is worth a line.
    this.__rewardsLabel.classList.toggle('k-unseen', headingKey === PLAIN_HEADING);
    this._reward.render(first, true, true, true);
  }

  /** Shows the first of the tasks, in rows that the tile makes. */
  protected _renderTasks<Task extends BaseObjectiveTaskEntity>(
    tasks: readonly Task[],
    createRow: (task: Task) => BaseObjectiveTaskView,
    { requiredCount = 0, showComplete = false },
  ): void {
    // Of five tasks the first three get a row. New rows are made on each call, as
    // ObjectiveTasksView disposes of the former ones.
    const rows = tasks.slice(0, LISTED_TASKS).map((task) => {
      const row = createRow(task);
      row.setTitle(task.title);
      row.setLocked(task.isLockedByTasks);
      // A task at 3 of 5 shows 3 of 5. If it is claimable, or showComplete is set, it shows 5 of 5
      // whatever its progress says.
      row.setProgress(showComplete || task.isClaimable() ? task.multiplier : task.progress, task.multiplier);
      return row;
    });
    // A count above 0 changes the heading to the one for groups where some of the tasks are
    // enough.
    this._tasks.renderTasks(rows, requiredCount);
  }

  protected override _getButtonPart(): HTMLElement {
    return this.__title;
  }

  private createOverlay(): HTMLElement {
    this._overlayButton = this._own(new QVStandardButtonControl());
    this._overlayButton.addClass('qv-objective-group-view--overlay-button k-ink mini');
    return el(
      'div.qv-objective-group-view--overlay',
      (this.__overlayText = el('p')),
      (this.__lockedBy = el('div.qv-objective-group-view--locked-by')),
      this._overlayButton,
    );
  }

  private createHeader(): HTMLElement {
    this._repeats = this._own(new QVObjectiveStatusLabelView());
    this._refresh = this._own(new QVObjectiveStatusLabelView());
    this._titleImage = this._own(new KXImageView());
    this._titleImage.addClass('qv-objective-group-view--title-image');
    return el(
      'div.qv-objective-group-view--header',
      el(
        'div.qv-objective-group-view--labels',
        (this.__countdown = el('span.qv-objective-group-view--countdown')),
        this._repeats,
        this._refresh,
      ),
      el('h2.qv-objective-group-view--title', (this.__title = el('span'))),
      this._titleImage,
    );
  }

  private createTopContainer(): HTMLElement {
    this._progress = this._own(new QVProgressBarView());
    this._progress.addClass('rounded');
    this._rewardList = this._own(new TileRewardListView());
    this._reward = this._own(new JWRewardView());
    return el(
      'div.qv-objective-group-view--top-container',
      el(
        'div.qv-objective-group-view--objective-info-column',
        ...this._createFacts(),
        (this.__progressTitle = el('h3.k-unseen')),
        el(
          'div.qv-objective-group-view--progress.k-progress',
          this._progress,
          (this.__progressLabel = el('span.qv-objective-group-view--progress-label')),
        ),
        (this.__rewardsLabel = el('h3.qv-objective-group-view--subtitle')),
        this._rewardList,
      ),
      (this.__rewardColumn = el('div.qv-objective-group-view--reward-asset-column', this._reward)),
    );
  }

  private toggleTitleImage(on: boolean): void {
    // Picture and text title change places: when one shows, the other gets the class that hides
    // it.
    this._titleImage.setDisplay(on);
    this.__title.classList.toggle('k-unseen', on);
  }

  private clearLockButtons(): void {
    for (const button of this.lockButtons) button.dealloc();
    this.lockButtons = [];
  }

  private setStateClass(state?: Class): void {
    // Removes every class of the enum, so states can't pile up. FOCUS and COMING_SOON belong to it
    // as well, so a running highlight ends with a change of state.
    this.removeClass(Object.values(Class).join(' '));
    if (state) this.addClass(state);
  }

  private setActionButtonState(
    show: boolean,
    claimAllEnabled: boolean,
    readyCount: number,
    button = this._button,
  ): void {
    // With show false and two objectives ready, the button appears if claim-all is on and stays
    // hidden if it is off. With none ready, show alone decides.
    const isShown = show || (claimAllEnabled && readyCount > 0);
    button.setDisplay(isShown);
    button.setInteractionState(isShown);
    if (!isShown) return;
    // The wording follows the claim-all setting and not the count, so a single ready objective
    // also reads as claiming all while that is on.
    button.setText(
      services.Localization.localize(claimAllEnabled ? 'objectives.group.claimall' : 'objectives.group.claim'),
    );
    button.addClass('primary');
  }

  private onButtonSelected(sender: KXTargetActionView): void {
    // The tile of a completed group is disabled while its overlay button works, so a tap is
    // dropped only when both are off.
    if (!this.isInteractionEnabled() && !this._overlayButton.isInteractionEnabled()) return;
    const { GROUP_INFO, CLAIM_REWARD } = BaseObjectiveGroupView.Event;
    const selection: GroupSelection = { id: this.id, title: this.getTitle() };
    // The sender is the tile itself for a tap beside the buttons, which asks for details; either
    // button means a claim.
    this._triggerActions(sender === this ? GROUP_INFO : CLAIM_REWARD, selection);
  }
}
