/*
 * Lists reward sets as rows and shows the content of an opened one in a carousel or, on phones, as
 * a list. A tap on a row is remembered in `selectedId` and reported as OPTION_SELECT, but changes
 * nothing on screen by itself: the listener marks and opens the set through the public methods.
 * The three buttons report the remembered id. Rows for the sets live as long as the view, while
 * rows for single rewards are replaced with each set that opens.
 */
import { isPhone } from '../../../../core/appMain.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { KXHashTable } from '../../../../core/base/KXHashTable.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import type { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { services } from '../../../../registries.ts';
import { QVRewardsCarouselView } from '../../../../store/rewards/QVRewardsCarouselView.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import { JWGroupRewardsRowView } from '../../rewards/JWGroupRewardsRowView.ts';
import { QVRewardSelectionView } from './QVRewardSelectionView.ts';
import './QVRewardSelectionChoiceView.css';

const Event = textEnum({
  /** The first three come with the `selectedId`, the last one with the `id` of the set that was tapped. */
  BACK: 'QVRewardSelectionChoiceView.Event.BACK',
  EXIT: 'QVRewardSelectionChoiceView.Event.EXIT',
  CONFIRM: 'QVRewardSelectionChoiceView.Event.CONFIRM',
  OPTION_SELECT: 'QVRewardSelectionChoiceView.Event.OPTION_SELECT',
});

const EXPANDED = 'ui-collapsable-expanded';
const VISIBLE_REWARDS = 4;

/** Sets of rewards to choose from. One at a time opens, to show all that is in it. */
export class QVRewardSelectionChoiceView extends KXTargetActionView {
  static readonly Event = Event;
  /**
   * -1 until a row is tapped. `selectRewardSet` only marks a row and leaves this as it is.
   */
  selectedId = -1;
  private _backBtn!: QVImageButtonControl;
  private _exitBtn!: QVImageButtonControl;
  private _actionBtn!: QVStandardButtonControl;
  private _carousel!: QVRewardsCarouselView;
  private __title!: HTMLElement;
  private __content!: HTMLElement;
  private __description!: HTMLElement;
  private __rewardsList!: HTMLElement;
  private __footer!: HTMLElement;
  private readonly rewardViews = new KXHashTable<QVRewardSelectionView>();
  /**
   * The rows now in the list. This view has to dealloc them itself, which `resetRewardList` does.
   */
  private listedRewards: readonly JWGroupRewardsRowView[] = [];

  constructor(sets: readonly QVRewardSetEntity[]) {
    super();
    for (const [position, set] of sets.entries()) {
      const row = new QVRewardSelectionView(position + 1);
      row.setRewards(set);
      // If two sets share an id, the later row wins and the earlier one is released first, as
      // nothing would refer to it any more. Numbers follow the position, so ids 7, 7, 9 leave rows
      // 2 and 3.
      this.rewardViews.get(set.id)?.dealloc();
      this.rewardViews.set(set.id, row);
    }
  }

  protected override _generate(): HTMLElement {
    this._backBtn = this._own(new QVImageButtonControl());
    this._backBtn.addClass('back-btn');
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('primary');
    this._carousel = this._own(new QVRewardsCarouselView());
    return el(
      'div.qv-reward-selection-modal',
      el(
        'header.qv-reward-selection-modal-header',
        this._backBtn,
        (this.__title = el('h1.reward-selector-title')),
        this._exitBtn,
      ),
      (this.__content = el(
        'div.qv-reward-selection-modal-content',
        el(
          'div.qv-reward-selection-detail',
          (this.__description = el('p.qv-reward-selection-description')),
          el('section.rewards-container', this._carousel, (this.__rewardsList = el('div.rewards-list'))),
        ),
      )),
      (this.__footer = el('footer', this._actionBtn)),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const buttons = [
      [this._backBtn, Event.BACK],
      [this._exitBtn, Event.EXIT],
      [this._actionBtn, Event.CONFIRM],
    ] as const;
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this.onButtonTapped(event), EventType.TAP);
    }
    this._backBtn.setAccessibleName(Localization.localize('objectives.rewardset.back'));
    this._exitBtn.setAccessibleName(Localization.localize('common.dialog.cancel'));
    // Nothing in this view enables the button again. That is done from outside, through
    // `getActionBtn`.
    this._actionBtn.setInteractionState(false);
    this.rewardViews.forEach((row) => {
      row.init();
      row.addTarget(this, this.onRowTapped, EventType.TAP);
      // Rows join the content after the detail area, which `_generate` has already put there.
      this.addSubview(row, this.__content);
    });
    this.layoutSubviews();
    // `onButtonTapped` ignores taps unless interaction is on.
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.resetRewardList();
    this.rewardViews.forEach((row) => row.dealloc());
    this.rewardViews.clear();
    super.dealloc();
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setButtonText(text: string): void {
    this._actionBtn.setText(text);
  }

  getActionBtn(): QVStandardButtonControl {
    return this._actionBtn;
  }

  getBackBtn(): QVImageButtonControl {
    return this._backBtn;
  }

  /**
   * Comes before `selectRewardSet` when the choice changes, since that method doesn't unmark the
   * row chosen before.
   */
  clearSelectionClasses(): void {
    this.rewardViews.forEach((row) => row.setSelected(false));
  }

  selectRewardSet(id: number): void {
    // An id without a row is ignored.
    this.rewardViews.get(id)?.setSelected(true);
  }

  /** Phones have no room for several beside each other: they list them. */
  expandRewardSet(position: number, { rewards }: QVRewardSetEntity): void {
    this.addClass(EXPANDED);
    // An empty set still expands the view, but title and rewards stay as they were.
    if (rewards.length === 0) return;
    // `position` counts from 0, so the first set is titled with 1, the same number as its row.
    const label = services.Localization.localize('rivals.rewardset.title', [String(position + 1)]);
    // With a single set there is nothing to tell apart, and the title stays.
    if (this.rewardViews.length > 1) this.setTitle(label);
    // A phone lists a set of 3 rewards, but puts a single one into the carousel. Other devices use
    // the carousel for both.
    const isList = isPhone() && rewards.length > 1;
    // Whichever of list and carousel isn't used is given no rewards, so nothing of the previous
    // set remains in it.
    this.listRewards(isList ? rewards : []);
    this._carousel.setDisplay(!isList);
    this._carousel.setNumVisibleItems(VISIBLE_REWARDS);
    this._carousel.setupRewards(isList ? [] : rewards);
  }

  resetRewardsCarousel(): void {
    this._carousel.reset();
  }

  resetRewardList(): void {
    for (const row of this.listedRewards) row.dealloc();
    // Emptied so that a second call, such as the one from `dealloc`, doesn't release the same rows
    // twice.
    this.listedRewards = [];
  }

  clearExpandedClasses(): void {
    this.removeClass(EXPANDED);
  }

  toggleFooter(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__footer, on);
  }

  private listRewards(rewards: QVRewardSetEntity['rewards']): void {
    // Has to come before the assignment below, which drops the only reference to the old rows.
    this.resetRewardList();
    this.listedRewards = rewards.map((reward) => {
      const row = new JWGroupRewardsRowView();
      row.init();
      row.render(reward, false);
      return row;
    });
    this.__rewardsList.append(...this.listedRewards.map((row) => row.getRootElement()));
  }

  /** The set can be confirmed once. */
  private onButtonTapped(event: string): void {
    if (!this.isInteractionEnabled()) return;
    this._triggerActions(event, { selectedId: this.selectedId });
    // Happens after the listeners have run, so the button ends up disabled even if one of them has
    // enabled it. To allow another try, it has to be enabled later.
    if (event === Event.CONFIRM) this._actionBtn.setInteractionState(false);
  }

  private onRowTapped(_row: object, _event: string, { id }: { readonly id: number }): void {
    // Stored before the event goes out, so that listeners already find the new id in `selectedId`.
    this.selectedId = id;
    this._triggerActions(Event.OPTION_SELECT, { id });
  }
}
