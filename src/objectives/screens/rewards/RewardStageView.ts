/*
 * Presents the rewards that a user has got, with one large view in front and a row of small ones
 * to choose from. Setting the rewards builds both rows and, for more than one, the carousel that
 * links them. Taps and slide changes meet in one place that marks the current reward and starts
 * its count. Heroes, thumbs and tap areas follow the order of the rewards, so one index serves
 * them all. A reset releases everything and precedes each new set.
 */
import type { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { JWGameMode } from '../../../backend/wire/objectives.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { flyToWallet } from '../../../signin/navigation/flyToWallet.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { CarouselContainerView } from '../../../ui/controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../../../ui/controls/carousel/CarouselPropertiesDTO.ts';
import { TapArea } from '../../../ui/controls/carousel/TapArea.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { JWRewardView } from './JWRewardView.ts';
import type { AnyReward } from './offeredRewards.ts';
import { RewardHeroView } from './RewardHeroView.ts';
import './RewardStageView.css';
import { describeRewardWithAmount, isEventToken } from './rewardTexts.ts';

/** Coins of other modes are not in this one's wallet. */
function isForWallet(reward: AnyReward): boolean {
  // Event tokens count whichever back end they come from, before the mode is looked at.
  if (isEventToken(reward)) return true;
  // A coin reward of the game mode passes, and so does a season one whose mode is VOQ. One for
  // CLUB does not.
  return reward.isCoin && !(reward instanceof JWRewardVO && reward.gameMode !== JWGameMode.VOQ);
}

/** One of several rewards, small. A tap brings it to the front. */
class Thumb extends JWRewardView {
  /**
   * Wraps the view's root. The stage appends and scrolls to this button, not to the view itself.
   */
  readonly button: HTMLElement;
  private readonly area: TapArea;

  constructor(reward: AnyReward, onTap: () => void) {
    super();
    this.init();
    // Hides all texts, so only the picture is visible. The button's label says in words what it
    // shows.
    this.render(reward, true, true, true);
    this.button = el(
      'button.reward-stage--thumb',
      { type: 'button', ariaLabel: describeRewardWithAmount(reward) },
      this,
    );
    this.area = new TapArea(this.button, onTap);
  }

  override dealloc(): void {
    this.area.dealloc();
    // The button lies outside the view's own root, so it has to be removed separately.
    this.button.remove();
    super.dealloc();
  }
}

/** What the user has got: four leaves open, the reward rises before them. Of several, one is in front. */
export class RewardStageView extends KXView {
  private _carousel!: CarouselContainerView;
  private __thumbs!: HTMLElement;
  private rewards: readonly AnyReward[] = [];
  private heroes: readonly RewardHeroView[] = [];
  /**
   * Stays empty for a single reward, as do the tap areas of the heroes.
   */
  private thumbs: readonly Thumb[] = [];
  private heroAreas: readonly TapArea[] = [];

  protected override _generate(): HTMLElement {
    this._carousel = this._own(new CarouselContainerView());
    return el(
      'section.reward-stage',
      el('div.k-leaves'),
      this._carousel,
      (this.__thumbs = el('div.reward-stage--thumbs')),
    );
  }

  /**
   * The stage has to be in the page: the slides take its width. The callback hears that another of several rewards has come to
   * the front, or that the one in front was tapped.
   */
  setRewards(rewards: readonly AnyReward[], gen4Console?: Gen4Console, onChange?: () => void): void {
    // Releases the views of an earlier call, so the stage can be filled again without clearing it
    // first.
    this.reset();
    this.rewards = rewards;
    this.toggleClass('several', rewards.length > 1);
    this.heroes = rewards.map((reward) => new RewardHeroView(reward, gen4Console));
    for (const hero of this.heroes) this._carousel.appendElem(hero.getRootElement());
    // A single reward gets no carousel, no thumbs and no tap areas, so the callback is not called
    // for it.
    if (rewards.length > 1) {
      const bring = (index: number): void => {
        // A tap on the reward in front reports at once, as no slide change follows. Any other tap
        // only moves the carousel, and the report comes from afterChange.
        if (index === this.getCurrentSlide()) onChange?.();
        else this._carousel.goTo(index);
      };
      this.thumbs = rewards.map((reward, index) => new Thumb(reward, () => bring(index)));
      this.heroAreas = this.heroes.map((hero, index) => new TapArea(hero.getRootElement(), () => bring(index)));
      this.__thumbs.append(...this.thumbs.map(({ button }) => button));
      const container = this._carousel.getRootElement();
      this._carousel.setup(Object.assign(new CarouselPropertiesDTO(), { container, controls: false }));
      this._carousel.afterChange(() => {
        // Runs before the callback, so the caller finds the new reward already marked.
        this.bringToFront();
        this.thumbs[this.getCurrentSlide()]?.button.scrollIntoView({
          behavior: 'smooth',
          block: 'nearest',
          inline: 'center',
        });
        onChange?.();
      });
    }
    // The first reward is marked and starts counting here, without waiting for a slide change.
    this.bringToFront();
  }

  /** Counted from 0. */
  getCurrentSlide(): number {
    // A negative index from the carousel is taken as 0, so callers can use the result as an index
    // into the heroes.
    return Math.max(0, this._carousel.getCurrentSlide());
  }

  /** Has what the wallet counts fly there, from where it is seen. */
  sendToWallet(): void {
    const current = this.getCurrentSlide();
    for (const [index, reward] of this.rewards.entries()) {
      // The reward in front flies from its large picture, the others from their thumbs. With three
      // rewards and the second in front, these are thumb 0, hero 1 and thumb 2. A lone reward is
      // at index 0 and needs no thumb.
      const view = index === current ? this.heroes[index] : this.thumbs[index];
      if (view && isForWallet(reward)) flyToWallet(view.getPicture());
    }
  }

  reset(): void {
    this._carousel.teardown();
    // The tap areas go before the heroes, as they are attached to the heroes' elements.
    for (const view of [...this.heroAreas, ...this.heroes, ...this.thumbs]) view.dealloc();
    this.rewards = [];
    this.heroes = [];
    this.thumbs = [];
    this.heroAreas = [];
  }

  override dealloc(): void {
    this.reset();
    super.dealloc();
  }

  private bringToFront(): void {
    const current = this.getCurrentSlide();
    for (const [index, hero] of this.heroes.entries()) hero.toggleClass(UIState.SELECTED, index === current);
    // Null takes the attribute away, so only the current thumb carries it.
    for (const [index, { button }] of this.thumbs.entries()) button.ariaCurrent = index === current ? 'true' : null;
    // Safe to repeat on each change, as a hero that has begun to count ignores the call.
    this.heroes[current]?.countUp();
  }
}
