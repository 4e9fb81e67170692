/*
 * Shows one reward as a picture with a line of text. setReward picks the kind of picture, an item
 * card, a pack, a token or a plain image, and the row keeps the current one so that it can be
 * reused or disposed of. A row takes presses only after enableTapCallback, whose class on the root
 * doubles as the switch that _getPressElement reads; a detected tap is then raised as TAP.
 */
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { buildRewardLineWithAmount } from '../../items/rewardLine.ts';
import { markBound } from '../../items/rewards/markBound.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { createPackPicture, createTokenPicture } from '../../store/rewards/rewardPictures.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';

const TAPPABLE = 'has-tap-callback';

/** A reward as a row: its picture and what it is. */
export class QVZDCRewardTableCellView extends KXTargetActionView {
  private __holder!: HTMLElement;
  private __content!: HTMLElement;
  private __label!: HTMLElement;
  /**
   * Owned by the row, which disposes of it when another takes its place and in dealloc.
   */
  private picture: KXView | undefined;

  protected override _generate(): HTMLElement {
    return el(
      'li.qv-zdc-reward-table-cell-view.k-row',
      el('div.qv-zdc-reward-table-cell-view--image', (this.__holder = el('div'))),
      (this.__content = el('div.rowContent', el('div', (this.__label = el('span'))))),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** What the app has no picture for shows its line alone. */
  setReward(reward: QVRewardVO): void {
    // The first match wins: an item comes before a pack, and a pack before coins, XP and event
    // tokens.
    if (reward.item) {
      this.showItem(reward.item);
    } else if (reward.isPack) {
      this.showPicture(createPackPicture(reward));
    } else if (reward.isCoin || reward.isXP || reward.isEventToken) {
      this.showPicture(this.createImage(reward));
    }
    this.setLabel(reward);
  }

  setLabel(reward: QVRewardVO): void {
    this.__label.textContent = buildRewardLineWithAmount(reward, services.Localization);
    markBound(this.__label, reward);
  }

  /** Has the row look as if there were more to see. */
  enableTapCallback(): void {
    // The content takes the button role, while presses are taken from the whole row.
    this._actAsButton(this.__content);
    this.addClass(`${TAPPABLE} more`);
    this.__content.classList.add(TAPPABLE);
  }

  override dealloc(): void {
    this.picture?.dealloc();
    this.picture = undefined;
    super.dealloc();
  }

  protected override _getPressElement(): HTMLElement | undefined {
    // Without an element to press, the row stays inert even though init has switched interaction
    // on.
    return this.hasClass(TAPPABLE) ? this.getRootElement() : undefined;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }

  private showItem(item: QVItemEntity): void {
    const former = this.picture as QVItemView | undefined;
    // The former picture may be a plain image despite the cast, so the presence of canRender is
    // tested before it is called. A card that can show the new item is filled again instead of
    // being replaced.
    if (former && 'canRender' in former && former.canRender(item)) {
      former.render(item);
      return;
    }
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    // Set before the first render, so that the card is already drawn without its secondary views.
    card.supportSecondaryViews = false;
    card.render(item);
    this.showPicture(card);
  }

  private showPicture(picture: KXView): void {
    // The former picture goes first, so the holder's next one is the only one the row still has to
    // dispose of.
    this.picture?.dealloc();
    this.picture = picture;
    this.__holder.append(picture.getRootElement());
  }

  private createImage(reward: QVRewardVO): KXView {
    const image = reward.isEventToken ? createTokenPicture(reward) : new KXImageView();
    image.addClass('reward-graphic');
    // setReward lets only coins, XP and event tokens through to here, so what is neither token nor
    // coin is XP.
    if (!reward.isEventToken) image.src = reward.isCoin ? 'images/IconCoins.png' : 'images/rewards/season-points.png';
    return image;
  }
}
