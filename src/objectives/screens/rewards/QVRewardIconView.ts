/*
 * Shows a reward of the game mode as a small symbol, whose look comes from classes on one image
 * element. A render first resets those classes to the reward's kind, then refines them by pack
 * tier or item quality, or puts a token's own icon inside. Text and number take turns: the full
 * line carries the amount, and the bare number appears only when that line is hidden. The tier and
 * item helpers are exported, so other views can use the same colours.
 */
import type { QVEventTokenIconView } from '../../../cards/QVEventTokenIconView.ts';
import { PurchasePackTier, RewardType } from '../../../backend/wire/rewards.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { buildRewardLineWithAmount } from '../../../items/rewardLine.ts';
import { markBound } from '../../../items/rewards/markBound.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../registries.ts';
import { GameRewardStyle } from '../../../store/rewards/GameRewardStyle.ts';
import { createTokenPicture } from '../../../store/rewards/rewardPictures.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVRewardIconView.css';

const tierClasses = new Map<number, string>([
  [PurchasePackTier.BRONZE, 'bronze'],
  [PurchasePackTier.SILVER, 'silver'],
  [PurchasePackTier.GOLD, 'gold'],
  [PurchasePackTier.SPECIAL, 'special'],
  [PurchasePackTier.ENCORE, 'encore'],
]);

/** A pack's colour, by its artwork. */
export function getPackTierClass(tier: number): string {
  // A tier outside the map, NaN included, counts as generic, so the result is a usable class name
  // for every number.
  return tierClasses.get(tier) ?? 'generic';
}

/** The colour of an item's symbol. */
export function getItemClass(item: QVItemEntity): string {
  // The checks run from the most specific to the least: a player pick is told apart before its
  // rating is looked at, and what is neither bronze nor silver counts as gold.
  if (item.isPlayerPickItem()) return 'player-pick';
  // Empty means no colour class. Callers must test for it, since classList.add throws on an empty
  // string.
  if (item.isSpecial()) return '';
  if (item.isBronzeRating()) return 'bronze';
  return item.isSilverRating() ? 'silver' : 'gold';
}

function getKindClass({ type, isChampionStageEntry, isEventToken }: QVRewardVO): string {
  // A champion stage entry wins over an event token, and only a reward that is neither uses its
  // raw type as the class.
  if (isChampionStageEntry) return GameRewardStyle.CHAMPION_STAGE_ENTRY;
  return isEventToken ? GameRewardStyle.EVENT_TOKEN : type;
}

/**
 * Tells which kinds show a bare number. A reward with none of these flags, whatever its value,
 * shows the symbol alone.
 */
function hasAmount(reward: QVRewardVO): boolean {
  const { isChampionQualificationPoints, isChampionStageEntry, isCoin, isEventToken, isXP } = reward;
  return isChampionQualificationPoints || isChampionStageEntry || isCoin || isEventToken || isXP;
}

/** A small symbol for a reward of the game mode, with its amount and its name. */
export class QVRewardIconView extends KXView {
  private __image!: HTMLElement;
  private __value!: HTMLElement;
  private __type!: HTMLElement;
  /**
   * Owned here and present only while the current reward is an event token.
   */
  private tokenIcon: QVEventTokenIconView | undefined;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-reward-icon-view',
      (this.__image = el('div.qv-reward-icon-view--image')),
      (this.__value = el('span.qv-reward-icon-view--value')),
      (this.__type = el('span.qv-reward-icon-view--type')),
    );
  }

  render(reward: QVRewardVO, hideType = false): void {
    // The icon of the earlier reward is released before a new one can take its place in the field,
    // as nothing else holds on to it.
    this.tokenIcon?.dealloc();
    this.tokenIcon = undefined;
    this.__type.textContent = hideType ? '' : buildRewardLineWithAmount(reward, services.Localization);
    markBound(this.__type, reward);
    this.__value.textContent = '';
    // Has to come before the branches below: it rewrites the whole class list and would wipe out a
    // tier or item class added earlier.
    this.setRewardTypeClass(reward);
    if (reward.isEventToken) this.showToken(reward);
    else if (reward.isPack) this.setPackTierClass(Number(reward.assetId));
    else if (reward.type === RewardType.ITEM) this.setItemClass(reward.item);
    // With the type shown, the line of text already has the amount, and a number here would repeat
    // it.
    if (hideType && hasAmount(reward)) this.__value.textContent = services.Localization.localizeNumber(reward.value);
  }

  /** Also takes back what an earlier reward has set. */
  setRewardTypeClass(reward: QVRewardVO): void {
    // Assigned as a whole rather than added to, which is why the element's base class has to be
    // repeated.
    this.__image.className = `qv-reward-icon-view--image ${getKindClass(reward)}`;
  }

  setPackTierClass(tier: number): void {
    this.__image.classList.add(getPackTierClass(tier));
  }

  setItemClass(item: QVItemEntity | null): void {
    // A coin boost is recognised before the colours. A missing item and a special one both end
    // without a class, the first as null and the second as an empty string.
    const style = item?.isCoinBoost() ? GameRewardStyle.COIN_BOOST : item && getItemClass(item);
    if (style) this.__image.classList.add(style);
  }

  override dealloc(): void {
    this.tokenIcon?.dealloc();
    this.tokenIcon = undefined;
    super.dealloc();
  }

  private showToken(reward: QVRewardVO): void {
    this.tokenIcon = createTokenPicture(reward);
    this.__image.append(this.tokenIcon.getRootElement());
  }
}
