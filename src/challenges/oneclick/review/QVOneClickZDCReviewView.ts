/*
 * Lays out the review: a header with the progress, a title with the number of players, a grid of
 * their tiles and the bar with the buttons. Events travel upwards, from a tile or the bar to this
 * view, which sends them on under its own names. Data travels downwards through the setters, and
 * the caller has to keep tiles, count and progress in step, as none of them is derived from the
 * others here.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { QVOneClickZDCHeaderView } from '../workarea/QVOneClickZDCHeaderView.ts';
import type { ItemTap } from '../workarea/QVOneClickZDCItemGridView.ts';
import { QVOneClickZDCItemTileListView } from '../workarea/QVOneClickZDCItemTileListView.ts';
import { QVOneClickZDCWorkAreaItemView } from '../workarea/QVOneClickZDCWorkAreaItemView.ts';
import type { ItemEntry } from '../workarea/QVOneClickZDCWorkAreaViewModel.ts';
import { QVOneClickZDCReviewActionBarView } from './QVOneClickZDCReviewActionBarView.ts';
import '../workarea/QVOneClickZDCItemGridView.css';
import './QVOneClickZDCReviewView.css';

/** The players who are to be handed in. */
export class QVOneClickZDCReviewView extends QVOneClickZDCItemTileListView {
  static readonly Event = textEnum({
    BACK: 'QVOneClickZDCReviewView.Event.BACK',
    CONFIRM: 'QVOneClickZDCReviewView.Event.CONFIRM',
    ITEM_CHEVRON_TAP: 'QVOneClickZDCReviewView.Event.ITEM_CHEVRON_TAP',
  });

  private _header!: QVOneClickZDCHeaderView;
  private __count!: HTMLElement;
  private _actionBar!: QVOneClickZDCReviewActionBarView;

  protected override _generate(): HTMLElement {
    this._header = this._own(new QVOneClickZDCHeaderView());
    this._actionBar = this._own(new QVOneClickZDCReviewActionBarView());
    // The grid element is stored in a field inherited from the tile list, so it has to be assigned
    // here before tiles are added.
    return el(
      'div.qv-one-click-zdc-review-view',
      this._header,
      el(
        'div.qv-one-click-zdc-review-view--title-row',
        el('h2', services.Localization.localize('zdc.oneclick.workarea.reviewselection')),
        (this.__count = el('span.qv-one-click-zdc-review-view--count')),
      ),
      (this.__grid = el('div.qv-one-click-zdc-review-view--grid')),
      this._actionBar,
    );
  }

  override init(): void {
    super.init();
    const { BACK, CONFIRM } = QVOneClickZDCReviewActionBarView.Event;
    this._header.init();
    // The shared header can also offer the requirements, which are not wanted on this screen.
    this._header.setRequirementsDisplay(false);
    this._actionBar.init();
    // The bar's events are renamed to those of this view, so the controller can listen in one
    // place and never reaches for the bar.
    this._actionBar.addTarget(this, () => this._triggerActions(QVOneClickZDCReviewView.Event.BACK), BACK);
    this._actionBar.addTarget(this, () => this._triggerActions(QVOneClickZDCReviewView.Event.CONFIRM), CONFIRM);
  }

  /**
   * Replaces the whole list, so an empty one leaves an empty grid. The title count is not updated
   * and needs its own call.
   */
  setItems(entries: readonly ItemEntry[]): void {
    // Without clearing first, a second call would add its tiles behind the old ones: after 3
    // players and then 2, the grid would show 5.
    this._clearTileViews();
    for (const { item, isInSquad } of entries) {
      // Each tile gets an object of its own, held by its tap handler, so the event names the right
      // player without looking up a position.
      const tap: ItemTap = { item };
      this._addTileView((tile) => {
        tile.setItem(item, isInSquad);
        tile.addTarget(
          this,
          () => this._triggerActions(QVOneClickZDCReviewView.Event.ITEM_CHEVRON_TAP, tap),
          QVOneClickZDCWorkAreaItemView.Event.CHEVRON_TAP,
        );
      });
    }
    // Done once after the loop, so that the layout sees the complete list rather than being worked
    // out again for each tile.
    this.layoutSubviews();
  }

  setTitleCount(count: number): void {
    const { Localization } = services;
    // The number is formatted for the user's language before it goes into the sentence, since the
    // text takes it as a finished string.
    const number = Localization.localizeNumber(count);
    this.__count.textContent = Localization.localize('zdc.oneclick.review.itemcount', [number]);
  }

  setProgressBar(submittedScore: number, selectedScore: number, scoreRequirement: number): void {
    this._header.setProgressBar(submittedScore, selectedScore, scoreRequirement);
  }

  setConfirmEnabled(on: boolean): void {
    this._actionBar.setConfirmEnabled(on);
  }

  /**
   * Hides or shows both buttons together. To block only the submission, use setConfirmEnabled,
   * which leaves the way back in place.
   */
  setButtonBarDisplay(on: boolean): void {
    this._actionBar.setDisplay(on);
  }
}
