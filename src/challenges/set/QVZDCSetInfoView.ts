/*
 * Shows a set as a whole: a favorite button, labels for repeatability, refresh and expiry, the
 * progress through its challenges, and its rewards. `_generate` builds the parts, `init` gives
 * them their fixed texts and listeners, and `render` fills them from a set. `renderStatus` can be
 * called alone to bring the time labels up to date. A selected reward row isn't handled here but
 * passed on to whoever listens to this view.
 */
import { QVProgressBarView } from '../../cards/lists/tables/QVProgressBarView.ts';
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCGroupRewardListView } from '../details/QVZDCGroupRewardListView.ts';
import { QVSquadBuildingSetStatusLabelView } from '../hub/QVSquadBuildingSetStatusLabelView.ts';
import { QVZDCFavoriteButtonControl } from '../hub/QVZDCFavoriteButtonControl.ts';

const PERCENT = 100;

/** What there is to say about a set as a whole. */
export class QVZDCSetInfoView extends KXTargetActionView {
  private _favoriteButton!: QVZDCFavoriteButtonControl;
  private _repeatability!: QVSquadBuildingSetStatusLabelView;
  private _refresh!: QVSquadBuildingSetStatusLabelView;
  private _expiry!: QVSquadBuildingSetStatusLabelView;
  private __statusHeader!: HTMLElement;
  private _progress!: QVProgressBarView;
  private __figure!: HTMLElement;
  private __rewardsHeader!: HTMLElement;
  private _rewardList!: QVZDCGroupRewardListView;

  protected override _generate(): HTMLElement {
    // Each part goes through `_own`, which ties it to this view as its owner.
    this._favoriteButton = this._own(new QVZDCFavoriteButtonControl());
    this._repeatability = this._own(new QVSquadBuildingSetStatusLabelView());
    this._refresh = this._own(new QVSquadBuildingSetStatusLabelView());
    this._expiry = this._own(new QVSquadBuildingSetStatusLabelView());
    this._progress = this._own(new QVProgressBarView());
    this._progress.addClass('rounded');
    this._rewardList = this._own(new QVZDCGroupRewardListView());
    // The headers and the figure are stored while the tree is built and are still empty then.
    // `init` writes the headers, `setProgress` the figure.
    return el(
      'div.qv-zdc-set-info-view',
      this._favoriteButton,
      el('div.zdc-status-container', this._repeatability, this._refresh, this._expiry),
      (this.__statusHeader = el('h2.status-header')),
      el('div.k-progress', this._progress, (this.__figure = el('span'))),
      (this.__rewardsHeader = el('h2.rewards-header')),
      this._rewardList,
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.setInteractionState(true);
    this._favoriteButton.init();
    // The list is private to this view, so outside listeners can hear of its rows just through
    // this target.
    this._rewardList.addTarget(this, this.bubbleEvent, UIListEvent.ROW_SELECT);
    this.__statusHeader.textContent = Localization.localize('zdc.status.title');
    this.__rewardsHeader.textContent = Localization.localize('zdc.rewards.title');
  }

  render(set: QVZDCSetEntity): void {
    this.setProgress(set.challengesCompletedCount, set.challengesCount);
    this.setRewards(set.awards);
    this._favoriteButton.setData(set);
    this.renderStatus(set);
  }

  /** What changes with the time. */
  renderStatus(set: QVZDCSetEntity): void {
    // `render` ends with these three labels too, so a caller with a clock can repeat them without
    // rebuilding the reward list.
    this._repeatability.showRepeatability(set);
    this._refresh.showRefresh(set);
    this._expiry.showExpiry(set);
  }

  setProgress(done: number, count: number): void {
    // The bar takes a percentage: 3 of 4 challenges give 0.75 * 100 = 75. A set without challenges
    // would divide 0 by 0 and give NaN, so it counts as 0.
    this._progress.setProgress(count > 0 ? (done / count) * PERCENT : 0);
    this.__figure.textContent = services.Localization.localize('zdc.sets.challengesComplete', [done, count]);
  }

  setRewards(rewards: readonly QVRewardVO[]): void {
    this._rewardList.setRewards(rewards, true);
  }

  untoggleAllRows(): void {
    this._rewardList.untoggleAllRows();
  }

  private bubbleEvent(_list: object, event: string, selection: unknown): void {
    // Event name and selection go on unchanged, so a listener gets the same payload as from the
    // list itself.
    this._triggerActions(event, selection);
  }
}
