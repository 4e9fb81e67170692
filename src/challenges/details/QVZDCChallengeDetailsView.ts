/*
 * Builds the body of a challenge panel: description, requirement lines and a rewards block that
 * holds either rows or a carousel. Both reward forms are created with the view, and
 * renderWithTableRows and renderWithCarousel each take the other form's element out of the page.
 * Nothing here puts it back, so one view should stay with one of the two. Both go through render
 * for the texts and requirements, then fill their own form with the awards of the set or of the
 * challenge. Row selections in the list are raised again from this view.
 */
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { QVRewardsCarouselView } from '../../store/rewards/QVRewardsCarouselView.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import './challengeDetails.css';
import { QVZDCChallengeRequirementsView } from './QVZDCChallengeRequirementsView.ts';
import { QVZDCGroupRewardListView } from './QVZDCGroupRewardListView.ts';

/**
 * What a challenge is about, asks for and pays. The only challenge of a set pays what the set pays: it is shown with
 * `useSetRewards`.
 */
export class QVZDCChallengeDetailsView extends KXTargetActionView {
  private __description!: HTMLElement;
  private _requirements!: QVZDCChallengeRequirementsView;
  private __rewardsTitle!: HTMLElement;
  private _rewardList!: QVZDCGroupRewardListView;
  private _carousel!: QVRewardsCarouselView;

  protected override _generate(): HTMLElement {
    this._requirements = this._own(new QVZDCChallengeRequirementsView());
    this._rewardList = this._own(new QVZDCGroupRewardListView());
    this._carousel = this._own(new QVRewardsCarouselView());
    return el(
      'div.qv-zdc-challenge-details-view',
      (this.__description = el('p.qv-zdc-challenge-details-view--description')),
      this._requirements,
      el('div.rewards-container', (this.__rewardsTitle = el('span.title')), this._rewardList, this._carousel),
    );
  }

  override init(): void {
    super.init();
    this._rewardList.init();
    this._rewardList.addTarget(this, this.bubbleEvent, UIListEvent.ROW_SELECT);
  }

  /**
   * Fills what both reward forms share and places no awards itself. Here useSetRewards only picks
   * the heading, so a caller must choose the awards by the same flag or heading and rewards
   * disagree.
   */
  render(challenge: QVZDCChallengeEntity, showPlayerCount = false, useSetRewards = false): void {
    const title = useSetRewards ? 'zdc.rewards.title' : 'zdc.rewards.challenge';
    this.__description.textContent = challenge.description;
    this.__rewardsTitle.textContent = services.Localization.localize(title);
    this.setChallengeRequirements(challenge, showPlayerCount);
  }

  renderWithTableRows(
    challenge: QVZDCChallengeEntity,
    setAwards: readonly QVRewardVO[],
    showPlayerCount = false,
    useSetRewards = false,
    tappableRewards = false,
  ): void {
    this._carousel.getRootElement().remove();
    this.render(challenge, showPlayerCount, useSetRewards);
    this._rewardList.setRewards(useSetRewards ? setAwards : challenge.awards, tappableRewards);
  }

  /** The rewards stay the same for as long as the view is there. */
  renderWithCarousel(
    challenge: QVZDCChallengeEntity,
    setAwards: readonly QVRewardVO[],
    showPlayerCount = false,
    useSetRewards = false,
  ): void {
    this._rewardList.getRootElement().remove();
    this.render(challenge, showPlayerCount, useSetRewards);
    // Once the carousel reports isOn, rendering again refreshes texts and requirements without
    // setting it up a second time.
    if (!this._carousel.isOn()) this._carousel.setupRewards(useSetRewards ? setAwards : challenge.awards);
  }

  /**
   * Can be called alone to redo the requirement lines while description and rewards stay as they
   * are.
   */
  setChallengeRequirements(challenge: QVZDCChallengeEntity, showPlayerCount: boolean): void {
    this._requirements.renderChallengeRequirements(challenge, showPlayerCount);
  }

  private bubbleEvent(_list: object, event: string, selection: unknown): void {
    this._triggerActions(event, selection);
  }
}
