/*
 * Shows reward items as large cards, with texts around them and a general warning below.
 * setRewardItems makes one card for each item and keeps the cards in rewardItemViews, which the
 * view empties itself, both for a new list and in dealloc. The other texts are independent of the
 * cards and stay empty until they are set.
 */
import type { QVItemView } from '../../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';
import './QVLeagueRewardPreviewView.css';

/** What a new club gets from its leagues. */
export class QVLeagueRewardPreviewView extends KXView {
  private __subtitle!: HTMLElement;
  private __description!: HTMLElement;
  private __rewardItems!: HTMLElement;
  private __specialReward!: HTMLElement;
  private _warning!: QVWarningCardView;
  private rewardItemViews: QVItemView[] = [];

  protected override _generate(): HTMLElement {
    this._warning = this._own(new QVWarningCardView());
    this._warning.setInfoStyle(true);
    this._warning.setTransparent(true);
    return el(
      'section.qv-league-reward-preview',
      (this.__subtitle = el('h2')),
      (this.__description = el('p')),
      (this.__rewardItems = el('div.qv-league-reward-preview--items')),
      (this.__specialReward = el('h3')),
      this._warning,
    );
  }

  override init(): void {
    super.init();
    this._warning.setWarningText(services.Localization.localize('onboarding.league.warning'));
  }

  setSubtitle(text: string): void {
    this.__subtitle.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setSpecialRewardText(text: string): void {
    this.__specialReward.textContent = text;
  }

  setRewardItems(items: readonly QVItemEntity[]): void {
    // The new list replaces the old one, so an empty list just clears the cards.
    this.clearRewardItems();
    this.rewardItemViews = items.map((item) => {
      const card = QVItemViewFactory.createLargeItem(item);
      card.init();
      card.render(item);
      this.addSubview(card, this.__rewardItems);
      return card;
    });
    // Runs once, after the last card is in, and not for each card.
    this.layoutSubviews();
  }

  override dealloc(): void {
    this.clearRewardItems();
    super.dealloc();
  }

  private clearRewardItems(): void {
    // splice(0) empties the array and returns what it held, so no released card stays in the
    // field. A second call finds nothing and does no harm, as when dealloc follows an empty list.
    for (const card of this.rewardItemViews.splice(0)) card.dealloc();
  }
}
