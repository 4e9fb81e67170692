/*
 * Builds the content of one evolution's screen and reports taps and page changes as events. It
 * keeps no evolution of its own, so the methods that draw are handed the slot and the page.
 * Drawing narrows in steps: render replaces the cards, then calls renderPage for the text around
 * the shown one, which ends in update for the clocks and buttons. init has to come before render,
 * as it prepares the panel and the carousel that render fills. The map of buttons lives on between
 * updates and decides whether the footer is built anew.
 */
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { QVCurrencyButtonControl } from '../../cards/search/prices/QVCurrencyButtonControl.ts';
import { textEnum } from '../../core/base/enums.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import { QVAcademyBaseLabelView } from '../parts/QVAcademyBaseLabelView.ts';
import { CardCarouselView } from '../parts/CardCarouselView.ts';
import { QVAcademyHeaderLabelView } from '../parts/QVAcademyHeaderLabelView.ts';
import { QVAcademyRepeatabilityStatusLabelView } from '../parts/QVAcademyRepeatabilityStatusLabelView.ts';
import { QVLargeAcademyPreviewView } from '../parts/QVLargeAcademyPreviewView.ts';
import { showTimeLeft } from '../parts/timeLeft.ts';
import './QVAcademySlotItemDetailsView.css';
import { getPreviewLooks } from './previewLooks.ts';
import { QVAcademySlotActionPanelView } from './QVAcademySlotActionPanelView.ts';
import { getSlotActions, SlotAction, type SlotActionButton } from './slotActions.ts';

const Event = textEnum({
  /** Comes with the `index` of the page: 0 for the whole evolution, then one for each level. */
  INDEX_CHANGE: 'QVAcademySlotItemDetailsView.Event.INDEX_CHANGE',
  /** Comes with the `action`, a `SlotAction`. */
  ACTION: 'QVAcademySlotItemDetailsView.Event.ACTION',
  PREVIEW_BIO: 'QVAcademySlotItemDetailsView.Event.PREVIEW_BIO',
});

/**
 * Partial on purpose: for an action without an entry createButton makes a standard button, so a
 * new paid action needs an entry here to show its currency.
 */
const currencies: Readonly<Partial<Record<SlotAction, GameCurrency>>> = {
  [SlotAction.BUY_COINS]: GameCurrency.COINS,
  [SlotAction.BUY_POINTS]: GameCurrency.POINTS,
};

function createButton(action: SlotAction): QVButtonControl {
  const currency = currencies[action];
  if (!currency) return new QVStandardButtonControl();
  const button = new QVCurrencyButtonControl();
  button.setCurrencyType(currency);
  return button;
}

/** An evolution in full: the cards that it leads to, one a level, and below them what the shown one is about. */
export class QVAcademySlotItemDetailsView extends KXTargetActionView {
  static readonly Event = Event;

  private _panel!: QVAcademySlotActionPanelView;
  private _carousel!: CardCarouselView;
  private _multiChoiceLabel!: QVLabelView;
  private _levelLabel!: QVAcademyHeaderLabelView;
  private _repeatability!: QVAcademyRepeatabilityStatusLabelView;
  private __time!: HTMLElement;
  private __footer!: HTMLElement;
  /**
   * Insertion order is the order in the footer, which renderActions compares with the wanted one.
   * The buttons are not passed to _own, so clearActionButtons has to release them.
   */
  private readonly buttons = new Map<SlotAction, QVButtonControl>();

  protected override _generate(): HTMLElement {
    this._multiChoiceLabel = this._own(new QVLabelView());
    this._multiChoiceLabel.setRoundedCorner(QVLabelView.Rounded.ROUND);
    this._levelLabel = this._own(new QVAcademyHeaderLabelView());
    this._repeatability = this._own(new QVAcademyRepeatabilityStatusLabelView());
    this._carousel = this._own(new CardCarouselView());
    this._panel = this._own(new QVAcademySlotActionPanelView());
    // The two elements assigned inside this call are kept because update and addButton write to
    // them later; the footer stays empty until the first update.
    return el(
      'div.qv-academy-slot-item-details-view',
      el(
        'div.qv-academy-slot-item-details-view--content',
        el(
          'div.qv-academy-slot-item-details-view--label-container',
          this._levelLabel,
          this._multiChoiceLabel,
          (this.__time = el('span.qv-academy-time-left')),
          this._repeatability,
        ),
        this._carousel,
        this._panel,
      ),
      (this.__footer = el('div.qv-academy-slot-item-details-view--footer')),
    );
  }

  override init(): void {
    super.init();
    this._panel.init();
    // Events of both children are passed on under this view's own names, so that a controller
    // listens to this view alone.
    this._panel.addTarget(
      this,
      () => this._triggerActions(Event.PREVIEW_BIO),
      QVAcademySlotActionPanelView.Event.PREVIEW_BIO,
    );
    this._carousel.init();
    this._carousel.addTarget(
      this,
      (_, _event, page) => this._triggerActions(Event.INDEX_CHANGE, page),
      EventType.CHANGE,
    );
  }

  /** Shows the evolution, with a page in front. To be called again when anything about it has changed. */
  render(slot: QVAcademySlotEntity, index: number): void {
    this._multiChoiceLabel.setLabel(
      slot.isMultiChoice ? services.Localization.localize('academy.slot.label.multichoice') : '',
    );
    // An empty slot has no player whose cards could be drawn, so looks take their place. The
    // captions follow the number of cards in whichever list was built.
    const cards = slot.isEmpty() ? this.createPreviews(slot) : this.createCards(slot);
    const captions = cards.map((_, page) => this.describeCard(page, slot.player.gender));
    this._carousel.render(cards, index, captions);
    this.renderPage(slot, index);
  }

  /** Shows what another page is about. */
  renderPage(slot: QVAcademySlotEntity, index: number): void {
    const { Localization } = services;
    const { COMPLETE, LOCKED } = QVAcademyBaseLabelView.Type;
    // Pages run one ahead of the array: page 1 reads levels[0], while page 0 reads levels[-1],
    // which is undefined and so selects the summary heading below.
    const level = slot.levels[index - 1];
    // Cleared first, because a level that is neither locked nor complete sets no icon and would
    // keep that of the page before.
    this._levelLabel.removeIcon();
    if (level?.isNotStarted()) this._levelLabel.setIcon(LOCKED);
    if (level?.isComplete()) this._levelLabel.setIcon(COMPLETE);
    this._levelLabel.setLabel(
      level
        ? Localization.localize('academy.itemdetails.header.currentlevel', [index, slot.getTotalLevels()])
        : Localization.localize('academy.itemdetails.header.summary'),
    );
    this._panel.render(slot, level);
    this.update(slot, index);
  }

  /** Shows what time changes. To be called once a second. */
  update(slot: QVAcademySlotEntity, index: number): void {
    const { REPEAT, REPEAT_COOLDOWN } = QVAcademyBaseLabelView.Type;
    // The end of enrolment goes before the end of the evolution: a slot with both deadlines shows
    // the first until it is started and the second from then on.
    const canBeEntered = slot.status === AcademySlotState.NOT_STARTED && slot.hasEnrolmentExpiry();
    if (canBeEntered) showTimeLeft(this.__time, 'enrolment', slot.getEnrollmentTimeRemaining());
    else if (slot.hasExpiry()) showTimeLeft(this.__time, 'expiry', slot.getEvolutionsTimeRemaining());
    // Hidden when neither deadline applies, or the text of an earlier call would remain.
    this.__time.style.display = canBeEntered || slot.hasExpiry() ? '' : 'none';
    this._repeatability.setDisplay(slot.isRepeatable());
    if (slot.isRepeatable()) {
      this._repeatability.setIcon(slot.isOnCooldown() ? REPEAT_COOLDOWN : REPEAT);
      this._repeatability.setLabel(QVAcademyUtils.formatRepeatabilityInfo(slot));
    }
    this._panel.updateTime(slot, slot.levels[index - 1]);
    // Worked out at each tick, so a button can come, go or be disabled without a full render.
    this.renderActions(getSlotActions(slot));
  }

  /** To be called when it leaves the page. */
  destroyCarousel(): void {
    this._carousel.reset();
  }

  override dealloc(): void {
    this.clearActionButtons();
    super.dealloc();
  }

  /** The card that the last level leads to, and then that of each level. */
  private createCards({ levels, player }: QVAcademySlotEntity): KXView[] {
    // Levels A, B and C give the pages C, A, B, C. Without levels, at(-1) is undefined and the
    // only card is the player unchanged, as it is for a level without a boostedPlayer.
    return [levels.at(-1), ...levels].map((level) => {
      const item = level?.boostedPlayer ?? player;
      const card = QVItemViewFactory.createLargeItem(item);
      card.init();
      card.renderSfx = true;
      card.render(item);
      return card;
    });
  }

  private describeCard(page: number, gender: GrammaticalGender): string[] {
    const { Localization } = services;
    const key = page === 0 ? 'academy.itemdetails.final.label' : 'academy.itemdetails.mastery.label';
    // The page doubles as the level number, since page 1 is level 1. The gender goes along for
    // texts whose wording depends on it.
    return [
      Localization.localize(key, [page], { gender }),
      Localization.localize('academy.itemdetails.untradeable.label'),
    ];
  }

  private createPreviews(slot: QVAcademySlotEntity): KXView[] {
    return getPreviewLooks(slot).map(({ cosmetics, rarity }) => {
      const preview = new QVLargeAcademyPreviewView();
      preview.init();
      // The result is discarded, so the carousel gets its previews without waiting until they are
      // drawn.
      void preview.render(cosmetics, rarity, false, slot.isMultiChoice);
      return preview;
    });
  }

  /** Buttons that stay are not made anew: a finger may be on one. */
  private renderActions(actions: readonly SlotActionButton[]): void {
    // Only which actions there are, and their order, is compared. A coin button that becomes
    // disabled stays and is updated below; one that gives way to cancelling has the whole row
    // replaced.
    const wanted = actions.map(({ action }) => action).join();
    if (wanted !== [...this.buttons.keys()].join()) {
      this.clearActionButtons();
      for (const { action } of actions) this.addButton(action);
    }
    for (const { action, text, isEnabled } of actions) {
      // The assertion holds because the map has just been brought in line with this same list.
      const button = this.buttons.get(action)!;
      button.setText(text);
      button.setInteractionState(isEnabled);
    }
  }

  private addButton(action: SlotAction): void {
    const button = createButton(action);
    button.init();
    button.addClass(action);
    // Evaluated before the button joins the map, so a size of 0 means the first one. Cancelling
    // gets no emphasis even when it stands alone.
    button.toggleClass('primary', this.buttons.size === 0 && action !== SlotAction.CANCEL_EVOLUTION);
    button.addTarget(this, () => this._triggerActions(Event.ACTION, { action }), EventType.TAP);
    this.__footer.append(button.getRootElement());
    this.buttons.set(action, button);
  }

  private clearActionButtons(): void {
    for (const button of this.buttons.values()) button.dealloc();
    // Emptying the map makes the next renderActions build the row again, as its joined keys no
    // longer match any wanted action.
    this.buttons.clear();
  }
}
