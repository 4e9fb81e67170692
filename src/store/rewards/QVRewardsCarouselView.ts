/*
 * Builds a slide for each reward from an optional picture, a line of text and style classes, and
 * hands it to the carousel of the base class. A kind of reward gets its look from a picture view
 * made in createPicture, from a class found by findStyle, or from both, as event tokens do. The
 * picture views are kept in a list here, because this class has to deallocate them itself.
 */
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { buildRewardLineWithAmount } from '../../items/rewardLine.ts';
import { markBound } from '../../items/rewards/markBound.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { QVPackGraphicView } from '../effects/QVPackGraphicView.ts';
import { BaseRewardsCarouselView } from './BaseRewardsCarouselView.ts';
import { GameRewardStyle } from './GameRewardStyle.ts';
import { createPackPicture, createTokenPicture } from './rewardPictures.ts';

/** The style class of rewards whose picture the style sheet draws. */
function findStyle(reward: QVRewardVO): GameRewardStyle | undefined {
  if (reward.isCoin) return GameRewardStyle.COIN;
  // Stands before the item test because a coin boost can carry an item, as createPicture shows; it
  // is to get its class all the same.
  if (reward.isCoinBoost) return GameRewardStyle.COIN_BOOST;
  if (reward.isItem || reward.isPack) return undefined;
  if (reward.isChampionQualificationPoints) return GameRewardStyle.CHAMPION_POINTS;
  if (reward.isXP) return GameRewardStyle.XP;
  if (reward.isChampionStageEntry) return GameRewardStyle.CHAMPION_STAGE_ENTRY;
  return reward.isEventToken ? GameRewardStyle.EVENT_TOKEN : undefined;
}

/** Rewards of the game mode, a slide for each. */
export class QVRewardsCarouselView extends BaseRewardsCarouselView {
  private pictures: KXView[] = [];

  /**
   * Old pictures and the old carousel go before new slides are added. A single reward gets its
   * slide but no carousel, so both arrows stay hidden as preSetup left them.
   */
  setupRewards(rewards: readonly QVRewardVO[]): void {
    this.clearPictures();
    this.preSetup(rewards.length);
    for (const reward of rewards) this.addSlide(reward);
    if (rewards.length > 1) this.instantiateCarousel();
  }

  generateItemView(item: QVItemEntity, small: boolean): QVItemView {
    const card = small ? QVItemViewFactory.createSmallItem(item) : QVItemViewFactory.createLargeItem(item);
    card.init();
    card.supportSecondaryViews = false;
    card.render(item);
    return card;
  }

  generatePackGraphicView(reward: QVRewardVO): QVPackGraphicView {
    return createPackPicture(reward);
  }

  /**
   * The base class calls reset from its dealloc, so the pictures are released then too.
   */
  override reset(): void {
    super.reset();
    this.clearPictures();
  }

  private addSlide(reward: QVRewardVO): void {
    const picture = this.createPicture(reward);
    if (picture) this.pictures.push(picture);
    const line = el('p.textField', buildRewardLineWithAmount(reward, services.Localization));
    markBound(line, reward);
    const elements = [...(picture ? [picture.getRootElement()] : []), line];
    const style = findStyle(reward);
    // Coins give "reward coin-reward", while a pack, which has a picture and no class of its own,
    // gives just "reward".
    this._carousel.appendElem(elements, [GameRewardStyle.REWARD, ...(style ? [style] : [])].join(' '));
  }

  private createPicture(reward: QVRewardVO): KXView | undefined {
    // A coin boost is drawn by its style class, so its item is not shown as a card.
    if (reward.item) return reward.isCoinBoost ? undefined : this.generateItemView(reward.item, false);
    if (reward.isPack) return this.generatePackGraphicView(reward);
    return reward.isEventToken ? createTokenPicture(reward) : undefined;
  }

  private clearPictures(): void {
    // splice(0) empties the list while handing over its contents, so a second call finds nothing
    // and no picture is deallocated twice.
    for (const picture of this.pictures.splice(0)) picture.dealloc();
  }
}
