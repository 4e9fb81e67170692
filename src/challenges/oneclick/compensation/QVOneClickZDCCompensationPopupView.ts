/*
 * Lists, for each ended challenge, the score reached, an optional name and the rewards, above a
 * single claim button. The controller's side sets the texts and calls setRewards, which rebuilds
 * the whole list; a tap on the button is passed on as CLAIM_TAP. Phones get a row for each reward
 * and other layouts a carousel for each challenge. These views come and go with the list, so they
 * are kept in parts and released by clearList.
 */
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import { isPhone } from '../../../core/appMain.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { buildRewardLineWithAmount } from '../../../items/rewardLine.ts';
import { markBound } from '../../../items/rewards/markBound.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { QVRewardIconView } from '../../../objectives/screens/rewards/QVRewardIconView.ts';
import { services } from '../../../registries.ts';
import { QVRewardsCarouselView } from '../../../store/rewards/QVRewardsCarouselView.ts';
import { createPackPicture } from '../../../store/rewards/rewardPictures.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { QVZDCCompensationRewardDTO } from '../../data/QVZDCFactory.ts';
import './QVOneClickZDCCompensationPopupView.css';

/**
 * An item becomes a small card, a pack its picture, and everything else an icon. The card and the
 * icon are initialised and rendered here, so the caller can insert the result as it is, but has to
 * deallocate it.
 */
function createGraphic(reward: QVRewardVO): KXView {
  if (reward.item) {
    const card = QVItemViewFactory.createSmallItem(reward.item);
    card.init();
    card.supportSecondaryViews = false;
    card.render(reward.item);
    return card;
  }
  if (reward.isPack) return createPackPicture(reward);
  const icon = new QVRewardIconView();
  icon.init();
  icon.render(reward, true);
  return icon;
}

/** What the user gets for challenges that ended before they were done. */
export class QVOneClickZDCCompensationPopupView extends KXTargetActionView {
  /**
   * Claiming itself happens elsewhere; the view just reports the tap.
   */
  static readonly Event = textEnum({ CLAIM_TAP: 'QVOneClickZDCCompensationPopupView.Event.CLAIM_TAP' });

  private __title!: HTMLElement;
  private __subtitle!: HTMLElement;
  private __list!: HTMLElement;
  private _btnClaim!: QVStandardButtonControl;
  /** The pictures and carousels of the list. */
  private parts: KXView[] = [];

  protected override _generate(): HTMLElement {
    this._btnClaim = this._own(new QVStandardButtonControl());
    this._btnClaim.addClass('primary');
    return el(
      'div.qv-one-click-zdc-compensation-popup-view',
      el(
        'header.qv-one-click-zdc-compensation-popup-view--header',
        (this.__title = el('h1.qv-one-click-zdc-compensation-popup-view--title')),
        (this.__subtitle = el('p.qv-one-click-zdc-compensation-popup-view--subtitle')),
      ),
      (this.__list = el('div.qv-one-click-zdc-compensation-popup-view--list')),
      el('footer.qv-one-click-zdc-compensation-popup-view--footer', this._btnClaim),
    );
  }

  override init(): void {
    super.init();
    const { CLAIM_TAP } = QVOneClickZDCCompensationPopupView.Event;
    this._btnClaim.init();
    this._btnClaim.addTarget(this, () => this._triggerActions(CLAIM_TAP), EventType.TAP);
  }

  override dealloc(): void {
    // The parts aren't passed to _own, so they are released here, before the view itself goes.
    this.clearList();
    super.dealloc();
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setSubtitle(text: string): void {
    this.__subtitle.textContent = text;
  }

  setButtonText(text: string): void {
    this._btnClaim.setText(text);
  }

  /**
   * Replaces the former list. The layout is read during this call, so a list that is already built
   * keeps its form when the layout changes, until the next call.
   */
  setRewards(records: readonly QVZDCCompensationRewardDTO[]): void {
    this.clearList();
    this.__list.classList.toggle('is-carousel', !isPhone());
    for (const record of records) this.addChallenge(record);
  }

  private clearList(): void {
    // splice(0) empties the array and returns what was in it, so a second call can't deallocate
    // the same view twice.
    for (const part of this.parts.splice(0)) part.dealloc();
    this.__list.replaceChildren();
  }

  /**
   * A score of 1200 with a requirement of 2000 is shown as a fraction of the two localized
   * numbers. Without a reward name the heading is left out altogether, rather than added empty.
   */
  private addChallenge({ submittedScore, scoreRequirement, rewardName, rewards }: QVZDCCompensationRewardDTO): void {
    const { Localization } = services;
    const numbers = [submittedScore, scoreRequirement].map((score) => Localization.localizeNumber(score));
    const score = Localization.localize('zdc.requirements.fraction', numbers);
    const challenge = el(
      'div.qv-one-click-zdc-compensation-popup-view--challenge',
      el(
        'div.qv-one-click-zdc-compensation-popup-view--challenge-header',
        el('span.qv-one-click-zdc-compensation-popup-view--challenge-score', score),
        ...(rewardName ? [el('h2.qv-one-click-zdc-compensation-popup-view--challenge-title', rewardName)] : []),
      ),
    );
    this.__list.append(challenge); // before the slides, which take its width
    // Both layouts fill the same block: rows are appended to it directly, while the carousel adds
    // itself in addCarousel.
    if (isPhone()) challenge.append(...rewards.map((reward) => this.createRow(reward)));
    else this.addCarousel(challenge, rewards);
  }

  private createRow(reward: QVRewardVO): HTMLElement {
    const graphic = createGraphic(reward);
    // The row is a plain element that can't release the view inside it, so the graphic is noted
    // here for clearList.
    this.parts.push(graphic);
    const line = el(
      'span.qv-one-click-zdc-compensation-popup-view--reward-description',
      buildRewardLineWithAmount(reward, services.Localization),
    );
    markBound(line, reward);
    return el(
      'div.qv-one-click-zdc-compensation-popup-view--reward',
      el('div.qv-one-click-zdc-compensation-popup-view--reward-graphic', graphic),
      line,
    );
  }

  /**
   * The order matters: init comes before the root element is used, and the rewards come last, once
   * the carousel is in the block and can take its width.
   */
  private addCarousel(challenge: HTMLElement, rewards: readonly QVRewardVO[]): void {
    const carousel = new QVRewardsCarouselView();
    carousel.addClass('qv-one-click-zdc-compensation-popup-view--carousel');
    carousel.init();
    this.parts.push(carousel);
    challenge.append(carousel.getRootElement());
    carousel.setupRewards(rewards);
  }
}
