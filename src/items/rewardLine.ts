/*
 * Puts a reward into one line of localized text, whether it comes in the game's shape or in that
 * of the season's back end. Grants such as coins or points are tried first, then packs, coin
 * boosts, items and what only the season knows, and a general text stands in for anything else.
 * The variant with amounts handles counted kinds itself and leaves the rest to the plain line.
 * Nothing is kept between calls, and the texts come from the service that is passed along.
 */
import type { KXLocalizationService } from '../core/texts/KXLocalizationService.ts';
import type { QVItemEntity } from './records/QVItemEntity.ts';
import type { QVRewardVO } from './rewards/QVRewardVO.ts';

/**
 * These can be read before it is known which shape a reward has; the other fields need
 * `isOfSeason` first.
 */
type CommonField =
  | 'count'
  | 'value'
  | 'tradable'
  | 'isCoin'
  | 'isPack'
  | 'isXP'
  | 'xpValue'
  | 'isChampionQualificationPoints'
  | 'isCoinBoost';

type GameReward = Pick<
  QVRewardVO,
  CommonField | 'item' | 'displayName' | 'isChampionStageEntry' | 'isEventToken' | 'isVanity'
>;

/** A reward of the season's back end, as far as its line tells of it. */
interface SeasonReward extends Pick<QVRewardVO, CommonField> {
  readonly qvItem: QVItemEntity | null;
  /** An item of another of the game's modes. */
  readonly jwItem: {
    readonly isConsumable: boolean;
    readonly assetName: string;
    readonly assetType: number;
  } | null;
  readonly isQvVanity: boolean;
  readonly isPremiumPassToken: boolean;
  readonly isGenericToken: boolean;
  readonly tokenSeasonId: number | null;
}

export type Reward = GameReward | SeasonReward;

/**
 * The presence of the key decides, not its value: a season reward without an item must still carry
 * `qvItem: null`, or it is taken for a game reward.
 */
function isOfSeason(reward: Reward): reward is SeasonReward {
  return 'qvItem' in reward;
}

/** The name of what has no number in front of it and can't be traded. */
function describeGrant(reward: Reward, texts: KXLocalizationService): string | undefined {
  if (reward.isCoin) return texts.localize('card.desc.FreeCreditsDesc');
  if (reward.isChampionQualificationPoints) return texts.localize('rivals.rewardset.brevlanpoints');
  if (!isOfSeason(reward) && reward.isChampionStageEntry) return texts.localize('reward.type.championstageentry');
  if (reward.isXP) return texts.localize('scmp.rewardType.sp');
  if (!isOfSeason(reward) && reward.isEventToken) {
    // `||` lets an empty display name fall back as well, which `??` would not.
    return texts.localize(reward.displayName || 'currency.eventToken.fallback');
  }
  // Hands over to `describeThing`, which `buildRewardLine` calls only on `undefined`.
  return undefined;
}

function describeVanity(item: QVItemEntity, texts: KXLocalizationService): string {
  const kind = texts.localize(`item.vanity.subtype${item.subtype}`);
  return texts.localize('reward.vanity', [texts.localize(item.getStaticData().name), kind]);
}

function describeCard(item: QVItemEntity, texts: KXLocalizationService): string {
  // A special item with rareflag 3 reads `item.raretype3`; any other goes by its tier, so tier 2
  // reads `search.cardLevels.cardLevel2`.
  const quality = item.isSpecial() ? `item.raretype${item.rareflag}` : `search.cardLevels.cardLevel${item.getTier()}`;
  const name = item.isKit() ? texts.localize('card.title.kit') : item.getStaticData().name;
  return texts.localize(item.isConsumable() ? 'reward.consumable' : 'reward.card', [texts.localize(quality), name]);
}

function describeItem(item: QVItemEntity, isVanity: boolean, texts: KXLocalizationService): string {
  const { description } = item.getStaticData();
  // A player pick's description is shown as it is, while an academy token's is a key that has to
  // be localized.
  if (item.isPlayerPickItem()) return description;
  if (item.isAcademyUnlockToken()) return texts.localize(description);
  if (item.isPremiumPassToken()) {
    return description
      ? texts.localize('card.desc.misc.premiumpasstoken.long', [description])
      : texts.localize('card.desc.misc.premiumpasstoken.long.default');
  }
  return isVanity ? describeVanity(item, texts) : describeCard(item, texts);
}

/** What only the season's back end grants. */
function describeSeasonThing(reward: SeasonReward, texts: KXLocalizationService): string {
  const { jwItem, tokenSeasonId } = reward;
  if (reward.isPremiumPassToken) {
    return reward.isGenericToken
      ? texts.localize('reward.premiumPassToken.generic.title')
      : texts.localize('reward.premiumPassToken.seasonSpecific.title', [tokenSeasonId ?? '']);
  }
  // The empty text makes `describeThing` fall back to the line for unknown rewards.
  if (!jwItem) return '';
  return jwItem.isConsumable
    ? texts.localize(`meta.item.consumable.${jwItem.assetName}`)
    : texts.localize(`meta.item.type${jwItem.assetType}`);
}

function describeThing(reward: Reward, texts: KXLocalizationService, isAlone: boolean): string {
  const item = isOfSeason(reward) ? reward.qvItem : reward.item;
  const isVanity = isOfSeason(reward) ? reward.isQvVanity : reward.isVanity;
  // Three packs become "several" with 3 and the name. A single one loses its number only when it
  // stands alone; within a list it keeps the 1.
  const count = (name: string): string =>
    isAlone && reward.count === 1 ? name : texts.localize('reward.several', [reward.count, name]);
  if (reward.isPack) return count(texts.localize(`VOQ_STORE_PACK_${reward.value}_NAME_MOBILE`));
  // The text is chosen by the item's definition, so a boost without an item falls through to the
  // cases below. It gets no count.
  if (item && reward.isCoinBoost) return texts.localize(`VOQ_SCMP_COIN_BOOST_${item.definitionId}`);
  if (item) return count(describeItem(item, isVanity, texts));
  const name = isOfSeason(reward) ? describeSeasonThing(reward, texts) : '';
  return name || count(texts.localize('reward.unknown')); // there are kinds that came after this app
}

/** A reward in one line, as lists show it. Where it stands alone it needs no "1 ×". */
export function buildRewardLine(reward: Reward, texts: KXLocalizationService, isAlone = false): string {
  return describeGrant(reward, texts) ?? describeThing(reward, texts, isAlone);
}

/** The same with the amount of what is counted: coins, points, tokens. */
export function buildRewardLineWithAmount(reward: Reward, texts: KXLocalizationService): string {
  const { value } = reward;
  if (reward.isCoin) return texts.localizeCount('card.desc.misc.coins', value);
  if (reward.isXP) return texts.localizeCount('card.desc.misc.xp', reward.xpValue);
  if (reward.isChampionQualificationPoints) return texts.localizeCount('reward.championPoints', value);
  // Coins, XP and qualification points have to be dealt with above, since the plain line would
  // name them without their amount.
  const line = buildRewardLine(reward, texts);
  if (isOfSeason(reward)) return line;
  // Counts by `value`, not by `count`: a value of 2 gives "several" with 2 and the line.
  if (reward.isChampionStageEntry) return texts.localize('reward.several', [value, line]);
  return reward.isEventToken ? texts.localize('reward.eventToken.value', [texts.localizeNumber(value), line]) : line;
}

/** Whether it is one of the things that others sell, and the user can't. */
export function isBoundReward(reward: Reward): boolean {
  const item = isOfSeason(reward) ? reward.qvItem : reward.item;
  // An untradable pack counts even without an item. Untradable coins with a null item don't, and
  // XP never does.
  return !reward.tradable && !reward.isXP && (reward.isPack || item !== null);
}
