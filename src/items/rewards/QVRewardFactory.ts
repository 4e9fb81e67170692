/*
 * Turns the differing reward records of the game modes into uniform `QVRewardVO` objects. Each
 * record shape has its own method, which settles the fallbacks for absent fields and hands plain
 * options to `createReward`, where event tokens get their display name. Item data go through
 * `createRewardItem`, which adds loan details by way of `addLoan` before the item is built and
 * sets its style afterwards. A picked player takes neither path. Sets of prizes are mapped one by
 * one with `createRewardFromRewardData`.
 */
import { LoyaltyRewardType } from '../../backend/wire/onboarding.ts';
import { RewardType } from '../../backend/wire/rewards.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { DEFAULT_RORODEZOV_ID } from '../../core/constants/appConstants.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';
import { services } from '../../registries.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import type { ItemRecord } from '../records/ItemRecord.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { QVItemEntityFactory } from '../records/QVItemEntityFactory.ts';
import { readNumber, readText } from '../records/reading/readValues.ts';
import { QVRewardSetEntity } from './QVRewardSetEntity.ts';
import { QVRewardVO, type QVRewardOptions } from './QVRewardVO.ts';

/** A reward of an objective, or of the league of a new club. */
export interface ObjectiveRewardRecord {
  readonly assetId?: number;
  readonly halId: number | string;
  readonly count: number;
  readonly awardType: string;
  readonly value: number;
  /**
   * Any truthy value makes the reward untradable, as the factory merely negates it.
   */
  readonly untradeable?: unknown;
  readonly nameLoc?: string;
  readonly itemData?: ItemRecord;
  readonly itemDataReduced?: ItemRecord;
}

/** A reward that greets a returning player. */
export interface LoyaltyRewardRecord {
  readonly rewardType: LoyaltyRewardType;
  readonly halId: number;
  readonly rewardQuantity: number;
  readonly rewardValue: number;
  readonly itemData?: ItemRecord;
}

interface Loan {
  readonly loan?: number;
  /** The name of a `LimitedUseType`; a loan without one is for matches. */
  readonly loanType?: string;
}

/** A reward of a squad challenge. */
export interface ChallengeRewardRecord extends Loan {
  readonly halId: number;
  readonly count: number;
  readonly type: string;
  readonly value: number;
  readonly isUntradeable?: boolean;
  readonly itemData?: ItemRecord;
}

/** A prize of one of the game's modes. */
export interface PrizeRecord extends Loan {
  readonly assetId?: number | string;
  readonly halId?: number | string;
  readonly awardType?: string;
  readonly awardCount?: number;
  readonly awardValue?: number;
  readonly value?: number;
  readonly untradeable?: boolean;
  readonly itemData?: ItemRecord;
  readonly awardItemData?: ItemRecord;
  readonly itemDataReduced?: ItemRecord;
}

interface PrizeSetRecord {
  readonly awardSetId: number;
  readonly awards: readonly PrizeRecord[];
}

/**
 * Such a set is numbered by its category, which `createRewardSetFromRivalsData` passes on as the
 * id of the set.
 */
type RivalsPrizeSetRecord = Omit<PrizeSetRecord, 'awardSetId'> & { readonly categoryId: number };

const MATCH_LOAN = 'MATCH_LOAN';
const USER_TIME_LIMIT_LOAN = 'USER_TIME_LIMIT_LOAN';

/**
 * A type that has no entry here counts as an item in `createRewardFromLoyaltyData`.
 */
const loyaltyTypes: Readonly<Record<string, RewardType>> = {
  [LoyaltyRewardType.PACKS]: RewardType.PACK,
  [LoyaltyRewardType.COINS]: RewardType.COIN,
};

/** The item's data with the loan for which it is granted, unless they tell of one themselves. */
function addLoan(record: ItemRecord, loan: unknown, loanType: unknown): ItemRecord {
  const value = readNumber(loan);
  const type = readText(loanType);
  // Loan details that are already in the data win. Without an amount or a type there is nothing to
  // add, and the caller gets the same record object back, not a copy.
  if (record.loansInfo || value === undefined || type === undefined) return record;
  if (type === USER_TIME_LIMIT_LOAN) {
    // The limit comes as a duration but is kept as a moment: 3600 granted when the current second
    // is 1000 gives a `loanValue` of 4600.
    return { ...record, loansInfo: { loanType: type, loanValue: getCurrentSecond() + value } };
  }
  // A match loan also fills a contract that is absent or zero: 7 matches give a `loanValue` and a
  // `contract` of 7, while a contract of 3 stays 3. When this is false, the spread below adds
  // nothing.
  const lacksContract = type === MATCH_LOAN && value > 0 && !record.contract;
  return { ...record, loansInfo: { loanType: type, loanValue: value }, ...(lacksContract && { contract: value }) };
}

/** Makes rewards from the many shapes in which the game-mode back end describes them. */
export class QVRewardFactory extends KXObject {
  constructor(private readonly itemFactory: QVItemEntityFactory) {
    super();
  }

  createRewardFromObjectiveData(record: ObjectiveRewardRecord): QVRewardVO {
    // Reduced data take precedence here, whereas `createRewardFromRewardData` turns to them last.
    const itemRecord = record.itemDataReduced ?? record.itemData;
    // The name `halId` has two uses: the record's own is the fallback for the asset id, while the
    // reward's is the text key from `nameLoc`.
    return this.createReward({
      assetId: readNumber(record.assetId) ?? record.halId,
      count: record.count,
      type: record.awardType,
      value: record.value,
      tradable: !record.untradeable,
      halId: record.nameLoc,
      item: itemRecord && this.createRewardItem(itemRecord),
    });
  }

  createRewardFromLoyaltyData(record: LoyaltyRewardRecord): QVRewardVO {
    return this.createReward({
      assetId: record.halId,
      count: record.rewardQuantity,
      type: loyaltyTypes[record.rewardType] ?? RewardType.ITEM,
      value: record.rewardValue,
      tradable: true,
      item: record.itemData && this.createRewardItem(record.itemData),
    });
  }

  createRewardFromZdcData(record: ChallengeRewardRecord): QVRewardVO {
    const { itemData, loan } = record;
    const loanType = readText(record.loanType) ?? MATCH_LOAN;
    // The loan's amount replaces the contract in the data: a loan of 5 over a contract of 7 gives
    // 5, and `addLoan` then finds a contract and leaves it alone. Without a loan, the amount in
    // the item's own loan details is taken. If the result is 0 or undefined, the data keep their
    // contract.
    const contract = loan ?? itemData?.loansInfo?.loanValue;
    return this.createReward({
      assetId: record.halId,
      count: record.count,
      type: record.type,
      value: record.value,
      tradable: !record.isUntradeable,
      item: itemData && this.createRewardItem(contract ? { ...itemData, contract } : itemData, loan, loanType),
    });
  }

  createRewardFromRewardData(record: PrizeRecord): QVRewardVO {
    const itemRecord = record.itemData ?? record.awardItemData ?? record.itemDataReduced;
    // With `||`, an asset id of 0 or an empty one falls through to `halId`, which `??` would not
    // allow. An absent count means one, and only an `untradeable` of exactly true blocks trading.
    return this.createReward({
      assetId: record.assetId || record.halId || 0,
      count: readNumber(record.awardCount) ?? 1,
      type: readText(record.awardType) ?? RewardType.ITEM,
      value: readNumber(record.awardValue) ?? readNumber(record.value) ?? 0,
      tradable: record.untradeable !== true,
      item: itemRecord && this.createRewardItem(itemRecord, record.loan, readText(record.loanType) ?? MATCH_LOAN),
    });
  }

  /** The player that the user has picked, who comes as he is. */
  createRewardFromPlayerPickData(record: ItemRecord): QVRewardVO {
    // Going round `createRewardItem` keeps the chemistry style that the data give.
    return new QVRewardVO({
      assetId: 0,
      count: 1,
      type: RewardType.ITEM,
      value: 0,
      tradable: !record.untradeable,
      item: this.itemFactory.createItem(record),
    });
  }

  createRewardSetFromRivalsData({ categoryId, awards }: RivalsPrizeSetRecord): QVRewardSetEntity {
    return this.createRewardSetFromGameModesData({ awardSetId: categoryId, awards });
  }

  createRewardSetFromChampionsData(record: PrizeSetRecord): QVRewardSetEntity {
    return this.createRewardSetFromGameModesData(record);
  }

  createRewardSetFromVorthalData(record: PrizeSetRecord): QVRewardSetEntity {
    return this.createRewardSetFromGameModesData(record);
  }

  createRewardSetFromGameModesData({ awardSetId, awards }: PrizeSetRecord): QVRewardSetEntity {
    return new QVRewardSetEntity(
      awardSetId,
      awards.map((award) => this.createRewardFromRewardData(award)),
    );
  }

  createRewardSetFromRewards(rewards: readonly QVRewardVO[]): QVRewardSetEntity {
    // These rewards come without a set id, so each such set gets 1; the id can't tell two of them
    // apart.
    return new QVRewardSetEntity(1, rewards, true);
  }

  /** An item as a reward shows it: with the usual chemistry style, whatever its data say. */
  createRewardItem(record: ItemRecord, loan?: number, loanType?: string): QVItemEntity {
    const item = this.itemFactory.createItem(addLoan(record, loan, loanType));
    // This must follow the creation of the item, because it replaces the style that came from the
    // data. Goalkeepers get a style of their own.
    item.roroDezov = item.isGK() ? ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_5 : DEFAULT_RORODEZOV_ID;
    return item;
  }

  /** A token that the app doesn't know yet has no name of its own. */
  private createReward(options: QVRewardOptions): QVRewardVO {
    // Where the type yields no currency, or the currency has no definition, the options pass
    // through unchanged and `QVRewardVO` falls back to an empty name.
    const currency = QVEventTokenUtils.rewardTypeToCurrencyName(options.type);
    const displayName = currency && services.EventToken.getDefinition(currency)?.displayName;
    return new QVRewardVO(displayName ? { ...options, displayName } : options);
  }
}
