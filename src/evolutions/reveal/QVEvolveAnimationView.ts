import { QVLargePlayerItemView } from '../../cards/players/QVLargePlayerItemView.ts';
import { textEnum } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { CountingNumber } from '../../ui/controls/numbers/CountingNumber.ts';
import './QVEvolveAnimationView.css';

/** How often it looks whether the cards are there, in ms. */
const LOADING_CHECK = 10;
/** How long the rating counts, in ms. */
const COUNT = 600;

/**
 * A player's card burns out to white and gives way to the one after an evolution, before four leaves that open. The style
 * sheet moves it all, so that it runs smoothly on slow phones, and not at all where the user wants no motion.
 */
export class QVEvolveAnimationView extends KXTargetActionView {
  static readonly Events = textEnum({ SKIP_ANIMATION: 'SKIP_ANIMATION' });

  private __upgraded!: HTMLElement;
  private _currentCard!: QVLargePlayerItemView;
  private _upgradedCard!: QVLargePlayerItemView;
  private _skipButton!: QVStandardButtonControl;
  private rating: CountingNumber | undefined;
  private loadingTimer = 0;

  protected override _generate(): HTMLElement {
    this._currentCard = this._own(new QVLargePlayerItemView());
    this._upgradedCard = this._own(new QVLargePlayerItemView());
    this._skipButton = this._own(new QVStandardButtonControl());
    this._skipButton.addClass('skip-button');
    return el(
      'div.qv-evolve-animation-view',
      el('div.k-leaves'),
      el('div.animated-current-item-shell', this._currentCard, el('i.flash'), el('i.edge')),
      (this.__upgraded = el('div.animated-upgraded-item-shell', this._upgradedCard, el('i.sweep'))),
      this._skipButton,
    );
  }

  override init(): void {
    super.init();
    this._skipButton.init();
    this._skipButton.setText(services.Localization.localize('academy.slot.skipButton'));
    this._skipButton.addTarget(
      this,
      () => this._triggerActions(QVEvolveAnimationView.Events.SKIP_ANIMATION),
      EventType.TAP,
    );
  }

  /** The player as he or she was, and is now. */
  generateItem(current: QVItemEntity, upgraded: QVItemEntity): void {
    for (const card of [this._currentCard, this._upgradedCard]) {
      card.init();
      card.supportSecondaryViews = false;
      card.render(card === this._currentCard ? current : upgraded);
    }
    this.getRootElement().ariaLabel = this._upgradedCard.getRootElement().ariaLabel;
    this.rating = new CountingNumber(this.__upgraded.querySelector('.rating')!);
    this.rating.set(current.rating);
    this._addListener(EventType.ANIMATIONEND, this.__upgraded, ({ target }) => {
      if (target === this.__upgraded) this.showRise(current, upgraded);
    });
  }

  /** Begins when the pictures of both cards are there. */
  runAnimation(): void {
    const isLoaded = this._currentCard.areAssetsLoaded() && this._upgradedCard.areAssetsLoaded();
    if (isLoaded) this.addClass('running');
    else this.loadingTimer = window.setTimeout(() => this.runAnimation(), LOADING_CHECK);
  }

  override dealloc(): void {
    window.clearTimeout(this.loadingTimer);
    this.rating?.dealloc();
    super.dealloc();
  }

  /** The new card has come: now its rating counts up, and each figure that is higher than before flashes. */
  private showRise(current: QVItemEntity, upgraded: QVItemEntity): void {
    this.rating?.countTo(upgraded.rating, { duration: COUNT });
    const before = current.getAttributes();
    const figures = this.__upgraded.querySelectorAll('.item-view--player-stat');
    for (const [index, value] of upgraded.getAttributes().entries()) {
      figures[index]?.classList.toggle('risen', value > before[index]!);
    }
  }
}
