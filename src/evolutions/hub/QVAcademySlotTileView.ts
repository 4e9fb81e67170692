/*
 * Builds one tile in stages: `_generate` makes the frame of mostly empty elements, `render` fills
 * it from the slot and decides between a player's card and an offer, and `updateTimes` rewrites
 * just the parts that move with the clock. The tile doesn't keep the slot, so the caller hands it
 * over again for each update. Control goes the other way for the claim button: a tap on it comes
 * out as a `CLAIM_REWARD` action, and the claiming itself is left to whoever listens.
 */
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { textEnum } from '../../core/base/enums.ts';
import { localizeCount } from '../../core/texts/localize.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import { QVAcademyBaseLabelView } from '../parts/QVAcademyBaseLabelView.ts';
import { QVAcademyRepeatabilityStatusLabelView } from '../parts/QVAcademyRepeatabilityStatusLabelView.ts';
import { QVAcademySlotStatView } from '../parts/QVAcademySlotStatView.ts';
import { QVSmallAcademyPreviewView } from '../parts/QVSmallAcademyPreviewView.ts';
import { showTimeLeft } from '../parts/timeLeft.ts';
import { UpgradeSummary } from '../parts/UpgradeSummary.ts';
import './QVAcademySlotTileView.css';

/** What the user can pay with. */
export interface CurrencyOptions {
  /**
   * When this is false the tile writes no price in coins, even if the slot has one;
   * `pointsEnabled` does the same for points.
   */
  readonly coinsEnabled: boolean;
  readonly pointsEnabled: boolean;
}

/** How long the whole of a training takes, in seconds. */
function getTrainingTime({ levels }: QVAcademySlotEntity): number {
  // A level without a timed objective adds nothing. Three levels with 3600, no objective and 7200
  // come to 10800 seconds.
  return levels.reduce((seconds, level) => seconds + (level.getTimedObjective()?.multiplier ?? 0), 0);
}

/**
 * An evolution in the list: what it does and costs or, once it has begun, for whom and how far it is. A tile is made for one
 * evolution; only its times change.
 */
export class QVAcademySlotTileView extends QVTileView {
  static readonly Event = textEnum({ CLAIM_REWARD: 'QVAcademySlotTileView.Events.CLAIM_REWARD' });

  /**
   * These fields are filled by `_generate`, not by a constructor, so nothing may write to them
   * before the tile's elements have been made.
   */
  private _tag!: QVLabelView;
  private _claimButton!: QVStandardButtonControl;
  private _repeatability!: QVAcademyRepeatabilityStatusLabelView;
  private __coins!: HTMLElement;
  private __points!: HTMLElement;
  private __description!: HTMLElement;
  private __player!: HTMLElement;
  private __stats!: HTMLElement;
  private __status!: HTMLElement;
  private __enrolment!: HTMLElement;
  private __expiry!: HTMLElement;
  private __training!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._tag = this._own(new QVLabelView());
    this._tag.setRoundedCorner(QVLabelView.Rounded.ROUND);
    this._claimButton = this._own(new QVStandardButtonControl());
    this._claimButton.addClass('k-ink mini qv-academy-slot-tile-view--button');
    this._repeatability = this._own(new QVAcademyRepeatabilityStatusLabelView());
    return el(
      'div.tile.qv-academy-slot-tile-view',
      this._tag,
      el('h2.qv-academy-slot-tile-view--title', (this.__title = el('span'))),
      el(
        'div.qv-academy-slot-tile-view--prices',
        (this.__coins = el('span.currency-coins')),
        (this.__points = el('span.currency-points')),
      ),
      (this.__description = el('p.qv-academy-slot-tile-view--description')),
      el(
        'div.qv-academy-slot-tile-view--details',
        (this.__player = el('div.qv-academy-slot-tile-view--player')),
        (this.__stats = el('div.qv-academy-slot-tile-view--stats')),
      ),
      el(
        'div.qv-academy-slot-tile-view--footer',
        (this.__status = el('span.qv-academy-slot-tile-view--status')),
        this._claimButton,
      ),
      el(
        'div.qv-academy-slot-tile-view--labels',
        (this.__training = el('span.qv-academy-time-left.training')),
        (this.__enrolment = el('span.qv-academy-time-left')),
        (this.__expiry = el('span.qv-academy-time-left')),
        this._repeatability,
      ),
    );
  }

  override init(): void {
    super.init();
    this._claimButton.init();
    this._claimButton.addTarget(this, this.onClaim, EventType.TAP);
  }

  /**
   * Meant to be called once for a tile: the card, the preview and the rows of stats are appended
   * without clearing what is there, so a second call would show them twice. Later changes go
   * through `updateTimes`.
   */
  render(slot: QVAcademySlotEntity, currencies: CurrencyOptions): void {
    this.title = slot.slotName;
    this.__description.textContent = slot.slotDescription;
    this.renderTag(slot);
    this.renderPrices(slot, currencies);
    this.renderProgress(slot);
    const player = slot.getCurrentLevel()?.boostedPlayer;
    // Without a current level or a player the chain yields undefined, and the comparison turns
    // that into false. So a missing player and an invalid one both lead to the offer.
    const isSlotted = player?.isValid() === true;
    this.addClass(isSlotted ? 'slotted' : 'unslotted');
    // TypeScript carries the check in `isSlotted` over to `player` because both are constants;
    // with `let` it would still count as possibly undefined here.
    if (isSlotted) this.renderItem(player);
    else this.renderOffer(slot);
    this.updateTimes(slot);
  }

  /** To be called once a second. */
  updateTimes(slot: QVAcademySlotEntity): void {
    // The time left to enrol concerns only a slot that is still empty, whereas the expiry below is
    // shown whether or not somebody is in it.
    if (slot.isEmpty() && slot.hasEnrolmentExpiry()) {
      showTimeLeft(this.__enrolment, 'enrolment', slot.getEnrollmentTimeRemaining());
    }
    if (slot.hasExpiry()) showTimeLeft(this.__expiry, 'expiry', slot.getEvolutionsTimeRemaining());
    this.renderTraining(slot);
    if (slot.isRepeatable()) this.renderRepeatability(slot);
  }

  /**
   * Hands over the span inside the heading, not the heading itself. The field is inherited, and
   * `_generate` has to assign it.
   */
  protected override _getButtonPart(): HTMLElement {
    return this.__title;
  }

  private renderTag(slot: QVAcademySlotEntity): void {
    const { Localization } = services;
    // The order of the cases matters. An active evolution must be caught before the check for a
    // started one, which would otherwise call it inactive, and the choice is only mentioned while
    // the evolution hasn't begun. If no case fits, the label gets no text.
    if (slot.isActive()) {
      this.addClass('activated');
      this._tag.setLabel(Localization.localize('academy.slot.label.activeslot'));
    } else if (slot.isStarted()) {
      this.addClass('inactivated');
      this._tag.setLabel(Localization.localize('academy.slot.label.inactiveslot'));
    } else if (slot.isMultiChoice) {
      this._tag.addClass('multichoice');
      this._tag.setLabel(Localization.localize('academy.slot.label.multichoice'));
    }
  }

  private renderPrices(slot: QVAcademySlotEntity, { coinsEnabled, pointsEnabled }: CurrencyOptions): void {
    const write = (currency: GameCurrency, isEnabled: boolean): string => {
      // A price of 0 stands for nothing to pay: the evolution has begun, the currency is switched
      // off, or it costs nothing. All three leave the element blank instead of showing a zero.
      const price = slot.isStarted() || !isEnabled ? 0 : slot.getPrice(currency);
      return price > 0 ? services.Localization.localizeNumber(price) : '';
    };
    this.__coins.textContent = write(GameCurrency.COINS, coinsEnabled);
    this.__points.textContent = write(GameCurrency.POINTS, pointsEnabled);
  }

  private renderProgress(slot: QVAcademySlotEntity): void {
    const { Localization } = services;
    const isClaimable = slot.isClaimable();
    // Both texts take the same pair, the current level first and then the total, such as 2 and 5.
    // The button and the status line exclude each other: once the level can be claimed, the status
    // is emptied and the button appears.
    const levels = [slot.getCurrentLevelNumber(), slot.getTotalLevels()];
    this._claimButton.setText(Localization.localize('academy.slot.claim', levels));
    this._claimButton.setDisplay(isClaimable);
    this.toggleClass('claimable', isClaimable);
    this.__status.textContent =
      slot.isStarted() && !isClaimable ? Localization.localize('academy.itemdetails.header.currentlevel', levels) : '';
  }

  /** At this size only the small card can be read. */
  private renderItem(player: QVItemEntity): void {
    // The tile owns the card, as it does the preview and the rows of an offer, so they needn't be
    // kept in fields of their own to be torn down with it.
    const card: QVItemView = this._own(QVItemViewFactory.createSmallItem(player));
    card.init();
    card.supportSecondaryViews = false;
    this.__player.append(card.getRootElement());
    card.render(player);
  }

  private renderOffer(slot: QVAcademySlotEntity): void {
    const { rarity, cosmetics } = slot.getFinalCosmetics();
    // One of the three is enough for a preview. With no rarity, no cosmetics and no choice to
    // make, the place for the player stays empty.
    if (rarity || cosmetics.length > 0 || slot.isMultiChoice) {
      const preview = this._own(new QVSmallAcademyPreviewView());
      preview.init();
      this.__player.append(preview.getRootElement());
      // The promise is deliberately not awaited, so the upgrades below are filled in without
      // waiting for the preview to finish.
      void preview.render(cosmetics, rarity, true, slot.isMultiChoice);
    }
    this.__stats.append(
      this.createSubtitle(slot),
      ...this.createStats(slot).map((row) => this._own(row).getRootElement()),
    );
    // The started check isn't redundant: a begun evolution also ends up here if its player isn't
    // valid, and then the time for the whole training no longer applies.
    if (slot.timed && !slot.isStarted()) this.__stats.append(...this.describeTraining(slot));
  }

  private createSubtitle({ isMultiChoice }: QVAcademySlotEntity): HTMLElement {
    const { Localization } = services;
    const text = isMultiChoice
      ? Localization.localize('academy.slot.subtitle.upgradeChoices')
      : Localization.localize('academy.slot.subtitle.upgrades');
    return el('h3.qv-academy-slot-tile-view--subtitle', text);
  }

  private createStats({ academyTopRewards, rewardsDisplayTopCount, totalRewardsCount }: QVAcademySlotEntity): KXView[] {
    const rows = new UpgradeSummary(academyTopRewards).createTopRows(rewardsDisplayTopCount);
    // The extra row appears only if something is left out. With 3 rewards on top out of 5 it
    // speaks of the other 2; with 3 out of 3 it isn't made.
    if (rewardsDisplayTopCount >= totalRewardsCount) return rows;
    const more = new QVAcademySlotStatView();
    more.addClass('limit');
    more.title = localizeCount('academy.slot.key-stat-limit', totalRewardsCount - rewardsDisplayTopCount);
    return [...rows, more];
  }

  /**
   * Gives the length of the whole training, written once with the offer. What remains of the
   * current level is counted down separately by `renderTraining`.
   */
  private describeTraining(slot: QVAcademySlotEntity): HTMLElement[] {
    const { Localization } = services;
    return [
      el('h3.qv-academy-slot-tile-view--subtitle', Localization.localize('academy.slot.subtitle.timedevo')),
      el('p.qv-academy-time-left.training', Localization.localizeTimeRemaining(getTrainingTime(slot))),
    ];
  }

  private renderTraining(slot: QVAcademySlotEntity): void {
    const { Localization } = services;
    // Before the start, or on a level without a timed objective, this is 0, and the text is then
    // cleared. The same happens when the time has run out, so the label vanishes at the next
    // update.
    const seconds = slot.isStarted()
      ? (slot.getCurrentLevelTimedObjective()?.calculateTimedEvoRemainingTime() ?? 0)
      : 0;
    this.__training.textContent =
      seconds > 0
        ? Localization.localize('academy.timedslot.trainingTime', [Localization.localizeTimeRemaining(seconds)])
        : '';
  }

  private renderRepeatability(slot: QVAcademySlotEntity): void {
    const { REPEAT, REPEAT_COOLDOWN } = QVAcademyBaseLabelView.Type;
    // The icon is chosen anew at each update, because a cooldown can end while the tile is on
    // screen.
    this._repeatability.setIcon(slot.isOnCooldown() ? REPEAT_COOLDOWN : REPEAT);
    this._repeatability.setLabel(QVAcademyUtils.formatRepeatabilityInfo(slot));
  }

  private onClaim(): void {
    // A tap is dropped without a word while interaction is disabled on the tile, so listeners
    // needn't check that themselves.
    if (this.isInteractionEnabled()) this._triggerActions(QVAcademySlotTileView.Event.CLAIM_REWARD);
  }
}
