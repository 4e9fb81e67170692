/*
 * Finds out what kind of reward an item is and gives the text for redeeming it and, for some
 * kinds, a line that describes it. Both exported functions go through findKind, which asks the
 * kinds in order, so button and description always come from the same entry.
 */
import { localize, localizeCount } from '../../core/texts/localize.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';

/** A line about an item, and an amount with the style class of what it is an amount of. */
export interface ItemSummary {
  /**
   * May stand alone: a player pick has a description but no value.
   */
  readonly text: string;
  readonly value?: string;
  readonly valueClass?: string;
}

interface RewardKind {
  readonly accepts: (item: QVItemEntity) => boolean;
  readonly redeemKey: string;
  readonly summarize?: (item: QVItemEntity) => ItemSummary;
}

const getAmount = (item: QVItemEntity): string => services.Localization.localizeNumber(item.getStaticData().amount);

/** The first one that accepts an item is its own; the last one takes what no other knows. */
const kinds: readonly RewardKind[] = [
  {
    accepts: (item) => item.isFreeCoins(),
    redeemKey: 'infopanel.label.collectcoins',
    summarize: (item) => ({
      text: localize('card.desc.FreeCreditsDesc'),
      value: getAmount(item),
      valueClass: 'currency-coins',
    }),
  },
  {
    accepts: (item) => item.isFreeXp(),
    redeemKey: 'infopanel.label.collectxp',
    // The unit is part of the localized text, so no style class is needed for it, unlike the
    // coins.
    summarize: (item) => ({
      text: localize('card.desc.FreeXpDesc'),
      value: localizeCount('card.desc.misc.xp', item.getStaticData().amount),
    }),
  },
  { accepts: (item) => item.isFreePack(), redeemKey: 'infopanel.label.claimpack' },
  { accepts: (item) => item.isDraftToken(), redeemKey: 'infopanel.label.claimdrafttoken' },
  { accepts: (item) => item.isAcademyUnlockToken(), redeemKey: 'infopanel.label.claimacademytoken' },
  {
    accepts: (item) => item.isAcademySlotRepeatToken(),
    redeemKey: 'infopanel.label.claimacademyslotadditionalrepeatstoken',
  },
  {
    accepts: (item) => item.isPlayerPickItem(),
    redeemKey: 'infopanel.label.claimdraftitem',
    summarize: (item) => ({ text: item.getStaticData().description }),
  },
  {
    accepts: (item) => item.isPremiumPassToken(),
    redeemKey: 'infopanel.label.claimpremiumpass',
    // An empty description falls back to the default key as well as a missing one, because of the
    // || operator.
    summarize: (item) => ({
      text: localize('card.title.premiumpasstoken'),
      value: localize(item.getStaticData().description || 'card.desc.misc.premiumpasstoken.short.default'),
    }),
  },
  { accepts: (item) => item.isEventTokenConsumable(), redeemKey: 'infopanel.label.redeemeventtoken' },
  { accepts: () => true, redeemKey: 'infopanel.label.redeem' },
];

/**
 * The assertion holds because the last kind accepts everything. It must stay last: a kind added
 * after it would never be found.
 */
const findKind = (item: QVItemEntity): RewardKind => kinds.find(({ accepts }) => accepts(item))!;

export function getRedeemText(item: QVItemEntity): string {
  return localize(findKind(item).redeemKey);
}

/**
 * Gives undefined for kinds without a summary, such as packs, so callers must expect that.
 */
export function summarizeReward(item: QVItemEntity): ItemSummary | undefined {
  return findKind(item).summarize?.(item);
}
