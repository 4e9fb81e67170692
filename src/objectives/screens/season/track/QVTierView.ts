/*
 * Builds the tile for one step of a reward track, with title, label, buttons and a carousel of
 * rewards, and leaves the behaviour of the info button to subclasses. init() has to run before the
 * info button can react, and that button stays off until toggleRewardsInfoButton() turns it on.
 * The state shows purely as a style class, which setState() swaps, so the tile keeps no record of
 * the state itself.
 */
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { BaseRewardsCarouselView } from '../../../../store/rewards/BaseRewardsCarouselView.ts';
import { QVGameModesRewardsCarouselView } from './QVGameModesRewardsCarouselView.ts';
import { TierViewState } from './TierViewState.ts';

/** One step of a reward track. */
export class QVTierView extends KXTargetActionView {
  /** The style classes of the states that a tile of this class shows. */
  protected static readonly stateClasses: ReadonlyMap<TierViewState, string> = new Map<TierViewState, string>([
    [TierViewState.IN_PROGRESS, 'in-progress'],
    [TierViewState.REDEEM_REWARDS, 'redeem'],
    [TierViewState.COMPLETE, 'complete'],
    [TierViewState.OBTAINED, 'obtained'],
  ]);

  id = 0;
  protected __title!: HTMLElement;
  protected __label!: HTMLElement;
  protected _rewardsCarousel!: BaseRewardsCarouselView;
  protected _rewardsInfoBtn!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    const claimButton = this._own(new QVStandardButtonControl());
    claimButton.addClass('primary qv-tier-view--button');
    this._rewardsCarousel = this._own(new QVGameModesRewardsCarouselView());
    this._rewardsCarousel.addClass('carousel');
    this._rewardsInfoBtn = this._own(new QVImageButtonControl());
    this._rewardsInfoBtn.addClass('qv-tier-view--button--info info-btn');
    return el(
      'div.qv-tier-view',
      el('div.qv-tier-view--overlay', el('span', services.Localization.localize('common.event.complete'))),
      el(
        'div.qv-tier-view--meta',
        (this.__title = el('h3.qv-tier-view--title')),
        (this.__label = el('span.qv-tier-view--label')),
        claimButton,
      ),
      this._rewardsCarousel,
      el('div.qv-tier-view--choices', el('span')),
      this._rewardsInfoBtn,
    );
  }

  override init(): void {
    super.init();
    this._rewardsInfoBtn.init();
    // The handler is looked up on the instance, so a subclass that overrides onInfoButton() gets
    // the tap without adding a target of its own.
    this._rewardsInfoBtn.addTarget(this, this.onInfoButton, EventType.TAP);
    this._rewardsInfoBtn.setInteractionState(false);
    this.setInteractionState(true);
  }

  setId(id: number): void {
    this.id = id;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  /** Tiles of an upright track are "vertical", those of a lying one "horizontal". */
  setStyle(style: string): void {
    this.removeClass('horizontal vertical');
    this.addClass(style);
  }

  setState(state: TierViewState): void {
    // Goes through the constructor so that a subclass can bring its own stateClasses. The loop
    // also switches off the classes that don't match; a state missing from the map, such as LOCKED
    // or NONE, thus leaves none of them.
    const { stateClasses } = this.constructor as typeof QVTierView;
    for (const [shown, name] of stateClasses) this.toggleClass(name, shown === state);
  }

  toggleRewardsInfoButton(show: boolean): void {
    // Display and interaction change together, so the button takes no taps while it is hidden.
    this._rewardsInfoBtn.setDisplay(show);
    this._rewardsInfoBtn.setInteractionState(show);
  }

  resetRewardsCarousel(): void {
    this._rewardsCarousel.reset();
  }

  /** Tiles with a choice keep what there is to choose from. */
  setTierLevelRewardOptions(_options: readonly unknown[]): void {}

  override dealloc(): void {
    // The carousel is reset before the base class takes the view down.
    this.resetRewardsCarousel();
    super.dealloc();
  }

  protected onInfoButton(): void {}
}
