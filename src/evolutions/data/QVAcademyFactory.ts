/*
 * Turns the back end's records into the entities of evolutions: slots with their levels,
 * objectives, awards and requirements, and the players as they look at each level. createSlot is
 * the centre and calls the other creators, passing a preview down to createLevel if the record has
 * both a player and stats per level. Players are made by the item factory from copies of their
 * records, in which the stats and artwork have been exchanged, so the records themselves stay
 * unchanged. The factory keeps no state between calls beyond that item factory.
 */
import {
  AcademyEligibilityAttribute,
  AcademyEligibilityScope,
  AcademyEligibilityType,
  type AcademySlotLevelState,
} from '../../backend/wire/evolutions.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import {
  AcademySkillMoveStarRating,
  AcademySlotExclusivityType,
  type AcademyObjectiveState,
  type AcademySlotState,
} from '../../core/constants/academyEnums.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import type { EvolutionStatRecord, ItemRecord } from '../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVItemEntityFactory } from '../../items/records/QVItemEntityFactory.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { makeRecords } from '../../items/reference/makeRecords.ts';
import { QVItemCosmeticLayerVO, type ItemLayerType } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import { QVEvolutionEligibilityVO } from './QVEvolutionEligibilityVO.ts';
import { QVAcademyAwardEntity } from './records/QVAcademyAwardEntity.ts';
import { QVAcademyCategoryDTO } from './records/QVAcademyCategoryDTO.ts';
import { QVAcademyLevelEntity } from './records/QVAcademyLevelEntity.ts';
import { QVAcademyObjectiveEntity } from './records/QVAcademyObjectiveEntity.ts';
import { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';

type Stats = readonly EvolutionStatRecord[];

/** What a player's stats come to with each level, by the level's number. */
export type StatsPerLevel = Readonly<Record<string, Stats>>;

export interface AwardRecord {
  /** An `AcademyStatEnum`. */
  readonly value: number;
  /**
   * Serves as both the delta and the count of the award.
   */
  readonly count?: number;
  /**
   * For skill moves a code that is turned into stars; for other stats the limit itself.
   */
  readonly maxValue?: number;
  readonly priority?: number;
  /** Layers of artwork: "type:folder:asset", with "|" between them. */
  readonly guidAssetId?: string;
}

interface ObjectiveRecord {
  readonly objectiveId: number;
  readonly name: string;
  readonly description: string;
  readonly state: AcademyObjectiveState;
  readonly currentProgress?: number;
  readonly multiplier?: number;
}

export interface LevelRecord {
  /**
   * Becomes the level's id and is also the key under which StatsPerLevel holds its stats.
   */
  readonly level: number;
  readonly levelState: AcademySlotLevelState;
  readonly objectives?: readonly ObjectiveRecord[];
  /**
   * The awards of each choice, by the number of the choice.
   */
  readonly userSelectableAwards?: Readonly<Record<string, readonly AwardRecord[]>>;
  /**
   * If it is missing, the first choice counts as selected, or 0 if there are no awards.
   */
  readonly selectedAwardIndex?: number;
}

/** One row of a requirement. */
interface EligibilityRecord {
  /** The requirement that the row belongs to. */
  readonly eligibilitySlot: number;
  /** An `AcademyEligibilityType`. */
  readonly type: number;
  readonly eligibilityValue: number;
}

export interface SlotRecord {
  readonly id: number;
  readonly slotName: string;
  readonly slotDescription: string;
  readonly categoryId: number;
  readonly timed: boolean;
  readonly isMultiChoice: boolean;
  readonly status: AcademySlotState;
  /**
   * Includes the base level, which the player does not go through.
   */
  readonly levels: readonly LevelRecord[];
  readonly academyTopRewards?: readonly AwardRecord[];
  readonly currencies?: readonly { readonly name: GameCurrency; readonly funds: number }[];
  readonly elgReqs: readonly EligibilityRecord[];
  readonly endTime?: number;
  readonly endTimePurchaseVisibility?: number;
  readonly unlockTime?: number;
  readonly isGkExclusive?: boolean;
  readonly isOutfieldExclusive?: boolean;
  readonly numberOfRepetitions?: number;
  readonly additionalRepetitionsCount?: number;
  readonly refreshPeriod?: number;
  readonly repetitionIndex?: number;
  readonly realPlayerId?: number;
  readonly rewardsDisplayTopCount?: number;
  readonly totalRewardsCount?: number;
  readonly player?: ItemRecord;
  /**
   * Of use only together with player, whose record the stats are laid over.
   */
  readonly slottedPlayerPreview?: { readonly academyBonusesPerLevel?: StatsPerLevel };
}

export interface SlotCategoryRecord {
  readonly count: number;
  readonly description: string;
  readonly id: number;
  readonly priority: number;
  readonly slotIds: readonly number[];
}

/** Who goes through the levels, and how they leave him or her. */
interface PreviewData {
  readonly player: ItemRecord;
  readonly statsPerLevel: StatsPerLevel;
}

const Stat = AcademyStatEnum;
const { SCOPE, PLAYER_ATTRIBUTE, ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE } = AcademyEligibilityType;
/**
 * Stands for a number that the record lacks, and as an award's level for the evolution as a whole.
 * Ids are above 0 when real, so -1 can't be mistaken for a player.
 */
const NONE = -1;
/**
 * The base level and one to go through.
 */
const FEWEST_LEVELS = 2;

/** The back end counts skill moves from 0, the user's stars begin with one. */
function toStars(code: number | undefined): number | undefined {
  // Code 4 gives 5 stars. Code 0 gives undefined like a missing one, so an award with it has no
  // limit, and so does a code that the enum doesn't know.
  return code && AcademySkillMoveStarRating[code] ? code + 1 : undefined;
}

/**
 * Reads "2:a:1|6:c:4" as two layers. A part without exactly three fields is left out and the
 * others are still read, so a missing text gives no layers.
 */
function readLayers(text: string | undefined): QVItemCosmeticLayerVO[] {
  return (text ?? '').split('|').flatMap((part) => {
    const [type, guid, assetId, ...rest] = part.split(':');
    if (guid === undefined || assetId === undefined || rest.length > 0) return [];
    return new QVItemCosmeticLayerVO({ type: Number(type) as ItemLayerType, guid, assetId });
  });
}

/** Later entries take the places of earlier ones for the same stat. */
function mergeStats(...lists: Stats[]): Stats {
  // A Map keeps a key at its first position but with its last value: overall 82 and pace 70,
  // followed by pace 75, give overall 82 and pace 75 in that order.
  return [...new Map(lists.flat().map((entry) => [entry.id, entry])).values()];
}

/**
 * Expects the rows of one requirement, in any order. Without a row for it, the attribute is none
 * and the scope exact; rows of unknown types are passed over.
 */
function createRequirement(rows: readonly EligibilityRecord[]): QVEvolutionEligibilityVO {
  let attribute: number = AcademyEligibilityAttribute.NONE;
  let scope: number = AcademyEligibilityScope.EXACT;
  const targets: number[] = [];
  for (const { type, eligibilityValue: value } of rows) {
    if (type === PLAYER_ATTRIBUTE) attribute = value;
    else if (type === SCOPE) scope = value;
    else if (type === ACADEMY_PLAYER_SLOTTING || type === ADDITIONAL_TARGET_VALUE) targets.push(value);
  }
  // Decided after the loop, because the row with the attribute may come after those with the
  // targets. Here code 0 counts too and becomes 1 star, unlike the limit of an award.
  const isInStars = attribute === AcademyEligibilityAttribute.SKILL_MOVES;
  return new QVEvolutionEligibilityVO({
    attribute,
    scope,
    targets: isInStars ? targets.map((code) => code + 1) : targets,
  });
}

/** Makes evolutions, and the players that they lead to, from the back end's data. */
export class QVAcademyFactory extends KXObject {
  constructor(private readonly itemFactory: QVItemEntityFactory) {
    super();
  }

  /** An evolution without a level is none. */
  createSlots(records: readonly SlotRecord[] | undefined): QVAcademySlotEntity[] {
    // Records without levels are sorted out before createSlot, which reads levels without a check.
    // The check also bears a record that is null.
    return makeRecords(
      readList(records).filter((record) => readList(record?.levels).length >= FEWEST_LEVELS),
      (record) => this.createSlot(record),
    );
  }

  /**
   * Expects a record that has its levels: the filter of createSlots is not applied to a caller who
   * comes here directly.
   */
  createSlot(record: SlotRecord): QVAcademySlotEntity {
    const { player, slottedPlayerPreview } = record;
    // Without stats per level the empty record makes each level show the player as he or she is.
    // Without a player or a preview the levels get null items.
    const preview =
      player && slottedPlayerPreview
        ? { player, statsPerLevel: slottedPlayerPreview.academyBonusesPerLevel ?? {} }
        : undefined;
    // The player is stored without upgrades, so rawPlayerAcademyAttributes keeps the stats that
    // the record came with; the choice of awards needs them later. The times are handed on even if
    // undefined, which leaves their defaults to the entity, while other missing numbers are filled
    // in here.
    return new QVAcademySlotEntity({
      id: record.id,
      slotName: record.slotName,
      slotDescription: record.slotDescription,
      categoryId: record.categoryId,
      timed: record.timed,
      isMultiChoice: record.isMultiChoice,
      status: record.status,
      exclusivityType: this.determineExclusivityType(record.isGkExclusive, record.isOutfieldExclusive),
      eligibilityRequirements: this.createRequirements(record.elgReqs),
      levels: record.levels.map((level) => this.createLevel(level, preview)),
      academyTopRewards: readList(record.academyTopRewards).map((award) => this.createAward(award)),
      rewardsDisplayTopCount: record.rewardsDisplayTopCount ?? NONE,
      totalRewardsCount: record.totalRewardsCount ?? NONE,
      player: this.createBasePlayer(player),
      realPlayerId: record.realPlayerId ?? NONE,
      rawPlayerAcademyAttributes: player?.academyAttributes,
      currencies: readList(record.currencies).map(({ name, funds }) => new QVCurrencyVO(name, funds)),
      endTime: record.endTime,
      endTimePurchaseVisibility: record.endTimePurchaseVisibility,
      unlockTime: record.unlockTime,
      refreshPeriod: record.refreshPeriod ?? NONE,
      numberOfRepetitions: record.numberOfRepetitions ?? 0,
      repetitionIndex: record.repetitionIndex ?? NONE,
      additionalRepetitionsCount: record.additionalRepetitionsCount ?? 0,
    });
  }

  createLevel(record: LevelRecord, preview?: PreviewData): QVAcademyLevelEntity {
    const awards = new KXHashTable<QVAcademyAwardEntity[]>();
    // Keys of a JSON object are text, so they are made numbers again for the table. Whole-number
    // keys come in rising order, which makes the lowest choice the first.
    for (const [choice, members] of Object.entries(record.userSelectableAwards ?? {})) {
      awards.set(
        Number(choice),
        members.map((award) => this.createAward(award, record.level)),
      );
    }
    return new QVAcademyLevelEntity({
      id: record.level,
      status: record.levelState,
      objectives: readList(record.objectives).map((objective) => this.createObjective(objective)),
      userSelectableAwards: awards,
      selectedAwardIndex: record.selectedAwardIndex ?? Number(awards.keys()[0] ?? 0),
      boostedPlayer: preview ? this.createPreviewPlayer(preview, record.level) : new QVNullItemEntity(),
    });
  }

  createObjective({ objectiveId, ...record }: ObjectiveRecord): QVAcademyObjectiveEntity {
    // The back end's name for the id is exchanged for that of the entity; the other fields go over
    // as they are.
    return new QVAcademyObjectiveEntity({ ...record, id: objectiveId });
  }

  /** Without a level it stands for the evolution as a whole. */
  createAward({ value, count, maxValue, priority, guidAssetId }: AwardRecord, level = NONE): QVAcademyAwardEntity {
    return new QVAcademyAwardEntity({
      id: value,
      delta: count,
      maxValue: value === Stat.SKILL_MOVES ? toStars(maxValue) : maxValue,
      count,
      level,
      priority,
      customLayers: readLayers(guidAssetId),
    });
  }

  createCategories(records: readonly SlotCategoryRecord[] | undefined): QVAcademyCategoryDTO[] {
    return readList(records).map(
      ({ count, description, id, priority, slotIds }) =>
        new QVAcademyCategoryDTO(count, description, id, priority, slotIds),
    );
  }

  /** Rows of one slot make one requirement; the requirements are in the order of the slots' numbers. */
  createRequirements(rows: readonly EligibilityRecord[]): QVEvolutionEligibilityVO[] {
    // Grouping first lets the rows of different requirements be mixed in the answer. Missing rows
    // give no requirements.
    return ValueUtils.groupBy(readList(rows), ({ eligibilitySlot }) => eligibilitySlot).map(createRequirement);
  }

  /** What is only for both is for everyone. */
  determineExclusivityType(isForGoalkeepers = false, isForOthers = false): AcademySlotExclusivityType {
    // Two equal flags, both true or both false, leave no one out. From here on exactly one of them
    // is set, so looking at one is enough.
    if (isForGoalkeepers === isForOthers) return AcademySlotExclusivityType.NONE;
    return isForGoalkeepers ? AcademySlotExclusivityType.GOALKEEPER : AcademySlotExclusivityType.OUTFIELD;
  }

  /** The player without any evolution. */
  createBasePlayer(record: ItemRecord | undefined): QVItemEntity {
    // The empty list takes the upgrades away on a copy. A missing record is passed on as it is,
    // for the item factory to deal with.
    return this.itemFactory.createItem(record && { ...record, academyAttributes: [] });
  }

  /**
   * The player with other stats: on top of those that evolutions have given him or her or, unless `merges`, instead of
   * them. `isLocked` is for a player who can't leave before time has run out.
   */
  createBoostedPlayer(
    record: ItemRecord | undefined,
    stats: Stats | undefined,
    merges: boolean,
    isLocked = false,
  ): QVItemEntity {
    if (!record) return new QVNullItemEntity();
    // New artwork comes as an entry among the stats, but its value is a text for the player's
    // cosmetics. It is therefore taken out here and not merged as a stat.
    const looks = readList(stats).find(({ id }) => id === Stat.COSMETIC_UPGRADE);
    const own = readList(stats).filter(({ id }) => id !== Stat.COSMETIC_UPGRADE);
    // With merges, an upgrade wins over the player's own entry for the same stat and the other
    // entries stay. Without it the player's own are dropped, so missing stats leave none at all.
    // The lock is added after either, so it holds in both cases.
    const academyAttributes = [
      ...(merges ? mergeStats(readList(record.academyAttributes), own) : own),
      ...(isLocked ? [{ id: Stat.LOCKED_IN_ACADEMY, totalBonus: 1 }] : []),
    ];
    // New artwork replaces the old text as a whole; layers of the old one are not carried over.
    const cosmetics = looks ? looks.stringValue : record.cosmetics;
    return this.itemFactory.createItem({ ...record, academyAttributes, cosmetics });
  }

  /** Whether the evolution goes on is for the player in it to show, and not for its levels. */
  private createPreviewPlayer({ player, statsPerLevel }: PreviewData, level: number): QVItemEntity {
    // Removes the mark from the level's stats before merging, so a mark among the player's own
    // stats is neither overwritten nor lost. A level without stats shows the player with just
    // those that he or she has.
    const stats = readList(statsPerLevel[level]).filter(({ id }) => id !== Stat.ACTIVE_IN_ACADEMY);
    return this.createBoostedPlayer(player, stats, true);
  }
}
