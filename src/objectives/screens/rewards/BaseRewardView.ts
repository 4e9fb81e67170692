/*
 * Holds what views of a single reward share: the text with its bound mark, and the class that
 * decides how the picture is drawn. A subclass must create `__asset`, `__value` and
 * `__description` in `_generate`, as the methods here write to them unchecked. `render` here only
 * writes the text; the subclass then calls `_showKind`, which reduces a reward of either back end
 * to a type and a game mode, from which `findStyle` picks one class. For pass tokens `_showToken`
 * adds the details of the season.
 */
import { JWGameMode, JWRewardType } from '../../../backend/wire/objectives.ts';
import { RewardType } from '../../../backend/wire/rewards.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { QVEventTokenUtils } from '../../../core/utils/QVEventTokenUtils.ts';
import { markBound } from '../../../items/rewards/markBound.ts';
import { services } from '../../../registries.ts';
import { GameRewardStyle } from '../../../store/rewards/GameRewardStyle.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { toCssUrl } from '../../../ui/base/toCssUrl.ts';
import type { JWItemEntity } from '../../data/rewards/JWItemEntity.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { findIconClass, JW_ACCESSORY_ICON_CLASS, JW_CONSUMABLE_ICON_CLASS, JW_ICON_CLASS } from './itemIcons.ts';
import type { AnyReward } from './offeredRewards.ts';
import { describeReward } from './rewardTexts.ts';

/**
 * Rewards of these types look different in `VOQ` than in the other modes.
 */
const itemTypes: readonly string[] = [
  JWRewardType.ITEM,
  JWRewardType.CONSUMABLE_ITEM,
  JWRewardType.ARCHETYPE_AMPS_SPECIALIZATION_ITEM,
];

/** The kinds that are drawn the same in every mode. */
const styles: Readonly<Partial<Record<string, GameRewardStyle>>> = {
  [JWRewardType.SEASON_XP]: GameRewardStyle.XP,
  [RewardType.XP]: GameRewardStyle.XP,
  [JWRewardType.PACK]: GameRewardStyle.PACK_REWARD,
  [JWRewardType.CHAMPION_QUALIFICATION_POINTS]: GameRewardStyle.CHAMPION_POINTS,
  [RewardType.CHAMPION_STAGE_ENTRY]: GameRewardStyle.CHAMPION_POINTS,
  [JWRewardType.PREMIUM_PASS_TOKEN]: GameRewardStyle.TOKEN_REWARD,
};

function findStyle(type: string, gameMode: JWGameMode): GameRewardStyle {
  const { CLUB, VOQ } = JWGameMode;
  // Only `CLUB` has a coin of its own; the other modes share the common one.
  if (type === JWRewardType.COIN) return gameMode === CLUB ? GameRewardStyle.CLUB_COIN : GameRewardStyle.COIN;
  if (itemTypes.includes(type))
    return gameMode === VOQ ? GameRewardStyle.ITEM_REWARD : GameRewardStyle.META_ITEM_REWARD;
  if (QVEventTokenUtils.isEventTokenRewardType(type)) return GameRewardStyle.EVENT_TOKEN;
  // A type that is not in the table gets the general class, so the picture is not left without
  // one.
  return styles[type] ?? GameRewardStyle.REWARD;
}

/** One reward of either back end. Those of the game mode's own are of this mode. */
export abstract class BaseRewardView extends KXView {
  static readonly JW_ICON_CLASS = JW_ICON_CLASS;
  static readonly JW_ACCESSORY_ICON_CLASS = JW_ACCESSORY_ICON_CLASS;
  static readonly JW_CONSUMABLE_ICON_CLASS = JW_CONSUMABLE_ICON_CLASS;

  /** Holds the picture and carries the classes that draw it. */
  protected __asset!: HTMLElement;
  protected __value!: HTMLElement;
  protected __description!: HTMLElement;

  setValue(value: number): void {
    // The space at the end parts the number from a description that follows in the same line: 1000
    // becomes "1,000 ".
    this.__value.textContent = `${services.Localization.localizeNumber(value)} `;
  }

  getJWRewardItemIconClass(item: JWItemEntity): string {
    return findIconClass(item);
  }

  setRewardTypeClass(type: string, gameMode: JWGameMode): void {
    // Takes off each known style first, or a view used for a second reward would carry two at
    // once.
    DOMKit.removeClass(this.__asset, Object.values(GameRewardStyle).join(' '));
    DOMKit.addClass(this.__asset, findStyle(type, gameMode));
  }

  /** The picture of a token that is good for one season only. */
  getSeasonTokenAssetPath({ isSeasonSpecificToken, tokenSeasonId }: JWRewardVO, variant: string): string | null {
    if (variant !== 'flat' && variant !== 'rendered') return null;
    // A season id of 0 counts as none. With id 5 and the variant `flat` the path is
    // images/rewards/meta/flat/premium_pass_token_s5.png.
    if (!isSeasonSpecificToken || !tokenSeasonId) return null;
    return `images/rewards/meta/${variant}/premium_pass_token_s${tokenSeasonId}.png`;
  }

  render(reward: AnyReward, hideDescription = false): void {
    this.__description.textContent = hideDescription ? '' : this._describe(reward);
    // The mark is set even when the description is hidden.
    markBound(this.__description, reward);
  }

  protected _describe(reward: AnyReward): string {
    return describeReward(reward);
  }

  /** Notes the kind of the reward on the picture. */
  protected _showKind(reward: AnyReward): void {
    // Rewards that are not a `JWRewardVO` are treated as `VOQ`, which gives items and coins the
    // styles of that mode.
    if (!(reward instanceof JWRewardVO)) return this.setRewardTypeClass(reward.type, JWGameMode.VOQ);
    // A token can arrive with the type of an ordinary item, so its flag goes before the type;
    // otherwise it would be drawn as an item.
    const type = reward.isPremiumPassToken ? JWRewardType.PREMIUM_PASS_TOKEN : reward.type;
    this.setRewardTypeClass(type, reward.gameMode);
  }

  /** Shows a token for a premium pass as the one that it is. */
  protected _showToken(reward: JWRewardVO, variant: 'flat' | 'rendered'): void {
    // Toggled rather than added, so that a token of a season shown later loses the class again.
    DOMKit.toggleClass(this.__asset, 'generic', reward.isGenericToken);
    const path = this.getSeasonTokenAssetPath(reward, variant);
    // A generic token has no path of its own, and the property is then left untouched.
    if (path) this.__asset.style.setProperty('--token-asset-path', toCssUrl(path));
  }
}
