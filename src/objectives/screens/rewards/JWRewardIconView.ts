/*
 * Draws a reward as a list item with a symbol and a short text. `render` lets the base class write
 * the description, clears what an earlier reward left behind, sets the general style and then adds
 * the one detail that fits the kind: a token, a pack tier, an amount or an item class.
 */
import { JWRewardType } from '../../../backend/wire/objectives.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import type { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { BaseRewardView } from './BaseRewardView.ts';
import './JWRewardIconView.css';
import { getItemClass, getPackTierClass } from './QVRewardIconView.ts';
import { isEventToken } from './rewardTexts.ts';

const { CHAMPION_QUALIFICATION_POINTS, COIN, PACK, SEASON_XP } = JWRewardType;
/**
 * For these types `value` is an amount to show; for packs and items no number appears.
 */
const countedTypes: readonly JWRewardType[] = [COIN, SEASON_XP, CHAMPION_QUALIFICATION_POINTS];

/** One reward of the season, small: a symbol, and beside it what it is. */
export class JWRewardIconView extends BaseRewardView {
  protected override _generate(): HTMLElement {
    return el(
      'li.jw-reward-icon-view',
      (this.__asset = el('div.jw-reward-icon-view--image')),
      el(
        'div.reward-info',
        el(
          'div.reward-container',
          (this.__value = el('span.jw-reward-icon-view--value')),
          (this.__description = el('span.jw-reward-icon-view--description')),
        ),
      ),
    );
  }

  override render(reward: JWRewardVO, hideDescription = false): void {
    super.render(reward, hideDescription);
    // Drops tier, item and token classes of the reward before. It has to come before `_showKind`,
    // whose class it would wipe out.
    this.__asset.className = 'jw-reward-icon-view--image';
    this.__value.textContent = '';
    this._showKind(reward);
    // Asked first because a token may also carry a `jwItem` and would otherwise end in the last
    // branch, without its season picture.
    if (reward.isPremiumPassToken) {
      if (reward.jwItem) DOMKit.addClass(this.__asset, this.getJWRewardItemIconClass(reward.jwItem));
      this._showToken(reward, 'flat');
    } else if (reward.type === PACK) {
      this.setPackTierClass(reward.packAssetId);
    } else if (countedTypes.includes(reward.type) || isEventToken(reward)) {
      // 500 coins show as "500 " before the description.
      this.setValue(reward.value);
    } else if (reward.qvItem) {
      // If a reward has both kinds of item, this one wins.
      this.setItemClass(reward.qvItem);
    } else if (reward.jwItem) {
      DOMKit.addClass(this.__asset, this.getJWRewardItemIconClass(reward.jwItem));
    }
  }

  setPackTierClass(tier: number): void {
    DOMKit.addClass(this.__asset, getPackTierClass(tier));
  }

  setItemClass(item: QVItemEntity): void {
    DOMKit.addClass(this.__asset, getItemClass(item));
  }
}
