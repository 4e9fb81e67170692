/*
 * Builds the tile of one level: title and label, a carousel of rewards and an action button. The
 * setters for the reward flow and the sets only store them; setupRewardsCarousel turns both into
 * views and so has to come after them. The state decides whether the action button reacts, and
 * presses and swipes leave the tile as events. The tile keeps the reward views and the warning
 * card itself and gives them up in dealloc.
 */
import { JWRewardGrantType } from '../../../../backend/wire/objectives.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { QVWarningCardView } from '../../../../ui/controls/texts/QVWarningCardView.ts';
import type { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardsCarouselView } from '../../rewards/JWRewardsCarouselView.ts';
import { JWRewardView } from '../../rewards/JWRewardView.ts';
import { toggleTokenLimitWarning } from '../../rewards/toggleTokenLimitWarning.ts';
import './JWCampaignTierView.css';
import { QVTierView } from './QVTierView.ts';
import { TierViewState } from './TierViewState.ts';

const Event = textEnum({
  ACTION_BUTTON: 'JWCampaignTierView.Event.ACTION_BUTTON',
  REWARDS_INFO: 'JWCampaignTierView.Event.REWARDS_INFO',
  SLIDE_CHANGE: 'JWCampaignTierView.Event.SLIDE_CHANGE',
});

const { COMPLETE, IN_PROGRESS, LOCKED, REDEEM_REWARDS } = TierViewState;

/** What a level of the season brings, without or with the premium pass. */
export class JWCampaignTierView extends QVTierView {
  static readonly Event = Event;
  protected static override readonly stateClasses = new Map<TierViewState, string>([
    [IN_PROGRESS, 'in-progress'],
    [REDEEM_REWARDS, 'redeem'],
    [COMPLETE, 'complete'],
    [LOCKED, 'locked'],
  ]);

  /**
   * Only narrows the type: declare emits no field, so nothing here overwrites a value that was set
   * while the base constructor ran.
   */
  declare protected _rewardsCarousel: JWRewardsCarouselView;
  private _actionBtn!: QVStandardButtonControl;
  private __footer!: HTMLElement;
  private __choiceNumber!: HTMLElement;
  private rewardViews: JWRewardView[] = [];
  private levelRewardSets: readonly JWRewardSetEntity[] = [];
  /**
   * Decides in createRewardViews whether a set becomes a single view or one view per reward.
   */
  private rewardFlow: JWRewardGrantType = JWRewardGrantType.BUNDLE;
  private warningCard: QVWarningCardView | undefined;

  protected override _generate(): HTMLElement {
    this._rewardsInfoBtn = this._own(new QVImageButtonControl());
    this._rewardsInfoBtn.addClass('jw-campaign-tier-view--button-info info-btn');
    this._rewardsCarousel = this._own(new JWRewardsCarouselView());
    this._rewardsCarousel.addClass('carousel');
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('k-soft mini jw-campaign-tier-view--button');
    return el(
      'div.jw-campaign-tier-view',
      el('div.jw-campaign-tier-view--header', this._rewardsInfoBtn),
      el(
        'div.jw-campaign-tier-view--meta',
        (this.__title = el('h3.jw-campaign-tier-view--title')),
        (this.__label = el('span.jw-campaign-tier-view--label')),
      ),
      this._rewardsCarousel,
      el('div.jw-campaign-tier-view--choices', (this.__choiceNumber = el('span'))),
      (this.__footer = el('div.jw-campaign-tier-view--footer', this._actionBtn)),
    );
  }

  override init(): void {
    super.init();
    this._actionBtn.init();
    // Buttons on several tiles can bear the same text. The title as description tells users of a
    // screen reader which level this one belongs to.
    this._actionBtn.getRootElement().ariaDescribedByElements = [this.__title];
    this._actionBtn.addTarget(this, this.onActionButton, EventType.TAP);
    // Stays off until setState names a state in which there is something to press.
    this._actionBtn.setInteractionState(false);
    this._rewardsInfoBtn.setAccessibleName(services.Localization.localize('season.rewards.info'));
  }

  override setState(state: TierViewState): void {
    super.setState(state);
    // LOCKED counts too, because the button of a locked premium tile leads to the upgrade instead
    // of a claim.
    this._actionBtn.setInteractionState(state === REDEEM_REWARDS || state === LOCKED);
  }

  setBtnText(text: string): void {
    this._actionBtn.setText(text);
  }

  /** Answers whether the button could take the focus. */
  focusAction(): boolean {
    this._actionBtn.focus();
    // focus() has no effect on a disabled or hidden button, so the document is asked where the
    // focus really is.
    return document.activeElement === this._actionBtn.getRootElement();
  }

  toggleActionButtonDisplay(show: boolean): void {
    this._actionBtn.setVisibility(show);
  }

  setProgress(xpNeeded: number): void {
    const { Localization } = services;
    const amount = [Localization.localizeNumber(xpNeeded)];
    // A level at 500 XP with 300 earned is passed 200 and shows it; at 0 or below the level is
    // reached and the label is emptied.
    this.__label.textContent = xpNeeded > 0 ? Localization.localize('scmp.campaign.xpNeeded', amount) : '';
  }

  setPremiumLabel(): void {
    this.__label.textContent = services.Localization.localize('meta.premium');
  }

  setTierRewardFlow(flow: JWRewardGrantType): void {
    this.rewardFlow = flow;
  }

  override setTierLevelRewardOptions(sets: readonly JWRewardSetEntity[]): void {
    this.levelRewardSets = sets;
  }

  /** To be called once the tile has its final size. A single reward has nothing to be swiped to. */
  setupRewardsCarousel(): void {
    const sets = this.levelRewardSets;
    // Swiping is a choice only between several sets, so a lone set gets no callback and raises no
    // SLIDE_CHANGE.
    if (sets.length > 1) this._rewardsCarousel.setAfterChangeFunction(() => this.onSlideChange());
    // Has to come before the new list is assigned, or the old views would be lost without being
    // released.
    this.clearRewards();
    // Three sets to choose from with one reward each give three slides. One bundle of three
    // rewards gives a single slide, and swiping stays off.
    this.rewardViews = sets.flatMap((set) => this.createRewardViews(set));
    this._rewardsCarousel.setupMetaRewards(this.rewardViews, this.rewardViews.length > 1);
  }

  /** Counted from 0; -1 while there is nothing to swipe. */
  getCurrentSlide(): number {
    return this._rewardsCarousel.getCurrentSlide();
  }

  setTokenLimitWarning(show: boolean): void {
    this.warningCard = toggleTokenLimitWarning(this.warningCard, show, this.__footer);
    this.warningCard?.setTransparent(true);
    this.toggleClass('at-limit', show);
  }

  override dealloc(): void {
    // Goes before super.dealloc because it still works on the footer and on the tile's classes.
    this.setTokenLimitWarning(false);
    super.dealloc();
    this.clearRewards();
  }

  protected override onInfoButton(): void {
    if (this.isInteractionEnabled()) this._triggerActions(Event.REWARDS_INFO);
  }

  private onActionButton(): void {
    if (this.isInteractionEnabled()) this._triggerActions(Event.ACTION_BUTTON);
  }

  private onSlideChange(): void {
    // Slides count from 0 and the text from 1: slide 1 is shown as option 2.
    const option = [this.getCurrentSlide() + 1];
    this.__choiceNumber.textContent = services.Localization.localize('scmp.campaign.reward.optionNumber', option);
    this._triggerActions(Event.SLIDE_CHANGE);
  }

  private createRewardViews({ isDisplayAward, rewards }: JWRewardSetEntity): JWRewardView[] {
    // A bundle with a single reward is drawn like that reward alone, and an empty set gives no
    // view at all.
    if (this.rewardFlow !== JWRewardGrantType.BUNDLE || rewards.length < 2) {
      return rewards.map((reward) => {
        const view = new JWRewardView();
        view.init();
        view.render(reward);
        return view;
      });
    }
    const view = new JWRewardView();
    // The lowest priority number comes first: of 3, 1 and 2, the reward with 1 stands for the
    // bundle, provided the set has isDisplayAward. Otherwise the general bundle picture is drawn.
    const [first] = rewards.toSorted((one, other) => one.priority - other.priority);
    view.init();
    if (isDisplayAward && first) view.render(first, true, true);
    else view.renderBundle();
    view.setLabel(services.Localization.localize('meta.reward.bundle'));
    return [view];
  }

  private clearRewards(): void {
    // splice(0) empties the list first, so a later call finds nothing to release again.
    for (const view of this.rewardViews.splice(0)) view.dealloc();
  }
}
