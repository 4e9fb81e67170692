/*
 * Draws a screen with a carousel of cards and a panel about the card in front, between a header
 * and a footer with buttons. Scrolls and the exit, back and continue taps leave it as actions of
 * its own `Event`; the owner answers them by calling the setters. `_generate` has to build the
 * elements before `init` or a setter touches them, and `init` connects the controls. The cards go
 * to the carousel, while the rows of the panel are kept here, so that they can be released when
 * others replace them.
 */
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import { textEnum } from '../../../core/base/enums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { QVItemInfoChangeButtonControl } from '../../../signin/navigation/QVItemInfoChangeButtonControl.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { CardCarouselView } from '../../parts/CardCarouselView.ts';
import './QVAcademySlotRewardsView.css';

const Event = textEnum({
  BACK: 'QVAcademySlotRewardsView.Event.BACK',
  CONTINUE: 'QVAcademySlotRewardsView.Event.CONTINUE',
  EXIT: 'QVAcademySlotRewardsView.Event.EXIT',
  /** Comes with the `index` of the card in front. */
  CAROUSEL_SCROLLED: 'QVAcademySlotRewardsView.Event.CAROUSEL_SCROLLED',
});

/** The choices of a level: how each would leave the player, and what it gives. */
export class QVAcademySlotRewardsView extends KXTargetActionView {
  static readonly Event = Event;
  private _infoButton!: QVItemInfoChangeButtonControl;
  private _exitButton!: QVImageButtonControl;
  private _carousel!: CardCarouselView;
  private _backButton!: QVStandardButtonControl;
  private _continueButton!: QVStandardButtonControl;
  private __description!: HTMLElement;
  private __selected!: HTMLElement;
  private __rewardTitle!: HTMLElement;
  private __rewards!: HTMLElement;
  /**
   * The rows now in the panel. They are made outside and never pass through `_own`, so
   * `clearRewards` has to release them.
   */
  private rows: readonly KXView[] = [];

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._infoButton = this._own(new QVItemInfoChangeButtonControl());
    this._exitButton = this._own(new QVImageButtonControl());
    this._exitButton.addClass('exit-btn');
    this._carousel = this._own(new CardCarouselView());
    this._backButton = this._own(new QVStandardButtonControl());
    this._backButton.addClass('text');
    this._continueButton = this._own(new QVStandardButtonControl());
    this._continueButton.addClass('primary');
    return el(
      'div.qv-academy-slot-rewards-view',
      el(
        'header',
        this._exitButton,
        el('h1.title.k-cut', Localization.localize('academy.slot.reward.pick')),
        this._infoButton,
      ),
      el(
        'div.qv-academy-slot-rewards-view--content',
        (this.__description = el('p.description')),
        this._carousel,
        (this.__selected = el(
          'p.item-selected-description',
          Localization.localize('playerpicks.modal.option.selected'),
        )),
        el('section.k-panel.rewards-content', (this.__rewardTitle = el('h2')), (this.__rewards = el('div'))),
      ),
      el('footer.qv-st-button-group', this._backButton, this._continueButton),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._carousel.init();
    // The third argument goes on untouched as the data of the action; the controller reads its
    // `index`.
    this._carousel.addTarget(
      this,
      (_, _event, page) => this._triggerActions(Event.CAROUSEL_SCROLLED, page),
      EventType.CHANGE,
    );
    this._infoButton.init();
    this._exitButton.setAccessibleName(Localization.localize('common.dialog.close'));
    this._backButton.setText(Localization.localize('common.dialog.back'));
    // `as const` keeps each pair a tuple, so that the loop below gets a button and an event
    // instead of a mix of both types.
    const buttons = [
      [this._exitButton, Event.EXIT],
      [this._backButton, Event.BACK],
      [this._continueButton, Event.CONTINUE],
    ] as const;
    for (const [button, event] of buttons) {
      button.init();
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  /**
   * `hasPrevious` is false on the first level, which takes the back button away there.
   */
  setNavigation(hasPrevious: boolean, continueText: string): void {
    this._backButton.setDisplay(hasPrevious);
    this._continueButton.setText(continueText);
  }

  /**
   * Builds new cards at each call. `startIndex` is a position in `items`, not the index of an
   * award.
   */
  setCarouselItems(items: readonly QVItemEntity[], startIndex: number): void {
    const cards = items.map((item) => {
      const card = QVItemViewFactory.createLargeItem(item);
      card.init();
      card.render(item);
      return card;
    });
    this._carousel.render(cards, startIndex);
  }

  /** What the choice in front gives, and whether it is the one that counts now. */
  setRewards(title: string, rows: readonly KXView[], isSelected: boolean): void {
    // Has to come before the field is overwritten, as the former rows can be reached only through
    // it. Nothing else here empties the container.
    this.clearRewards();
    this.rows = rows;
    this.__rewardTitle.textContent = title;
    this.__rewards.append(...rows.map((row) => row.getRootElement()));
    // With its second argument `toggle` sets or removes the class instead of flipping it, so equal
    // calls in a row give the same result.
    this.__selected.classList.toggle('selected', isSelected);
  }

  /**
   * This button has no action in `Event`: the owner listens to it directly and tells it which
   * state to show.
   */
  getItemInfoSwitchButton(): QVItemInfoChangeButtonControl {
    return this._infoButton;
  }

  override dealloc(): void {
    this.clearRewards();
    super.dealloc();
  }

  private clearRewards(): void {
    for (const row of this.rows) row.dealloc();
    // Leaves nothing to release twice: `dealloc` straight after a clearing finds an empty list.
    this.rows = [];
  }
}
