/*
 * Shows a reward through style classes on one element and, for some kinds, a child view inside it.
 * `findStyle` chooses the class and `createPicture` the child; both ask for packs, then items,
 * then event tokens, so a new kind has to be considered in both. `render` can be repeated, as it
 * frees the old child and sets the classes anew.
 */
import { QVItemViewFactory } from '../../../../cards/QVItemViewFactory.ts';
import { isPhone } from '../../../../core/appMain.ts';
import type { QVItemEntity } from '../../../../items/records/QVItemEntity.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { GameRewardStyle } from '../../../../store/rewards/GameRewardStyle.ts';
import { createPackPicture, createTokenPicture } from '../../../../store/rewards/rewardPictures.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXView } from '../../../../ui/base/KXView.ts';

function findStyle(reward: QVRewardVO): string {
  if (reward.isCoin) return GameRewardStyle.COIN;
  if (reward.isPack) return GameRewardStyle.PACK_REWARD;
  // A coin boost has an item as well, but gets a class of its own and no card.
  if (reward.item) return reward.isCoinBoost ? GameRewardStyle.COIN_BOOST : GameRewardStyle.ITEM_REWARD;
  if (reward.isChampionQualificationPoints) return GameRewardStyle.CHAMPION_POINTS;
  return reward.isEventToken ? GameRewardStyle.EVENT_TOKEN : '';
}

function createCard(item: QVItemEntity): KXView {
  // Phones get the small card, other devices the large one.
  const card = isPhone() ? QVItemViewFactory.createSmallItem(item) : QVItemViewFactory.createLargeItem(item);
  card.init();
  card.supportSecondaryViews = false;
  card.render(item);
  return card;
}

function createPicture(reward: QVRewardVO): KXView | undefined {
  if (reward.isPack) return createPackPicture(reward);
  if (reward.item) return reward.isCoinBoost ? undefined : createCard(reward.item);
  return reward.isEventToken ? createTokenPicture(reward) : undefined;
}

/** The picture of a reward of the game mode. What has none of its own is drawn by the style sheet. */
export class RewardPictureView extends KXView {
  private picture: KXView | undefined;

  protected override _generate(): HTMLElement {
    return el('div.image');
  }

  render(reward: QVRewardVO): void {
    this.picture?.dealloc();
    this.picture = createPicture(reward);
    const root = this.getRootElement();
    // Assigning the whole attribute drops the class of the reward shown before, and also classes
    // that a caller has added to this element.
    root.className = `image ${GameRewardStyle.REWARD} ${findStyle(reward)}`;
    if (this.picture) root.append(this.picture.getRootElement());
  }

  override dealloc(): void {
    // The child changes with each `render` and is not handed to `_own`, so it is freed here.
    this.picture?.dealloc();
    super.dealloc();
  }
}
